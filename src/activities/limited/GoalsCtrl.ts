import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { tabType } from '#calendar/DesenoActivityConst';
import { CtrlBase } from '#framework';
import type { SlotItem } from '#items/tips/SlotItem';
import { rankRewards } from '#kit/rank/bands';
import { NetMgr } from '#net/NetMgr';
import type { RankBoard } from '#ranks/RankConst';
import { RankCtrl } from '#ranks/RankCtrl';
import { RankRwCtrl } from '#ranks/RankRwCtrl';
import { ETaskState } from '#tasks/AcvConst';
import { isListed, markTab } from './DesenoActivityCtrl';
import { CONTESTS, type Contest, LimitedActivity } from './LimitedConst';
import { getAmassChargeConfigList, getAmassChargeDaysConfigList, getTaxesList, taxRankBands } from './tables';

export interface Goal {
  /** The number that identifies the goal in a claim. */
  id: number;
  need: number;
  rewards: readonly SlotItem[];
  isClaimed: boolean;
}

/** The goals of a page, and the count that they all depend on. */
export interface GoalList {
  count: number;
  goals: Goal[];
  unique_id?: number;
  end_time?: number;
}

interface Events {
  /** The goals of a page have changed. With `isFresh`, the page sorts its rows; otherwise they stay in place. */
  goals: [tab: number, list: GoalList, isFresh: boolean];
}

type Claimed = { res: number; msg: string };

const BOARD_ROWS = 100;
const { taxes, amassCharge, amassChargeDays, zzlc } = tabType;

/**
 * Controls the pages on which a count unlocks rewards: the five contests, and three pages with rewards for recharging.
 */
export class GoalsCtrl extends CtrlBase<Events> {
  /** The goals of each page, by `tabType`. */
  private readonly lists = new Map<number, GoalList>();
  /**
   * The ranking boards that the player waits for. When one arrives, the rank rewards of its contest open. Maps the
   * board's `RankType` to the contest's tab.
   */
  private readonly awaitedBoards = new Map<number, number>();

  override regNetLit(): void {
    for (const contest of Object.values(CONTESTS)) this.listenTo(contest);

    this.onReply(19021, (reply) => {
      const goals = getTaxesList(reply.activity_id).map(({ id, client_value, award }) => ({
        id,
        need: client_value,
        rewards: award,
        isClaimed: reply.task_list.some(({ task_id }) => task_id === id),
      }));
      this.take(taxes, isListed(reply) && { ...reply, count: reply.tax_times, goals });
    });
    this.onReply(19022, ({ tax_times }) => this.setCount(taxes, tax_times));
    this.onReply(19023, (reply) => this.claimed(taxes, reply, reply.task_id));

    this.onReply(19028, (reply) => {
      const rows = getAmassChargeConfigList(reply.start_time, NetMgr.gInst().getOpenServerTime());
      const goals = rows.map(({ id, value, award }) => ({
        id,
        need: value,
        rewards: award,
        isClaimed: reply.task_list.some(({ task_id }) => task_id === id),
      }));
      this.take(amassCharge, isListed(reply) && { ...reply, count: reply.acc_charge, goals });
    });
    this.onReply(19029, ({ acc_charge }) => this.setCount(amassCharge, acc_charge));
    this.onReply(19030, (reply) => this.claimed(amassCharge, reply, reply.task_id));

    this.onReply(19101, ({ cycle, days, reward_his }) => {
      const goals = getAmassChargeDaysConfigList(cycle).map(({ id, day, award }) => ({
        id,
        need: day,
        rewards: award,
        isClaimed: reward_his.some((claim) => claim.id === id),
      }));
      this.take(amassChargeDays, { count: days, goals });
    });
    this.onReply(19102, ({ days }) => this.setCount(amassChargeDays, days));
    this.onReply(19103, (reply) => this.claimed(amassChargeDays, reply, reply.id));

    this.onReply(19329, (reply) => {
      const goals = reply.acc_list.map(({ task_id, cost, status, items }) => ({
        id: task_id,
        need: cost,
        rewards: items,
        isClaimed: status === ETaskState.gain,
      }));
      this.take(zzlc, isListed(reply) && { ...reply, count: reply.total, goals });
    });
    this.onReply(19330, ({ total }) => this.setCount(zzlc, total));
    this.onReply(19331, (reply) => this.claimed(zzlc, reply, reply.task_id));
  }

