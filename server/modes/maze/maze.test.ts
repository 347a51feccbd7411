import { expect, test } from 'vitest';
import { assign } from '#engine/assign';
import { EEtype, EGtype, EOtype, ERtype } from '#modes/maze/grid/ElrConst';
import { EEvtOp, EEvtSt, SWAP_RESULTS, SWAP_TOKEN, EEvtTp as T } from '#modes/maze/MzConst';
import { BOSS_CELL, isCleared, isOperable } from '#modes/maze/path';
import { DAY, HOUR } from '#server/core';
import { heroesOf, heroOf, removeHeroes } from '#server/heroes/roster';
import { lifetime } from '#server/tasks/deeds';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { gridRuns, purse } from './gridRun';
import { runs } from './run';

const eventsOf = (player: TestPlayer) => player.act((self) => structuredClone(runs.of(self).events));

/** Takes one event, round the lairs and the treasure guards. A lost fight is tried again, with everybody healed. */
function step(player: TestPlayer): void {
  const events = eventsOf(player);
  const { index, type, foe, guests } = events.find(
    (event) => isOperable(events, event.index) && event.type !== T.lair && event.type !== T.treasure,
  )!;
  const op_type = foe ? EEvtOp.fight : guests ? EEvtOp.lease : type === T.shop ? EEvtOp.shop : EEvtOp.use;
  expect(player.request(20202, { index, op_type, arg_list: [{ arg: guests?.[0]?.id ?? 0 }] }).res).toBe(1);
  if (op_type === EEvtOp.use) player.send(20215, { index, use: 1 });
  else player.send(20205, { index });
  if (eventsOf(player).find((event) => event.index === index)?.status === EEvtSt.seled) {
    player.send(20218);
    player.send(20205, { index });
  }
  player.send(20212, { index, relic_index: 1 });
}

test('all three layers can be ridden through, each chest pays once, and the run ends with its cycle', () => {
  const server = new TestServer();
  const player = server.enter('veteran');
  player.request(20201);
  expect(player.request(20202, { index: BOSS_CELL, op_type: EEvtOp.fight, arg_list: [] }).res).toBe(0);
  for (const layer of [1, 2, 3]) {
    expect([player.request(20219).res, player.request(20204, { is_diff: 0 }).res]).toEqual([0, 0]);
    while (!isCleared(eventsOf(player))) step(player);
    const { gold } = player.role;
    expect([player.request(20219).res, player.request(20219).res, player.role.gold]).toEqual([1, 0, gold + 30]);
    expect(player.request(20204, { is_diff: 0 }).res).toBe(Number(layer < 3));
  }
  expect(player.act((self) => lifetime.of(self, 'mazeClear'))).toBe(1);
  expect(player.request(20230).exp).toBe(90);
  server.advance(2 * DAY);
  player.send(10010);
  expect(player.last(20220).is_pass).toBe(0);
  expect(player.request(20201)).toMatchObject({ layer: 1, relic_list: [], rent_list: [] });
});

test('a defeat leaves wounds only when they are kept, and rentals and relics join the fight', () => {
  const lose = (prepare: (player: TestPlayer) => void) => {
    const player = new TestServer().enter('tester', '设等级 30');
    const index = player.request(20201).event_list[0]!.index;
    player.act((self) => assign(runs.of(self).events[0]!.foe!, { fc: 6000 }));
    player.request(20202, { index, op_type: EEvtOp.fight, arg_list: [] });
    prepare(player);
    player.request(20205, { index });
    expect(player.last(20217).hp_list).toEqual([]);
    expect(player.act((self) => lifetime.of(self, 'mazeFight'))).toBe(0);
    player.request(20207, { index });
    const lives = player.last(20217).hp_list.map(({ hp }) => hp);
    return { lives, foeLife: player.request(20206, { index }).enemy_hero_list.reduce((sum, { hp }) => sum + hp, 0) };
  };
  const alone = lose(() => {});
  expect(alone.lives).toEqual([0]);
  expect(lose((player) => player.act((self) => runs.of(self).relics.push(12, 12))).foeLife).toBeLessThan(alone.foeLife);
  const helped = lose((player) => {
    const id = player.act((self) => {
      const run = runs.of(self);
      run.rentals = run.events.flatMap(({ guests = [] }) => guests).slice(0, 1);
      return run.rentals[0]!.id;
    });
    expect(player.request(20216, { embattle_rent_list: [{ pos: 6, id: id + 1 }] }).res).toBe(0);
    player.request(20216, { embattle_rent_list: [{ pos: 6, id }] });
  });
  expect(helped.lives).toEqual([0, 0]);
});

