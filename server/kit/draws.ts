/** The rules of every draw page. See docs/kit.md. */

import type { Amount } from '#items/tables';
import { BoxStatus, type DrawPrices, drawCost, type Prize, TEN_DRAWS } from '#kit/draw/drawRules';
import type { ECjType } from '#recharge/RechargeConst';
import { midnightOf, type Player, refuse } from '../core';
import { grant, Notice, owned, pay } from '../items/rewards';
import { countDraws } from '../recharge/drawCaps';

/**
 * How many seconds early a free draw is granted. The page shows the free button by its own clock, so a tap just too
 * early would otherwise cost money.
 */
const CLOCK_SLACK = 2;

export interface Lottery<Row extends Pick<Prize, 'weight'> = Prize> {
  /** The daily cap that all draws count towards, even free ones. */
  cap: ECjType;
  prices: DrawPrices;
  pool: readonly Row[];
  /** Free single draws. They are renewed `every` seconds after the first was used or, without `every`, at midnight. */
  free?: { count: number; every?: number };
  /** How many draws a day can be paid with gold. */
  goldDaily?: number;
  goldShare?: number;
  /**
   * Guarantees a prize that `fits` at least once in `every` draws. If two are due at once, the first in the list wins.
   */
  pity?: readonly { every: number; fits(prize: Row): boolean }[];
  /** Boxes, each of which opens after `stage` draws. */
  stages?: readonly { stage: number; items: readonly Amount[] }[];
}

/** A player's progress in a lottery. Keep it in the feature's state. */
export const newDrawProgress = () => ({
  draws: 0,
  /** For each entry of `pity`, the number of draws since its last fitting prize. */
  misses: [] as number[],
  claimed: [] as number[],
  free: { used: 0, until: 0 },
  gold: { used: 0, day: 0 },
});
export type DrawProgress = ReturnType<typeof newDrawProgress>;

/** The time at which the free draws are renewed if the player uses the first one now. */
function nextFreeTime({ world }: Player, { free }: Pick<Lottery, 'free'>): number {
  return free?.every ? Math.floor(world.now) + free.every : midnightOf(world.now + CLOCK_SLACK, 1);
}

function freeUsed(player: Player, lottery: Pick<Lottery, 'free'>, { free }: DrawProgress): number {
  // If the computer's clock ran ahead and was put back, this keeps the wait from getting longer than usual.
  free.until = Math.min(free.until, nextFreeTime(player, lottery));
  return player.world.now + CLOCK_SLACK < free.until ? free.used : 0;
}

const goldUsed = ({ day }: Player, { gold }: DrawProgress) => (gold.day === day ? gold.used : 0);

function stageList({ stages = [] }: Pick<Lottery, 'stages'>, { draws, claimed }: DrawProgress) {
  return stages.map(({ stage, items }) => {
    let status: number = BoxStatus.closed;
    if (claimed.includes(stage)) status = BoxStatus.claimed;
    else if (draws >= stage) status = BoxStatus.claimable;
    return { stage, status, items: items.map(({ base_id, num }) => ({ base_id, quantity: num })) };
  });
}

/** The state of a lottery for replies. Its fields have the names that most replies use. */
export function drawState<Row extends Pick<Prize, 'weight'>>(
  player: Player,
  lottery: Lottery<Row>,
  progress: DrawProgress,
) {
  const { free, goldDaily = 0, pity = [], stages = [] } = lottery;
  const left_free_times = Math.max(0, (free?.count ?? 0) - freeUsed(player, lottery, progress));
  return {
    left_free_times,
    next_free_time: left_free_times > 0 ? 0 : progress.free.until,
    cur_stage: progress.draws,
    max_show_stage: stages.at(-1)?.stage ?? 0,
    stage_list: stageList(lottery, progress),
    goldLeft: Math.max(0, goldDaily - goldUsed(player, progress)),
    /** For each entry of `pity`, the number of draws within which its prize is certain. */
    pityLeft: pity.map(({ every }, index) => Math.max(1, every - (progress.misses[index] ?? 0))),
  };
}

function payFor(player: Player, lottery: Omit<Lottery, 'pool' | 'pity'>, progress: DrawProgress, times: number): void {
  const { prices, free, goldDaily, goldShare } = lottery;
  const used = freeUsed(player, lottery, progress);
  if (free && times === 1 && used < free.count) {
    progress.free = { used: used + 1, until: used > 0 ? progress.free.until : nextFreeTime(player, lottery) };
    return;
  }
  const spent = goldUsed(player, progress);
  const goldLeft = goldDaily === undefined ? undefined : goldDaily - spent;
  const cost = drawCost(prices, times, (baseId) => owned(player, baseId), { goldLeft, goldShare });
  pay(player, [cost]);
  if (cost.isGold) progress.gold = { used: spent + times, day: player.day };
}

function roll<Row extends Pick<Prize, 'weight'>>(player: Player, lottery: Lottery<Row>, progress: DrawProgress): Row {
  const { pool, pity = [] } = lottery;
  const due = pity.find(({ every, fits }, index) => (progress.misses[index] ?? 0) + 1 >= every && pool.some(fits));
  const prize = player.dice.weighted(due ? pool.filter(due.fits) : pool, ({ weight }) => weight);
  progress.misses = pity.map(({ fits }, index) => (fits(prize) ? 0 : (progress.misses[index] ?? 0) + 1));
  progress.draws++;
  return prize;
}

/**
 * Checks the cap, takes a free draw, tickets or gold, and rolls the prizes. The caller must grant `prizes` and `bonus`.
 */
export function draw<Row extends Pick<Prize, 'weight'>>(
  player: Player,
  lottery: Lottery<Row>,
  progress: DrawProgress,
  times: number,
): { prizes: Row[]; bonus: readonly Amount[] } {
  if (times !== 1 && times !== TEN_DRAWS) refuse('参数错误');
  countDraws(player, lottery.cap, times);
  payFor(player, lottery, progress, times);
  const { single_award = [], multi_award = [] } = lottery.prices;
  const prizes = Array.from({ length: times }, () => roll(player, lottery, progress));
  return { prizes, bonus: times === 1 ? single_award : multi_award };
}

/**
 * Draws items and grants them. The client shows their notice after the page's animation. Returns the reply's
 * `item_list`.
 */
export function drawItems<Row extends Prize>(
  player: Player,
  lottery: Lottery<Row>,
  progress: DrawProgress,
  times: number,
  notice: Notice = Notice.festival,
): Amount[] {
  const { prizes, bonus } = draw(player, lottery, progress, times);
  const items = prizes.map(({ item_id, number }) => ({ base_id: item_id, num: number }));
  grant(player, [...items, ...bonus], notice);
  return items;
}

export function claimBox(
  player: Player,
  lottery: Pick<Lottery, 'stages'>,
  progress: DrawProgress,
  stage: number,
): void {
  const box = lottery.stages?.find((each) => each.stage === stage) ?? refuse('没有这个宝箱');
  if (progress.claimed.includes(stage)) refuse('奖励已领取');
  if (progress.draws < stage) refuse('条件未达成');
  progress.claimed.push(stage);
  grant(player, box.items);
}
