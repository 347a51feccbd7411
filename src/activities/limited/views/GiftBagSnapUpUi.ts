/*
 * Offers packs for money with a weekly limit. `onShow` sends 19026, and the answer selects the
 * table rows by its start time, the server's opening time and the player's level. The purchase
 * counts in the answer then decide which packs are sold out.
 */
import { RoleCtrl } from '#framework';
import { PaidPackPage } from '#kit/pack/PaidPackPage';
import { type PaidPack, SOLD_OUT } from '#kit/pack/paidPack';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { RechargeCtrl } from '#recharge/RechargeCtrl';
import { artOf } from '../LimitedConst';
import { StallsCtrl } from '../StallsCtrl';
import { getGiftSnapUpConfigList } from '../tables';

/** The page of the snap-up packs. */
export class GiftBagSnapUpUi extends PaidPackPage {
  private readonly ctrl = StallsCtrl.gInst();

  constructor() {
    super(artOf('giftBagSnapUp'));
    this.aDEvtLit(this.ctrl, 'SCMD_19026', this.updateList);
  }

  override onShow(): void {
    this.ctrl.send19026();
  }

  private updateList({ start_time, end_time, buy_list }: RecvRecord<19026>): void {
    const rows = getGiftSnapUpConfigList(start_time, NetMgr.gInst().getOpenServerTime(), RoleCtrl.gInst().level);
    const packs = rows
      .sort((a, b) => a.sort - b.sort)
      .map(({ gift_id, name, price, old_price, purchase_time, award }): PaidPack => {
        // A pack that is not in `buy_list` has not been bought yet.
        const bought = buy_list.find(({ shop_id }) => shop_id === gift_id)?.num ?? 0;
        // With a `purchase_time` of 3, a pack bought 2 times has `closed` false, and one bought 3
        // times has SOLD_OUT.
        return {
          id: gift_id,
          name,
          flag: `价值：${old_price}元`,
          contents: award,
          price: `${price}元`,
          note: `每周限购<font color='#448822'>${purchase_time}</font>个（${bought}/${purchase_time}）`,
          closed: bought >= purchase_time && SOLD_OUT,
          buy: () => RechargeCtrl.gInst().rechargeMoney(gift_id),
        };
      });
    // Sold-out packs move to the end. `filter` keeps the order, so both groups stay sorted by
    // `sort`.
    this.showPacks([...packs.filter(({ closed }) => !closed), ...packs.filter(({ closed }) => closed)], end_time);
  }
}
