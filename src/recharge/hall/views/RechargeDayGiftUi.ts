/*
 * Turns the day's gift rows into packs that can be bought one at a time or all together, next to a
 * free gift. Showing the page sends 30108, and the SCMD_30108 event then runs updateList, which
 * reads the welfare model afresh and rebuilds the packs, prices and buttons. The page keeps no
 * copy of that data.
 */
import { setComponentGray, ViewUiBase } from '#framework';
import { PaidPackRow } from '#kit/pack/PaidPackRow';
import type { PaidPack } from '#kit/pack/paidPack';
import type { GiftRow } from '#tasks/welfare/tables';
import { GiftType } from '#tasks/welfare/WelfareConst';
import { WelfareCtrl } from '#tasks/welfare/WelfareCtrl';
import { button, column, defineSkin, group, iconButton, label, picture, redDot, row, scrollList } from '#ui';
import { RechargeCtrl } from '../../RechargeCtrl';

/**
 * Paired with the day's rows by position, so the order matters: rows[0] is paid for as product 11,
 * rows[2] as 13. With only two rows, 13 is skipped.
 */
const PRODUCTS = [11, 12, 13];

const skin = defineSkin(
  'recharge/RechargeDayGiftSkin',
  { layout: 'column', gap: 8 },
  group(
    picture('cz_banner_dayGift'),
    group({ right: 36, bottom: 8 }, iconButton('dayBtn', 'cz_icon_free', '免费礼包'), redDot('redImg')),
  ),
  scrollList('packs', PaidPackRow, { width: '100%', height: '100%', gap: 8 }),
  row(
    { gap: 32 },
    column({ gap: 4, align: 'end' }, label('oldPriceLab', { style: 'note' }), label('priceLab', { style: 'accent' })),
    button('qkBtn', '一键购买', { tone: 'danger' }),
  ),
);

/** The recharge hall's page with the daily packs. */
export class RechargeDayGiftUi extends ViewUiBase.of(skin) {
  private readonly welfare = WelfareCtrl.gInst();

  constructor() {
    super();
    this.tap(this.parts.dayBtn, () => this.welfare.send30115());
    this.aDEvtLit(this.welfare, 'SCMD_30108', this.updateList);
  }

  override onShow(): void {
    this.welfare.send30108();
  }

  private packOf({ name, gift_id, price, purchase_time, award }: GiftRow, product: number): PaidPack {
    // With purchase_time 3 and one purchase, 2 are left. No purchase record counts as 0, and the
    // floor keeps the label from going below zero.
    const left = Math.max(0, purchase_time - (this.welfare.model.getGiftDataById(gift_id)?.buy_times ?? 0));
    return {
      name,
      limit: `剩余：${left}`,
      contents: award.map((entry, index) => ({ ...entry, is_show_double: index === 0 })),
      price: `${price}元`,
      closed: left === 0 && '售罄',
      buy: () => RechargeCtrl.gInst().rechargeMoney(product),
    };
  }

  private updateList(): void {
    const { model } = this.welfare;
    const { dayBtn, redImg, oldPriceLab, priceLab, qkBtn } = this.parts;
    const state = model.scmd30108Data;
    if (!state) return;
    const rows = model.getGiftListByType(GiftType.day, state.day_cycle);
    const packs = PRODUCTS.flatMap((product, tier) => (rows[tier] ? this.packOf(rows[tier], product) : []));
    this.parts.packs.items = packs;
    setComponentGray(dayBtn, model.dayChargeFlag);
    redImg.visible = model.dayChargeFlag;
    oldPriceLab.text = `原价：${state.day_pkg_old_price}`;
    priceLab.text = `现价：${state.day_pkg_price}`;
    // One sold-out pack is enough to disable buying the whole set.
    qkBtn.enabled = !packs.some(({ closed }) => closed);
    // Set here because the package id comes with the reply.
    this.tap(qkBtn, () => RechargeCtrl.gInst().rechargeMoney(state.day_package_id));
  }
}
