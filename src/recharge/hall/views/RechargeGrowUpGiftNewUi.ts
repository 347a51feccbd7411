import { ACTIVITY_ENDED } from '#calendar/DesenoActivityConst';
import { RoleCtrl, ViewMgr } from '#framework';
import { PaidPackPage } from '#kit/pack/PaidPackPage';
import { SOLD_OUT } from '#kit/pack/paidPack';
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
    const { money = 0, gold = 0 } = RoleCtrl.gInst().getRoleInfo() ?? {};
    const rows = model
      .getGrowGiftList(money)
      .map((row) => ({ ...row, bought: model.getGrowUpGiftNewById(row.gift_id) }));
    rows.sort((a, b) => Number(a.bought !== undefined) - Number(b.bought !== undefined) || a.id - b.id);
    this.showPacks(
      rows.map(({ gift_id, price, original_price, present_price, purchase_time, award, bought }) => ({
        id: gift_id,
        flag: `价值${original_price}元宝`,
        note: `累计充值<font color='#448822'>${price}</font>元（${money}/${price}）可购买`,
        contents: award,
        price: present_price > 0 ? { gold: present_price } : '免费领取',
        closed: (bought?.buy_times ?? 0) >= purchase_time && SOLD_OUT,
        // What is free stays marked; what merely can be paid for is marked once.
        isRed: !bought && money >= price && (present_price === 0 || (model.groupUpGiftFlag && gold >= present_price)),
        buy: () => this.buy(gift_id),
      })),
    );
  }

  private buy(giftId: number): void {
    if (this.welfare.model.growUpGiftOpenStatus) this.welfare.send30119(giftId);
    else ViewMgr.gInst().showTips(ACTIVITY_ENDED);
  }
}
