/*
 * Turns the records of goals into pages of claimable rows. Each page asks for its record when it
 * is shown, then listens for the matching event and rebuilds all rows from it. A tap on claim only
 * sends a request through the shared goals, and the page changes when the next event arrives. The
 * pages hold no goals of their own.
 */
import { format, openPlace } from '#framework';
import { green } from '#framework/util/StringUtil';
import { heroBases } from '#heroes/roster/tables';
import { ClaimPage } from '#kit/claim/ClaimPage';
import { claimState } from '#kit/claim/claimState';
import { ETaskState } from '#tasks/AcvConst';
import { bannerOf, GiftActivity } from '../../SwingGiftConst';
import { SwingGiftCtrl } from '../../SwingGiftCtrl';

const CHARGE_RULES = [
  '1.活动期间的每一笔充值都计入累计金额，购买礼包同样计入。',
  '2.中断充值不影响已累计的金额。',
  '3.活动结束时未领取的奖励将通过邮件发放。',
].join('\n');

const SPENDING_RULES =
  '计入元宝消耗的类型：\n名将招募、限时招募、新将招募、神器宝阁、搜寻神器、箭无虚发、蜀道古藏、讨伐董卓、快速作战、道具商城、集市、元宝商店、成长礼包、副本次数、武将背包扩充等';

const goals = () => SwingGiftCtrl.gInst().goals;

/** The page with rewards for recharging while the activity runs. */
export class SwingGiftAmassChargeDaysUi extends ClaimPage {
  constructor(private readonly activityId: number) {
    super(bannerOf(activityId), () => CHARGE_RULES);
    this.aDEvtLit(SwingGiftCtrl.gInst(), 'SCMD_19040', ({ activity_id, acc_charge, acc_list, end_time }) => {
      // `toSorted` makes a copy, so the list in the record, which the controller keeps and
      // updates, stays in its own order.
      const claims = acc_list
        .toSorted((a, b) => a.money - b.money)
        .map(({ money, items, status }) => ({
          state: claimState(status),
          rewards: items,
          title: `累计充值${green(money)}元可领取（${acc_charge}/${money}）`,
          // The id comes from the record, so a claim goes to the activity whose goals are on
          // screen. The amount tells which goal is meant.
          claim: () => goals().send19042(activity_id, money),
          go: () => openPlace('recharge'),
        }));
      this.showClaims(claims, end_time);
    });
  }

  override onShow(): void {
    goals().send19040(this.activityId);
  }
}

/** The page with rewards for spending gold. */
export class LjxfActUi extends ClaimPage {
  constructor(private readonly activityId: number) {
    super(bannerOf(activityId), () => SPENDING_RULES);
    this.aDEvtLit(SwingGiftCtrl.gInst(), 'EVT24', ({ activity_id, total, acc_list, end_time }) => {
      // The total isn't capped in the titles: with 1200 spent, the goals for 1000 and 3000 read
      // 1200/1000 and 1200/3000. These rows have no `go`, unlike those of the other pages.
      const claims = acc_list
        .toSorted((a, b) => a.cost - b.cost)
        .map(({ cost, items, status }) => ({
          state: claimState(status),
          rewards: items,
          title: `累计消费${green(cost)}元宝可领取（${total}/${cost}）`,
          claim: () => goals().send19327(activity_id, cost),
        }));
      this.showClaims(claims, end_time);
    });
  }

  override onShow(): void {
    goals().send19325(this.activityId);
  }
}

/** The page with rewards for using the limited hero draw. */
export class LjwxActUi extends ClaimPage {
  constructor(private readonly activityId: number) {
    // The rules come with the record, long after the constructor of the base has run. The base
    // therefore gets a function that reads this variable, which stays undefined until the first
    // event.
    let rules: string | undefined;
    super(bannerOf(activityId), () => rules);
    this.aDEvtLit(SwingGiftCtrl.gInst(), 'EVT31', ({ task_list, tips, end_time }) => {
      const claims = task_list
        .toSorted((a, b) => a.target - b.target)
        .map(({ task_name, target, progress, award, status }) => ({
          state: claimState(status),
          rewards: award,
          title: `${format(task_name, target)}(${progress}/${target})`,
          claim: () => goals().send19371(target),
          go: () => openPlace('limitedRecruit'),
        }));
      // Set before the rows are shown, so that the rules are already up to date when the page
      // refreshes.
      rules = tips;
      this.showClaims(claims, end_time);
    });
  }

  override onShow(): void {
    goals().send19370(this.activityId);
  }
}

/** The page with rewards for raising the stars of one hero. */
export class SwingGiftRisingStarUi extends ClaimPage {
  constructor() {
    // The page is tied to the first activity in the list, and its request carries no id.
    super(bannerOf(GiftActivity.risingStar[0]));
    this.aDEvtLit(SwingGiftCtrl.gInst(), 'SCMD_19081', ({ hero_base_id, list, end_time }) => {
      // A hero without a row in the table leaves a gap in the title instead of failing.
      const name = heroBases.row(hero_base_id)?.name ?? '';
      // A star goal has no running count. Its title shows 0/1 while the status is `doing` and 1/1
      // in any other state.
      const claims = list
        .toSorted((a, b) => a.id - b.id)
        .map(({ id, star, status, items }) => ({
          state: claimState(status),
          rewards: items,
          title: `合成${green(name)}到${green(star)}星（${Number(status !== ETaskState.doing)}/1）`,
          claim: () => goals().send19082(id),
          go: () => openPlace('heroes'),
        }));
      this.showClaims(claims, end_time);
    });
  }

  override onShow(): void {
    goals().send19081();
  }
}
