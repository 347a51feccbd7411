/*
 * Fills the value shop with its packs and sets the gift for spending enough there. A pack takes
 * its product id from its place in PACKS and its price from the product list, so the two lists
 * must keep the same order. `heroGiftPrice` comes from a data file that the recharge posters read
 * too.
 */
import { byId, fill, fillWhole } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import {
  checkAward,
  coin,
  fiveStarFragments,
  fourStarFragments,
  fragmentsOf,
  gold,
  growthPills,
  heroChoice,
  heroExp,
  heroOrders,
  recruitOrders,
  summons,
  weaponIron,
} from '#content/items/prizes';
import type { ConfigReward } from '#items/tables';
import { heroGift, valuePacks } from '#recharge/hall/tables';
import { heroGiftPrice } from './hall.data';
import { productPrice } from './products.data';

const FIRST_PRODUCT = 3301;

/**
 * The packs: the name, the purchase limit, the worth as a multiple of the price, and what a pack holds besides its
 * price in gold.
 */
const PACKS: [name: string, limit: number, times: number, ...award: ConfigReward[]][] = [
  ['初出茅庐礼包', 1, 10, heroOrders(2), recruitOrders(5)],
  ['厉兵秣马礼包', 2, 8, heroExp(200_000), coin(300_000), growthPills(200)],
  ['招兵买马礼包', 2, 6, heroOrders(5), fourStarFragments(60)],
  ['三顾茅庐礼包', 2, 5, heroOrders(10), summons(1)],
  ['猛将来投礼包', 2, 5, fiveStarFragments(50), growthPills(1000), heroExp(600_000)],
  ['神兵利器礼包', 2, 4, weaponIron(100), coin(2_000_000), heroOrders(10)],
  ['群英荟萃礼包', 3, 4, heroOrders(20), summons(3)],
  ['虎踞一方礼包', 3, 4, heroChoice(1), heroOrders(20), growthPills(3000)],
  ['问鼎中原礼包', 3, 4, heroChoice(2), heroOrders(40), summons(5)],
];

/**
 * The first pack is product 3301 at 6 yuan: its worth is 6 * 10 = 60, and it holds 60 gold besides
 * the listed items. A pack added without a matching product makes `productPrice` throw while this
 * module loads.
 */
const packs = PACKS.map(([name, limit, times, ...rest], index) => {
  const id = FIRST_PRODUCT + index;
  return { id, name, limit, worth: productPrice(id) * times, award: [gold(productPrice(id) * 10), ...rest] };
});

export default [
  fill(valuePacks, byId(packs), checkAward),
  fillWhole(
    heroGift,
    { need: heroGiftPrice, record_id: 1, award: [gold(648), fragmentsOf('吕布', 50), heroOrders(5), growthPills(500)] },
    checkAward,
  ),
  texts({ 7307: '剩余时间：[0]' }),
];
