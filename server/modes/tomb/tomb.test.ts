/*
 * Plays the tomb from the outside, sending a test server the requests a client would send and
 * checking replies, purse, mails and stored state. Each test calls `explorer`, which starts its
 * own server and player and returns helpers bound to them, so no state passes between tests. The
 * order inside a test matters: a party sets out first, the guards fall next, and then events,
 * stairs and stalls can be used. Where a result would hang on chance, the test reopens a cell or
 * writes straight into the run. A `res` of 1 is success and 0 a refusal.
 */
import { expect, test } from 'vitest';
import { assign } from '#engine/assign';
import { TOMB_PARTY } from '#heroes/roster/rosterRules';
import { BASE_ID_GOLD } from '#items/PropsConst';
import type { Amount } from '#items/tables';
import { Title } from '#looks/lookIds';
import { BOX_PRIZES, CellType, GUARD_CELLS, KEY, LEADER_CELL, STAKES } from '#modes/tomb/AdvConst';
import { DAY } from '#server/core';
import { heroesOf } from '#server/heroes/roster';
import { owned } from '#server/items/rewards';
import { heldLook } from '#server/settings/looks';
import { lifetime } from '#server/tasks/deeds';
import { TestServer } from '#test/support/TestServer';
import { runs } from './run';
import { encounters, layers, questions, quizAwards } from './tables';

const UNTRAINED = 1;

/**
 * Sets up a veteran and picks the second and fourth heroes of the roster. The helpers share this
 * one player, so their effects add up within a test.
 */
function explorer() {
  const server = new TestServer();
  const player = server.enter('veteran');
  const [, hero_id = 0, , healer = 0] = player.act((self) => heroesOf(self).map(({ id }) => id));
  const state = () => player.request(11060, { sign: 2 });
  // The leader comes last because its cell is still closed while the guards stand. The result
  // lists one `res` per fight.
  const clear = (cells = [...GUARD_CELLS, LEADER_CELL]) =>
    cells.map((grid_id) => player.request(11066, { grid_id, hero_id, is_skip: 0 }).res);
  // Cell ids start at 1, so the fallback 0 finds no cell and any request made with it is refused.
  const cellOf = (type: number) => state().grid_list.find(({ etype }) => etype === type)?.id ?? 0;
  /** Reopens a cell, so that its event can be played again. */
  const reopen = (grid_id: number, seed = 1) =>
    player.act((self) => {
      // Clearing `isDone` is enough for the cell to be accepted again. On talk and event cells,
      // `seed` also selects which encounter is played.
      const cell = runs.of(self).cells[grid_id - 1];
      if (cell) assign(cell, { seed, isDone: false });
    });
  const setOut = (...ids: number[]) => player.request(11065, { list: ids.map((id) => ({ id })) });
  /** Wounds two heroes, who keep half of their life. `life()` returns how much the second one has left. */
  const hurt = () =>
    player.act((self) => {
      // The order matters: `hero_id` is second because `life()` reads index 1.
      const wounds = [healer, hero_id].map((id) => ({ rid: self.id, id, hp: 500, hp_max: 1000, anger: 0 }));
      assign(runs.of(self), { wounds });
    });
  const life = () => player.act((self) => runs.of(self).wounds[1]?.hp);
  /** How much of each thing the player gets from a request. */
  const gainsOf = (request: () => unknown, things: readonly Amount[]) => {
    // Has to be read before the request runs, since the gain is the difference between the two
    // counts. Spending shows up as a negative number.
    const before = things.map(({ base_id }) => player.owned(base_id));
    request();
    return things.map(({ base_id }, index) => player.owned(base_id) - (before[index] ?? 0));
  };
  return { server, player, hero_id, healer, state, clear, cellOf, reopen, setOut, hurt, life, gainsOf };
}

