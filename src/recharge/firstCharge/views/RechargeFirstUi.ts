/*
 * Shows what is missing for today's first charge and offers one button, either to recharge or to
 * claim. The state comes from the controller's first charges and is drawn again on each
 * `SCMD_12301` event. Claiming sends a request and changes nothing here.
 */
import { openPlace, RoleCtrl, ViewUiBase } from '#framework';
import { getAssetsImgByLabel } from '#framework/global/currencyIcons';
import { RewardRow } from '#items/widgets/RewardRow';
import { bitmapLabel, button, defineSkin, dialog, panel, picture, row, text, widget } from '#ui';
import { posterPicture } from '../../posters';
import { GOLD_PER_YUAN } from '../../products';
import { RechargeCtrl } from '../../RechargeCtrl';
import { claimableDay } from '../tiers';

const skin = defineSkin(
  'recharge/RechargeFirstUiSkin',
  dialog(
    { title: '每日充值' },
    posterPicture('daily'),
    row(
      { gap: 8 },
      text('今日再充值', { style: 'large' }),
      bitmapLabel('moneyBm', 'num1_fnt'),
      picture(getAssetsImgByLabel('gold'), { size: 36 }),
      text('即可领取', { style: 'large' }),
    ),
    panel({ tone: 'well', width: '100%' }, widget('goodsGroup', RewardRow, { slotScale: 1 })),
    button('getBtn', '领取奖励', { tone: 'primary', size: 'large', visible: false }),
    button('waitBtn', '前往充值', { tone: 'primary', size: 'large' }),
  ),
);

/** The popup of the daily first charge. */
export class RechargeFirstUi extends ViewUiBase.of(skin) {
  private readonly ctrl = RechargeCtrl.gInst();

  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
    this.tap(this.parts.waitBtn, () => openPlace('recharge'));
    this.aDEvtLit(this.ctrl, 'SCMD_12301', this.refresh);
  }

  private refresh(): void {
    const { moneyBm, goodsGroup, getBtn, waitBtn } = this.parts;
    // The tier is undefined until reply 12301 has arrived, and the popup then keeps its initial
    // look.
    const tier = this.ctrl.firstCharges.daily;
    if (!tier) return;
    const due = claimableDay(tier);
    const paid = RoleCtrl.gInst().getRoleInfo()?.every_day_charge ?? 0;
    // The clamp keeps an overpaid day at 0: with a need of 6, having paid 1 leaves 5 yuan, while
    // having paid 12 would give -6. The result is converted to gold.
    moneyBm.text = String(Math.max(0, tier.need - paid) * GOLD_PER_YUAN);
    goodsGroup.show(tier.days[0]?.award ?? []);
    getBtn.visible = due !== undefined;
    waitBtn.visible = due === undefined;
    // The handler keeps the id of the day found in this refresh.
    if (due) this.tap(getBtn, () => this.ctrl.send12302(tier.type, due.id));
  }
}
