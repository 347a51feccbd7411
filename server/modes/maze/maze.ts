/*
 * Answers the client's messages for the maze, where the player picks one event from each row until
 * the leader of the layer is beaten. An event is selected with 20202, which rules out the rest of
 * its row, and is then settled by a fight, a purchase or a rest. After most victories it waits for
 * 20212 to choose a relic before it is finished. The chest has to be claimed with 20219 before
 * 20204 leads to the next layer. All of this works on the run of the current cycle, whose layer is
 * 0 until the player enters, and a refusal ends the request at that point.
 */
import { assign } from '#engine/assign';
import { ERoundFightType } from '#fight/FightConst';
import { EMBATTLE_MAX_COUNT, embattleType, SAME_KIND_TIP } from '#formation/EmbattleConst';
import { Bubble, Title } from '#looks/lookIds';
import { EEvtOp, EEvtSt, HERB_SHARE, LAST_LAYER, OPEN_LEVEL, POTION, EEvtTp as T } from '#modes/maze/MzConst';
import { BOSS_CELL, EVENT_ROWS, isCleared, isOperable } from '#modes/maze/path';
import { relics } from '#modes/maze/tables';
import { DONE, defineFeature, type Player, refuse, wholeNumber } from '#server/core';
import type { Member } from '#server/fight/sides';
import { lineUpOf } from '#server/formation/lineUps';
import { type Hero, heroEntry, kindOf } from '#server/heroes/roster';
import { grant, Notice, pay } from '#server/items/rewards';
import { type Foe, fightFoe, forget, heal, keepScars, lifeOf, restore } from '#server/kit/party';
import { mailUnclaimed } from '#server/kit/unclaimed';
import { grantLook } from '#server/settings/looks';
import { did } from '#server/tasks/deeds';
import { foeRecord } from './foes';
import { earnPassExp } from './pass';
import {
  awardOf,
  cycles,
  enterLayer,
  isHardOpen,
  type MazeEvent,
  progress,
  pushEvents,
  type Run,
  relicRecord,
  rentRecord,
  runs,
  sendLives,
  sendState,
} from './run';
import { mazeStock } from './tables';

const OFFERED = 3;
/** The fight scene in a marsh. */
const SCENE = 8;
/**
 * The operation that 20202 has to carry for each type of event. Types that are not listed are
 * fights. A lair counts as a lease although its foe must be beaten first.
 */
const OPS: Record<number, number> = {
  [T.tavern]: EEvtOp.lease,
  [T.lair]: EEvtOp.lease,
  [T.herb]: EEvtOp.use,
  [T.healer]: EEvtOp.use,
  [T.shop]: EEvtOp.shop,
};

/**
 * Layer 0 means that the cycle has changed since the player last entered, so a client may still
 * show the old maze. Code that also has to work without an entered run reads runs.of directly.
 */
function runOf(player: Player): Run {
  const run = runs.of(player);
  return run.layer > 0 ? run : refuse('单骑救主已重置，请重新进入');
}

/**
 * Finds an event in any state, which is enough for looking at it. Requests that act on an event go
 * through eventIn.
 */
const eventAt = (player: Player, cell: number): MazeEvent =>
  runOf(player).events.find(({ index }) => index === cell) ?? refuse('没有这个格子');

/**
 * Besides the expected status, the path must lead to the cell. This keeps the order of select,
 * settle and choose a relic.
 */
function eventIn(player: Player, cell: number, status: number): MazeEvent {
  const event = eventAt(player, cell);
  return event.status === status && isOperable(runOf(player).events, cell) ? event : refuse('现在不能前往这里');
}

/**
 * Drops the offers and scars too, so nothing from a finished event can be used later.
 */
function finish(player: Player, event: MazeEvent): void {
  assign(event, { status: EEvtSt.fns, offers: undefined, scars: undefined });
  pushEvents(player, [event]);
}

function rent(player: Player, hero: Hero): void {
  runOf(player).rentals.push(hero);
  player.send(20211, rentRecord(player));
}

/**
 * Guests without life are left out here but stay in run.placed, so they return to their positions
 * once a potion has restored them.
 */
