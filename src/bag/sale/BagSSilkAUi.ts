/*
 * Fills the sale confirmation for silk bags when E4 arrives, and warns if some of them belong to a
 * scheme.
 */
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { BASE_ID_STRATEGY } from '#items/PropsConst';
import { SaleConfirmation } from './SaleConfirmation';

/** Asks the player to confirm a bulk sale of silk bags. */
export class BagSSilkAUi extends SaleConfirmation {
  constructor() {
    super();
    this.aDEvtLit(this.ctrl, 'E4', (markup, price) => {
      this.describe(markup, BASE_ID_STRATEGY, price);
      this.warnOfSchemes();
    });
    // The schemes are requested separately and may arrive after the dialog has opened, so the
    // warning is worked out again.
    this.aDEvtLit(HeroCtrl.gInst(), 'bagsInUse', this.warnOfSchemes);
  }

  private warnOfSchemes(): void {
    const { bagsInUse } = HeroCtrl.gInst().schemes;
    const count = this.ctrl.sale.confirmed.filter(({ id }) => bagsInUse.has(id)).length;
    this.warn(count > 0 && `（注意：其中<font color='#ce4848'>${count}个</font>已编入锦囊方案！）`);
  }
}
