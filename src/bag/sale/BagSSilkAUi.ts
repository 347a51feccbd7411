import { BASE_ID_STRATEGY } from '#items/PropsConst';
import { SaleConfirmation } from './SaleConfirmation';

/** Confirms the bulk sale of silk bags. */
export class BagSSilkAUi extends SaleConfirmation {
  constructor() {
    super();
    this.aDEvtLit(this.ctrl, 'E4', (markup, price) => this.describe(markup, BASE_ID_STRATEGY, price));
  }
}