const placedOf = (run: Run): Member[] =>
  run.placed.flatMap(({ pos, id }) =>
    run.rentals.filter((hero) => hero.id === id && lifeOf(run, id) > 0).map((hero) => ({ pos, hero })),
  );

/** Draws the relics to choose from after a fight. Stronger foes leave rarer ones. */
function drawOffers({ dice }: Player, type: number): number[] {
  // Works on a copy, since each drawn relic is removed from the pool so that the three offers
  // differ.
  const pool = [...relics.rows()];
  // The weight of a relic is this number to the power of its color. Compared with color 1, color 2
  // is 0.4 times as likely after a guard, equally likely after a senior, and 3 times as likely
  // after the others.
  let rarity = 3;
  if (type === T.guard) rarity = 0.4;
  else if (type === T.senior) rarity = 1;
  return Array.from({ length: OFFERED }, () => {
    const relic = dice.weighted(pool, ({ color }) => rarity ** color);
    pool.splice(pool.indexOf(relic), 1);
    return relic.id;
  });
}

/**
 * Runs when a fight is won and returns the award for it. The last leader and the lairs finish at
 * once, while the others stay at isRm with three relics on offer until 20212 picks one.
 */
function beaten(player: Player, run: Run, event: MazeEvent) {
  const isLast = event.type === T.leader && run.layer === LAST_LAYER;
  // Only count victories. A defeat costs nothing here, so players could repeat it without end.
  did(player, 'mazeFight');
  for (const hero of event.guests ?? []) rent(player, hero);
  if (isLast || event.type === T.lair) finish(player, event);
  else pushEvents(player, [assign(event, { status: EEvtSt.isRm, offers: drawOffers(player, event.type) })]);
  if (isLast) {
    // Clears are kept in the progress, apart from the run.
    progress.of(player).clears++;
    did(player, 'mazeClear');
    grantLook(player, 'title', Title.maze);
    grantLook(player, 'bubble', Bubble.maze);
  }
  earnPassExp(player, run.isHard);
  return awardOf(run, event.type);
}

function fight(player: Player, event: MazeEvent, foe: Foe): void {
  const run = runOf(player);
  const placed = placedOf(run);
  // A guest takes the place of the player's own hero at the same position. Fallen heroes stay out
  // of the fight.
  const own = lineUpOf(player, embattleType.maze).members.filter(
    ({ pos, hero }) => lifeOf(run, hero.id) > 0 && !placed.some((guest) => guest.pos === pos),
  );
  const members = [...own, ...placed];
  // The lists are joined first, because a guest may be of the same kind as one of the player's own
  // heroes.
  if (new Set(members.map(({ hero }) => hero.base_id)).size < members.length) refuse(SAME_KIND_TIP);
  // A relic without a realm gives its bonus once for each copy. One with a realm gives it once for
  // each member of that realm, so two copies with three such members count six times.
  const bonuses = run.relics.flatMap((id) => {
    const { attr = {}, type_realm = 0 } = relics.row(id) ?? {};
    return type_realm
      ? members.filter(({ hero }) => kindOf(hero.base_id).realm === type_realm).map(() => attr)
      : [attr];
  });
  fightFoe(player, run, foe, {
    type: ERoundFightType.maze,
    scene: SCENE,
    members,
    bonuses,
    won: () => beaten(player, run, event),
    // The result of a defeat is only noted on the event, and takes effect if the player asks to
    // keep it with 20207. Treasure guards leave no such choice.
    lost(scars) {
      if (event.type !== T.treasure) event.scars = scars;
    },
  });
  sendLives(player);
}

/**
 * Gives an empty list for events that sell nothing, and skips wares without a row in the stock
 * table.
 */
function wareRecords({ wares = [] }: MazeEvent) {
  return wares.flatMap(({ id, isSold }) => {
    const row = mazeStock.row(id);
    if (!row) return [];
    const { gives, price, discount } = row;
    return {
      shop_id: id,
      left_num: Number(!isSold),
      item_id: gives.base_id,
      item_num: gives.num,
      consume_id: price.base_id,
      consume_num: price.num,
      discount,
    };
  });
}

function restart(player: Player, layer: number, isHard = false): void {
  enterLayer(player, layer, isHard);
  sendState(player);
  sendLives(player);
}

