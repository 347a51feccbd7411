/*
 * Prices and fills the packs, custom gifts, rebates and gold shop of the gift activities, and
 * schedules the runs in `RUNS`. Most pack contents are derived from the price of the product: the
 * fillers in `per` turn yuan into goods, and `pack` adds the gold. The tables are written by
 * activity, and `forRuns` changes the keys to run ids before `fill` gets them. The callbacks pass
 * the goods to `needsItems`.
 */
import { FREE_GIFT } from '#activities/gifts/tables';
import { saved } from '#content/build/savedNumbers';
import { byId, fill } from '#content/build/tables';
import { schedule } from '#content/calendar/schedule';
import { needsItems } from '#content/items/rewards';
import { productPrice } from '#content/recharge/products.data';
import type { Amount } from '#items/tables';
import { GOLD_PER_YUAN } from '#recharge/products';
import { type CustomGift, customGifts, goldShops, rebates, type Sale, sales } from '#server/activities/gifts/tables';
import * as the from './goods';
import { forRuns, RUNS } from './runs.data';

const {
  gold,
  coin,
  heroExp,
  growthPills,
  heroOrders,
  eventRecruitOrders,
  fiveStarFragments,
  fourStarFragments,
  summons,
  weaponIron,
} = the;
const WORTH = 5;

/**
 * Returns a function that turns a price in yuan into an amount of `ware`: `perYuan` for each yuan, and at least one.
 */
const at = (ware: (count: number) => Amount, perYuan: number) => (yuan: number) =>
  ware(Math.max(1, Math.round(yuan * perYuan)));

type Filler = ReturnType<typeof at>;

/**
 * How much of each ware one yuan gives. For the rates below 1 the rounding in `at` matters:
 * `orders` at 98 yuan is 8.17, which gives 8, and `wine` at 6 yuan is 0.43, which would round to 0
 * but is raised to 1.
 */
const per = {
  coin: at(coin, 20_000),
  exp: at(heroExp, 10_000),
  pills: at(growthPills, 10),
  iron: at(weaponIron, 1),
  orders: at(heroOrders, 1 / 12),
  tickets: at(eventRecruitOrders, 1 / 12),
  wine: at(the.plumWine, 1 / 14),
  charms: at(the.artifactCharms, 1 / 12),
  stones: at(the.forgeStones, 2000),
  arrows: at(the.arrows, 1),
  spades: at(the.spades, 1 / 3),
  stars: at(fiveStarFragments, 1 / 4),
  summons: at(summons, 1 / 60),
  horses: at(the.horseOrders, 1 / 14),
  jade: at(the.jadeCharms, 1 / 12),
  hunts: at(the.grandHuntCharms, 1 / 10),
};

/** A pack that returns its whole price in gold, and also gives the goods in `rest`. */
function pack(charge_id: number, limit: number, rest: Amount[], gift_name = '') {
  // The price comes from the product itself, so `origin` and the gold follow when that price
  // changes.
  const price = productPrice(charge_id);
  return { charge_id, limit, gift_name, origin: price * WORTH, award: [gold(price * GOLD_PER_YUAN), ...rest] };
}

const sale = (gift_name: string, packs: Sale['packs'], hero?: string, skid_id = 0): Sale => ({
  gift_name,
  packs,
  skid_id,
  hero_base_id: hero ? the.heroId(hero) : 0,
});

/**
 * Each filler is called with the pack's own price, so dearer packs give more of the same goods.
 * Packs below 100 yuan get a limit of 3, and those from 100 up a limit of 5.
 */
const market = (products: number[], ...fillers: Filler[]) =>
  sale(
    '',
    products.map((id) =>
      pack(
        id,
        productPrice(id) < 100 ? 3 : 5,
        fillers.map((filler) => filler(productPrice(id))),
      ),
    ),
  );

/**
 * `from(1214, 4)` gives 1214, 1215, 1216 and 1217.
 */
const from = (first: number, count: number) => Array.from({ length: count }, (_, index) => first + index);

const heroGift = (name: string, product: number, hero: string, ...rest: Amount[]) =>
  sale(name, [pack(product, 2, [the.wholeHero(hero), ...rest])], hero);

const artifactGift = (name: string, ...rest: Amount[]) =>
  sale(name, [pack(1501, 2, [the.artifactCharms(12), the.forgeStones(300_000), ...rest])]);

/**
 * The last argument sets `skid_id` to 1, the same number that `outfit` passes to `skinItemId`, so
 * the two must change together.
 */
const skinGift = (name: string, product: number, hero: string) =>
  sale(name, [pack(product, 1, [the.outfit(hero), the.brocade(100), heroOrders(10)])], hero, 1);

const jadeGift = (name: string, hero: string) =>
  sale(name, [pack(2301, 2, [the.wholeHero(hero), the.jadeCharms(20), the.shovels(30), coin(2_000_000)])], hero);

/**
 * Keyed by activity. 3002 has two runs, so `forRuns` places its sale under both 3002 and 30022.
 */
