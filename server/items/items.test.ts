import { beforeEach, describe, expect, test } from 'vitest';
import { horses } from '#content/heroes/horse/horses.data';
import { horseFragmentId } from '#content/heroes/mountIds';
import { Item } from '#content/items/items.data';
import { LEVEL_ATTRS } from '#heroes/treasure/growth';
import { compoundOf } from '#items/catalogue';
import { MONEY_KINDS } from '#items/money';
import { BASE_ID_VIP_EXP } from '#items/PropsConst';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { entriesOf, putPiece, setExattr, takePiece } from './bag';
import { items } from './items';
import { grant, Notice, pay } from './rewards';

let player: TestPlayer;
beforeEach(() => {
  player = new TestServer().enter('tester', '清空背包', '一键全清元宝、铜钱');
});

const stacksOf = (baseId: number) => player.act((self) => entriesOf(self).filter((entry) => entry.base_id === baseId));
function give(baseId: number, count: number): number {
  player.command(`获得物品 ${baseId} ${count}`);
  return stacksOf(baseId)[0]?.id ?? 0;
}

describe('paying and granting', () => {
  test('every money kind that the role holds goes to its balance and not into the bag', () => {
    for (const { base_id } of MONEY_KINDS.filter(({ label, field }) => field && label !== 'vip_exp')) {
      const before = player.owned(base_id);
      give(base_id, 7);
      expect(player.owned(base_id) - before, `money ${base_id}`).toBe(7);
    }
    for (const num of [7, 5]) give(BASE_ID_VIP_EXP, num);
    expect(player.role.vip_exp).toBe(12);
    expect(player.request(17000, { storagetype: 2 }).items).toEqual([]);
  });

  test('stacks fill up and are paid from the last, with absolute quantities in the pushes', () => {
    const first = give(Item.coinBag, 9990);
    give(Item.coinBag, 20);
    expect(player.last(17001).items.map(({ quantity }) => quantity)).toEqual([9999, 11]);
    player.act((self) => pay(self, [{ base_id: Item.coinBag, num: 10 }], 2));
    expect(player.last(17001).items).toMatchObject([{ id: first, quantity: 9990 }]);
    expect(player.last(17002).items).toHaveLength(1);
  });

  test('a cost that is named twice counts twice, and a refusal takes nothing', () => {
    give(Item.recruitOrder, 3);
    give(Item.coin, 50);
    const costs = [Item.coin, Item.recruitOrder, Item.recruitOrder].map((base_id) => ({ base_id, num: 2 }));
    expect(() => player.act((self) => pay(self, costs))).toThrow('招募令不足');
    expect([player.owned(Item.coin), player.owned(Item.recruitOrder)]).toEqual([50, 3]);
  });

  test.each([-1, 0.5, Number.NaN])('an amount of %d is refused', (num) => {
    expect(() => player.act((self) => pay(self, [{ base_id: Item.recruitOrder, num }]))).toThrow('参数错误');
    expect(() => player.act((self) => grant(self, [{ base_id: Item.recruitOrder, num }]))).toThrow('参数错误');
  });

  test.each(LEVEL_ATTRS)('a piece from a stack has its own id, and once grown neither stacks nor pays (%i)', (attr) => {
    const id = give(Item.clayPot, 2);
    player.act((self) => {
      const piece = takePiece(self, id);
      expect(piece.id).not.toBe(id);
      setExattr(piece, attr, 3);
      putPiece(self, piece);
    });
    give(Item.clayPot, 1);
    expect(stacksOf(Item.clayPot).map(({ quantity }) => quantity)).toEqual([2, 1]);
    expect(player.owned(Item.clayPot)).toBe(2);
    player.act((self) => pay(self, [{ base_id: Item.clayPot, num: 2 }]));
    give(Item.clayPot, 1);
    expect(stacksOf(Item.clayPot).map(({ quantity }) => quantity)).toEqual([1, 1]);
  });
});

