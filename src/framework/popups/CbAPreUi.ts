import { button, defineSkin, dialog, Group, panel, row, scroller, text } from '#ui';
import { GlobalCtrl } from '../global/GlobalCtrl';
import { type BoxPreviewItem, itemsPort } from '../ports';
import { discardChildren } from '../view/teardown';
import { ViewUiBase } from '../view/ViewUiBase';

const CELL = { width: 157, height: 160 };

const skin = defineSkin(
  'achieve/TaskPrvSk',
  dialog(
    { title: '奖励预览', width: 680, gap: 24, close: false },
    text('可获得以下奖励', { style: 'large' }),
    panel(
      { tone: 'well', width: '100%', align: 'center' },
      scroller({ direction: 'horizontal', maxWidth: 560, height: CELL.height }, row('itemGroup')),
    ),
    button('okBtn', '确定', { tone: 'primary' }),
  ),
);

/** Lists what a box or a reward tier would give. */
export class CbAPreUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ close: this.parts.okBtn });
    this.aDEvtLit(GlobalCtrl.gInst(), 'UPBOAW_EVT', this.upAView);
  }

  private upAView(items: readonly BoxPreviewItem[]): void {
    const { itemGroup } = this.parts;
    discardChildren(itemGroup);
    for (const slot of items.flatMap((item) => itemsPort.previewSlot(item) ?? [])) {
      itemGroup.addChild(Object.assign(new Group(), CELL)).addChild(Object.assign(slot, { centerX: 0, centerY: 0 }));
    }
  }
}
