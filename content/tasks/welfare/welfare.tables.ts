/*
 * Builds the rows of the welfare screens: sign-in prizes, month cards, gift packs, level funds,
 * growth gifts, privileges and free gifts. Each section starts from a compact table and expands
 * it, deriving ids, sort order, prices and gold from positions and product numbers. Prices of
 * packs and funds come from the product list, so their gold follows when a price there changes.
 * The export at the end hands the rows to the tables, with an award check wherever rows have
 * awards.
 */
import { saved } from '#content/build/savedNumbers';
import { byId, fill, keyedBy } from '#content/build/tables';
import { Item } from '#content/items/items.data';
import * as P from '#content/items/prizes';
import { gain, loss } from '#content/items/rewards';
import { productPrice } from '#content/recharge/products.data';
import { green } from '#framework/util/StringUtil';
import { PLAIN_QUICK, PRIVILEGED_QUICK } from '#idle/HangupConst';
import type { ConfigReward } from '#items/tables';
import { PRIVILEGE_REFRESHES } from '#modes/adventure/dispatch/dispatchRules';
import { GOLD_PER_YUAN } from '#recharge/products';
import {
  FreeGift,
  freeGifts,
  fundGrades,
  fundRows,
  giftRows,
  growGiftRows,
  monthCardRows,
  privilegeRows,
  signInRows,
} from '#tasks/welfare/tables';
import { GiftType, MonthCard, Privilege, SignType } from '#tasks/welfare/WelfareConst';

/**
 * A range of cycles from the first to the largest 16-bit number, so that rows with it apply in
 * each cycle of that range.
 */
const EVERY_CYCLE = { cycle_start: 1, cycle_end: 65_535 };

// biome-ignore format: a line of the grid to a line
const GRID = [
  P.gold(50), P.coin(20_000), P.recruitOrders(3), P.heroExp(10_000), P.heroOrders(1),
  P.gold(50), P.fourStarFragments(30), P.growthPills(50), P.huntCharms(2), P.heroOrders(1),
  P.gold(80), P.coin(50_000), P.recruitOrders(5), P.heroExp(30_000), P.fiveStarFragments(20),
  P.gold(80), P.arenaOrders(5), P.growthPills(100), P.huntCharms(3), P.heroOrders(2),
  P.gold(100), P.coin(100_000), P.recruitOrders(5), P.heroExp(50_000), P.summons(1),
  P.gold(100), P.swapJade(20), P.growthPills(150), P.heroOrders(2), P.fiveStarFragments(50),
];

/**
 * The grid's days come from position, so the 30 prizes cover days 1 to 30 and inserting one moves
 * all later days. The boxes name their day outright and may share a day with the grid, because
 * `sign_type` tells them apart.
 */
const signIn = [
  ...GRID.map((prize, index) => ({ sign_type: SignType.grid, day: index + 1, award: [prize] })),
  { sign_type: SignType.box, day: 3, award: [P.gold(50), P.recruitOrders(2)] },
  { sign_type: SignType.box, day: 7, award: [P.gold(100), P.heroOrders(1), P.fiveStarFragments(5)] },
].map((row) => ({ ...EVERY_CYCLE, ...row }));

/**
 * The gold here has to agree with the card posters: 100 a day for 30 days is the 3000 they
 * promise, and 300 a day is the 9000.
 */
const cards = [
  { month_id: MonthCard.glory, name: '荣耀月卡', price: 30, days: 30, award: [P.gold(100), P.recruitOrders(1)] },
  { month_id: MonthCard.supreme, name: '至尊月卡', price: 98, days: 30, award: [P.gold(300), P.fiveStarFragments(1)] },
];

/**
 * The product number comes first, and `limit` is how many times the pack can be bought. The rest
 * are the goods on top of the returned gold.
 */
type Pack = [product: number, name: string, limit: number, ...award: ConfigReward[]];

/** A shelf of packs. Each pack returns its price in gold (daily packs return it twice) and adds goods. */
const shelf = (gift_type: number, packs: Pack[]) =>
  packs.map(([gift_id, name, purchase_time, ...goods], sort) => {
    // The gift's id is also its product number, so each pack needs a product with the same number
    // for its price.
    const price = productPrice(gift_id);
    // The gold goes first in the award, before the goods. `sort` is the place on this shelf and
    // starts from 0 again on the next one.
    const award = [P.gold(price * GOLD_PER_YUAN * (gift_type === GiftType.day ? 2 : 1)), ...goods];
    return { ...EVERY_CYCLE, gift_type, gift_id, name, purchase_time, sort, price, award, lev: 1, gold: 0 };
  });