/** Mails the layer's chest if its leader was beaten, even if the player has not chosen a relic for that yet. */
function mailChest(player: Player): void {
  // Players who have not entered this cycle have no leader's event. They get the status nSel by
  // default, and so no mail.
  const run = runs.of(player);
  const { status = EEvtSt.nSel } = run.events.find(({ index }) => index === BOSS_CELL) ?? {};
  if (run.isChestClaimed || (status !== EEvtSt.isRm && status !== EEvtSt.fns)) return;
  run.isChestClaimed = true;
  mailUnclaimed(player, '单骑救主', awardOf(run, 0));
}

const tellIfEntered = (player: Player) => player.send(20220, { is_pass: Number(runs.of(player).layer > 0) });

export const maze = defineFeature({
  name: 'maze',
  settles: [cycles.atCloseForAll('maze.cycle', mailChest)],

  requests: {
    // Enters the first layer in the normal mode if there is no run yet. Otherwise it just sends
    // the current state again.
    20201(player) {
      player.needLevel(OPEN_LEVEL);
      if (runs.of(player).layer === 0) enterLayer(player, 1, false);
      sendState(player);
    },

    20217: sendLives,
    20220: tellIfEntered,

    20202(player, { index, op_type, arg_list: [choice] }) {
      const event = eventIn(player, index, EEvtSt.nSel);
      if (op_type !== (OPS[event.type] ?? EEvtOp.fight)) refuse('参数错误');
      // The guest joins as soon as the tavern is selected. A wrong choice is refused here, before
      // the status of the row changes.
      if (event.type === T.tavern)
        rent(player, event.guests?.find(({ id }) => id === choice?.arg) ?? refuse('未选择租赁的武将'));
      // Takes the whole row that contains the cell. The chosen event becomes selected and its
      // neighbours are destroyed, so the choice is final.
      const row = EVENT_ROWS.find((cells) => cells.includes(index))?.map((cell) => eventAt(player, cell)) ?? [];
      for (const each of row) each.status = each === event ? EEvtSt.seled : EEvtSt.dsty;
      pushEvents(player, row);
      player.send(20202, DONE);
    },

    20205(player, { index }) {
      const event = eventIn(player, index, EEvtSt.seled);
      player.send(20205, DONE);
      if (event.foe) fight(player, event, event.foe);
      else finish(player, event);
    },

    20206(player, { index }) {
      player.send(20206, { ...DONE, index, ...foeRecord(eventAt(player, index).foe ?? refuse('这里没有守卫')) });
    },

    20207(player, { index }) {
      const event = eventIn(player, index, EEvtSt.seled);
      // Scars exist after a lost fight and are removed below, so the same result cannot be applied
      // twice.
      if (!event.foe || !event.scars) refuse('没有可保留的战果');
      keepScars(runOf(player), event.foe, event.scars);
      event.scars = undefined;
      sendLives(player);
      player.send(20207, DONE);
    },

    20210(player, { index }) {
      const { guests = [] } = eventAt(player, index);
      player.send(20210, { ...DONE, index, hero_list: guests.map((hero) => heroEntry(player, hero)) });
    },

    20212(player, { index, relic_index }) {
      const event = eventIn(player, index, EEvtSt.isRm);
      // The index counts from 1. With 0 or a number beyond the offers there is no relic to find,
      // and the request is refused.
      runOf(player).relics.push(event.offers?.[relic_index - 1] ?? refuse('没有这件遗物'));
      player.send(20209, relicRecord(runOf(player)));
      finish(player, event);
      player.send(20212, DONE);
    },

    20213: (player, { index }) => player.send(20213, { ...DONE, goods_list: wareRecords(eventAt(player, index)) }),

    20214(player, { index, shop_id, num }) {
      const event = eventIn(player, index, EEvtSt.seled);
      const ware = event.wares?.find(({ id, isSold }) => id === shop_id && !isSold) ?? refuse('商品已出售');
      const { gives, price } = mazeStock.row(shop_id) ?? refuse('没有这件商品');
      ware.isSold = true;
      // The range from 1 to 1 accepts a single piece and nothing else.
      pay(player, [price], wholeNumber(num, 1, 1));
      grant(player, [gives], Notice.float);
      player.send(20214, DONE);
      player.send(20213, { ...DONE, goods_list: wareRecords(event) });
    },

    20215(player, { index, use }) {
      const run = runOf(player);
      const event = eventIn(player, index, EEvtSt.seled);
      // Compares shares of life, not points. A fallen hero has a share of 0 and comes first, so a
      // healer can bring one back.
      const [worst] = run.wounds.toSorted((a, b) => a.hp / a.hp_max - b.hp / b.hp_max);
      if (OPS[event.type] !== EEvtOp.use) refuse('参数错误');
      // Without use the event is finished with nobody healed. The same happens at a healer when
      // there are no wounds.
      if (use && event.type === T.herb) heal(run, HERB_SHARE);
      else if (use && worst) restore(worst, 1);
      finish(player, event);
      sendLives(player);
      player.send(20215, DONE);
    },

    20216(player, { embattle_rent_list: list }) {
      const run = runOf(player);
      for (const [at, { pos, id }] of list.entries()) {
        // Finds the first entry with the same position or the same id. If that is not the entry
        // itself, it is a duplicate: with two guests at position 1, the second finds entry 0 and
        // is refused.
        const isFirst = list.findIndex((other) => other.pos === pos || other.id === id) === at;
        if (!isFirst || !run.rentals.some((hero) => hero.id === id)) refuse('没有这名租赁的武将');
      }
      run.placed = list.map(({ pos, id }) => ({ pos: wholeNumber(pos, 1, EMBATTLE_MAX_COUNT), id }));
      player.send(20216, DONE);
    },

    20218(player) {
      const run = runOf(player);
      // This is also true for an empty list, so no potion is spent when nobody was ever wounded.
      if (run.wounds.every(({ hp, hp_max }) => hp === hp_max)) refuse('没有需要救治的武将');
      pay(player, [{ base_id: POTION, num: 1 }]);
      for (const wound of run.wounds) restore(wound, 1);
      sendLives(player);
      player.send(20218, DONE);
    },

    20219(player) {
      const run = runOf(player);
      if (!isCleared(run.events)) refuse('请先击败首领');
      if (run.isChestClaimed) refuse('奖励已领取');
      run.isChestClaimed = true;
      grant(player, awardOf(run, 0));
      player.send(20219, DONE);
    },

    20204(player, { is_diff }) {
      const { layer, isChestClaimed } = runOf(player);
      // A claimed chest also proves that the leader is beaten, since 20219 demands it.
      if (!isChestClaimed || layer === LAST_LAYER) refuse('现在不能进入下一层');
      if (is_diff && !isHardOpen(player)) refuse('通关一次后开启困难模式');
      // The mode is chosen anew with each layer.
      enterLayer(player, layer + 1, is_diff !== 0);
      player.send(20204, DONE);
      sendState(player);
    },
  },

  commands: {
    重置迷宫(player) {
      runs.reset(player);
      restart(player, 1);
    },
    // Jumps in the hard mode if the flag in the progress is set, and in the normal mode otherwise.
    迷宫跳层: (player, [layer]) => restart(player, wholeNumber(layer, 1, LAST_LAYER), progress.of(player).isHardOpen),
    开启迷宫困难模式(player) {
      progress.of(player).isHardOpen = true;
      if (runs.of(player).layer > 0) sendState(player);
    },
    迷宫增加通关次数(player, [count]) {
      progress.of(player).clears += wholeNumber(count, 1, 999);
      did(player, 'mazeClear', Number(count));
    },
  },

  on: {
    newDay: tellIfEntered,
    // Heroes can also leave before the maze is entered, so this must not refuse on layer 0.
    heroRemoved: (player, { id }) => forget(runs.of(player), player, id),

    // Adds the living guests to the reply for the maze formation, at the positions chosen with
    // 20216. Replies for other formations stay as they are.
    formation(player, reply) {
      if (reply.type !== embattleType.maze) return;
      const placed = placedOf(runs.of(player));
      reply.assist_list = placed.map(({ pos, hero }) => ({ ...heroEntry(player, hero), pos, card_id: 0 }));
    },

    veteran(player) {
      progress.of(player).clears = 1;
      grant(player, [{ base_id: POTION, num: 3 }], Notice.silent);
    },
  },
});
