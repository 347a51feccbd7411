/*
 * Shows a popup that fills itself whenever the global controller sends its event with items and a
 * caption. Each item becomes a slot obtained through the items port, set into a cell of fixed size
 * in a row that scrolls sideways.
 */
import { assign } from '#engine/assign';
import { button, defineSkin, dialog, Group, label, panel, row, scroller } from '#ui';
import { GlobalCtrl } from '../global/GlobalCtrl';
import { type BoxPreviewItem, itemsPort } from '../ports';
import { discardChildren } from '../view/teardown';
import { ViewUiBase } from '../view/ViewUiBase';

/**
 * Three cells take 471 of the scroller's 560, while four need 628 and have to scroll, even without
 * gaps.
 */
const CELL = { width: 157, height: 160 };

const skin = defineSkin(
  'achieve/TaskPrvSk',
  dialog(
    { title: '奖励预览', width: 680, gap: 24, close: false },
    label('captionLab', { style: 'large' }),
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

  private upAView(items: readonly BoxPreviewItem[], caption: string): void {
    const { itemGroup, captionLab } = this.parts;
    captionLab.text = caption;
    // The event can come again while the popup exists, so the slots of the previous list must go
    // first.
    discardChildren(itemGroup);
    // An item for which the port gives no slot is skipped and leaves no empty cell.
    for (const slot of items.flatMap((item) => itemsPort.previewSlot(item) ?? [])) {
      // A slot is at most 140 wide and high, so centring leaves at least 8.5 at the sides and 10
      // above and below.
      itemGroup.addChild(assign(new Group(), CELL)).addChild(assign(slot, { centerX: 0, centerY: 0 }));
    }
  }
}
