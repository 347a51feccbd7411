/*
 * Fills three reward calendars: seven days, eight days and the city sign-in, which is also put on
 * the schedule. Each calendar is a plain list in which the position of an entry decides its day,
 * so inserting or moving an entry shifts the days after it. `days` turns such a list into numbered
 * rows, and each table checks its awards as it is filled.
 */
import { fill } from '#content/build/tables';
import { schedule } from '#content/calendar/schedule';
import { equipmentId, weaponId } from '#content/heroes/equipment/gearIds';
import { Item } from '#content/items/items.data';
import * as P from '#content/items/prizes';
import { gain } from '#content/items/rewards';
import type { ConfigReward } from '#items/tables';
import { CITY_SIGN_IN_ACTIVITY, citySignInDays, eightDays, sevenDays } from '#tasks/login/tables';
import { ORANGE_GRADE } from './login.data';

const SPARKLE = 1000290;

/**
 * The caption comes first, and everything after it is the award, so a day can give several
 * rewards.
 */
type Day = [title: string, ...award: ConfigReward[]];

/**
 * `sparkling` holds day numbers that count from 1, not list positions: with [2, 7], the entries at
 * index 1 and 6 get the effect, and the others get 0.
 */
const days = (list: Day[], sparkling: number[] = []) =>
  P.numbered(
    list.map(([title, ...award], index) => ({
      day: index + 1,
      title,
      award,
      effect_id: sparkling.includes(index + 1) ? SPARKLE : 0,
    })),
  );

/** The rewards of the seven days. The caption is shown below the city button and promises the first reward. */
const SEVEN: Day[] = [
  ['大量元宝', P.gold(300), P.recruitOrders(3), P.coin(20_000), P.heroExp(8000)],
  ['五星貂蝉', P.wholeHero('貂蝉'), P.gold(100), P.coin(30_000), P.growthPills(40)],
  ['五星大乔', P.wholeHero('大乔'), P.heroOrders(2), P.coin(40_000), P.heroExp(20_000)],
  ['专属神兵', gain(weaponId(P.heroId('貂蝉'))), P.gold(100), P.weaponIron(10), P.growthPills(80)],
  ['橙色武器', gain(equipmentId(1, ORANGE_GRADE)), P.heroOrders(2), P.coin(60_000), P.heroExp(40_000)],
  ['藏宝图', P.grandHuntCharms(3), P.huntCharms(10), P.gold(100), P.growthPills(120)],
  ['招贤令', P.summons(3), P.heroOrders(5), P.fiveStarFragments(50), P.gold(300)],
];

/**
 * Days 4 and 6 give a box from `items.assets.ts` instead of its contents, so each day of this list
 * has a single reward.
 */
const EIGHT: Day[] = [
  ['大量元宝', P.gold(500)],
  ['5星貂蝉', P.wholeHero('貂蝉')],
  ['十连招募', P.heroOrders(10)],
  ['全套橙装', gain(Item.orangeGearBox)],
  ['高级寻宝', P.grandHuntCharms(5)],
  ['典韦锦囊', gain(Item.silkBagBox)],
  ['招贤令', P.summons(3)],
  ['5星诸葛亮', P.wholeHero('诸葛亮')],
];

/**
 * The fragments are given as 25 of the item that has the hero's own id, unlike `wholeHero` in the
 * lists above.
 */
const CITY: Day[] = [
  ['元宝', P.gold(200)],
  ['貂蝉碎片', gain(P.heroId('貂蝉'), 25)],
  ['名将令', P.heroOrders(3)],
  ['进阶丹', P.growthPills(300)],
  ['寻宝符', P.huntCharms(8)],
  ['招贤令', P.summons(1)],
  ['诸葛亮碎片', gain(P.heroId('诸葛亮'), 25)],
];

/**
 * The sparkling days are tied to the lists only by number. If an entry moves, its number here must
 * move too.
 */
export default [
  fill(sevenDays, days(SEVEN), P.checkAward),
  fill(eightDays, days(EIGHT, [2, 3, 8]), P.checkAward),
  fill(citySignInDays, days(CITY, [2, 7]), P.checkAward),
  schedule([{ unique_id: 1054030, activity_id: CITY_SIGN_IN_ACTIVITY, first_day: 15, days: 10, every: 28 }]),
];
