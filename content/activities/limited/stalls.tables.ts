/*
 * Stocks the shops of the limited activities: token exchanges, snap-up packs, the help shop and
 * the skin packs with their single offer. Rows are written as short tuples or built by helpers,
 * numbered by position, and passed to `fill` with a check of the items or rows they refer to.
 * Since ids follow position, inserting a row in the middle shifts the later ids, and the
 * hand-written lists of ids must then change too. The schedule and the texts of the shops stand in
 * the same exported list.
 */
import { LimitedActivity, LimitedText } from '#activities/limited/LimitedConst';
import {
  exchangeGoods,
  exchanges,
  HELP_POINTS,
  type HelpWare,
  helpWares,
  skinOffer,
  skinPacks,
  snapUpBands,
  snapUpPacks,
} from '#activities/limited/tables';
import { EEnterType } from '#calendar/DesenoActivityConst';
import { saved } from '#content/build/savedNumbers';
import { byId, fill, fillWhole, keyedBy } from '#content/build/tables';
import { schedule } from '#content/calendar/schedule';
import { texts } from '#content/framework/texts';
import { Item } from '#content/items/items.data';
import {
  checkAward,
  coin,
  fiveStarFragments,
  fourStarFragments,
  fragmentsOf,
  gold,
  goodsOf,
  growthPills,
  heroExp,
  heroOrders,
  recruitOrders,
  summons,
  weaponIron,
} from '#content/items/prizes';
import { gain, needsItems } from '#content/items/rewards';
import { productPrice } from '#content/recharge/products.data';
import { DAY } from '#engine/time/units';
import { HeroConst } from '#heroes/roster/HeroConst';
import type { ConfigReward } from '#items/tables';
import { GOLD_PER_YUAN } from '#recharge/products';
import { OFFER_PRODUCT, OFFER_SKIN, SHOP_SKINS, TOKENS } from './stalls.data';
import { artifactCharms, brocade, CYCLE, horseOrders, jadeCharms, NEVER, numbered, rollCallOrders } from './wares';

const { exchange, snapUp, helpShop } = LimitedActivity;

/**
 * Used both as `settle_days` in the schedule and, in units of `DAY`, as the `delay` of an
 * exchange, so that the two stay equal.
 */
const SHOP_DAYS = 2;
/** How many minutes of idling bring one token. That makes about 1,700 tokens a week. */
const MINUTES_PER_TOKEN = 6;

// biome-ignore format: a table
const GOODS: [award: ConfigReward, price: number, purchase_times: number, level?: number][] = [
  [fiveStarFragments(10), 150, 5], [summons(1), 300, 2], [heroOrders(1), 80, 5], [fourStarFragments(30), 60, 5],
  [growthPills(100), 30, 10], [weaponIron(20), 40, 5], [heroExp(100_000), 20, 20], [coin(100_000), 15, 20],
  [rollCallOrders(1), 200, 2, 60], [horseOrders(1), 100, 3, HeroConst.HRS_SGC], [artifactCharms(1), 100, 3, 80], [jadeCharms(1), 100, 3, 125],
];
// All goods that need a level are tickets. The shop marks them as bargains.
const goods = GOODS.map(([award, price, purchase_times, level = 0]) => ({
  award: [award],
  price,
  purchase_times,
  level,
  value: Number(level > 0),
}));
/**
 * Turns places in `GOODS`, counted from 1 like the ids of the goods, into the ids of the items
 * they award. A place outside the table adds nothing.
 */
const idsOf = (...places: number[]) => places.flatMap((place) => GOODS[place - 1]?.[0].base_id ?? []);

/**
 * `show_id` holds item ids, whereas `list` holds ids of goods. The `exchange` activity leaves out
 * good 2, the summons; the others leave out 1, 6 and 7, so they have no five-star fragments,
 * weapon iron or hero experience.
 */
const exchangeRows = TOKENS.map(([activity_id, item_id]) => ({
  activity_id,
  item_id,
  minutes: MINUTES_PER_TOKEN,
  delay: SHOP_DAYS * DAY,
  ...(activity_id === exchange
    ? { show_id: idsOf(1, 3, 9, 10), list: [1, 3, 4, 9, 10, 11, 12, 5, 6, 7, 8] }
    : { show_id: idsOf(2, 9, 11, 12), list: [2, 3, 4, 9, 10, 11, 12, 5, 8] }),
}));

/**
 * Both sets of packs take these names by position. A sixth pack in a set would get an empty name.
 */
const PACK_NAMES = ['招贤纳士礼', '厉兵秣马礼', '兵强马壮礼', '名将云集礼', '问鼎中原礼'];

/**
 * The two calls are numbered together, giving ids 1 to 5 and 6 to 10, which the bands list by
 * hand. `sort` and `lev` start again at 0 in each call, so the levels run 0, 10, 20, 30, 40.
 */
const packs = (products: number[], special: (price: number) => ConfigReward) =>
  products.map((gift_id, index) => {
    // The contents follow from the product's price. At a price of 30, the old price is 120 and the
    // pack holds 180 growth pills and 120,000 hero experience; the special ware is 3 hero orders
    // in the first set or 2 roll call orders in the second.
    const price = productPrice(gift_id);
    return {
      gift_id,
      name: PACK_NAMES[index] ?? '',
      price,
      old_price: price * 4,
      sort: index,
      lev: index * 10,
      purchase_time: index < 2 ? 2 : 3,
      award: [gold(price * GOLD_PER_YUAN), special(price), growthPills(price * 6), heroExp(price * 4000)],
    };
  });

