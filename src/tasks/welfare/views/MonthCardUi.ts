/*
 * Lists the month cards, each either waiting for enough recharge or active with a daily reward to
 * claim. The page requests 30105 when shown and hands the model's list to the item renderer on
 * each answer. Each item then looks up the player's own record and works out its state against the
 * server connection's clock.
 */
import { daysBetween } from '#engine/time/calendar';
import { openPlace, setComponentGray, ViewUiBase, VRdBase } from '#framework';
import { RewardRow } from '#items/widgets/RewardRow';
import { NetMgr } from '#net/NetMgr';
import { bar, button, card, column, defineSkin, group, image, label, redDot, scrollList, text, widget } from '#ui';
import type { MonthCardRow } from '../tables';
import { WelfareCtrl } from '../WelfareCtrl';
import { welfarePicture } from './pictures';

const cardSkin = defineSkin(
  'welfare/MonthCardItemSkin',
  { layout: 'column', gap: 4 },
  image('banner', '', { width: 672, height: 260 }),
  card(
    { height: 152 },
    column({ gap: 4, align: 'center' }, text('每日可领', { style: 'small' }), widget('rewards', RewardRow)),
    column(
      { width: '100%', gap: 8, align: 'center' },
      label('stateLab', { style: 'strong' }),
      bar('chargeBar', { width: 250, only: ['waiting'] }),
    ),
    button('chargeBtn', '充值', { size: 'small', only: ['waiting'] }),
    group({ only: ['active'] }, button('getBtn', '', { tone: 'primary', size: 'small' }), redDot('redImg')),
  ),
);

class MonthCardItem extends VRdBase.of(cardSkin)<MonthCardRow> {
  protected override dataChanged({ month_id, price, award }: MonthCardRow): void {
    const { banner, rewards, stateLab, chargeBar, chargeBtn, getBtn, redImg } = this.parts;
    const ctrl = WelfareCtrl.gInst();
    // A card without a record gets expire 0 and charge 0, and so appears as waiting with an empty
    // bar.
    const { expire = 0, charge = 0, is_award = 0 } = ctrl.model.getMonthCardDataById(month_id) ?? {};
    const now = NetMgr.gInst().getTime();
    // The last second is included: a card whose expire equals now is still active, one with now -
    // 1 has lapsed.
    const isActive = expire >= now;
    // Picks the parts on show: the bar and recharge button while waiting, the claim button and its
    // red dot while active.
    this.currentState = isActive ? 'active' : 'waiting';
    banner.source = welfarePicture(`card${month_id}`);
    rewards.show(award);
    stateLab.text = isActive ? `已激活，还剩${daysBetween(now, expire)}天` : `累计充值${price}元激活`;
    // The bar's text is built from the two numbers passed to setProgress(), so a charge of 6
    // towards 98 reads 当前充值：6/98.
    chargeBar.labelFunction = (value, maximum) => `当前充值：${value}/${maximum}`;
    chargeBar.setProgress(charge, price);
    getBtn.label = is_award ? '已领取' : '领取';
    redImg.visible = !is_award;
    // The second argument is true for normal colors and false for grey, so a card whose reward is
    // still to be taken passes true.
    setComponentGray(getBtn, !is_award);
    this.tap(getBtn, () => ctrl.send30107(month_id));
    this.tap(chargeBtn, () => openPlace('recharge'));
  }
}

const skin = defineSkin('welfare/MonthCardSkin', scrollList('cards', MonthCardItem, { fill: true, gap: 12 }));

export class MonthCardUi extends ViewUiBase.of(skin) {
  private readonly ctrl = WelfareCtrl.gInst();

  constructor() {
    super();
    this.aDEvtLit(this.ctrl, 'SCMD_30105', this.draw);
    this.draw();
  }

  override onShow(): void {
    this.ctrl.send30105();
  }

  /**
   * The list keeps the model's order, which need not follow the ids: card 2 can come before card
   * 1.
   */
  private draw(): void {
    this.parts.cards.items = this.ctrl.model.getMonthCardList();
  }
}
