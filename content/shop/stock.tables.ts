/*
 * Defines the shops whose stock can be refreshed, as one row for each `shop_type`. A shop spreads
 * a shared set of refresh rules and adds the cost of a refresh and its list of possible stock. The
 * stock lines are made by helpers bound to one currency, so the name at the start of a line tells
 * what the player pays with. The final `fill` checks that the items used for costs and stock
 * exist.
 */
import { fill, keyedBy } from '#content/build/tables';
import { weaponId } from '#content/heroes/equipment/gearIds';
import { starUpCard } from '#content/heroes/heroItems';
import { Item } from '#content/items/items.data';
import { heroId } from '#content/items/prizes';
import { loss, needsItems } from '#content/items/rewards';
import { HOUR } from '#engine/time/units';
import { ItemGroup, Quality } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { refreshShopType } from '#shop/ShopConst';
import { type RefreshShopRow, refreshShopRows, type Stock } from '#shop/tables';
import { named } from './shelf';

/**
 * Takes the currency first and returns a function for the stock lines. The price comes before the
 * weight, and both are plain numbers, so swapping them raises no type error. `souls(starUpCard(6),
 * 1, 12_000, 2, 40)` is one card for 12,000 hero souls with weight 2 and `lev` 40. Without the
 * last argument `lev` is 1.
 */
const paidIn =
  (money: number) =>
  (item: Stock['item'], num: number, price: number, weight: number, lev = 1): Stock => ({
    item,
    num,
    weight,
    lev,
    price: loss(money, price),
  });
const coin = paidIn(Item.coin);
const gold = paidIn(Item.gold);
const souls = paidIn(Item.heroSoul);
const finds = paidIn(Item.huntPoint);
const weaponSouls = paidIn(Item.weaponSoul);
const strategy = paidIn(Item.strategy);

/**
 * Describes an item by group and quality instead of by its id, for stock that is not tied to one
 * item.
 */
const any = (group: number, color: number) => ({ group, color });

/**
 * The rules of the Hero and Treasure shops: 100 refreshes, none of them free. The spread copies
 * only the top level, so both rows share the same `discounts` array.
 */
const counter = { total_refresh: 100, total_free_refresh: 0, free_refresh_time: 0, size: 9, discounts: [0, 0, 0, 8] };
const stall = { total_refresh: 50, total_free_refresh: 3, free_refresh_time: 2 * HOUR, size: 9 };
/**
 * The Spirit, Weapon and Kit shops use this: the three free refreshes of `stall`, two hours for
 * `free_refresh_time`, and a longer list of discounts.
 */
const haggled = { ...stall, discounts: [0, 0, 0, 0, 9, 8, 7, 5] };

/**
 * Each row spreads its rules first, so a field written after the spread overrides the shared value
 * for that shop alone. The weights are not percentages: those of the Kit shop add up to 46, and
 * the check below does not look at their sum.
 */