test('the party is sound and fixed, every board opens whole, and a new cycle starts below the best layer', () => {
  const { server, player, hero_id, healer, state, clear, setOut, hurt, life } = explorer();
  // A party of the healer alone is refused, and so is one that names the same hero twice. The
  // third call sets out, and the fourth fails because a party is already on its way.
  expect([setOut(healer), setOut(hero_id, hero_id), setOut(hero_id), setOut(hero_id)].map(({ res }) => res)).toEqual([
    0, 0, 1, 0,
  ]);
  const powers = GUARD_CELLS.map((grid_id) => player.request(11077, { grid_id }).hero_list[0]?.fc ?? 0);
  // Dropping duplicates before sorting makes this a strict rise: two guards of equal power would
  // shorten the expected list and fail.
  expect(powers).toEqual([...new Set(powers)].toSorted((a, b) => a - b));
  const hasTitle = () => player.act((self) => heldLook(self, 'title', Title.tomb) !== undefined);
  for (let layer = 1; layer <= 10; layer++) {
    // The leader cannot be fought before the guards have fallen, and the title is still missing at
    // the start of layer 10, as it comes with that layer's leader.
    expect([clear([LEADER_CELL]), hasTitle()]).toEqual([[0], false]);
    expect(clear()).toEqual([1, 1, 1, 1, 1]);
    expect(state().grid_list.every(({ is_open }) => is_open)).toBe(true);
    // Wounds made on the last layer of the loop show below whether they survive the way down.
    if (layer === 10) hurt();
    // Once the leader has fallen, its cell holds the stairs, so opening it leads to the next
    // layer.
    expect(player.request(11063, { grid_id: LEADER_CELL }).res).toBe(1);
    // Each of the guards leaves one coin reward, and the leader three.
    const [coin] = layers.row(layer)?.award ?? [];
    const yielded = player.last(11081).list.find(({ base_id }) => base_id === coin?.base_id)?.num;
    // Four guards at one share and the leader at three make 7. Finds can add more of the same
    // item, hence a lower bound. `Infinity` makes a missing reward fail instead of pass.
    expect(yielded).toBeGreaterThanOrEqual(7 * (coin?.num ?? Infinity));
  }
  expect(hasTitle()).toBe(true);
  const deeds = ['tombFight', 'tombClear', 'tombFloor'] as const;
  // Five fights on each of ten layers make 50, with ten leaders beaten and layer 11 reached. The
  // refused leader requests do not count as fights.
  expect(player.act((self) => deeds.map((deed) => lifetime.of(self, deed)))).toEqual([50, 10, 11]);
  // Going down picks up the finds that still lie on opened cells. The party keeps its supplies, buffs and wounds.
  const { kill_num, life_potion, buff_list } = state();
  expect([kill_num, life_potion > 3, buff_list.length > 0]).toEqual([50, true, true]);
  // Not exactly 500, because a spring picked up on the way down gives back a fifth of full life.
  expect(life()).toBeLessThan(1000);
  const hero = player.request(20001, { id: hero_id });
  expect([hero.arena_status, hero.field_list.at(-1)?.type]).toEqual([1, TOMB_PARTY]);
  const { gold } = player.role;
  player.act((self) => assign(runs.of(self), { kills: 40 }));
  expect(state().kill_process_list.at(-1)?.status).toBe(1);
  // The second claim for 40 is refused, so the gold below rises by 40 and 30 once each.
  expect([40, 30, 40].map((num) => player.request(11084, { num }).res)).toEqual([1, 1, 0]);
  expect(player.role.gold).toBe(gold + 40 + 30);
  expect(state().kill_process_list.map(({ status }) => status)).toEqual([1, 1, 1, 2, 2]);
  server.advance(2 * DAY);
  player.send(10010);
  expect(player.last(11060).hero_list).toEqual([]);
  expect(player.last(20002).list).toMatchObject([{ id: hero_id, arena_status: 0 }]);
  // The rewards for 5, 10 and 20 kills. Those for the other targets were claimed.
  expect(player.mails('大汉皇陵')[0]?.assets).toContainEqual({ type: BASE_ID_GOLD, val: 5 + 10 + 20 });
  setOut(hero_id);
  // The best layer is 11 and a new cycle starts 7 below it, so the party begins on layer 4.
  expect(state()).toMatchObject({ cur_layer: 4, kill_num: 0 });
});