test('a healer heals the worst of those who are still there', () => {
  const player = new TestServer().enter('tester', '设等级 30', '激活武将 105040', '激活武将 105040');
  player.request(20201);
  const { rid } = player.role;
  const livesOf = () => player.act((self) => runs.of(self).wounds.map(({ id, hp }) => [id, hp]));
  player.act((self) => {
    const run = runs.of(self);
    const [event] = run.events;
    assign(event!, { type: T.healer, status: EEvtSt.seled });
    run.wounds = [1, 2].map((id) => ({ rid, id, hp: 50 - 20 * id, hp_max: 100, anger: 0 }));
    removeHeroes(self, [heroOf(self, 2)]);
  });
  player.request(20215, { index: eventsOf(player)[0]!.index, use: 1 });
  expect(livesOf()).toEqual([[1, 100]]);
});

test('a swap takes a token and only a hero of its kinds', () => {
  const player = new TestServer().enter('tester', '激活武将 105040', `获得物品 ${SWAP_TOKEN} 2`);
  expect([1, 2, 2].map((id) => player.request(30310, { id }).res)).toEqual([0, 1, 0]);
  expect(SWAP_RESULTS).toContain(player.act((self) => heroesOf(self)[1]?.base_id));
  expect(player.owned(SWAP_TOKEN)).toBe(1);
});

test('the grid takes a token for each cell, pays its award once, and tells of the finish only when it can be reset', () => {
  const server = new TestServer();
  const player = server.enter('veteran', '设八卦层数 10');
  const act = (index: number, op_type: number) => player.request(20605, { index, op_type }).res;
  const playThrough = () => {
    for (let index = 1; index <= 20; index++) {
      player.act((self) => assign(gridRuns.of(self).cells[index - 1]?.foe, { fc: 1000 }));
      expect(act(index, EOtype.open)).toBe(1);
      if (player.last(20606).event_list[index - 1]?.status === EGtype.opened) act(index, EOtype.fight);
    }
    act(player.last(20606).event_list.find(({ event_type }) => event_type === EEtype.gate)!.index, EOtype.pass);
  };
  const fragments = () => player.owned(100020);
  const before = fragments();
  player.request(20603, { diff: 0 });
  player.request(20604, { select_award: 1 });
  player.send(20615);
  expect([player.received(20615), act(20, EOtype.open)]).toEqual([[], 0]);
  playThrough();
  expect(player.received(20615)).toHaveLength(1);
  player.request(20609, { reset_type: ERtype.finished });
  playThrough();
  expect(player.last(20601)).toMatchObject({ gualing_num: 0, trigrams_num: 4 });
  server.advance(HOUR / 2);
  player.send(10010);
  expect(player.last(20602).gualing_num).toBe(1);
  expect(fragments()).toBe(before + 12);

  server.advance(10 * DAY);
  player.send(20615);
  expect(player.received(20615)).toEqual([]);
  const jade = player.act((self) => purse.of(self).jade);
  expect(player.request(20613, { shop_id: 1, num: 2 }).num).toBe(2);
  expect(player.last(20602).trigrams_money).toBe(jade - 200);
  expect(player.request(20613, { shop_id: 3, num: 99 }).msg).toBe('奇门玉不足');
});
