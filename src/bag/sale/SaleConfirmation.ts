/*
 * Provides the common window for confirming a bulk sale. Subclasses listen for their own event and
 * fill the window through describe and warn, while the sale itself stays in the controller, which
 * remembers what is to be sold.
 */
import { ViewUiBase } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { cancelOr, defineSkin, dialog, label, widget } from '#ui';
import { NamedItem } from '../dialogs/NamedItem';

const skin = defineSkin(
  'backpack/BagAlertUiSkin',
  dialog(
    { title: '出售确认', gap: 24 },
    label('descLabel'),
    widget('reward', NamedItem),
    label('warning', { visible: false }),
    cancelOr('确定'),
  ),
);

/** Says what a bulk sale includes and what the player gets for it. "确定" sells everything. */
export class SaleConfirmation extends ViewUiBase.of(skin) {
  protected readonly ctrl = BackpackCtrl.gInst();

  constructor() {
    super();
    const { window, closeBtn, cancelBtn, okBtn } = this.parts;
    this.popup({ tween: window, close: [closeBtn, cancelBtn] });
    this.closingTap(okBtn, () => this.ctrl.sale.sellConfirmed());
  }

  /**
   * Callers pass false for a warning that does not apply. The others are joined one per line, and
   * if none is left the label is hidden.
   */
  protected warn(...warnings: (string | false)[]): void {
    const { warning } = this.parts;
    warning.markup = warnings.filter(Boolean).join('\n');
    warning.visible = warnings.some(Boolean);
  }

  protected describe(markup: string, moneyId: number, price: number): void {
    const { descLabel, reward } = this.parts;
    descLabel.markup = markup;
    reward.show(moneyId);
    // The number on the slot is the total price, not a count of items for sale.
    reward.parts.slot.setNum(price, true);
  }
}
