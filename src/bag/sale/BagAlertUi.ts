/*
 * Fills the sale confirmation for equipment when BAGSESAUI_EVT arrives, with up to two warnings:
 * one for precious pieces and one for pieces that heroes could use.
 */
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { BASE_ID_ICON, ItemGroup } from '#items/PropsConst';
import { countNeeded } from './neededGear';
import { SaleConfirmation } from './SaleConfirmation';

const PRECIOUS = "（注意：本次出售包含<font color='#ce4848'>橙色</font>或<font color='#ce4848'>红色</font>装备！）";

/** Asks the player to confirm a bulk sale of equipment. */
export class BagAlertUi extends SaleConfirmation {
  constructor() {
    super();
    this.aDEvtLit(this.ctrl, 'BAGSESAUI_EVT', ({ num, price, showTips }) => {
      const { mainSzHeroList } = HeroCtrl.gInst().reds;
      // Passes all equipment in the bag, not just the pieces for sale, since a better piece that
      // stays may already serve a hero.
      const needed = countNeeded(this.ctrl.sale.confirmed, this.ctrl.gBItemByGrp(ItemGroup.equipment), mainSzHeroList);
      this.describe(`本次出售包含${num}件装备，可获得如下奖励：`, BASE_ID_ICON, price);
      this.warn(
        showTips && PRECIOUS,
        needed > 0 && `（注意：其中<font color='#ce4848'>${needed}件</font>上阵武将正需要！）`,
      );
    });
  }
}
