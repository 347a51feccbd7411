import { type DrawPrize, type DrawRow, UP_TYPE } from '#activities/kinds/drawRows';
import { activityStatus } from '#framework/ComCt';
import type { ECjType } from '#recharge/RechargeConst';
import type { Run } from '#server/calendar/runs';
import type { Player } from '#server/core';
import type { DrawProgress, Lottery } from '#server/kit/draws';
import { mailUnclaimed } from '#server/kit/unclaimed';

/**
 * The draw of an activity with this row. It has one free draw a day, and guarantees a featured prize within `ensure`
 * draws.
 */
export const lotteryOf = (row: DrawRow, cap: ECjType, pool: readonly DrawPrize[]): Lottery<DrawPrize> => ({
  cap,
  prices: row,
  pool,
  stages: row.stages,
  goldDaily: row.gold_times,
  free: { count: 1 },
  pity: row.ensure > 0 ? [{ every: row.ensure, fits: ({ type }) => type === UP_TYPE }] : [],
});

/** For the hook `activityChanged`: mails the boxes that the player has reached but not opened. */
export function settleBoxes(
  player: Player,
  run: Run,
  row: Pick<DrawRow, 'name' | 'stages'>,
  { draws, claimed }: DrawProgress,
): void {
  if (run.status === activityStatus.open) return;
  const due = row.stages.filter(({ stage }) => draws >= stage && !claimed.includes(stage));
  claimed.push(...due.map(({ stage }) => stage));
  mailUnclaimed(
    player,
    row.name,
    due.flatMap(({ items }) => items),
  );
}
