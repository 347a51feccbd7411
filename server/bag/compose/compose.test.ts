/*
 * Tests composing through the requests that a client sends: by recipe, automatically for a slot,
 * and from chosen silk bags. Each test starts with an empty bag, no coins and level 90, gives the
 * player materials, and then compares replies, bag and currencies. Refusals are followed by a
 * success with the same materials, which shows that a refused request took nothing.
 */
import { beforeEach, expect, test } from 'vitest';
import { recipeFor } from '#bag/compose/recipes';
import { equipmentId, treasureId } from '#content/heroes/equipment/gearIds';
import { Item } from '#content/items/items.data';
import { IEquipAttrType } from '#framework/ComCt';
import { makePiece } from '#server/heroes/equipment/stock';
import { entriesOf, putPiece } from '#server/items/bag';
import { lifetime } from '#server/tasks/deeds';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';

const PURPLE_SILK = 9030010;
const RED_SILK = 9050010;
const GOLDEN_SILK = 9060010;
const sword = (grade: number) => equipmentId(1, grade);

let player: TestPlayer;
beforeEach(() => {
  player = new TestServer().enter('tester', '清空背包', '一键全清元宝、铜钱', '设等级 90');
});

const give = (baseId: number, count: number) => player.command(`获得物品 ${baseId} ${count}`);
const entries = () => player.act((self) => entriesOf(self));
const bag = () => entries().map(({ base_id, quantity }) => [base_id, quantity]);
/**
 * Gives 1 for success and 0 for a refusal. A product without a recipe is requested as id 0, so the
 * refusal comes from the server.
 */
const make = (product: number, num: number) =>
  player.request(17050, { id: recipeFor(product)?.id ?? 0, num, bind: 1 }).res;

test('a recipe takes its pieces and coins, or nothing at all', () => {
  give(sword(0), 7);
  give(Item.coin, 599);
  // One sword of the next grade takes three swords and 300 coins. Two would cost 600, so 599 coins
  // are one too few.
  expect([make(sword(1), 2), make(sword(1), 0), make(sword(1), -1), make(sword(0), 1)]).toEqual([0, 0, 0, 0]);
  expect(bag()).toEqual([[sword(0), 7]]);
  give(Item.coin, 1001);
  // Three would need nine swords, and there are only seven. Two take six swords and 600 of the
  // 1600 coins.
  expect([make(sword(1), 3), make(sword(1), 2)]).toEqual([0, 1]);
  expect(bag()).toEqual([
    [sword(0), 1],
    [sword(1), 2],
  ]);
  expect(player.role.coin).toBe(1000);
  expect(player.last(17021)).toEqual({ notice_type: 7, list: [{ base_id: sword(1), num: 2 }] });
  expect(player.act((self) => lifetime.of(self, 'forge'))).toBe(2);
});

test('a grown treasure is no material, and divine equipment waits for its level', () => {
  const green = treasureId(1, 1, 1);
  const blue = treasureId(1, 1, 2);
  give(Item.coin, 10_000_000);
  give(green, 2);
  // This piece has an attribute of its own. With the two plain ones it would be the third, yet the
  // compose is refused until another plain one arrives, and then it must still be in the bag.
  player.act((self) => putPiece(self, makePiece(self, green, { [IEquipAttrType.sealStren]: 5 })));
  expect(make(blue, 1)).toBe(0);
  give(green, 1);
  expect(make(blue, 1)).toBe(1);
  expect(entries().find(({ base_id }) => base_id === green)?.exattr).toMatchObject([{ value: 5 }]);

  give(sword(12), 1);
  give(Item.divineEssence, 20);
  // The materials suffice, so only the level can be the reason. The same request succeeds at level
  // 150.
  expect(make(sword(13), 1)).toBe(0);
  player.command('设等级 150');
  expect(make(sword(13), 1)).toBe(1);
});

// Each case gives the coins at the start, the coins spent, the number of composes, the products
// shown, and the bag afterwards. In the first case, three composes at 300 coins and one at 600
// make 1500. In the second, 700 coins pay for two at 300, and the remaining 100 pay for nothing
// more.
test.each([
  // Ten first-grade swords make three of the second grade. With the one already owned, those make one of the third.
  [
    10_000,
    1500,
    4,
    [[sword(2), 1]],
    [
      [sword(0), 1],
      [sword(1), 1],
      [sword(2), 1],
    ],
  ],
  [
    700,
    600,
    2,
    [[sword(1), 2]],
    [
      [sword(0), 4],
      [sword(1), 3],
    ],
  ],
])(
  'the automatic compose climbs as far as %i coins go, and does what it showed',
  (coins, coin, composes, made, left) => {
    give(sword(0), 10);
    give(sword(1), 1);
    give(Item.coin, coins);
    const list = made.map(([base_id, num]) => ({ base_id, num }));
    expect(player.request(17052, { type: 1 })).toEqual({ type: 1, coin, list });
    expect(player.request(17053, { type: 1 }).res).toBe(1);
    expect(bag()).toEqual(left);
    expect(player.role.coin).toBe(coins - coin);
    expect(player.act((self) => lifetime.of(self, 'forge'))).toBe(composes);
    // A second pass finds nothing to do: the first case has run out of pieces, the second out of
    // coins.
    expect(player.request(17052, { type: 1 }).list).toEqual([]);
    expect(player.request(17053, { type: 1 }).res).toBe(0);
  },
);

test('three different red silk bags make a golden one', () => {
  give(RED_SILK, 3);
  give(PURPLE_SILK, 1);
  give(Item.strategy, 1000);
  // This relies on each bag having an entry of its own, in the order in which they were given.
  const [a = 0, b = 0, c = 0, purple = 0] = entries().map(({ id }) => id);
  const merge = (aim_bid: number, ...ids: number[]) =>
    player.request(17054, { aim_bid, cost_items: ids.map((item_id) => ({ item_id })) }).res;
  // In turn: too few bags, one bag named three times, a bag of the wrong sort, and a product that
  // these bags don't make. The merge below needs all three bags, so these refusals must leave them
  // in place.
  const refused = [
    merge(GOLDEN_SILK, a, b),
    merge(GOLDEN_SILK, a, a, a),
    merge(GOLDEN_SILK, a, b, purple),
    merge(RED_SILK, a, b, c),
  ];
  expect(refused).toEqual([0, 0, 0, 0]);
  expect(merge(GOLDEN_SILK, a, b, c)).toBe(1);
  expect(player.role.strategy).toBe(0);
  expect(bag()).toEqual([
    [PURPLE_SILK, 1],
    [GOLDEN_SILK, 1],
  ]);
});