/**
 * Products 3601 to 3605 become ids 1 to 5, and the offer's 3606 becomes 6. The gold must stay
 * first in the award: the saved numbers name a pack by the goods after it.
 */
const skinPack = (gift_id: number, skin: number) => ({
  id: gift_id - 3600,
  gift_id,
  award: [gold(productPrice(gift_id) * GOLD_PER_YUAN), gain(skin)],
});
/**
 * Kept out of `skinPacks`. It fills `skinOffer` alone, where a longer award with 25 fragments
 * replaces the one made here.
 */
const offer = skinPack(OFFER_PRODUCT, OFFER_SKIN);

type Limits = Pick<HelpWare, 'limit' | 'dailyLimit' | 'serverLimit'>;

/**
 * The points become a cost in the help point item. A limit that is not given is absent from the
 * row, not zero.
 */
const helpWare = (title: string, gives: ConfigReward, points: number, limits: Limits) => ({
  title,
  gives: [gives],
  costs: [gain(Item.helpPoint, points)],
  ...limits,
});

/**
 * Shared by the five exchanges. Activity 103 starts on day 1 and `exchange` on day 8, each every
 * 14 days, so their weeks alternate; the other three have a first day that never comes.
 */
const week = { days: 7, settle_days: SHOP_DAYS, lev: 20 };

// biome-ignore format: a table
export default [
  schedule([
    { activity_id: exchange, unique_id: exchange, first_day: 8, every: 14, ...week },
    { activity_id: 103, unique_id: 103, entrance: EEnterType.swing, first_day: 1, every: 14, ...week },
    { activity_id: 104, unique_id: 104, entrance: EEnterType.swing, first_day: NEVER, ...week },
    { activity_id: 105, unique_id: 105, entrance: EEnterType.swing, first_day: NEVER, ...week },
    { activity_id: 106, unique_id: 106, entrance: EEnterType.midm, first_day: NEVER, ...week },
    { activity_id: snapUp, unique_id: snapUp, first_day: 1, days: 7, every: 14, lev: 12 },
    { activity_id: helpShop, unique_id: helpShop, first_day: 1, days: 7, every: CYCLE, lev: 30 },
  ]),
  fill(exchanges, keyedBy(exchangeRows, ({ activity_id }) => activity_id), ({ list }, needs) => {
    // Asks for each listed good by table and id, since `exchangeGoods` is filled by a later entry
    // of this list.
    for (const id of list) needs.row(exchangeGoods, id);
  }),
  fill(exchangeGoods, numbered(goods), checkAward),
  saved('exchangeGoods', exchangeGoods, ({ award }) => goodsOf(...award)),

  fill(snapUpBands, { 1: { lower: 1, upper: CYCLE, ids: [1, 2, 3, 4, 5] }, 2: { lower: CYCLE + 1, upper: NEVER, ids: [6, 7, 8, 9, 10] } }),
  fill(snapUpPacks, numbered([
    ...packs([41, 42, 43, 44, 45], (price) => heroOrders(Math.ceil(price / 10))),
    ...packs([201, 202, 204, 206, 208], (price) => rollCallOrders(Math.ceil(price / 25))),
  ]), checkAward),

  fill(helpWares, numbered([
    helpWare('雪中送炭', coin(100_000), 20, { dailyLimit: 2 }),
    helpWare('故友引荐', recruitOrders(2), 30, { dailyLimit: 1 }),
    helpWare('同心协力', growthPills(100), 40, { limit: 5 }),
    helpWare('与子同袍', brocade(20), 80, { limit: 3 }),
    helpWare('高朋满座', heroOrders(1), 100, { limit: 3 }),
    helpWare('义结金兰', fiveStarFragments(25), 400, { limit: 1, serverLimit: 50 }),
  ]), ({ gives }, needs) => needsItems(needs, gives)),
  saved('helpWares', helpWares, ({ gives }) => goodsOf(...gives)),

  fill(skinPacks, byId(SHOP_SKINS.map(([product, skin]) => skinPack(product, skin))), checkAward),
  saved('skinPacks', skinPacks, ({ award }) => goodsOf(...award.slice(1))),
  fillWhole(skinOffer, { ...offer, award: [...offer.award, fragmentsOf('吕布', 25)], lev: 45, days: 3 }, checkAward),

  texts({
    [LimitedText.buyTooFast]: '购买过于频繁，请稍后再试',
    [LimitedText.heroMissing]: '尚未拥有这件时装的武将，是否仍要购买？',
    [LimitedText.skinBought]: '已拥有该时装',
    [LimitedText.helpRules]: `1.活动期间，每天首次来到互助商店可得${HELP_POINTS.visit}互助积分\n2.活动期间，每向好友赠送一次友情点可得${HELP_POINTS.gift}互助积分\n3.互助积分不会过期，可留到下期使用`,
    [LimitedText.offerNote]: '吕布永久时装【虎牢战神】，仅此一次',
    [LimitedText.offerBuy]: '购买',
  }),
];
