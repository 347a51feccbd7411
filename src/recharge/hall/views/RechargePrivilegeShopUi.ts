/*
 * Sells the privileges for gold or for a payment, and can scroll to one that was asked for
 * elsewhere. The page requests the list when shown, and the SCMD_31001 and SCMD_31002 events
 * rebuild the packs from the model. A sought privilege waits in the recharge model, so it may be
 * set before or after the list arrives.
 */
import { getTimeFormat3 } from '#framework';
import { chargeProducts } from '#framework/global/tables';
import { Quality } from '#items/PropsConst';
import { PaidPackPage } from '#kit/pack/PaidPackPage';
import type { PaidPack } from '#kit/pack/paidPack';
import { NetMgr } from '#net/NetMgr';
import type { PrivilegeRow } from '#tasks/welfare/tables';
import { FOR_GOOD } from '#tasks/welfare/WelfareConst';
import { WelfareCtrl } from '#tasks/welfare/WelfareCtrl';
import type { TagTone } from '#ui';
import { RechargeCtrl } from '../../RechargeCtrl';

const LIMITS = ['永久限购', '每周限购', '每月限购', '15天限购'];
const MOST_ICONS = 3;
/** The colour of a pack's flag, by the pack's quality. */
const TONES: Record<number, TagTone> = { [Quality.purple]: 'purple', [Quality.orange]: 'gold', [Quality.red]: 'red' };

const ownedText = (until: number) =>
  until === FOR_GOOD ? '已拥有' : `还有${getTimeFormat3(until - NetMgr.gInst().getTime())}`;

export class RechargePrivilegeShopUi extends PaidPackPage {
  private readonly welfare = WelfareCtrl.gInst();

  constructor() {
    super('cz_banner_privilege');
    this.aDEvtLit(this.welfare, 'SCMD_31001', this.updateList);
    this.aDEvtLit(this.welfare, 'SCMD_31002', this.updateList);
    this.aDEvtLit(RechargeCtrl.gInst(), 'soughtPrivilege', this.revealSought);
  }

  override onShow(): void {
    this.welfare.send31001();
  }

  /**
   * The first entry of loss decides both the price and the way to buy, and the two must agree:
   * with it the pack costs gold and sends 31002, without it the row's id serves as the product id.
   * A desc_item takes one of the three icon places, leaving two for the award.
   */
  private packOf({ id, name, desc, box_num, color, limit, loss: [cost], desc_item, award }: PrivilegeRow): PaidPack {
    const owned = this.welfare.model.getPrivilegeShopById(id);
    return {
      name,
      note: desc,
      picture: `cz_icon_zzbx${box_num}`,
      flag: LIMITS[limit],
      flagTone: TONES[color],
      contents: [...(desc_item ? [{ base_id: desc_item }] : []), ...award].slice(0, MOST_ICONS),
      price: cost ? { gold: cost.num } : `${chargeProducts.row(id)?.price ?? 0}元`,
      closed: owned && ownedText(owned.expire_date),
      buy: () => (cost ? this.welfare.send31002(id) : RechargeCtrl.gInst().rechargeMoney(id)),
    };
  }

  private updateList(): void {
    this.showPacks(this.welfare.model.getPrivilegeShopList().map((row) => this.packOf(row)));
    this.revealSought();
  }

  private revealSought(): void {
    const { packs } = this.parts;
    const { model } = RechargeCtrl.gInst();
    // Returns without clearing the request, so the next updateList can still serve it.
    if (!model.soughtPrivilege || packs.items.length === 0) return;
    // Packs are built from this list in the same order, so a row's index is also its pack's index.
    const rows = this.welfare.model.getPrivilegeShopList();
    packs.scrollToIndex(rows.findIndex(({ id }) => id === model.soughtPrivilege));
    // Cleared so that later updates do not scroll again.
    model.soughtPrivilege = undefined;
  }
}
