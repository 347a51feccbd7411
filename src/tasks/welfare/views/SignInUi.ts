/*
 * Shows the grid of sign-in days and the boxes for signing in several days in a row. Two separate
 * counts drive it: acc_days, the days signed in this cycle, fills the grid, and cont_days, the
 * current streak, drives the boxes. A request goes out when the page is shown, and each 30101
 * answer makes draw() rebuild both, with dayOf() and boxOf() choosing the state and the tap action
 * of each entry.
 */
import { AlertCtrl, openPlace, ViewMgr, ViewUiBase } from '#framework';
import { stateOf } from '#kit/claim/claimState';
import { type Day, DayCell } from '#kit/claim/DayCell';
import { type Milestone, MilestoneBar, previewRewards } from '#kit/claim/MilestoneBar';
import type { RecvRecord } from '#net/protocol';
import { column, defineSkin, label, panel, picture, row, scrollList, text, widget } from '#ui';
import { type SignInRow, signInRowsOf } from '../tables';
import { SignType } from '../WelfareConst';
import { WelfareCtrl } from '../WelfareCtrl';
import { welfarePicture } from './pictures';

const COLUMNS = 5;
const EXTRA = "当天充值<font color='#448822'>任意金额</font>可<font color='#448822'>额外</font>获得一次奖励";

type State = RecvRecord<30101>;

const skin = defineSkin(
  'welfare/SignInSkin',
  { layout: 'column', gap: 8 },
  picture(welfarePicture('signIn'), { width: 672, height: 160 }),
  scrollList('itemGroup', DayCell, { width: '100%', height: '100%', columns: COLUMNS, gap: 8, justify: 'center' }),
  panel(
    { tone: 'well', width: '100%', padding: [8, 20] },
    row(
      { width: '100%', gap: 16 },
      column({ gap: 6, align: 'center' }, text('连续签到', { style: 'strong' }), label('daysLab', { style: 'accent' })),
      widget('boxes', MilestoneBar, { width: '100%' }),
    ),
  ),
);

/**
 * Returns a handler instead of showing the tip at once, so it can be given directly as a tap
 * action.
 */
const tip = (words: string) => () => ViewMgr.gInst().showTips(words);

/** The page with the monthly sign-in. */
export class SignInUi extends ViewUiBase.of(skin) {
  private readonly ctrl = WelfareCtrl.gInst();

  constructor() {
    super();
    this.aDEvtLit(this.ctrl, 'SCMD_30101', this.draw);
    this.draw();
  }

  override onShow(): void {
    this.ctrl.send30101();
    const { acc_days = 0, is_sign = 0 } = this.ctrl.model.scmd30101Data ?? {};
    // Scroll so that today's cell is in the second visible row.
    this.parts.itemGroup.scrollToIndex(acc_days - is_sign - COLUMNS);
  }

  private draw(): void {
    const state = this.ctrl.model.scmd30101Data;
    if (!state) return;
    const { itemGroup, daysLab, boxes } = this.parts;
    // The grid and the boxes have their own cycle numbers, so each must be looked up with its own.
    itemGroup.items = signInRowsOf(SignType.grid, state.acc_cycle).map((cell) => this.dayOf(cell, state));
    daysLab.text = `${state.cont_days}天`;
    const milestones = signInRowsOf(SignType.box, state.cont_cycle).map((box) => this.boxOf(box, state));
    boxes.show(state.cont_days, milestones);
  }

  /**
   * The checks narrow down step by step, so their order matters. With acc_days 4 and no sign-in
   * today, day 5 is claimable, day 6 is too early and days 1 to 4 are claimed.
   */
  private dayOf({ day, award }: SignInRow, { is_sign, acc_days, is_crg_award }: State): Day {
    const { ctrl } = this;
    const cell = { caption: `第${day}天`, reward: award[0] };
    if (!is_sign && day === acc_days + 1) return { ...cell, state: 'claimable', tap: () => ctrl.send30102() };
    if (day > acc_days) return { ...cell, state: 'doing', tap: tip('未达到签到天数') };
    // Past this line only one case is left: today's cell, signed in, with the extra reward not yet
    // taken.
    if (!is_sign || day < acc_days || is_crg_award) return { ...cell, state: 'claimed', tap: () => {} };
    if (ctrl.model.canTakeExtra) return { ...cell, state: 'claimable', flag: '再领一次', tap: () => ctrl.send30104() };
    const backFun = () => openPlace('recharge');
    const ask = () => AlertCtrl.gInst().showAlert({ str: EXTRA, rightName: '前往充值', backFun });
    // The cell looks claimed, yet its tap still explains the extra reward and offers the way to
    // the recharge page.
    return { ...cell, state: 'claimed', flag: '充值再领', tap: ask };
  }

  private boxOf({ day, award }: SignInRow, { cont_days, is_cont_award }: State): Milestone {
    // A box can be claimed only while the streak equals its day. With a box at day 3, a streak of
    // 3 opens it once is_cont_award is 1, and a streak of 4 counts it as opened in any case.
    const isOpened = cont_days > day || (cont_days === day && is_cont_award === 1);
    return {
      need: day,
      caption: `${day}天`,
      rewards: award,
      state: stateOf(cont_days === day, isOpened),
      // The request names no box, which works because at most the one matching the streak is
      // claimable.
      claim: () => this.ctrl.send30103(),
      look() {
        if (cont_days < day) previewRewards(award, `累计签到${day}天后可获得以下物品奖励`);
        else if (cont_days === day) tip('该奖励已领取')();
      },
    };
  }
}
