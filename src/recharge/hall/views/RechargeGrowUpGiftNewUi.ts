/*
 * Lists the growth gifts and sends a purchase when one is tapped. updateList runs on the
 * SCMD_30118 event, which follows the request made when the page is shown, and again when the
 * role's money changes. Both paths rebuild the packs from the welfare model and the current role.
 */
import { ACTIVITY_ENDED } from '#calendar/DesenoActivityConst';
import { RoleCtrl, ViewMgr } from '#framework';
import { PaidPackPage } from '#kit/pack/PaidPackPage';
import { type PaidPack, SOLD_OUT } from '#kit/pack/paidPack';
import type { GrowGiftRow } from '#tasks/welfare/tables';
import { WelfareCtrl } from '#tasks/welfare/WelfareCtrl';

/** The page with the growth gifts. They cost gold, and the player's total recharge unlocks them. */
export class RechargeGrowUpGiftNewUi extends PaidPackPage {
  private readonly welfare = WelfareCtrl.gInst();

  constructor() {
    super('cz_banner_growth');
    this.aDEvtLit(this.welfare, 'SCMD_30118', this.updateList);
    this.aDEvtLit(RoleCtrl.gInst(), 'update_role_attribute', (field) => {
      if (field === 'money') this.updateList();
    });
  }

  override onShow(): void {
    this.welfare.send30118();
  }

  private updateList(): void {
    const { model } = this.welfare;
    const rows = model.getGrowGiftList(RoleCtrl.gInst().getRoleInfo()?.money);
    const isBought = ({ gift_id }: GrowGiftRow) => Number(model.getGrowUpGiftNewById(gift_id) !== undefined);
    // The test yields 0 or 1, so gifts with a purchase record sink to the end and ids decide
    // within both groups: with 1 bought, ids 1, 2, 3 become 2, 3, 1.
    rows.sort((a, b) => isBought(a) - isBought(b) || a.id - b.id);
    this.showPacks(rows.map((row) => this.packOf(row)));
  }

  private packOf(row: GrowGiftRow): PaidPack {
    const { gift_id, price, original_price, present_price, purchase_time, award } = row;
    const { model } = this.welfare;
    const { money = 0, gold = 0 } = RoleCtrl.gInst().getRoleInfo() ?? {};
    const bought = model.getGrowUpGiftNewById(gift_id);
    const isFree = present_price === 0;
    // A free gift keeps its red dot until it is taken. The other gifts lose theirs after a visit to the page.
    const callsForPurchase = isFree || (model.groupUpGiftFlag && gold >= present_price);
    // A gift with purchase_time 2 and one purchase stays on sale but has no red dot, since a
    // purchase record clears it.
    return {
      id: gift_id,
      flag: `价值${original_price}元宝`,
      note: `累计充值<font color='#448822'>${price}</font>元（${money}/${price}）可购买`,
      contents: award,
      price: isFree ? '免费领取' : { gold: present_price },
      closed: (bought?.buy_times ?? 0) >= purchase_time && SOLD_OUT,
      isRed: !bought && money >= price && callsForPurchase,
      buy: () => this.buy(gift_id),
    };
  }

  /**
   * The status is read at the tap, because the activity can end while the page is open.
   */
  private buy(giftId: number): void {
    if (this.welfare.model.growUpGiftOpenStatus) this.welfare.send30119(giftId);
    else ViewMgr.gInst().showTips(ACTIVITY_ENDED);
  }
}
