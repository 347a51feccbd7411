/*
 * Sets up the limited contests: calendar rows, milestone awards and ranking awards. The tax
 * contest fills tables of its own, while the others go through `contest`, which writes their
 * rewards to `activityRewards` and puts the reward keys in the rule strings of the calendar row.
 * Both ways take their awards from `milestoneAward` and `BANDS`, and a `Special` adds the
 * contest's own item.
 */
import { CONTESTS, LimitedActivity, LimitedText } from '#activities/limited/LimitedConst';
import { taxBands, taxTasks } from '#activities/limited/tables';
import { activityRewards } from '#calendar/tables';
import { saved } from '#content/build/savedNumbers';
import { fill, keyed } from '#content/build/tables';
import { schedule } from '#content/calendar/schedule';
import { texts } from '#content/framework/texts';
import {
  checkAward,
  coin,
  fiveStarFragments,
  fourStarFragments,
  gold,
  growthPills,
  heroExp,
  heroOrders,
  recruitOrders,
  summons,
  travelOrders,
} from '#content/items/prizes';
import { EFunOpenLevel } from '#framework/GlobalConst';
import type { ConfigReward } from '#items/tables';
import { EType } from '#tasks/AcvConst';
import { CYCLE, numbered, tombKeys } from './wares';

/** Returns the item that only this contest gives. It is part of every reward, and a higher `step` gives more of it. */
type Special = (step: number) => ConfigReward;

/**
 * The slice picks one line without failing: index 2 gives `gold(60)`, `fourStarFragments(15)` and
 * `special(3)`, while an index past the sixth line gives the special item alone.
 */
const milestoneAward = (index: number, special: Special) =>
  [
    [gold(20), recruitOrders(1)],
    [gold(40), recruitOrders(2)],
    [gold(60), fourStarFragments(15)],
    [gold(100), heroOrders(1)],
    [gold(150), heroOrders(2)],
    [gold(200), fiveStarFragments(15)],
  ]
    .slice(index, index + 1)
    .flat()
    .concat(special(index + 1));

// biome-ignore format: a table
const BANDS: [first: number, last: number, award: ConfigReward[]][] = [
  [1, 1, [gold(1000), fiveStarFragments(50), summons(2)]],
  [2, 3, [gold(600), fiveStarFragments(30), summons(1)]],
  [4, 10, [gold(400), fiveStarFragments(20), heroOrders(2)]],
  [11, 30, [gold(200), fiveStarFragments(10), heroOrders(1)]],
  [31, 100, [gold(100), fourStarFragments(30)]],
];
/**
 * The five bands get steps 10, 8, 6, 4 and 2. A sixth would get step 0.
 */
const bandsOf = (special: Special) =>
  BANDS.map(([lower, upper, award], index) => ({ lower, upper, award: [...award, special(10 - 2 * index)] }));

/** A contest's calendar row and its rewards. */
function contest(activity_id: number, unique_id: number, when: Timing, needs: number[], special: Special) {
  // Milestone keys count up from here and band keys from 50 higher, so a contest has room for 50
  // milestones before the two meet.
  const targetKey = activity_id * 100;
  const bandKey = activity_id * 100 + 50;
  // An array in a template string is joined with commas. For an activity id of 12 and the needs 1
  // and 3 this gives `[{1,1200},{3,1201}]`, and `rules2` starts with `[{1,1,1250},{2,3,1251}`.
  const rules = `[${needs.map((need, index) => `{${need},${targetKey + index}}`)}]`;
  const rules2 = `[${BANDS.map(([first, last], index) => `{${first},${last},${bandKey + index}}`)}]`;
  // The keys repeat the numbering used in `rules` and `rules2`, so both places must change
  // together.
  const milestones = needs.map((_, index) => [targetKey + index, { award: milestoneAward(index, special) }] as const);
  const bands = bandsOf(special).map(({ award }, index) => [bandKey + index, { award }] as const);
  return [
    schedule([{ activity_id, unique_id, every: CYCLE, settle_days: 1, rules, rules2, ...when }]),
    fill(activityRewards, keyed([...milestones, ...bands]), checkAward),
  ];
}

/**
 * Without `every`, `contest` uses `CYCLE`. It spreads these fields after that default, so a given
 * `every` replaces it.
 */
interface Timing {
  first_day: number;
  days: number;
  lev: number;
  every?: number;
}

const taxCoins: Special = (step) => coin(50_000 * step);
/**
 * The position picks the award, so the milestone at 15 levies gives the second line and 100,000
 * coins.
 */
const taxRows = [5, 15, 30, 45, 60, 75].map((client_value, index) => ({
  activity_id: LimitedActivity.taxes,
  name: `征收${client_value}次`,
  client_value,
  type: EType.taxesLevy,
  award: milestoneAward(index, taxCoins),
}));

const { quick, travel, fire, maoxian } = CONTESTS;

// biome-ignore format: a table
export default [
  schedule([{ activity_id: LimitedActivity.taxes, unique_id: 3, first_day: 1, days: 6, settle_days: 1, every: CYCLE, lev: 12 }]),
  fill(taxTasks, numbered(taxRows), checkAward),
  saved('taxTasks', taxTasks, ({ client_value }) => `taxLevy (${client_value})`),
  fill(taxBands, numbered(bandsOf(taxCoins)), checkAward),

  ...contest(quick.id, 1301001, { first_day: 1, days: 3, every: 14, lev: 40 }, [1, 3, 6, 9, 12, 20], (step) => heroExp(30_000 * step)),
  ...contest(travel.id, 1401001, { first_day: 8, days: 6, lev: 30 }, [3, 8, 15, 25, 40, 60], (step) => travelOrders(step)),
  ...contest(fire.id, 1003001, { first_day: 15, days: 6, lev: 50 }, [3, 8, 15, 25, 35, 50], (step) => growthPills(100 * step)),
  ...contest(maoxian.id, 1001007, { first_day: 22, days: 6, lev: EFunOpenLevel.adventure }, [1, 2, 4, 6, 10, 15], (step) => tombKeys(step)),

  texts({
    [LimitedText.mazeRules]: '1.活动期间，在单骑救主中每战胜一处守卫，计为完成1次事件\n2.排行榜按完成次数排名，次数相同时先达成者靠前\n3.排行奖励与未领取的奖励将在活动结束后通过邮件发放',
  }),
];
