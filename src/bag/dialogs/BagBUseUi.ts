/*
 * Lets the player pick a number from one stack and sends the request to use that many. The event
 * `BAGBUSD_EVT` supplies the stack; until then the dialog has no item and its confirm button has
 * no action.
 */
import { ViewUiBase } from '#framework';
import type { BagStack } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { cancelOr, defineSkin, dialog, divider, text, widget } from '#ui';
import { NamedItem } from './NamedItem';
import { countBar, setRange } from './pieces';

const skin = defineSkin(
  'backpack/BagBUseUiSkin',
  dialog(
    { title: '批量使用' },
    widget('item', NamedItem),
    divider(),
    text('请选择使用数量', { style: 'note' }),
    countBar(),
    cancelOr('使用'),
  ),
);

/** Asks how many items of a stack to use. */
export class BagBUseUi extends ViewUiBase.of(skin) {
  private readonly ctrl = BackpackCtrl.gInst();

  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: [this.parts.closeBtn, this.parts.cancelBtn] });
    this.aDEvtLit(this.ctrl, 'BAGBUSD_EVT', this.setData);
  }

  private setData({ id, base_id, quantity }: BagStack): void {
    const { item, countBar, okBtn } = this.parts;
    item.show(base_id);
    setRange(countBar, quantity);
    // Bound per stack to capture its ids, whereas the number is read at the moment of the tap and
    // so reflects the latest choice.
    this.closingTap(okBtn, () => this.ctrl.requests.useGoods(base_id, id, countBar.getCurNumber()));
  }
}
