/*
 * Builds the goods rows for the currency shops. Wares are tuples of item, amount, price and
 * optional terms, and `shelf` turns a list of them into numbered, checked rows in that shop's
 * currency. The hero order at 220 shows how a sale works: `[[1, 5], [2, 8]]` makes the first
 * purchase cost 110, the next two 176 and later ones 220. `fashion` and `hrs` start at 901, which
 * leaves the lower numbers to other features. The `saved` entry looks up `goodsOf` for rows with a
 * purchase limit and gives `UNLIMITED` for the rest. The error texts are filled in the same list.
 */
import { saved, UNLIMITED } from '#content/build/savedNumbers';
import { fill } from '#content/build/tables';
import { starUpCard } from '#content/heroes/heroItems';
import { jadeFeedId, jadeId } from '#content/heroes/jade/jade.data';
import { Item, REALM_FRAGMENTS } from '#content/items/items.data';
import { goodsOf, heroId } from '#content/items/prizes';
import { errorTexts } from '#framework/global/tables';
import { Quality } from '#items/PropsConst';
import { goodsRows } from '#shop/tables';
import { named, shelf, type Ware } from './shelf';

/**
 * The Normal shop goes through this list twice, once for the jades and once for their feed.
 * `shelf` numbers wares by position, so after the 19 goods before them the jades get numbers 20 to
 * 27 and the feed 28 to 35. A ninth kind would push the feed to 29 and beyond, and a good inserted
 * higher up would shift the ids of the goods after it. Append new goods at the end of a shelf if
 * the existing ids must stay as they are.
 */
const JADE_KINDS = [1, 2, 3, 4, 5, 6, 7, 8];

/** Ten fragments of each of these heroes. */
const fragments = (heroes: string[], price: number): Ware[] =>
  heroes.map((hero) => [heroId(hero), 10, price, { own: true }]);

/**
 * What the shop of every fighting mode sells besides its own heroes. `unit` is about what ten gold are worth in the
 * shop's currency.
 */
const spoils = (unit: number): Ware[] => [
  [Item.fiveStarFragment, 10, 40 * unit, { weekly: 5, sale: [[1, 7]] }],
  [Item.heroOrder, 1, 20 * unit, { weekly: 5 }],
  [Item.growthPill, 100, 8 * unit, { daily: 5 }],
  [starUpCard(5), 1, 120 * unit, { weekly: 1, lev: 30 }],
  [Item.weaponIron, 1, 150 * unit, { weekly: 2, lev: 40 }],
];

// biome-ignore format: one good to a line
export default [
  shelf('Normal', [
    [Item.recruitOrder, 1, 4000, { weekly: 20, money: Item.coin, sale: [[7, 5]] }],
    [Item.heroOrder, 1, 220, { daily: 5, sale: [[1, 5], [2, 8]] }],
    [Item.growthPill, 50, 50, { daily: 10, sale: [[2, 6]] }],
    [Item.recruitOrder, 10, 180, { daily: 5 }],
    [Item.coinBag, 1, 20],
    [Item.heroExpScroll, 1, 20],
    [Item.coinChest, 1, 160, { daily: 10, lev: 10 }],
    [Item.heroExpBook, 1, 160, { daily: 10, lev: 10 }],
    [Item.supplyBox, 1, 100, { daily: 3, sale: [[1, 7]] }],
    [Item.supplyChoice, 1, 150, { weekly: 10 }],
    [Item.heroChoice, 1, 6000, { total: 1, sale: [[1, 5]] }],
    [Item.summons, 1, 1200, { weekly: 3, lev: 30, sale: [[1, 8]] }],
    [Item.fragmentChoice, 1, 2400, { weekly: 1, vip: 3 }],
    [Item.treasureSoul, 500, 100, { daily: 10, lev: 20 }],
    [Item.destinyPill, 100, 200, { daily: 10, lev: 85 }],
    [Item.tacticsScroll, 1, 150, { daily: 20, lev: 95, sale: [[2, 5]] }],
    [Item.swapJade, 10, 300, { weekly: 10, lev: 30 }],
    [Item.nightPearl, 20, 100, { daily: 10, lev: 20 }],
    [Item.veinStone, 10, 200, { daily: 10, lev: 30 }],
    ...JADE_KINDS.map((kind): Ware => [jadeId(kind, Quality.orange), 1, 800, { weekly: 2, lev: 125 }]),
    ...JADE_KINDS.map((kind): Ware => [jadeFeedId(kind), 10, 100, { daily: 10, lev: 125 }]),
  ]),
  shelf('Expedition', [...fragments(['张郃', '黄忠', '甘宁', '华雄'], 500), ...spoils(10)]),
  shelf('Arena', [...fragments(['夏侯惇', '马超', '孙尚香', '董卓'], 1000), ...spoils(20)]),
  shelf('Guild', [...fragments(['甄姬', '关银屏', '大乔', '李儒'], 1500), ...spoils(30)]),
  shelf('General', [
    [Item.fiveStarFragment, 50, 25],
    ...REALM_FRAGMENTS.map((fragment): Ware => [fragment, 50, 35]),
    ...named(5).map((hero): Ware => [hero, 50, 45]),
    ...named(4).map((hero): Ware => [hero, 30, 5]),
  ]),
  shelf('Disabled', [[Item.arenaOrder, 1, 20], [Item.spade, 1, 50]]),
  shelf('Warlords', [...fragments(['曹操', '刘备', '孙权', '张角'], 600), ...spoils(10)]),
  shelf('KfLol', [...fragments(['司马懿', '诸葛亮', '周瑜', '吕布'], 1400), ...spoils(20)]),
  shelf('fashion', [
    [Item.coin, 100_000, 10, { daily: 5 }],
    [Item.growthPill, 100, 10, { daily: 5 }],
    [Item.heroOrder, 1, 25, { weekly: 5 }],
  ], 901),
  shelf('swd', [...fragments(['郭嘉', '张飞', '陆逊', '貂蝉'], 1200), ...spoils(20)]),
  shelf('dzr', [...fragments(['张辽', '关羽', '孙策', '贾诩'], 1200), ...spoils(20)]),
  shelf('hrs', [
    [Item.grass, 5000, 50, { daily: 10, sale: [[2, 6]] }],
    [Item.grass, 50_000, 450, { weekly: 10 }],
  ], 901),
  shelf('siege', [...fragments(['典韦', '赵云', '孙坚', '华佗'], 1200), ...spoils(20)]),
  saved('shopGoods', goodsRows, (row) =>
    row.limit || row.week_limit || row.total_limit ? goodsOf(row) : UNLIMITED,
  ),

  fill(errorTexts, {
    1210001: '商店不存在',
    1210002: '商品不存在',
    1210003: '超过限购数量',
    1210004: '商品已售罄',
    1210005: '今日刷新次数已用完',
  }),
];