  override reqDataBeforeEnter(): void {
    // After a reconnect, pending requests get no reply any more, so no board will come.
    this.awaitedBoards.clear();
    this.ask(amassChargeDays);
    this.ask(zzlc);
  }

  override clearCtrlState(): void {
    this.lists.clear();
    this.awaitedBoards.clear();
  }

  ask(tab: number): void {
    const contest = contestOf(tab);
    if (contest) this.snMsg(contest.ask, { activity_id: contest.id });
    else if (tab === taxes) this.snMsg(19021, { activity_id: LimitedActivity.taxes });
    else if (tab === amassCharge) this.snMsg(19028, { activity_id: LimitedActivity.amassCharge });
    else this.snMsg(tab === zzlc ? 19329 : 19101);
  }

  claim(tab: number, id: number): void {
    const contest = contestOf(tab);
    if (contest) this.snMsg(contest.claim, { activity_id: contest.id, times: id });
    else if (tab === taxes) this.snMsg(19023, { activity_id: LimitedActivity.taxes, task_id: id });
    else if (tab === amassCharge) this.snMsg(19030, { activity_id: LimitedActivity.amassCharge, task_id: id });
    else if (tab === zzlc) this.snMsg(19331, { task_id: id });
    else this.snMsg(19103, { id });
  }

  /** Opens a contest's rank rewards, once the server has sent the contest's board. */
  openRankAwardView(tab: number, board: number): void {
    this.awaitedBoards.set(board, tab);
    RankCtrl.gInst().send15001(board, 1, BOARD_ROWS);
  }

  /**
   * Opens a contest's rank rewards, if the player waits for this board. Called for every ranking board that arrives.
   */
  boardArrived({ type, self_rank }: RankBoard): void {
    const tab = this.awaitedBoards.get(type);
    if (tab === undefined) return;
    this.awaitedBoards.delete(type);
    const edition = this.lists.get(tab)?.unique_id ?? 0;
    const bands = tab === taxes ? taxRankBands() : CalendarCtrl.gInst().getRkAwrdDt(edition);
    if (!bands || !this.isAwaited) return;
    const rwLs = bands.map(({ rank1, rank2, rewardList }) => ({
      rank1,
      rank2,
      rwDtLs: rewardList.map(({ base_id, num }) => ({ base_id, quantity: num })),
    }));
    RankRwCtrl.gInst().opRankRw(rankRewards({ descTxt: '排行奖励将在活动结束后通过邮件发放', rank: self_rank, rwLs }));
  }

  private listenTo({ tab, ask, push, claim }: Contest): void {
    this.onReply(ask, (reply) => {
      const goals = reply.list.map(({ times, status, items }) => ({
        id: times,
        need: times,
        rewards: items,
        isClaimed: status === ETaskState.gain,
      }));
      this.take(tab, isListed(reply) && { ...reply, count: reply.times, goals });
    });
    this.onReply(push, ({ times }) => this.setCount(tab, times));
    this.onReply(claim, (reply) => this.claimed(tab, reply, reply.times));
  }

  private take(tab: number, list: GoalList | false, isFresh = true): void {
    if (!list) {
      this.lists.delete(tab);
      markTab(tab, false);
      return;
    }
    this.lists.set(tab, list);
    this.sendEvent('goals', tab, list, isFresh);
    const isRed = list.goals.some(({ need, isClaimed }) => !isClaimed && list.count >= need);
    markTab(tab, true, isRed);
  }

  private setCount(tab: number, count: number): void {
    const list = this.lists.get(tab);
    if (list) this.take(tab, { ...list, count }, false);
  }

  private claimed(tab: number, reply: Claimed, id: number): void {
    const list = !this.refused(reply) && this.lists.get(tab);
    if (!list) return;
    const goals = list.goals.map((goal) => (goal.id === id ? { ...goal, isClaimed: true } : goal));
    // After a claim, the rows of a contest stay in place. The other pages sort theirs.
    this.take(tab, { ...list, goals }, !contestOf(tab));
  }
}

const contestOf = (tab: number): Contest | undefined => Object.values(CONTESTS).find((each) => each.tab === tab);
