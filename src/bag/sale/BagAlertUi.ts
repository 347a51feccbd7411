import { BASE_ID_ICON } from '#items/PropsConst';
import { SaleConfirmation } from './SaleConfirmation';

const WARNING = "（注意：本次出售包含<font color='#ce4848'>橙色</font>或<font color='#ce4848'>红色</font>装备！）";

/** Confirms the bulk sale of equipment. */
export class BagAlertUi extends SaleConfirmation {
  constructor() {
    super();
    this.parts.warning.markup = WARNING;
    this.aDEvtLit(this.ctrl, 'BAGSESAUI_EVT', ({ num, price, showTips }) => {
      this.describe(`本次出售包含${num}件装备，可获得如下奖励：`, BASE_ID_ICON, price);
      this.parts.warning.visible = showTips;
    });
  }
}
