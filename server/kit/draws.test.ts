import { describe, expect, it } from 'vitest';
import { Item } from '#content/items/items.data';
import { gain, loss } from '#content/items/rewards';
import { ECjType } from '#recharge/RechargeConst';
import { TestServer } from '#test/support/TestServer';
import { DAY, midnightOf } from '../core';
import { claimBox, drawItems, drawState, type Lottery, newDrawProgress } from './draws';
import { exchange, newPurchases, type Ware } from './exchange';

const TICKET = Item.artifactCharm;
const COMMON = Item.growthPill;
const RARE = Item.artifactSoul;
const BONUS = 63;

const lottery = (more: Partial<Lottery> = {}): Lottery => ({
  cap: ECjType.sqbg,
  prices: {
    single_item_loss: [loss(TICKET)],
    multi_item_loss: [loss(TICKET, 10)],
    single_gold_loss: [loss(Item.gold, 220)],
    multi_gold_loss: [loss(Item.gold, 2000)],
    multi_award: [gain(BONUS, 7)],
  },
  pool: [
    { item_id: COMMON, number: 2, weight: 1 },
    { item_id: RARE, number: 1, weight: 1e-9 },
  ],
  ...more,
});

function enter(rules: Lottery, ...commands: string[]) {
  const server = new TestServer();
  const player = server.enter('tester', '清空背包', ...commands);
  const progress = newDrawProgress();
  return {
    server,
    player,
    draw: (times: number) => player.act((self) => drawItems(self, rules, progress, times)),
    claim: (stage: number) => player.act((self) => claimBox(self, rules, progress, stage)),
    state: () => player.act((self) => drawState(self, rules, progress)),
    has: (...ids: number[]) => ids.map((id) => player.owned(id)),
  };
}

describe('a draw', () => {
  it('is free first, then takes tickets, then gold as far as the day allows', () => {
    const rules = lottery({ free: { count: 1, every: 3600 }, goldDaily: 11, goldShare: 0.8 });
    const { server, player, draw, state, has } = enter(rules, `获得物品 ${TICKET} 1`, '获得非绑元宝 9000');
    const { gold } = player.role;
    const paid = [1, 1, 1, 10].map((times) => draw(times) && [...has(TICKET), gold - player.role.gold]);
    expect(paid).toEqual([
      [1, 0],
      [0, 0],
      [0, 176],
      [0, 1776],
    ]);
    expect(has(COMMON, BONUS)).toEqual([26, 7]);
    expect(() => draw(1)).toThrow('神器符不足');
    expect(() => draw(5)).toThrow('参数错误');
    server.advance(3600);
    expect(state()).toMatchObject({ left_free_times: 1, next_free_time: 0 });
    server.advance(DAY);
    expect(state().goldLeft).toBe(11);
  });

  it('gives its free draws back at midnight, and counts them against the cap', () => {
    const { player, draw, state } = enter(lottery({ free: { count: 2 } }));
    draw(1);
    player.command(`设今日抽取次数 ${ECjType.sqbg} 299`);
    draw(1);
    expect(state()).toMatchObject({
      left_free_times: 0,
      next_free_time: player.act(({ world }) => midnightOf(world.now, 1)),
    });
    expect(() => draw(1)).toThrow('次数不足');
  });

  it("is free again the next day, also when the computer's clock ran ahead and was put back", () => {
    const { server, draw, state } = enter(lottery({ free: { count: 1 } }));
    server.advance(30 * DAY);
    draw(1);
    server.advance(-30 * DAY);
    expect(state().left_free_times).toBe(0);
    server.advance(DAY);
    expect(state().left_free_times).toBe(1);
  });

  it('keeps the promise of its pity, and opens each box once', () => {
    const pity = [{ every: 8, fits: ({ item_id }: { item_id: number }) => item_id === RARE }];
    const stages = [20, 30].map((stage) => ({ stage, items: [gain(TICKET, stage)] }));
    const { draw, claim, state, has } = enter(lottery({ pity, stages }), `获得物品 ${TICKET} 20`);
    expect([...draw(10), ...draw(10)].flatMap(({ base_id }, index) => (base_id === RARE ? index + 1 : []))).toEqual([
      8, 16,
    ]);
    expect(state()).toMatchObject({ pityLeft: [4], cur_stage: 20, stage_list: [{ status: 1 }, { status: 0 }] });
    claim(20);
    expect(has(TICKET)).toEqual([20]);
    for (const stage of [10, 20, 30]) expect(() => claim(stage)).toThrow();
  });
});

it('an exchange keeps to each of its limits, and without one is bound by its cost alone', () => {
  const { server, player, has } = enter(lottery(), `获得物品 ${TICKET} 100`);
  const purchases = newPurchases();
  const sold = { 3: 4 };
  const take = (id: number, limits: Partial<Ware>, num: number) => () =>
    player.act((self) =>
      exchange(self, { id, gives: [gain(COMMON, 3)], costs: [loss(TICKET, 2)], ...limits }, num, purchases, sold),
    );
  const both = { limit: 5, dailyLimit: 2 };
  expect(take(1, both, 2)()).toBe(2);
  expect(take(1, both, 1)).toThrow('已售罄');
  server.advance(DAY);
  for (const total of [3, 4]) expect(take(1, both, 1)()).toBe(total);
  server.advance(DAY);
  expect(take(1, both, 2)).toThrow('超过限购数量');
  expect(take(1, both, 1)()).toBe(5);
  expect(take(3, { serverLimit: 5 }, 2)).toThrow('超过限购数量');
  expect(take(4, { level: 99 }, 1)).toThrow('99级');
  for (const num of [0, -1]) expect(take(2, {}, num)).toThrow();
  expect(take(2, { limit: 0, dailyLimit: -1 }, 45)()).toBe(45);
  expect(take(2, {}, 1)).toThrow('神器符不足');
  expect(has(TICKET, COMMON)).toEqual([0, 150]);
});
