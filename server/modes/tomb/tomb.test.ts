import { expect, test } from 'vitest';
import { assign } from '#engine/assign';
import { TOMB_PARTY } from '#heroes/roster/rosterRules';
import { CellType, GUARD_CELLS, LEADER_CELL } from '#modes/tomb/AdvConst';
import { DAY } from '#server/core';
import { heroesOf } from '#server/heroes/roster';
import { owned } from '#server/items/rewards';
import { TestServer } from '#test/support/TestServer';
import { runs } from './run';

const UNTRAINED = 1;

function explorer() {
  const server = new TestServer();
  const player = server.enter('veteran');
  const [, hero_id = 0, , healer = 0] = player.act((self) => heroesOf(self).map(({ id }) => id));
  const state = () => player.request(11060, { sign: 2 });
  const clear = (cells = [...GUARD_CELLS, LEADER_CELL]) =>
    cells.map((grid_id) => player.request(11066, { grid_id, hero_id, is_skip: 0 }).res);
  const cellOf = (type: number) => state().grid_list.find(({ etype }) => etype === type)?.id ?? 0;
  const setOut = (...ids: number[]) => player.request(11065, { list: ids.map((id) => ({ id })) });
  return { server, player, hero_id, healer, state, clear, cellOf, setOut };
}

test('the party is sound and fixed, every board opens whole, and a new cycle starts below the best layer', () => {
  const { server, player, hero_id, healer, state, clear, setOut } = explorer();
  expect([setOut(healer), setOut(hero_id, hero_id), setOut(hero_id), setOut(hero_id)].map(({ res }) => res)).toEqual([
    0, 0, 1, 0,
  ]);
  for (let layer = 1; layer < 10; layer++) {
    expect(clear([LEADER_CELL])).toEqual([0]);
    expect(clear()).toEqual([1, 1, 1, 1, 1]);
    expect(state().grid_list.every(({ is_open }) => is_open)).toBe(true);
    expect(player.request(11063, { grid_id: LEADER_CELL }).res).toBe(1);
  }
  const hero = player.request(20001, { id: hero_id });
  expect([hero.arena_status, hero.field_list.at(-1)?.type]).toEqual([1, TOMB_PARTY]);
  const { gold } = player.role;
  expect([40, 40].map((num) => player.request(11084, { num }).res)).toEqual([1, 0]);
  expect(player.role.gold).toBe(gold + 40);
  server.advance(2 * DAY);
  player.send(10010);
  expect(player.last(11060).hero_list).toEqual([]);
  expect(player.last(20002).list).toMatchObject([{ id: hero_id, arena_status: 0 }]);
  setOut(hero_id);
  expect(state()).toMatchObject({ cur_layer: 3, kill_num: 0 });
});

test('a bet, a ware and a potion are paid for once, and buffs reach the fighter', () => {
  const { player, hero_id, clear, cellOf, setOut } = explorer();
  setOut(hero_id);
  clear();
  const { gold } = player.role;
  const bet = { grid_id: cellOf(CellType.morra), bet: 3, guess: 1 };
  const { tar_guess } = player.request(11074, bet);
  expect(player.request(11074, bet).res).toBe(0);
  expect(player.request(11080, { num: 2 }).res).toBe(1);
  expect(player.role.gold).toBe(gold - 60 + ([0, 0, 50, -50][tar_guess] ?? 0));

  const ware = player.request(11067, { grid_id: cellOf(CellType.merchant) }).list[0]!;
  const purse = () => player.act((self) => [owned(self, ware.loss_item), owned(self, ware.gain_item)]);
  const [money = 0, goods = 0] = purse();
  expect(player.request(11083, { id: ware.aid }).res).toBe(0);
  expect([1, 2].map(() => player.request(11062, { aid: ware.aid }).res)).toEqual([1, 0]);
  expect(purse()).toEqual([money - ware.loss_num, goods + ware.gain_num]);

  const blow = (stacks: number) => {
    const other = explorer();
    other.setOut(UNTRAINED);
    other.player.command('设置冒险层数 100');
    other.player.act((self) => assign(runs.of(self).buffs, { 21201: stacks }));
    other.player.request(11066, { grid_id: 7, hero_id: UNTRAINED, is_skip: 0 });
    return other.player.request(11077, { grid_id: 7 }).hero_list[0]!.hp;
  };
  expect(blow(60)).toBeLessThan(blow(0));
});