const shops: RefreshShopRow[] = [
  {
    ...counter,
    shop_type: refreshShopType.Hero,
    refresh_loss_1: [loss(Item.heroSoul, 50)],
    stock: [
      ...named(5).map((hero) => souls(hero, 10, 1000, 1)),
      ...named(4).map((hero) => souls(hero, 30, 450, 2)),
      // This hero cannot be recruited, but star-ups in his realm accept him as material.
      souls(heroId('鎏金影人'), 10, 600, 2),
      souls(Item.fourStarFragment, 10, 120, 14),
      souls(Item.fiveStarFragment, 10, 800, 10),
      souls(starUpCard(3), 1, 60, 8),
      souls(starUpCard(4), 1, 300, 8),
      souls(starUpCard(5), 1, 2500, 5),
      souls(starUpCard(6), 1, 12_000, 2, 40),
      souls(starUpCard(9), 1, 60_000, 1, 80),
    ],
  },
  {
    ...counter,
    shop_type: refreshShopType.Treasure,
    refresh_loss_1: [loss(Item.huntPoint, 30)],
    stock: [
      finds(any(ItemGroup.treasure, Quality.purple), 1, 300, 10),
      finds(any(ItemGroup.treasure, Quality.orange), 1, 1200, 8),
      finds(any(ItemGroup.treasure, Quality.red), 1, 4000, 3),
      finds(any(ItemGroup.equipment, Quality.orange), 1, 900, 8),
      finds(Item.fiveStarFragment, 10, 500, 8),
      finds(Item.heroOrder, 1, 200, 8),
      finds(Item.growthPill, 200, 150, 8),
      finds(Item.weaponIron, 1, 1500, 3),
      finds(Item.treasureSoul, 1000, 180, 6),
    ],
  },
  {
    ...haggled,
    shop_type: refreshShopType.Spirit,
    refresh_loss_1: [loss(Item.gold, 20)],
    stock: [
      // In the tutorial, the player buys this item with the last of the starting coins.
      { ...coin(Item.growthPill, 10, 500, 0), pos: 4 },
      coin(Item.recruitOrder, 1, 5000, 10),
      coin(Item.threeStarFragment, 10, 8000, 10),
      coin(Item.heroExp, 5000, 10_000, 8),
      coin(any(ItemGroup.equipment, Quality.green), 1, 3000, 10),
      coin(any(ItemGroup.equipment, Quality.blue), 1, 20_000, 8, 10),
      coin(any(ItemGroup.treasure, Quality.green), 1, 30_000, 6, 15),
      coin(any(ItemGroup.treasure, Quality.blue), 1, 120_000, 4, 25),
      coin(Item.growthPill, 100, 100_000, 6, 20),
      gold(Item.heroOrder, 1, 200, 6),
      gold(Item.fourStarFragment, 30, 300, 8),
      gold(Item.fiveStarFragment, 10, 400, 5),
      gold(Item.coin, 50_000, 40, 6),
      gold(Item.friendship, 300, 60, 5),
      gold(any(ItemGroup.equipment, Quality.purple), 1, 150, 6, 20),
      gold(any(ItemGroup.treasure, Quality.purple), 1, 300, 5, 30),
      gold(Item.weaponSoul, 200, 200, 4, 40),
      gold(Item.strategy, 200, 200, 4, 56),
    ],
  },
  {
    ...haggled,
    shop_type: refreshShopType.Weapon,
    refresh_loss_1: [loss(Item.weaponSoul, 20)],
    stock: [
      ...named(5).map((hero) => weaponSouls(weaponId(hero), 1, 1000, 1)),
      weaponSouls(Item.weaponIron, 1, 1500, 5),
      weaponSouls(Item.treasureSoul, 500, 100, 4),
      weaponSouls(Item.coin, 100_000, 80, 3),
    ],
  },
  {
    ...haggled,
    shop_type: refreshShopType.Kit,
    refresh_loss_1: [loss(Item.strategy, 20)],
    stock: [
      strategy(any(ItemGroup.silkBag, Quality.purple), 1, 100, 24),
      strategy(any(ItemGroup.silkBag, Quality.orange), 1, 400, 16),
      strategy(any(ItemGroup.silkBag, Quality.red), 1, 1500, 5),
      strategy(any(ItemGroup.silkBag, Quality.golden), 1, 6000, 1),
    ],
  },
];

export default [
  fill(
    refreshShopRows,
    keyedBy(shops, ({ shop_type }) => shop_type),
    ({ stock, refresh_loss_1 }, needs) => {
      // Gathers the cost of a refresh and the price of each stock line, so that a currency missing
      // from the items is reported when the tables are built.
      needsItems(needs, [...Object.values(refresh_loss_1), ...stock.map(({ price }) => price)]);
      // Only a numeric item is the id of a row. The objects made by `any` name a group and a
      // quality, so there is no single row to look up for them.
      for (const { item } of stock) if (typeof item === 'number') needs.row(itemConfigs, item);
    },
  ),
];
