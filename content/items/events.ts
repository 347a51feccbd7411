/**
 * Which timed activities give an item, according to their tables. The item's tips can then link to an activity that is
 * open now.
 */

import { beastLevels, beastRankRewards } from '#activities/festivals/luckBeast/tables';
import { festivalTargets, festivalTasks, signInDays } from '#activities/festivals/tables';
import { scoreBoxes, yearBeastRanks } from '#activities/festivals/yearBeast/tables';
import {
  amassGoals,
  artifactDraws,
  chargeRunDays,
  chargeRunTargets,
  exchanges,
  helpWares,
  snapUpPacks,
  totalChargeGoals,
} from '#activities/limited/tables';
import { halfYearGifts } from '#activities/small/halfYear/tables';
import { type ActivityRow, activityRows } from '#calendar/tables';
import { isScheduled } from '#content/calendar/schedule';
import { bosses, customGifts, goalLists, goldShops, sales } from '#server/activities/gifts/tables';
import { RETURN_ACTIVITY, returnDays } from '#tasks/returning/tables';
import { Item } from './items.data';

type Run = Pick<ActivityRow, 'activity_id' | 'unique_id'>;
type Gains = readonly { base_id: number }[];

const awards = (rows: readonly { award: Gains }[] = []): Gains => rows.flatMap(({ award }) => award);
const wares = (rows: readonly { gives: Gains }[] = []): Gains => rows.flatMap(({ gives }) => gives);

/** This activity is not on the calendar: it starts when a player returns after a break. */
const RETURNING: Run = { activity_id: RETURN_ACTIVITY, unique_id: RETURN_ACTIVITY };

/** What activities give, if it is the same each time the activity runs. Keyed by activity id. */
const BY_ACTIVITY: Record<number, () => Gains> = {
  5: () => awards(snapUpPacks.rows()),
  6: () => awards(amassGoals.rows()),
  123: () => awards(totalChargeGoals.rows()),
  1601: () => awards([...chargeRunDays.rows(), ...chargeRunTargets.rows()]),
  1602: () => awards([...chargeRunDays.rows(), ...chargeRunTargets.rows()]),
  3401: () => [...scoreBoxes.rows().flatMap(({ box_award }) => box_award), ...awards(yearBeastRanks.rows())],
  4601: () => [{ base_id: Item.helpPoint }, ...wares(helpWares.rows())],
  [RETURN_ACTIVITY]: () => awards(returnDays.rows()),
  5601: () => awards(festivalTargets.rows()),
  5701: () => awards(halfYearGifts.rows()),
};

/** The ways to earn items while an activity runs, the most attractive first. */
const WAYS: ((run: Run) => Gains)[] = [
  ({ activity_id }) => awards(festivalTasks.rows().filter(({ id }) => id === activity_id)),
  ({ activity_id }) => awards(signInDays.rows().filter((day) => day.activity_id === activity_id)),
  ({ unique_id }) => wares(goldShops.row(unique_id)?.wares),
  ({ unique_id }) => [...awards(bosses.row(unique_id)?.stages), ...wares(bosses.row(unique_id)?.wares)],
  ({ unique_id }) => awards(beastLevels.rows().filter((level) => level.unique_id === unique_id)),
  ({ unique_id }) => awards(beastRankRewards.rows().filter((band) => band.unique_id === unique_id)),
  ({ activity_id }) =>
    exchanges.rows().flatMap((row) => (row.activity_id === activity_id ? { base_id: row.item_id } : [])),
  ({ unique_id }) => artifactDraws.row(unique_id)?.pool.map(({ item_id }) => ({ base_id: item_id })) ?? [],
  ({ activity_id }) => BY_ACTIVITY[activity_id]?.() ?? [],
  ({ unique_id }) => awards(goalLists.row(unique_id)?.goals),
  ({ unique_id }) => awards(sales.row(unique_id)?.packs),
  ({ unique_id }) => customGifts.row(unique_id)?.gifts.flatMap(({ fixed, grids }) => [...fixed, ...grids.flat()]) ?? [],
];

/** The activities that give each item, by the item's base id. The best activity comes first. */
export function eventsByItem(): Map<number, number[]> {
  const found = new Map<number, Set<number>>();
  const runs: Run[] = [...activityRows.rows().filter(isScheduled), RETURNING];
  for (const way of WAYS) {
    for (const run of runs) {
      for (const { base_id } of way(run)) found.set(base_id, (found.get(base_id) ?? new Set()).add(run.activity_id));
    }
  }
  return new Map([...found].map(([id, activities]) => [id, [...activities]]));
}