const SALES: Record<number, Sale> = {
  801: market(from(1214, 6), per.tickets, per.pills, per.exp),
  802: market([1204, 1205, 1202, 1201, 1206, 1207], per.tickets, per.arrows, per.coin),
  803: market(from(1214, 4), per.wine, per.spades, per.coin),
  804: market([1204, 1205, 1202, 1201], per.tickets, per.summons, per.pills),
  3901: market(from(1208, 6), per.hunts, per.iron, per.stars),
  3902: market(from(1220, 7), per.horses, per.orders, per.exp),
  1001: heroGift('虎将驰援礼', 1404, '马超', eventRecruitOrders(10), growthPills(1000)),
  1002: heroGift('江东儒将礼', 1410, '陆逊', the.plumWine(15), growthPills(1500)),
  1003: heroGift('佳节明珠礼', 1404, '大乔', eventRecruitOrders(10), heroExp(1_000_000)),
  1004: heroGift('虎牢飞将礼', 1406, '吕布', the.heroChoice(2), summons(10)),
  1005: heroGift('古之恶来礼', 1409, '典韦', heroOrders(5), growthPills(800)),
  1006: heroGift('瑞兽献宝礼', 1405, '孙尚香', the.heroChoice(), eventRecruitOrders(20)),
  2601: artifactGift('神器觉醒包', the.artifactSouls(20)),
  2602: artifactGift('神器铸魂包', the.ancientIron(3000)),
  2603: artifactGift('王者进阶包', the.artifactCompasses(5)),
  2604: artifactGift('瑞兽神器包', the.artifactSouls(10), the.ancientIron(1500)),
  3001: skinGift('长坂血胆', 1701, '赵云'),
  3002: skinGift('广寒拜月', 2501, '貂蝉'),
  4101: jadeGift('玉石雕琢礼', '甄姬'),
  4102: jadeGift('良玉天成礼', '周瑜'),
  2701: sale('', [
    pack(1601, 1, [heroOrders(1), coin(50_000)], '荆襄土产'),
    pack(1602, 1, [eventRecruitOrders(2), growthPills(100), heroExp(100_000)], '江陵货栈'),
    pack(1603, 1, [eventRecruitOrders(5), fourStarFragments(30), the.spades(10)], '襄阳珍藏'),
  ]),
};

/**
 * The order counts: `grids` takes rows from the end, so the first row is left out when only two
 * are asked for.
 */
const GRIDS = [
  [per.tickets, per.orders, per.wine, per.charms, per.horses, per.jade],
  [per.pills, per.iron, per.stones, per.arrows, per.spades],
  [per.coin, per.exp, per.stars],
];

/**
 * `count` must be at least 1, because `slice(-0)` starts at the beginning and would return all
 * rows. `grids(6, 2)` offers the last two rows sized for 6 yuan, for example 60 pills, 6 iron or 2
 * spades.
 */
const grids = (yuan: number, count: number) =>
  GRIDS.slice(-count).map((options) => options.map((filler) => filler(yuan)));

const gifts: CustomGift[] = [
  { charge_id: FREE_GIFT, name: '见面薄礼', limit: 1, fixed: [gold(30), the.spades(3)], grids: grids(6, 2) },
  ...['随心礼包', '称心礼包', '如意礼包', '锦绣礼包', '尊享礼包', '至尊礼包'].map((name, index) => {
    // The position of a name picks its product, from 4001 to 4006, so a name inserted in the
    // middle shifts the products of those after it.
    const price = productPrice(4001 + index);
    return { charge_id: 4001 + index, name, limit: 3, fixed: [gold(price * GOLD_PER_YUAN)], grids: grids(price, 3) };
  }),
];

const CUSTOM_RULES = [
  '1.点击礼包中的空格，从备选道具中挑选一件，确定后即保存。',
  '2.所有空格选定后方可购买；每次购买前都可以重新挑选。',
  '3.每个礼包的限购次数在活动期间不会重置。',
].join('\n');

/**
 * Ids follow the position, starting at 1, so a ware added anywhere but at the end renumbers the
 * ones after it.
 */
const wares = [
  { title: '每日军饷', costs: [gold(20)], gives: [coin(100_000)], dailyLimit: 5 },
  { title: '招贤纳士', costs: [gold(180)], gives: [eventRecruitOrders()], dailyLimit: 3 },
  { title: '名将归心', costs: [gold(2000), fourStarFragments(30)], gives: [fiveStarFragments(50)], limit: 2 },
  { title: '稀世之选', costs: [gold(4888)], gives: [the.heroChoice()], serverLimit: 20 },
  { title: '炼丹济世', costs: [gold(50), coin(20_000)], gives: [growthPills(100)] },
].map((ware, index) => ({ ...ware, id: index + 1 }));

export default [
  schedule(RUNS),
  fill(sales, forRuns(SALES), ({ packs }, needs) => {
    for (const { award } of packs) needsItems(needs, award);
  }),
  fill(customGifts, forRuns({ 5201: { tips: CUSTOM_RULES, gifts } }), (row, needs) => {
    // The player may pick any option, so all of them are checked, not only the fixed goods.
    for (const { fixed, grids } of row.gifts) needsItems(needs, [...fixed, ...grids.flat()]);
  }),
  fill(rebates, forRuns({ 3201: { tenths: 5, gold: 1000 } })),
  fill(goldShops, forRuns({ 3301: { wares } }), (_, needs) => {
    for (const { costs, gives } of wares) needsItems(needs, [...costs, ...gives]);
  }),
  saved('goldWares', byId(wares), ({ gives }) => the.goodsOf(...gives)),
];