const packs = [
  ...shelf(GiftType.day, [
    [11, '军粮小包', 1, P.recruitOrders(1), P.coin(10_000)],
    [12, '犒军礼包', 1, P.heroOrders(1), P.growthPills(30)],
    [13, '拜将礼包', 1, P.heroOrders(2), P.fiveStarFragments(5)],
  ]),
  ...shelf(GiftType.week, [
    [21, '招兵礼包', 3, P.heroOrders(3), P.coin(100_000)],
    [22, '练兵礼包', 3, P.growthPills(600), P.heroExp(300_000)],
    // The plus on the fusion screen leads to this pack, because it has conversion pills.
    [23, '求贤礼包', 2, P.heroOrders(10), P.fiveStarFragments(25), gain(Item.conversionPill, 10)],
    [24, '名将礼包', 2, P.heroOrders(20), P.summons(4), P.fiveStarFragments(50)],
    [25, '霸业礼包', 1, P.heroChoice(1), P.heroOrders(40), P.summons(8)],
  ]),
  ...shelf(GiftType.month, [
    [31, '寻宝月礼', 3, P.huntCharms(15), P.grandHuntCharms(2)],
    [32, '招贤月礼', 3, P.summons(3), P.swapJade(30)],
    [33, '神兵月礼', 2, P.weaponIron(100), P.coin(1_000_000)],
    [34, '将星月礼', 2, P.heroChoice(1), P.fiveStarFragments(100), P.growthPills(2000)],
    [35, '王侯月礼', 1, P.heroChoice(2), P.heroOrders(40), P.nightPearls(100)],
  ]),
  ...shelf(GiftType.advance, [
    [3201, '初阶特惠', 3, P.growthPills(100)],
    [3202, '小成特惠', 3, P.growthPills(400), P.coin(200_000)],
    [3203, '精进特惠', 2, P.growthPills(1000), P.heroExp(400_000)],
    [3204, '大成特惠', 2, P.growthPills(2000), P.fiveStarFragments(50)],
    [3205, '登峰特惠', 1, P.growthPills(5000), P.fiveStarFragments(150)],
    [3206, '造极特惠', 1, P.growthPills(10_000), P.heroChoice(2)],
  ]),
];

const FIRST_FUND_PRODUCT = 51;
/**
 * The whole fund pays back ten times the gold that its price is worth.
 */
const FUND_RETURN = 10;
/**
 * One line for each grade, in order. Neighbouring grades share a level: 30 is the last of the
 * first grade and the first of the second.
 */
const FUND_LEVELS = [
  [1, 10, 15, 20, 25, 30],
  [30, 35, 40, 45, 50],
  [50, 55, 60, 65, 70],
  [70, 75, 80, 85, 90],
  [90, 95, 100, 105, 110],
  [110, 115, 120, 125, 130],
  [130, 135, 140, 145, 150],
];

/**
 * Grades count from 1 and their products follow on from 51, so the third grade is product 53. A
 * new grade needs the next product number.
 */
const grades = FUND_LEVELS.map((_, index) => ({ type: index + 1, id: FIRST_FUND_PRODUCT + index }));

const funds = grades.flatMap(({ type, id }) => {
  // `grades` is made from this same list, so the fallback just satisfies the type checker.
  const levels = FUND_LEVELS[type - 1] ?? [];
  const price = productPrice(id);
  // Worked out once for the grade, so the text and the instalments below use the same sum.
  const total = price * GOLD_PER_YUAN * FUND_RETURN;
  const text = `第${type}档：升至${levels.at(-1)}级，共返${total}元宝`;
  // One row for each level. Level 40 is the third step of grade 2, so its id is 203. The total is
  // split evenly and not rounded, so it must divide by the number of levels: six in the first
  // grade, five in the others.
  return levels.map((level, step) => ({
    id: 100 * type + step + 1,
    type,
    level,
    price,
    text,
    award: [P.gold(total / levels.length)],
  }));
});

// biome-ignore format: a table
const GROWTH: [yuan: number, shownFrom: number, gold: number, ...award: ConfigReward[]][] = [
  [0, 0, 0, P.recruitOrders(3), P.coin(20_000)],
  [6, 0, 238, P.heroOrders(2), P.growthPills(100)],
  [30, 0, 688, P.fiveStarFragments(50), P.heroExp(100_000)],
  [100, 0, 988, P.heroOrders(10), P.coin(500_000)],
  [200, 0, 1888, P.heroChoice(1), P.growthPills(800)],
  [500, 0, 2288, P.summons(5), P.fiveStarFragments(50)],
  [1000, 0, 2888, P.heroChoice(1), P.heroOrders(15)],
  [1500, 0, 3888, P.heroChoice(1), P.weaponIron(150)],
  [2000, 1000, 4888, P.heroChoice(2), P.growthPills(3000)],
  [3000, 1500, 5888, P.heroChoice(2), P.summons(8)],
  [5000, 2000, 6888, P.heroChoice(2), P.nightPearls(200)],
  [10_000, 3000, 8888, P.heroChoice(3), P.heroOrders(40)],
  [15_000, 5000, 12_888, P.heroChoice(4), P.summons(15)],
  [30_000, 10_000, 16_888, P.heroChoice(6), P.weaponIron(600)],
];

/**
 * The growth gifts, once for older and once for newer servers. The two lists have different ids, with no free id
 * between them, so a new gift needs ids after those of the second list.
 */
