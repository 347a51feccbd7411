/*
 * Turns two compact tier lists into rows for the first and the limited charge, and schedules the
 * limited activity. `fillTiers` gives a charge row a comma-separated list of award ids and writes
 * the awards themselves to `firstChargeAwards`, which both sections share. The two calls therefore
 * need id ranges that don't meet.
 */
import { byId, fill, keyedBy } from '#content/build/tables';
import { schedule } from '#content/calendar/schedule';
import {
  checkAward,
  coin,
  fiveStarFragments,
  fragmentsOf,
  gold,
  growthPills,
  heroExp,
  heroOrders,
  recruitOrders,
} from '#content/items/prizes';
import type { ConfigReward } from '#items/tables';
import { firstChargeAwards, firstCharges, limitedCharges } from '#recharge/firstCharge/tables';
import { chargeType, LIMITED_CHARGE_ACTIVITY } from '#recharge/RechargeConst';

/**
 * The days form the open end of the tuple, so a tier may pay out over one day or several.
 */
type Tier = [type: number, charge: number, ...days: ConfigReward[][]];

// biome-ignore format: a table
const FIRST: Tier[] = [
  [chargeType.type1, 6, [fragmentsOf('关羽', 50), coin(100_000)], [heroOrders(3), heroExp(50_000)], [gold(288), growthPills(200)]],
  [chargeType.type2, 100, [fragmentsOf('关羽', 50), heroOrders(10)], [fiveStarFragments(50), heroExp(300_000)], [gold(1888), growthPills(800)]],
  [chargeType.type3, 6, [heroOrders(1), recruitOrders(2), growthPills(50), coin(50_000)]],
];
// biome-ignore format: a table
const LIMITED: Tier[] = [
  [chargeType.type1, 30, [fragmentsOf('关羽', 50), coin(500_000)], [heroOrders(5), heroExp(300_000)], [gold(588), growthPills(500)]],
  [chargeType.type2, 198, [fragmentsOf('关羽', 100), heroOrders(10)], [fiveStarFragments(100), heroExp(900_000)], [gold(2888), growthPills(2000)]],
];

function fillTiers(section: typeof firstCharges, tiers: Tier[], firstId: number) {
  // Days count from 0. With `firstId` 101, a type of 2 gets awards 121, 122 and 123 for three
  // days. More than ten days would run into the ids of the next type.
  const awardsOf = ([type, , ...days]: Tier) => days.map((award, day) => ({ id: firstId + type * 10 + day, award }));
  const rows = tiers.map((tier) => {
    // The ids come from the same function that builds the award rows, so the references can't
    // drift from their targets.
    const ids = awardsOf(tier).map(({ id }) => id);
    return { type: tier[0], charge: tier[1], award_id: ids.join() };
  });
  return [
    fill(
      section,
      keyedBy(rows, ({ type }) => type),
    ),
    fill(firstChargeAwards, byId(tiers.flatMap(awardsOf)), checkAward),
  ];
}

export default [
  ...fillTiers(firstCharges, FIRST, 1),
  ...fillTiers(limitedCharges, LIMITED, 101),
  schedule([{ unique_id: 5501001, activity_id: LIMITED_CHARGE_ACTIVITY, first_day: 15, days: 7, every: 28, lev: 20 }]),
];