test('a bet, a ware and a potion are paid for once, and buffs reach the fighter', () => {
  const { player, hero_id, clear, cellOf, reopen, setOut, gainsOf } = explorer();
  setOut(hero_id);
  clear();
  const grid_id = cellOf(CellType.morra);
  // Twelve rounds take each stake in turn and are enough for all three opposing hands to turn up,
  // which is checked after the loop.
  const hands = Array.from({ length: 12 }, (_, round) => {
    const bet = 1 + (round % STAKES.length);
    const stake = STAKES[bet - 1] ?? { base_id: 0, num: 0 };
    reopen(grid_id);
    const gains = gainsOf(() => player.request(11074, { grid_id, bet, guess: 1 }), [stake]);
    const { tar_guess } = player.last(11074);
    // Against guess 1, hand 1 is a draw, hand 2 wins the stake and hand 3 loses it. Index 0 is
    // padding, and an unknown hand gives NaN, which fails.
    expect(gains).toEqual([stake.num * ([0, 0, 1, -1][tar_guess] ?? Number.NaN)]);
    return tar_guess;
  });
  expect(new Set(hands).size).toBe(3);
  expect(player.request(11074, { grid_id, bet: 3, guess: 1 }).res).toBe(0);
  const { gold } = player.role;
  // One soul potion from the start plus two bought make 3, at 30 gold each.
  expect([player.request(11080, { num: 2 }).res, player.last(11086).soul_potion]).toEqual([1, 3]);
  expect(player.role.gold).toBe(gold - 60);

  const stall = cellOf(CellType.merchant);
  const ware = player.request(11067, { grid_id: stall }).list[0]!;
  const purse = () => player.act((self) => [owned(self, ware.loss_item), owned(self, ware.gain_item)]);
  const [money = 0, goods = 0] = purse();
  // Request 11083 does not serve goods from a stall in a cell. The purse check further down also
  // proves that this refusal moved nothing.
  expect(player.request(11083, { id: ware.aid }).res).toBe(0);
  expect([1, 2].map(() => player.request(11062, { aid: ware.aid }).res)).toEqual([1, 0]);
  expect(purse()).toEqual([money - ware.loss_num, goods + ware.gain_num]);
  // On the next layer, another merchant is in the same cell, with wares that are all unsold.
  player.request(11063, { grid_id: LEADER_CELL });
  // The new board may hold something else here, so a merchant is planted in the same cell. Sold
  // marks must not carry over from the previous layer's stall.
  player.act((self) => assign(runs.of(self).cells[stall - 1]!, { type: CellType.merchant, isOpen: true }));
  expect(player.request(11067, { grid_id: stall }).list.map(({ is_sell }) => is_sell)).toEqual([0, 0, 0]);

  // Both calls build their own server, so the two fights differ in the number of stacks alone. The
  // guard has to survive, as 11077 refuses a cell without a foe.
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

test('what lies open is picked up, and the rest comes by mail', () => {
  const { server, player, hero_id, state, clear, setOut, hurt, life, gainsOf } = explorer();
  // No party has set out yet, so this changes the best layer alone. Setting out then starts at 18
  // - 7 = 11.
  player.command('设置冒险层数 18');
  setOut(hero_id);
  clear([...GUARD_CELLS]);
  const left = layers.row(11)?.award ?? [];
  const slay = () => player.request(11079, { grid_id: LEADER_CELL });
  expect(gainsOf(slay, left)).toEqual(left.map(({ num }) => 3 * num));
  hurt();
  // The key is left lying on purpose, to turn up in the mail at the end of the cycle.
  const finds = state().grid_list.filter(({ auto_open, etype }) => auto_open && etype !== CellType.key);
  for (const { id } of finds) player.request(11063, { grid_id: id });
  // One spring: 500 + 0.2 × 1000.
  expect(life()).toBe(700);
  // One of each supply was found. The soul potions went from 1 to 0 for the leader and back to 1,
  // and that kill counts as the fifth.
  expect(state()).toMatchObject({ life_potion: 4, soul_potion: 1, call_shop: 2, kill_num: 5 });
  // Two buff cells with two stacks each.
  expect(state().buff_list.reduce((sum, { num }) => sum + num, 0)).toBe(4);

  player.request(11078, { hero_id });
  // The second potion is refused at full life, and the counts below show that just one was used.
  expect([life(), player.request(11078, { hero_id }).msg]).toEqual([1000, '该武将生命已满']);
  expect(state()).toMatchObject({ life_potion: 3, left_life_potion: 9 });

  server.advance(2 * DAY);
  player.send(10010);
  // One key was left in its cell. The other is the reward for five kills.
  expect(player.mails('大汉皇陵')[0]?.items).toContainEqual(expect.objectContaining({ base_id: KEY, quantity: 2 }));
  setOut(hero_id);
  expect(state().cur_layer).toBe(11);
});

test('every event yields what it promises', () => {
  const { player, hero_id, clear, cellOf, reopen, setOut, hurt, life, gainsOf } = explorer();
  setOut(hero_id);
  clear();
  player.act((self) => assign(runs.of(self).buffs, { 21201: 6 }));
  const numsOf = (things: readonly Amount[]) => things.map(({ num }) => num);

  // `known` is how many of the three questions are answered correctly, and also the index of the
  // expected prize.
  for (const [type, known] of [
    [CellType.quiz, 3],
    [CellType.richQuiz, 2],
  ] as const) {
    const grid_id = cellOf(type);
    const answer = (turn: number) => {
      const { desc, option1, option2, option3 } = player.request(11069, { grid_id });
      const hero = questions.value?.find(({ text }) => text === desc)?.heroes[0];
      // Options are numbered from 1. If none of the three is the right hero, `indexOf` gives -1,
      // the sum is 0 and answer 4 applies. A wrong answer is the next number, with 4 wrapping to
      // 1.
      const right = [option1, option2, option3].indexOf(String(hero)) + 1 || 4;
      player.request(11070, { grid_id, answer: turn <= known ? right : (right % 4) + 1 });
    };
    const prizes = quizAwards.row(type)?.[known] ?? [];
    expect(gainsOf(() => [1, 2, 3].forEach(answer), prizes)).toEqual(numsOf(prizes));
  }

  for (const type of [CellType.talk, CellType.event]) {
    const grid_id = cellOf(type);
    for (const [seed, { outcomes }] of (encounters.row(type) ?? []).entries()) {
      for (const [index, { award = [], heal = 0, buff = 0, reply }] of outcomes.entries()) {
        const stacks = () => player.act((self) => runs.of(self).buffs[buff] ?? 0);
        reopen(grid_id, seed);
        hurt();
        const before = stacks();
        expect(gainsOf(() => player.request(11073, { grid_id, index: index + 1 }), award)).toEqual(numsOf(award));
        expect(player.last(11090).msg).toBe(reply);
        expect(player.commands.includes(11060)).toBe(heal > 0);
        // Healing is a share of the full 1000, so a `heal` of 0.2 leads to 700. An outcome without
        // a buff adds 0 stacks.
        expect([life(), stacks()]).toEqual([500 + 1000 * heal, before + (buff && 2)]);
      }
    }
  }

  player.command(`获得物品 ${KEY} 1`);
  const openBox = () => player.request(11063, { grid_id: cellOf(CellType.box) });
  // Dropping the zeros leaves the spent key and the single prize drawn, whose amount is 2
  // whichever it is.
  expect(gainsOf(openBox, [{ base_id: KEY, num: 1 }, ...BOX_PRIZES]).filter(Boolean)).toEqual([-1, 2]);

  const grid_id = cellOf(CellType.wheel);
  const slots = player
    .request(11091, { grid_id })
    .lottery_list.map(({ item_bid, num }) => ({ base_id: item_bid, num }));
  const gains = gainsOf(() => player.request(11092, { grid_id }), slots);
  // `gain_pos` counts from 1.
  const won = player.last(11092).gain_pos - 1;
  expect(gains[won]).toBe(slots[won]?.num);

  const stall = player.request(11067, { grid_id: cellOf(CellType.merchant) }).list;
  const called = player.request(11082).list;
  const wares = player.request(11061).list;
  expect(called).toHaveLength(3);
  expect(wares).toEqual([...stall, ...called]);
  // `discount` is in tenths of the original price, rounded up: 15 at a discount of 7 costs 11.
  for (const { loss_num, ori_price, discount } of wares) expect(loss_num).toBe(Math.ceil((ori_price * discount) / 10));
  const { aid = 0, gain_item = 0, gain_num = 0 } = called[0] ?? {};
  expect(gainsOf(() => player.request(11083, { id: aid }), [{ base_id: gain_item, num: 0 }])).toEqual([gain_num]);
  // The run starts with one token, and the first call used it.
  expect(player.request(11082).msg).toBe('商贩令不足');
});
