/*
 * Turns a stack of fragments into a choice of how many whole products to make. `BAGSDCTS_EVT`
 * brings the stack, the controller supplies the number of fragments per product, and the confirm
 * button sends the chosen count of products, not of fragments.
 */
import { ViewUiBase } from '#framework';
import type { BagStack } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { bar, cancelOr, defineSkin, dialog, divider, text, widget } from '#ui';
import { NamedItem } from './NamedItem';
import { countBar, setRange } from './pieces';

const skin = defineSkin(
  'backpack/BagDbComUiSkin',
  dialog(
    { title: '碎片合成' },
    widget('item', NamedItem),
    bar('progress', { tone: 'green' }),
    divider(),
    text('请选择合成数量', { style: 'note' }),
    countBar(),
    cancelOr('合成'),
  ),
);

/** Asks how many heroes, horses or artifacts to make from a stack of fragments. */
export class BagDbComUi extends ViewUiBase.of(skin) {
  private readonly ctrl = BackpackCtrl.gInst();

  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: [this.parts.closeBtn, this.parts.cancelBtn] });
    this.aDEvtLit(this.ctrl, 'BAGSDCTS_EVT', this.setData);
  }

  private setData({ base_id, quantity }: Omit<BagStack, 'id'>): void {
    const need = this.ctrl.gHeroComb(base_id)?.num;
    // Covers both a missing recipe and a need of 0, which would otherwise be a divisor below.
    if (!need) return;
    const { item, progress, countBar, okBtn } = this.parts;
    item.show(base_id);
    progress.setProgress(quantity, need);
    // Leftover fragments do not count: 50 fragments at 20 each allow 2 products, while the
    // progress bar gets 50 and 20.
    setRange(countBar, Math.floor(quantity / need));
    this.closingTap(okBtn, () => this.ctrl.requests.compound(base_id, countBar.getCurNumber()));
  }
}
