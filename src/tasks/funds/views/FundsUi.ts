/*
 * Draws one fund from the data that FundsCtrl holds, and passes the player's claims and purchases
 * on. The page keeps no fund of its own: `refresh` looks it up again on showing and on each
 * `EVT1`. A claim therefore shows only after the server has accepted it and FundsCtrl has
 * requested and received the funds anew.
 */
import { setComponentGray, timeLayout2, ViewMgr, ViewUiBase } from '#framework';
import { chargeProducts } from '#framework/global/tables';
import { itemConfigs } from '#items/tables';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { stateOf } from '#kit/claim/claimState';
import { type Day, DayCell } from '#kit/claim/DayCell';
import { payPort } from '#kit/payPort';
import {
  button,
  card,
  column,
  defineSkin,
  group,
  heading,
  image,
  label,
  picture,
  row,
  scrollList,
  text,
  widget,
} from '#ui';
import { tabType } from '../../welfare/WelfareConst';
import { WelfareCtrl } from '../../welfare/WelfareCtrl';
import { foldTerm, NEEDS_CARD } from '../FundsConst';
import { FundsCtrl } from '../FundsCtrl';
import type { Fund } from '../fundRules';
import { DAY_COLUMNS, fundDayCells } from './fundDays';

const skin = defineSkin(
  'overFlowFunds/FundsUiSkin',
  { layout: 'column', gap: 8, align: 'center' },
  image('banner'),
  group(
    { width: '100%', height: 64 },
    heading('termLab', '', { center: true }),
    button('allBtn', '全部奖励', { size: 'small', right: 0 }),
  ),
  scrollList('days', DayCell, { height: '100%', columns: DAY_COLUMNS, gap: 8 }),
  card(
    'claimGroup',
    { tone: 'lit' },
    widget('slot', ItemSlot),
    column(
      { width: '100%', gap: 8, align: 'start' },
      label('daysLab', { style: 'strong' }),
      label('periodLab', { style: 'small' }),
    ),
    button('getBtn', '', { tone: 'primary' }),
  ),
  column(
    'buyGroup',
    { gap: 4, align: 'center' },
    row(
      { gap: 6 },
      text('购买立得', { style: 'strong' }),
      picture('tubiao_2', { size: 36 }),
      label('goldLab', { style: 'accent' }),
    ),
    label('cardLab', { style: 'note' }),
    button('buyBtn', '', { tone: 'primary', size: 'large' }),
  ),
);

/**
 * Days without a preview reward are dropped. The state is built with false as its first argument
 * because these cells are only a preview; the claim button below them does the claiming.
 */
const milestonesOf = ({ days }: Fund): Day[] =>
  days.flatMap(({ day, preview_award: [reward], isClaimed }) =>
    reward
      ? {
          caption: `累计${day}天`,
          note: itemConfigs.row(reward.base_id)?.name,
          reward,
          state: stateOf(false, isClaimed),
        }
      : [],
  );

/**
 * Strips the leading zero of each number, so that 01月05日 becomes 1月5日.
 */
const dateOf = (time: number) => timeLayout2(time, false).replace(/\b0/g, '');

/**
 * The page of one fund. The old kind previews milestones, and today's reward is claimed below them. The new kind shows
 * all days in a grid.
 */
export class FundsUi extends ViewUiBase.of(skin) {
  private readonly ctrl = FundsCtrl.gInst();

  constructor(private readonly fundId: number) {
    super();
    this.parts.banner.source = `czj_banner${fundId}`;
    this.aDEvtLit(this.ctrl, 'EVT1', this.refresh);
  }

  /**
   * Draws the funds already held at once; the reply to the request then triggers `EVT1` and a
   * second refresh.
   */
  override onShow(): void {
    this.refresh();
    this.ctrl.send12303();
  }

  private refresh(): void {
    const fund = this.ctrl.fundOf(this.fundId);
    // Once the funds have closed there is nothing to draw, and the page stays as it was.
    if (!fund) return;
    const { termLab, allBtn, days, claimGroup, buyGroup, buyBtn, goldLab, cardLab } = this.parts;
    const isOld = fund.term === 0;
    // Terms repeat in cycles of four, so term 5 is shown as 第1期.
    termLab.text = isOld ? '大奖预览' : `第${foldTerm(fund.term)}期`;
    allBtn.visible = isOld;
    // Each reply builds new Fund objects, so the handlers are set again here to work with the
    // current one.
    this.tap(allBtn, () => this.ctrl.openFundsAwardView(fund));
    days.items = isOld ? milestonesOf(fund) : fundDayCells(fund);
    // A bought fund of the new kind shows neither group, since its day cells handle the claiming.
    claimGroup.visible = isOld && fund.isHeld;
    if (claimGroup.visible) this.showToday(fund);
    buyGroup.visible = !fund.isHeld;
    buyBtn.label = `${fund.price}元`;
    // The payment itself brings the gold, apart from the daily rewards.
    goldLab.text = String(chargeProducts.row(fund.id)?.gold ?? 0);
    cardLab.text = `持有至尊月卡即可购买，连领${fund.days.length}天`;
    setComponentGray(buyBtn, fund.hasCard);
    this.tap(buyBtn, () => this.buy(fund));
  }

  private showToday({ days, day, aTime, eTime, canClaim }: Fund): void {
    const { slot, daysLab, periodLab, getBtn } = this.parts;
    // The table may have no row for the current day; the slot then gets undefined and the id falls
    // back to 0.
    const today = days.find((each) => each.day === day);
    slot.updateData(today?.award[0]);
    daysLab.text = `当前累计：${day}天`;
    periodLab.text = `领取时间${dateOf(aTime)}~${dateOf(eTime)}`;
    getBtn.label = canClaim ? '领取' : '已领取';
    getBtn.enabled = canClaim;
    this.tap(getBtn, () => this.ctrl.send12304(today?.id ?? 0));
  }

  private buy({ id, hasCard, term }: Fund): void {
    const views = ViewMgr.gInst();
    if (hasCard) payPort.pay(id);
    else views.showTips(NEEDS_CARD);
    // Without the card, the new kind also leads to the month card tab, while the old kind shows
    // only the tip.
    if (!hasCard && term > 0) views.followLink(() => WelfareCtrl.gInst().openWelfareUi(tabType.monthCard));
  }
}
