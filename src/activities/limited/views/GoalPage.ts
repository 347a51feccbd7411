/*
 * Turns the goals of one tab into claimable rows. `onShow` asks `GoalsCtrl` for the tab's list,
 * and the `goals` event brings it back along with later updates. The texts and the target of the
 * go button come from the look, so the same page serves many activities.
 */
import { ClaimPage } from '#kit/claim/ClaimPage';
import { inShownOrder, stateOf } from '#kit/claim/claimState';
import { RankCtrl } from '#ranks/RankCtrl';
import { button, Component, defineSkin } from '#ui';
import { type GoalList, GoalsCtrl } from '../GoalsCtrl';
import type { GoalLook } from './goalLooks';

const contestSkin = defineSkin(
  'desenoActivity/ContestBar',
  { layout: 'row', width: '100%', gap: 16, justify: 'end' },
  button('rankBtn', '排行榜', { size: 'small' }),
  button('awardBtn', '排行奖励', { size: 'small' }),
);

/**
 * A page with rewards for reaching certain counts. For a contest, it also has buttons for the ranking and its rewards.
 */
export class GoalPage extends ClaimPage {
  private readonly ctrl = GoalsCtrl.gInst();

  constructor(
    private readonly tab: number,
    banner: string,
    private readonly look: GoalLook,
  ) {
    super(banner, look.rules);
    this.aDEvtLit(this.ctrl, 'goals', (of, list, isFresh) => {
      // All goal pages share the controller, so lists for other tabs are ignored.
      if (of === tab) this.showGoals(list, isFresh);
    });
    const { board } = look;
    // Without a board there is no contest, and the bar with the two ranking buttons is never
    // created.
    if (board === undefined) return;
    const { rankBtn, awardBtn } = this.addChildAt(new Component(contestSkin), 1).parts;
    this.tap(rankBtn, () => RankCtrl.gInst().showRankView(board));
    this.tap(awardBtn, () => this.ctrl.openRankAwardView(tab, board));
  }

  override onShow(): void {
    this.ctrl.ask(this.tab);
  }

  private showGoals({ count, goals, end_time }: GoalList, isFresh: boolean): void {
    const { ctrl, tab, look, parts } = this;
    // A goal is reached once the count is at least `need`: with a count of 5, a need of 5 is met
    // and a need of 6 is not.
    const claims = goals.map((goal) => ({
      id: goal.id,
      title: look.title(goal, count),
      rewards: goal.rewards,
      state: stateOf(count >= goal.need, goal.isClaimed),
      claim: () => ctrl.claim(tab, goal.id),
      go: () => look.go(goal),
    }));
    // A fresh list is shown from scratch with its end time. An update replaces only the row items,
    // and `inShownOrder` gets the present ones to work out their order.
    if (isFresh) this.showClaims(claims, end_time);
    else parts.rows.items = inShownOrder(parts.rows.items, claims);
  }
}