const growth = [
  { firstId: 100_001, opentime_min: 0, opentime_max: 1_590_681_599 },
  { firstId: 100_015, opentime_min: 1_590_681_600, opentime_max: 2 ** 32 - 1 },
].flatMap(({ firstId, ...opened }) =>
  GROWTH.map(([price, show_price, present_price, ...award], index) => {
    // Fourteen gifts take ids 100,001 to 100,014 for the older servers, and the newer ones start
    // right after. The two ranges of opening times also meet without a gap or overlap, so a
    // server's opening time picks one list.
    const id = firstId + index;
    const fixed = { gift_type: GiftType.oldGrowth, purchase_time: 1, lev: 1, sign: 0 };
    // The table's gold goes into `present_price`, and `award` holds just the goods. The original
    // price is four times that gold, 952 for the 238 of the second gift; the free gift has no gold
    // to multiply, so it gets a fixed 238.
    return {
      id,
      gift_id: id,
      ...opened,
      ...fixed,
      price,
      show_price,
      present_price,
      award,
      original_price: price === 0 ? 238 : 4 * present_price,
    };
  }),
);

/**
 * These four are codes for the `limit` column and not numbers of days.
 */
const FOR_GOOD = 0;
const WEEK = 1;
const MONTH = 2;
const HALF_MONTH = 3;

/**
 * `gold` is the cost in gold. With 0 there the row gets an empty `loss`.
 */
type Offer = [
  id: number,
  name: string,
  limit: number,
  lev: number,
  gold: number,
  desc: string,
  ...award: ConfigReward[],
];

// biome-ignore format: a table
const PRIVILEGES: Offer[] = [
  [Privilege.quickIdle, '快速作战特权', MONTH, 1, 0, `每日免费快速作战${green(PRIVILEGED_QUICK.free)}次，可多购买${green(PRIVILEGED_QUICK.bought - PLAIN_QUICK.bought)}次`, P.gold(680), P.heroExp(100_000)],
  [Privilege.summons, '招贤令礼包', WEEK, 20, 0, `立得${green('招贤令')}，可在将军府招贤`, P.gold(300), P.summons(2)],
  [Privilege.travel, '游历特权', FOR_GOOD, 12, 500, `游历每日多${green(PRIVILEGE_REFRESHES)}次免费刷新`, P.travelOrders(5)],
  [Privilege.grandTravel, '豪华游历特权', FOR_GOOD, 12, 2000, `每次刷新必有${green('紫色')}或更好的游历`, P.travelOrders(10)],
  [Privilege.secretRealm, '九州秘境特权', HALF_MONTH, 75, 0, `九州秘境每日多${green('2')}次挑战`, P.gold(300), P.growthPills(300)],
  [Privilege.artifactSearch, '搜寻神器特权', MONTH, 80, 0, `元宝搜寻神器享${green('八折')}`, P.gold(680), P.artifactCompasses(5)],
  [Privilege.jadeMine, '玉石开采特权', MONTH, 125, 0, `开放玉石矿场的${green('特权矿脉')}`, P.gold(680), P.shovels(10)],
];

/**
 * The box's look depends on how the privilege is obtained and how long it lasts.
 */
function boxOf(limit: number, gold: number) {
  // The cost is tested first, so an offer for gold gets this box whatever its limit.
  if (gold) return { box_num: 1, color: 3 };
  // Every limit other than a month shares the second box: the weekly summons and the half-month
  // secret realm both get 2 and 4.
  return limit === MONTH ? { box_num: 3, color: 5 } : { box_num: 2, color: 4 };
}

/**
 * `sort` follows the order of the table, so moving a line there moves the offer. The id comes from
 * `Privilege` and stays the same.
 */
const privileges = PRIVILEGES.map(([id, name, limit, lev, gold, desc, ...award], sort) => ({
  id,
  name,
  limit,
  lev,
  desc,
  award,
  sort,
  desc_item: 0,
  ...boxOf(limit, gold),
  loss: gold ? [loss(Item.gold, gold)] : [],
}));

/**
 * Already keyed by gift, so it goes to `fill` as it is, while the lists need `byId`, `keyedBy` or
 * `P.numbered` first.
 */
const free = {
  [FreeGift.daily]: { award: [P.gold(10), P.coin(5000)] },
  [FreeGift.share]: { award: [P.gold(200), P.heroOrders(1)] },
};

/**
 * `fundGrades` has no award check because its rows hold just a type and a product.
 */
export default [
  fill(signInRows, P.numbered(signIn), P.checkAward),
  fill(
    monthCardRows,
    keyedBy(cards, ({ month_id }) => month_id),
    P.checkAward,
  ),
  fill(giftRows, P.numbered(packs), P.checkAward),
  fill(fundRows, byId(funds), P.checkAward),
  saved('fundRewards', fundRows, ({ type, level }) => `grade ${type} (level ${level})`),
  fill(fundGrades, P.numbered(grades)),
  fill(freeGifts, free, P.checkAward),
  fill(growGiftRows, byId(growth), P.checkAward),
  saved('growthGifts', growGiftRows, ({ price }) => `recharge (${price})`),
  fill(privilegeRows, byId(privileges), P.checkAward),
];
