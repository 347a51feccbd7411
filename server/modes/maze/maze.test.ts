/*
 * Plays both modes through a real test server, by sending the messages a client sends and checking
 * the replies. The first tests cover the maze and its single swap request, the later ones the
 * grid, and each group has its own helpers to play a step or a whole layer. Where playing up to a
 * situation would take too long or depend on luck, a test reaches into the run with player.act and
 * sets the state before it sends the next message. Time passes only through server.advance, which
 * ends cycles, changes phases and brings mail.
 */
import { expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { assign } from '#engine/assign';
import { Bubble, Title } from '#looks/lookIds';
import { EEtype, EGtype, EOtype, ERtype } from '#modes/maze/grid/ElrConst';
import { EEvtOp, EEvtSt, POTION, SWAP_RESULTS, SWAP_TOKEN, EEvtTp as T } from '#modes/maze/MzConst';
import { BOSS_CELL, isCleared, isOperable } from '#modes/maze/path';
import { mazeEvents } from '#modes/maze/tables';
import { ERoundObjType } from '#render/EntityConst';
import { DAY, HOUR } from '#server/core';
import { heroesOf, heroOf, removeHeroes } from '#server/heroes/roster';
import { heldLook } from '#server/settings/looks';
import { lifetime } from '#server/tasks/deeds';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { gridRuns, isReachable, purse } from './gridRun';
import { runs } from './run';

/**
 * The clone is a snapshot. A step can go on reading the event as it was when chosen, while its
 * requests change the live one.
 */
const eventsOf = (player: TestPlayer) => player.act((self) => structuredClone(runs.of(self).events));

/** Takes the next event, avoiding lairs and treasure guards. After a lost fight, heals everybody and tries again. */
function step(player: TestPlayer): void {
  const events = eventsOf(player);
  const { index, type, foe, guests } = events.find(
    (event) => isOperable(events, event.index) && event.type !== T.lair && event.type !== T.treasure,
  )!;
  // The server refuses a 20202 whose op_type does not fit the event, so this mirrors its choice. A
  // foe is tested first, since an event can have both a foe and guests.
  let op_type: number = EEvtOp.use;
  if (foe) op_type = EEvtOp.fight;
  else if (guests) op_type = EEvtOp.lease;
  else if (type === T.shop) op_type = EEvtOp.shop;
  // Picks the second guest on offer. Events without guests send 0, which the server ignores for
  // them.
  const guest = guests?.[1]?.id ?? 0;
  expect(player.request(20202, { index, op_type, arg_list: [{ arg: guest }] }).res).toBe(1);
  if (guest) expect(player.last(20211).rent_list.at(-1)?.id).toBe(guest);
  // Herbs and healers are settled by 20215. All the rest, fights and shops included, are settled
  // by 20205.
  if (op_type === EEvtOp.use) player.send(20215, { index, use: 1 });
  else player.send(20205, { index });
  // A victory or a peaceful visit moves the event on, so one that is still selected means that the
  // fight was lost. The potion of 20218 is then spent before the second attempt.
  if (eventsOf(player).find((event) => event.index === index)?.status === EEvtSt.seled) {
    player.send(20218);
    player.send(20205, { index });
  }
  if (!foe) return;
  // The newest 20208 message holds the event that was just won, with the relics it offers.
  const { event_id, relic_list } = player.last(20208).event_list[0]!;
  expect(mazeEvents.row(event_id)?.show_award).toMatchObject(player.last(17021).list);
  // The leader of the last layer finishes without offering relics, so there is nothing to pick.
  if (relic_list.length === 0) return;
  // relic_index counts from 1, so 2 takes the entry that the next line finds at position 1.
  player.send(20212, { index, relic_index: 2 });
  expect(player.last(20209).relic_list.map(({ id }) => id)).toContain(relic_list[1]?.id);
}

/**
 * Adds up the fc of the six strongest heroes, as the measure that the strength of foes is compared
 * with. It throws for a player without heroes, because the sum has no starting value.
 */
const powerOf = (player: TestPlayer): number =>
  player
    .request(20000)
    .list.map(({ fc }) => fc)
    .sort((a, b) => b - a)
    .slice(0, 6)
    .reduce((sum, fc) => sum + fc);

/** Marks the leader's cell as passed, as if the leader had been beaten. */
const passLeader = (player: TestPlayer, status: number = EEvtSt.fns) =>
  player.act((self) => assign(runs.of(self).events.at(-1), { status }));

// The leader's cell is tried first and refused, because no path leads to it yet. Each layer is
// then played to its end.
test('all three layers can be ridden through, each chest pays once, and the run ends with its cycle', () => {
  const server = new TestServer();
  const player = server.enter('veteran');
  player.request(20201);
  expect(player.request(20202, { index: BOSS_CELL, op_type: EEvtOp.fight, arg_list: [] }).res).toBe(0);
  // Gathers relics, rentals and wounds, to show that moving on to the next layer leaves them as
  // they were.
  const baggage = () => {
    const { relic_list, rent_list } = player.request(20201);
    return { relic_list, rent_list, ...player.request(20217) };
  };
  for (const layer of [1, 2, 3]) {
    // Both are refused while the leader stands: the chest needs a cleared layer, and the next
    // layer needs a claimed chest.
    expect([player.request(20219).res, player.request(20204, { is_diff: 0 }).res]).toEqual([0, 0]);
    while (!isCleared(eventsOf(player))) step(player);
    const { gold } = player.role;
    // The entries are evaluated from left to right, so the gold is read after both claims. It has
    // grown by 30 and not by 60.
    expect([player.request(20219).res, player.request(20219).res, player.role.gold]).toEqual([1, 0, gold + 30]);
    expect(player.request(20201).boos_reward[0]?.status).toBe(1);
    const taken = baggage();
    // Layers 1 and 2 lead on and give 1. Layer 3 is the last, so the same request gives 0.
    expect(player.request(20204, { is_diff: 0 }).res).toBe(Number(layer < 3));
    expect(baggage()).toEqual(taken);
  }
  // The 18 counts victories, with lost attempts left out. At 5 exp for each of them, the pass
  // stands at 18 * 5 = 90 below.
  expect(player.act((self) => [lifetime.of(self, 'mazeClear'), lifetime.of(self, 'mazeFight')])).toEqual([1, 18]);
  const looks = player.act((self) => [heldLook(self, 'title', Title.maze), heldLook(self, 'bubble', Bubble.maze)]);
  expect(looks).toMatchObject([{ id: Title.maze }, { id: Bubble.maze }]);
  expect(player.request(20230).exp).toBe(90);
  // The new cycle starts with layer 0, which is_pass reports as 0. The next 20201 then enters
  // layer 1 with nothing carried over.
  server.advance(2 * DAY);
  player.send(10010);
  expect(player.last(20220).is_pass).toBe(0);
  expect(player.request(20201)).toMatchObject({ layer: 1, relic_list: [], rent_list: [] });
});

test('the first clear opens the hard mode, whose foes are stronger and teach more', () => {
  const server = new TestServer();
  const player = server.enter('tester', '设等级 30', '激活武将 205010 7 9', '迷宫跳层 3');
  // Weakens the foe so that the fight is won, then selects the cell and fights. It returns the
  // total exp held afterwards, not the gain from this fight.
  const fights = (index: number) => {
    player.act((self) => assign(runs.of(self).events.find((event) => event.index === index)?.foe, { fc: 1000 }));
    player.send(20202, { index, op_type: EEvtOp.fight, arg_list: [] });
    player.send(20205, { index });
    return player.request(20230).exp;
  };
  const power = powerOf(player);
  // The leader is the last event in the list. Its fc is divided by the power measured once above,
  // so the result can be compared with plain factors.
  const leaderShare = () => (player.request(20201).event_list.at(-1)?.fc ?? 0) / power;
  expect(leaderShare()).toBeCloseTo(0.6 * 1.5);
  // Marks the event before the leader as passed, which opens the way to the leader's cell without
  // playing the layer.
  player.act((self) => assign(runs.of(self).events.at(-2), { status: EEvtSt.fns }));
  // The order inside the array matters: the first open_diff is read before the leader falls, the
  // second after it.
  expect([player.request(20201).open_diff, fights(BOSS_CELL), player.request(20201).open_diff]).toEqual([0, 5, 1]);

  server.advance(2 * DAY);
  player.request(20201);
  expect(leaderShare()).toBeCloseTo(0.6);
  // The chest has to be claimed before 20204 accepts, and it can be claimed once the leader counts
  // as passed.
  passLeader(player);
  player.send(20219);
  expect(player.request(20204, { is_diff: 1 }).res).toBe(1);
  expect(player.request(20201)).toMatchObject({ layer: 2, is_diff: 1 });
  // Layer 2 gives 1.25 and the hard mode 1.3, so the leader has 0.6 * 1.25 * 1.3 = 0.975 of the
  // player's power.
  expect(leaderShare()).toBeCloseTo(0.6 * 1.25 * 1.3);
  expect(fights(player.request(20201).event_list[0]!.index)).toBe(13);
  player.command('模拟后台充值 1304');
  expect(player.last(20230).is_adv).toBe(1);
});

test('a chest that is left behind comes by mail when the run ends, but not a second time', () => {
  const server = new TestServer();
  const chests = () => player.mails('单骑救主').length;
  const player = server.enter('tester', '设等级 30');
  // Runs three cycles in a row, each ended by the two days. In the first the leader is beaten but
  // no relic is chosen, in the second the event is finished, and in the third the chest is also
  // claimed by hand. The mail count is a running total, so it goes 1, 2 and stays at 2.
  const mailed = [EEvtSt.isRm, EEvtSt.fns, EEvtSt.fns].map((status, run) => {
    player.send(20201);
    passLeader(player, status);
    if (run === 2) expect(player.request(20219).res).toBe(1);
    server.advance(2 * DAY);
    return chests();
  });
  expect(mailed).toEqual([1, 2, 2]);
  expect(player.mails('单骑救主')[0]?.assets).toContainEqual({ type: 2, val: 30 });
});

test('a pedlar sells each thing once, for its price', () => {
  const player = new TestServer().enter('tester', '设等级 30', '获得非绑元宝 1000');
  const { index } = player.request(20201).event_list[0]!;
  const wares = [1, 2].map((id) => ({ id, isSold: false }));
  // Turns the first event into a shop that is already selected, so the purchase needs no 20202
  // before it.
  player.act((self) => assign(runs.of(self).events[0], { type: T.shop, status: EEvtSt.seled, wares }));
  const buy = () => player.request(20214, { index, shop_id: 1, num: 1 }).res;
  // The second purchase fails because the ware is marked as sold. Gold is read after both, so 1000
  // - 80 = 920 shows a single payment.
  expect([buy(), buy(), player.role.gold, player.owned(POTION)]).toEqual([1, 0, 920, 1]);
  expect(player.request(20213, { index }).goods_list.map(({ left_num }) => left_num)).toEqual([0, 1]);
});

test('whoever is beaten in a lair rides along', () => {
  const player = new TestServer().enter('tester', '设等级 30', '激活武将 205010 7 9');
  const { index } = player.request(20201).event_list[0]!;
  // Gives the first event the type and guests of the layer's lair while it keeps its own foe. The
  // lair can then be fought at once, without a path to the real one.
  const guest = player.act((self) => {
    const { events } = runs.of(self);
    const { type, guests } = events.find((event) => event.type === T.lair)!;
    assign(events[0], { type, guests });
    assign(events[0]?.foe, { fc: 1000 });
    return guests?.[0]?.id;
  });
  // A lair is selected with the lease operation although it has to be fought. Its guest is not yet
  // in the list at this point and joins after the victory.
  player.send(20202, { index, op_type: EEvtOp.lease, arg_list: [] });
  expect(player.request(20201).rent_list).toEqual([]);
  player.send(20205, { index });
  expect(player.request(20201).rent_list).toMatchObject([{ id: guest, star: 9 }]);
});

test('a defeat leaves wounds only when they are kept, and rentals and relics join the fight', () => {
  // Loses one fight on a new server and returns the lives left on both sides. The callback runs
  // after the cell is selected and before the fight, so it can change relics or rentals. Until
  // 20207 asks to keep the result, the defeat leaves no wounds and does not count as a fight.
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
  // Two copies of a relic are shown as one entry with num 2, but each copy adds its bonus, so the
  // foe has less life left.
  const strengthened = lose((player) => {
    player.act((self) => runs.of(self).relics.push(12, 12));
    expect(player.request(20201).relic_list).toEqual([{ id: 12, num: 2 }]);
  });
  expect(strengthened.foeLife).toBeLessThan(alone.foeLife);
  // These relics only help heroes of Wei, so this team does no more damage with them.
  const ofWei = lose((player) => player.act((self) => runs.of(self).relics.push(...Array<number>(30).fill(6))));
  // Thirty copies with no hero to help leave the foe with exactly the same life. This comparison
  // relies on the fight playing out alike on each new server.
  expect(ofWei.foeLife).toBe(alone.foeLife);
  // Puts a guest straight into the rentals, without a tavern. An id that was not rented is
  // refused, and the right one takes position 6 beside the player's own hero, so two fallen heroes
  // are reported instead of one.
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

test('a healer heals the worst, a herb the living by half, and a potion all of those who are still there', () => {
  const player = new TestServer().enter('tester', '设等级 30', '激活武将 105040 3', `获得物品 ${POTION} 2`);
  const { index } = player.request(20201).event_list[0]!;
  const { rid } = player.role;
  const livesOf = () => player.act((self) => runs.of(self).wounds.map(({ hp }) => hp));
  // Puts the first event into the given type, already selected, and replaces the wounds. With
  // hp_max at 100 the lives read as percentages, and the ids count from 1 in the order given.
  const meet = (type: number, ...lives: number[]) =>
    player.act((self) => {
      const run = runs.of(self);
      assign(run.events[0], { type, status: EEvtSt.seled });
      run.wounds = lives.map((hp, at) => ({ rid, id: at + 1, hp, hp_max: 100, anger: 0 }));
    });
  meet(T.healer, 60, 10, 30);
  // Removing hero 2 also drops its wound, the 10. The healer therefore finds 60 and 30, and
  // restores the 30 to 100.
  player.act((self) => removeHeroes(self, [heroOf(self, 2)]));
  player.request(20215, { index, use: 1 });
  expect(livesOf()).toEqual([60, 100]);
  // The first potion restores everybody, so the second request finds nobody to heal and is refused
  // without taking the other potion.
  expect([1, 2].map(() => player.request(20218).res)).toEqual([1, 0]);
  expect([livesOf(), player.owned(POTION)]).toEqual([[100, 100], 1]);
  meet(T.herb, 60, 10, 0);
  player.request(20215, { index, use: 1 });
  // Half of 100 is added: 60 stops at the maximum of 100, 10 becomes 60, and the fallen hero stays
  // at 0.
  expect(livesOf()).toEqual([100, 60, 0]);
});

test('a swap takes a token and only a hero of its kinds, and of its star', () => {
  const player = new TestServer().enter(
    'tester',
    ...['激活武将 105040', '激活武将 105040 1 6', `获得物品 ${SWAP_TOKEN} 2`],
  );
  // The second request for hero 2 meets a hero that has already been swapped. The three refusals
  // take no token, so one of the two is left.
  expect([1, 2, 2, 3].map((id) => player.request(30310, { id }).res)).toEqual([0, 1, 0, 0]);
  expect(SWAP_RESULTS).toContain(player.act((self) => heroesOf(self)[1]?.base_id));
  expect(player.owned(SWAP_TOKEN)).toBe(1);
});

/**
 * The index counts cells from 1, while the cells array of the run counts from 0.
 */
const act = (player: TestPlayer, index: number, op_type: number) => player.request(20605, { index, op_type }).res;

/** Opens every cell, against weakened guards. Returns the jade found in each box. */
function openAll(player: TestPlayer): number[] {
  // Going in ascending order works for any layout: the first row is open to all, and each later
  // cell lies below one that was opened before. A guard blocks the way on, so it is fought as soon
  // as its cell is opened.
  const found = [] as number[];
  for (let index = 1; index <= 20; index++) {
    player.act((self) => assign(gridRuns.of(self).cells[index - 1]?.foe, { fc: 1000 }));
    const before = player.act((self) => purse.of(self).jade);
    expect(act(player, index, EOtype.open)).toBe(1);
    const { status, event_type } = player.last(20606).event_list[index - 1]!;
    // The jade is compared before the guard is fought, so the difference is what opening the cell
    // paid.
    if (event_type === EEtype.box) found.push(player.act((self) => purse.of(self).jade) - before);
    if (status === EGtype.opened) act(player, index, EOtype.fight);
  }
  return found;
}

/** The power of a guard relative to the player's. */
function guardShare(player: TestPlayer): number {
  // Looks for an ordinary guard, as the one at the gate is stronger by 1.25. It has to run before
  // openAll, which overwrites the fc of the foes.
  const cells = player.act((self) => gridRuns.of(self).cells);
  return (cells.find(({ type }) => type === EEtype.guard)?.foe?.fc ?? 0) / powerOf(player);
}

/**
 * The cell shows up as a gate after its guard is beaten, so call this after openAll. Otherwise the
 * lookup finds nothing and throws.
 */
const passGate = (player: TestPlayer) =>
  act(
    player,
    player.request(20601).event_list.find(({ event_type }) => event_type === EEtype.gate)!.index,
    EOtype.pass,
  );

test('the grid takes a token for each cell, pays its award once, and tells of the finish only when it can be reset', () => {
  const server = new TestServer();
  const player = server.enter('veteran', '设八卦层数 10');
  const playThrough = () => {
    openAll(player);
    passGate(player);
  };
  const fragments = () => player.owned(Item.fiveStarFragment);
  const before = fragments();
  player.request(20603, { diff: 0 });
  player.request(20604, { select_award: 1 });
  player.send(20615);
  // Nothing is finished yet, so no message comes. Cell 20 is in the last row with no open cell
  // beside it, so it cannot be opened either.
  expect([player.received(20615), act(player, 20, EOtype.open)]).toEqual([[], 0]);
  // Layer 10 in the normal mode gives 0.3 + 10 * 0.04 = 0.7.
  expect(guardShare(player)).toBeCloseTo(0.7);
  playThrough();
  expect(player.received(20615)).toHaveLength(1);
  player.request(20609, { reset_type: ERtype.finished });
  playThrough();
  // Two plays of 20 cells use up all 40 tokens. The eyes go from 1 to 3, one for each play, but
  // the four plates count once although they were found twice.
  expect(player.last(20601)).toMatchObject({ gualing_num: 0, trigrams_num: 4, eyes_num: 3 });
  expect(player.request(20614).base_attr).toHaveLength(2);
  // Four plates at 50 each make 200, which is shown as 2%.
  expect(player.last(20614).base_attr.every(({ desc }) => desc.endsWith('+2%'))).toBe(true);
  server.advance(HOUR / 2);
  player.send(10010);
  expect(player.last(20602).gualing_num).toBe(1);
  expect(fragments()).toBe(before + 12);

  // The shop phase has begun, so the finish is no longer announced, while the jade can be spent.
  server.advance(10 * DAY);
  player.send(20615);
  expect(player.received(20615)).toEqual([]);
  const jade = player.act((self) => purse.of(self).jade);
  // num reports how many have been bought so far, not the size of this purchase. Two pieces at 100
  // each explain the 200 taken from the purse.
  expect([1, 2].map(() => player.request(20613, { shop_id: 1, num: 1 }).num)).toEqual([1, 2]);
  expect(player.last(20602).trigrams_money).toBe(jade - 200);
  expect(player.request(20613, { shop_id: 3, num: 99 }).msg).toBe('奇门玉不足');
  const { my_rank, my_layer } = player.request(20610);
  expect([my_rank > 0, my_layer, player.mails('奇门八卦排行奖励').length]).toEqual([true, 10, 1]);
  // The next term brings a new run with its default values. The purchases are part of that run, so
  // they start from 0 as well.
  server.advance(2 * DAY);
  expect(player.request(20610).my_rank).toBe(0);
  expect(player.request(20601)).toMatchObject({
    layer: 1,
    is_set_mod: 0,
    trigrams_num: 0,
    eyes_num: 1,
    gualing_num: 40,
    event_list: [],
  });
  expect(player.request(20612).buy_list.every(({ had_num }) => had_num === 0)).toBe(true);
});

test('a layer of the grid pays what was chosen, also by mail, in the mode that was chosen', () => {
  const server = new TestServer();
  const player = server.enter('veteran', '设八卦层数 9');
  player.send(20603, { diff: 1 });
  const choose = () => {
    player.send(20604, { select_award: 2 });
    return player.request(20601);
  };
  const { award_type, cur_box_award, next_box_award, had_trigrams_num } = choose();
  const [, { base_id, num } = { base_id: 0, num: 0 }] = award_type;
  expect([cur_box_award, next_box_award, had_trigrams_num]).toEqual([59, 63, 0]);
  // Layer 9 gives 0.3 + 9 * 0.04 = 0.66, and the hard mode multiplies it by 1.5.
  expect(guardShare(player)).toBeCloseTo(0.66 * 1.5);
  expect([1, 2].map(() => player.request(20607).msg)).toEqual(['', '本层已经看穿']);
  // A set with one value shows that each box paid the amount announced in cur_box_award.
  expect(new Set(openAll(player))).toEqual(new Set([59]));
  // Five guards and the one at the gate make 6.
  expect(player.act((self) => lifetime.of(self, 'eightGatesFight'))).toBe(6);
  const before = player.owned(base_id);
  player.act((self) => assign(gridRuns.of(self), { eyes: 0 }));
  expect([passGate(player), player.owned(base_id) - before]).toEqual([1, num]);
  // The jade announced as next_box_award on layer 9 is now the current amount. Plates and tokens
  // carry over, so 40 - 20 = 20 tokens are left, while the plates found on this layer start from
  // 0.
  expect(player.request(20601)).toMatchObject({ layer: 10, cur_box_award: 63, had_trigrams_num: 0 });
  expect(player.last(20601)).toMatchObject({ trigrams_num: 4, eyes_num: 0, gualing_num: 20 });

  // The award has to be chosen again for the new layer. This time the gate is not passed, so the
  // award arrives by mail once the play phase is over.
  const [, last] = choose().award_type;
  expect(player.request(20607).msg).toBe('天眼不足');
  expect(player.act((self) => gridRuns.of(self).wounds)).toEqual([]);
  openAll(player);
  server.advance(10 * DAY);
  expect(player.mails('奇门八卦')[0]?.items).toMatchObject([{ base_id, quantity: last?.num }]);
});

test('plates strengthen the party, and a higher tier of them does so more', () => {
  // Starts a run with the given number of plates and returns the first damage above 100 dealt by a
  // hero of the player's side. The first cell is set up as opened, with a foe of 100 times the
  // player's fc, so it can be fought at once.
  const firstBlow = (plates: number) => {
    const player = new TestServer().enter('veteran');
    player.send(20603, { diff: 0 });
    player.send(20604, { select_award: 1 });
    player.act((self) => {
      const run = gridRuns.of(self);
      const foe = run.cells.find((cell) => cell.foe)?.foe;
      assign(run, { plates });
      assign(run.cells[0], { isOpened: true, foe: { ...foe!, fc: 100 * self.role.fc } });
    });
    expect(act(player, 1, EOtype.fight)).toBe(1);
    const [round] = player.last(14002).round_list;
    const plays = round!.skill_action_list.flatMap(({ skill_play_list }) => skill_play_list);
    const byHero = plays.filter(({ self_group, self_type }) => self_group === 1 && self_type === ERoundObjType.hero);
    return byHero.flatMap((play) => play.target_change_effs).find(({ val }) => val < -100)?.val ?? 0;
  };
  // By the plate bonus alone, 10 plates would give 1.05, and going from 10 to 40 would give 1.2 /
  // 1.05, about 1.14. Both limits lie at or above that, so the tiers must add their part. The
  // values are negative, but their ratios are positive.
  const [none = 0, some = 0, all = 0] = [0, 10, 40].map(firstBlow);
  expect(some / none).toBeGreaterThan(1.05);
  expect(all / some).toBeGreaterThan(1.16);
});

test('a cell can be opened beside one that is clear, but not round the edge, and wares from their layer on', () => {
  // Opens a single cell and lists the reachable ones by their position from 0. The first row is
  // left out because it can be reached in any case. All cells are marked as cleared, so the result
  // also shows that being opened is what counts.
  const reachableFrom = (open: number) => {
    const cells = Array.from({ length: 20 }, (_, at) => ({ type: EEtype.box, isOpened: at === open, isCleared: true }));
    const player = new TestServer().enter('tester', '设等级 50');
    return player.act((self) => {
      const run = assign(gridRuns.of(self), { cells })!;
      return cells.flatMap((_, at) => (at >= 4 && isReachable(run, at) ? at : []));
    });
  };
  // Cell 8 is at the left edge, so 7 in the row above is missing, and 11 is at the right edge, so
  // 12 is missing.
  expect([5, 8, 11].map(reachableFrom)).toEqual([
    [4, 6, 9],
    [4, 9, 12],
    [7, 10, 15],
  ]);
  const player = new TestServer().enter('veteran', '设八卦层数 2');
  expect(player.request(20613, { shop_id: 4, num: 1 }).msg).toBe('到达第3层可购');
  player.command('设八卦层数 3');
  expect(player.request(20613, { shop_id: 4, num: 1 }).res).toBe(1);
});
