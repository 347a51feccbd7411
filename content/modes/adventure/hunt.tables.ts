/*
 * Lays out the prize wheel of the hunt and the gifts for collected luck. A prize row is found by
 * tier, level band and box: `normal` and `advanced` each build their boxes for a given richness,
 * and `prizes` flattens them into rows. Both tiers have eight boxes whose weights add up to 100,
 * so a weight reads as a percentage as long as a change to one box is balanced in another.
 */
import { saved } from '#content/build/savedNumbers';
import { fill } from '#content/build/tables';
import { equipmentId, GRADES } from '#content/heroes/equipment/gearIds';
import { Item } from '#content/items/items.data';
import * as P from '#content/items/prizes';
import { gain } from '#content/items/rewards';
import { type ConfigReward, itemConfigs } from '#items/tables';
import { huntPrizes, luckRewards } from '#modes/adventure/hunt/tables';

/** Boxes with a smaller weight are rare. */
const COMMON_WEIGHT = 10;

/** A box on the wheel, with its weight and its two prizes. */
type Box = [weight: number, ConfigReward, ConfigReward];

/** Equipment for two slots, in the lowest grade of a colour. */
function gear(color: number, ...[first, second]: [number, number]): [ConfigReward, ConfigReward] {
  // findIndex stops at the first match, which is the lowest grade if GRADES runs upwards. A colour
  // that has no grade gives -1, so callers must pass one that occurs there.
  const grade = GRADES.findIndex((each) => each.color === color);
  return [gain(equipmentId(first, grade)), gain(equipmentId(second, grade))];
}

/** The boxes of the normal hunt. `rich` is 1 for beginners and higher for advanced players, who get larger amounts. */
const normal = (rich: number): Box[] => [
  [1, P.fiveStarFragments(50), P.heroOrders(5)],
  [26, P.coin(15_000 * rich), P.coin(20_000 * rich)],
  [7, ...gear(rich > 1 ? 4 : 3, 1, 2)],
  [20, P.growthPills(15 * rich), P.growthPills(20 * rich)],
  [4, P.fourStarFragments(30), P.heroOrders(1)],
  [20, P.heroExp(8000 * rich), P.heroExp(12_000 * rich)],
  [10, P.recruitOrders(2), P.travelOrders(1)],
  [12, P.fourStarFragments(3), P.weaponIron(2)],
];

/**
 * Equipment here is one colour above that of the normal hunt at the same richness: 4 for beginners
 * and 5 for advanced players, for slots 3 and 4.
 */
const advanced = (rich: number): Box[] => [
  [2, P.fiveStarFragments(50), P.heroChoice()],
  [22, P.coin(80_000 * rich), P.coin(100_000 * rich)],
  [6, ...gear(rich > 1 ? 5 : 4, 3, 4)],
  [20, P.growthPills(80 * rich), P.growthPills(100 * rich)],
  [4, P.summons(1), P.swapJade(20)],
  [18, P.weaponIron(10), P.nightPearls(20)],
  [12, P.heroOrders(1), P.fourStarFragments(30)],
  [16, P.fiveStarFragments(3), P.fiveStarFragments(5)],
];

/**
 * The level bands must join without gap or overlap. `rich` multiplies amounts and is taken out
 * before the band is copied into the rows.
 */
const BANDS = [
  { level_lower: 1, level_upper: 79, rich: 1 },
  { level_lower: 80, level_upper: 999, rich: 3 },
];

/**
 * A box yields two rows with the same box_index and the same weight, one for each prize, so
 * weights must not be summed over rows as if each were a box. The result is 2 tiers x 2 bands x 8
 * boxes x 2 prizes, or 64 rows. A weight of exactly 10 does not count as rare.
 */
const prizes = [normal, advanced].flatMap((boxesOf, tier) =>
  BANDS.flatMap(({ rich, ...band }) =>
    boxesOf(rich).flatMap(([weight, ...awards], box) =>
      awards.map(({ base_id: item_id, num: number }) => ({
        ...band,
        type: tier + 1,
        box_index: box + 1,
        item_id,
        number,
        weight,
        is_rare: weight < COMMON_WEIGHT,
      })),
    ),
  ),
);

/**
 * Gifts come at every 200 luck, from 200 to 1000. The position in the list sets the threshold, so
 * inserting a gift moves the later ones up.
 */
const gifts = [
  [P.recruitOrders(5), gain(Item.coralTree), P.heroOrders(2), P.grandHuntCharms(2), P.fiveStarFragments(50)],
  [P.heroOrders(3), P.summons(1), P.fiveStarFragments(50), P.summons(2), P.heroChoice()],
].flatMap((awards, tier) =>
  awards.map((award, step) => ({ type: tier + 1, luck_value: 200 * (step + 1), award: [award] })),
);

/**
 * Repeats the position, counted from 1, as an `id` field inside each row.
 */
const withIds = <Row>(rows: Row[]) => P.numbered(rows.map((row, index) => ({ ...row, id: index + 1 })));

export default [
  fill(huntPrizes, withIds(prizes), ({ item_id }, needs) => needs.row(itemConfigs, item_id)),
  fill(luckRewards, withIds(gifts), P.checkAward),
  saved('luckRewards', luckRewards, ({ type, luck_value }) => `tier ${type} (${luck_value})`),
];