describe('requests', () => {
  test('each box of a batch gives its fixed part and one draw, in one notice', () => {
    player.send(17008, { id: give(Item.supplyBox, 30), quantity: 20 });
    const { notice_type, list } = player.last(17021);
    expect(notice_type).toBe(Notice.popup);
    expect(list.length).toBeGreaterThan(3);
    expect([player.owned(Item.supplyBox), player.owned(Item.coin)]).toEqual([10, 400_000]);
  });

  test('a sale pays for every piece', () => {
    player.request(17017, { type: 2, list: [{ id: give(Item.clayPot, 5), quantity: 3 }] });
    expect([player.owned(Item.clayPot), player.owned(Item.coin)]).toEqual([2, 3000]);
  });

  test('a choice gift gives only what it offers', () => {
    const id = give(Item.supplyChoice, 3);
    expect(player.request(17037, { id, select_id: 2, num: 1 })).toEqual({ res: 0, code: 1700004 });
    expect(player.request(17037, { id, select_id: Item.recruitOrder, num: 2 }).res).toBe(1);
    expect([player.owned(Item.supplyChoice), player.owned(Item.recruitOrder)]).toEqual([1, 10]);
  });

  test('random fragments make heroes of their realm', () => {
    give(Item.shuFragment, 120);
    expect(player.request(17051, { id: Item.shuFragment, num: 3 }).res).toBe(0);
    expect(player.request(17056, { pieces_bid: Item.shuFragment, num: 1 }).msg).toBe('该物品不能合成');
    const { ids } = player.request(17051, { id: Item.shuFragment, num: 2 });
    expect(ids.map(({ base_id }) => Math.floor(base_id / 1000))).toEqual([205, 205]);
    expect(player.owned(Item.shuFragment)).toBe(20);
  });

  test('artifact fragments make an artifact in the other storage, whose notice is held for the compose', () => {
    give(14040010, 180);
    expect(player.request(17055, { pieces_bid: 14040010, num: 2 }).res).toBe(1);
    expect(player.last(17021)).toEqual({ notice_type: Notice.compose, list: [{ base_id: Item.demonGourd, num: 2 }] });
    expect(player.request(17000, { storagetype: 4 }).items.map(({ base_id }) => base_id)).toEqual([
      Item.demonGourd,
      Item.demonGourd,
    ]);
    expect(player.request(17000, { storagetype: 2 }).items).toMatchObject([{ base_id: 14040010, quantity: 20 }]);
  });

  test('horse fragments make as many horses as asked for', () => {
    const fragment = horseFragmentId(horses[0]!);
    const { num, horse_id = 0 } = compoundOf(fragment)!;
    give(fragment, 3 * num);
    player.send(17056, { pieces_bid: fragment, num: 2 });
    expect([player.owned(fragment), player.owned(horse_id)]).toEqual([num, 2]);
  });

  test('fragments are kept when the roster has no room for their heroes', () => {
    give(100000, 9000);
    expect(player.request(17051, { id: 100000, num: 450 })).toMatchObject({ res: 0, err_code: 2160001 });
    expect(player.owned(100000)).toBe(9000);
  });

  test('what cannot be used or sold is refused, and stays', () => {
    const pot = give(Item.clayPot, 2);
    const ticket = give(Item.recruitOrder, 2);
    const refusals = [
      () => player.send(17008, { id: pot, quantity: 1 }),
      () => player.send(17017, { type: 2, list: [pot, ticket].map((id) => ({ id, quantity: 1 })) }),
      () => player.send(17017, { type: 2, list: [pot, pot].map((id) => ({ id, quantity: 2 })) }),
      () => player.send(17017, { type: 2, list: [{ id: pot, quantity: -1 }] }),
    ].map((request) => {
      request();
      return player.last(17099).code;
    });
    expect(refusals).toEqual([1700001, 1700002, 12, 2]);
    expect([player.owned(Item.clayPot), player.owned(Item.recruitOrder), player.owned(Item.coin)]).toEqual([2, 2, 0]);
  });
});

test('money that nobody keeps is reported, and not announced', () => {
  const player = new TestServer([items]).enter('tester');
  expect(() => player.act((self) => grant(self, [{ base_id: Item.guildExp, num: 1 }]))).toThrow('No feature keeps');
});
