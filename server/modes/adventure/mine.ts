/*
 * Runs jade digs on a set of fields: a shovel starts a timed dig, and collecting it brings jade
 * and points for a threshold pass. Only digs that have been started are saved; fieldsOf lays them
 * over the table of fields and fills the rest with blanks. Field states are worked out on each
 * call from the dig, the privilege and the current time. Starting adds a dig, hastening moves its
 * end to now, and collecting removes it and settles the city prompt.
 */
import { jadeRecipes } from '#bag/compose/tables';
import { GlobalParam, globalParam } from '#framework/global/tables';
import { EPromptType } from '#hub/city/NCityConst';
import type { PassMark } from '#kit/pass/passRules';
import * as rules from '#modes/adventure/mine/mineRules';
import { mineFields, minePasses, RAW_JADE, shovels } from '#modes/adventure/mine/tables';
import { ProductKind } from '#recharge/products';
import { DONE, defineFeature, defineState, type Player, refuse, wholeNumber } from '#server/core';
import { addPrompt, dropPrompt } from '#server/hub/city';
import { grant, Notice, pay } from '#server/items/rewards';
import { defineThresholdPass } from '#server/kit/pass/thresholdPass';
import { rollingTerms } from '#server/kit/pass/tracks';
import { did } from '#server/tasks/deeds';
import { hasPrivilege, privilegeEnd } from '#server/tasks/welfare/privileges';
import { Privilege } from '#tasks/welfare/WelfareConst';

/** How many of the simplest shovels a player gets on the first visit. */
const FIRST_SHOVELS = 3;
const MOST_COMBINES = 999;

interface Dig extends rules.JadeField {
  /** Whether the city has already shown the prompt for this finished dig. */
  isTold?: boolean;
}

const saved = defineState('mine', () => ({ digs: [] as Dig[], hasVisited: false, hasHastened: false }));

const pass = defineThresholdPass('mine.pass', {
  termOf: rollingTerms({ days: 28, kinds: 3, level: rules.MINE_LEVEL }),
  offerOf: (term) => minePasses.row(term),
  stepsOf: rules.passStepsOf,
});

const isOpen = (player: Player) => player.role.lev >= rules.MINE_LEVEL;

function digsOf(player: Player): Dig[] {
  const { digs } = saved.of(player);
  // The adjusted end times are written into the saved digs. A shovel without a row counts as
  // having a digging time of 0.
  for (const dig of digs) dig.end_time = player.world.endOfWait(dig.end_time, shovels.row(dig.shovel_id)?.time ?? 0);
  return digs;
}

const isPrivileged = (player: Player) => hasPrivilege(player, Privilege.jadeMine);
const stateOf = (player: Player, field: rules.JadeField) =>
  rules.fieldState(field, isPrivileged(player), player.world.now);
const doneOf = (player: Player) => digsOf(player).filter((dig) => stateOf(player, dig) === 'done');

const isNewToMine = (player: Player): boolean => !saved.of(player).hasVisited;

/**
 * Returns the saved dig object itself where there is one, so a change to it is kept, while a
 * change to a blank is lost. Below the opening level the list is empty.
 */
function fieldsOf(player: Player): rules.JadeField[] {
  if (!isOpen(player)) return [];
  const digs = digsOf(player);
  return mineFields
    .rows()
    .map(({ id }) => digs.find((dig) => dig.id === id) ?? { id, shovel_id: 0, item_id: 0, end_time: 0 });
}

function fieldOf(player: Player, id: number): rules.JadeField {
  player.needLevel(rules.MINE_LEVEL);
  return fieldsOf(player).find((field) => field.id === id) ?? refuse('没有这处矿脉');
}

function sendState(player: Player): void {
  const { hasVisited, hasHastened } = saved.of(player);
  player.send(20101, {
    ...DONE,
    is_active_privilege: Number(isPrivileged(player)),
    is_free: Number(!hasHastened),
    privilege_expire_time: Math.max(0, privilegeEnd(player, Privilege.jadeMine)),
    frist_award: Number(hasVisited),
    list: fieldsOf(player),
  });
}

const onWire = (marks: readonly PassMark[]) => marks.map(({ need, ...mark }) => ({ ...mark, count: need }));

function sendPass(player: Player): void {
  const { points, marks, ...term } = pass.standing(player);
  player.send(20110, { ...DONE, ...term, count: points, count_award: onWire(marks) });
}

function sendAll(player: Player): void {
  sendState(player);
  sendPass(player);
}

function collect(player: Player, done: readonly rules.JadeField[]): void {
  const state = saved.of(player);
  // The digs go first, matched by object identity, so that doneOf further down finds only those
  // still waiting.
  state.digs = state.digs.filter((dig) => !done.includes(dig));
  const found = done.flatMap(({ shovel_id, item_id }) => {
    // A shovel without a row still yields 1 raw jade and 0 pass points.
    const { raw = 1, exp = 0 } = shovels.row(shovel_id) ?? {};
    pass.add(player, exp);
    return [
      { base_id: item_id, num: 1 },
      { base_id: RAW_JADE, num: raw },
    ];
  });
  grant(player, found);
  did(player, 'jadeDig', done.length);
  // Collecting one of several finished digs keeps the prompt up for the rest.
  if (doneOf(player).length === 0) dropPrompt(player, EPromptType.jadeMine);
  sendAll(player);
}

/** Shows a prompt in the city for jade that can be collected. */
function tellOf(player: Player, done: readonly Dig[]): void {
  if (done.length === 0) return;
  // The mark sits on the saved dig, so the heartbeat does not prompt for it again.
  for (const dig of done) dig.isTold = true;
  addPrompt(player, EPromptType.jadeMine, '玉石已开采完成，快去收取吧');
}

export const jadeMine = defineFeature({
  name: 'jadeMine',
  guideNeeds: { 100250: isNewToMine },

  requests: {
    20101: sendState,

    20102(player, { shovel_id, id }) {
      const state = stateOf(player, fieldOf(player, id));
      if (state !== 'free') refuse(state === 'locked' ? '该矿脉需要玉石开采特权' : '该矿脉正在开采');
      const { time } = shovels.row(shovel_id) ?? refuse('没有这种矿铲');
      pay(player, [{ base_id: shovel_id, num: 1 }]);
      // The find is drawn and saved when the dig starts, so collecting only hands it out.
      const { item_id } = player.dice.weighted(rules.outputsOf(shovel_id), ({ weight }) => weight);
      saved.of(player).digs.push({ id, shovel_id, item_id, end_time: player.world.now + time });
      sendState(player);
      player.send(20102, DONE);
    },

    // Finishes a dig at once. The first time is free, as the tutorial promises.
    20103(player, { id }) {
      const field = fieldOf(player, id);
      const state = saved.of(player);
      if (stateOf(player, field) !== 'digging') refuse('该矿脉无需加速');
      // Hastening needs a usable field as well as a running dig, so a lapsed privilege can block
      // it.
      if (!rules.isUsable(id, isPrivileged(player))) refuse('该矿脉需要玉石开采特权');
      // The price depends on the time left, so it must be taken before the end moves to now. The
      // flag set below makes later hastening cost gold.
      if (state.hasHastened) player.pay('gold', rules.gFastCost(field.end_time - player.world.now));
      state.hasHastened = true;
      field.end_time = player.world.now;
      sendState(player);
      player.send(20103, DONE);
    },

    20104(player, { id }) {
      const field = fieldOf(player, id);
      if (stateOf(player, field) !== 'done') refuse('尚未开采完成');
      collect(player, [field]);
      player.send(20104, DONE);
    },

    20105(player) {
      player.needLevel(rules.MINE_LEVEL);
      if (!isNewToMine(player)) refuse('奖励已领取');
      saved.of(player).hasVisited = true;
      // The first row of the table serves as the simplest shovel, so the order of the rows
      // matters.
      const base_id = shovels.rows()[0]?.shovel_id ?? 0;
      grant(player, [{ base_id, num: FIRST_SHOVELS }], Notice.float);
      sendState(player);
      player.send(20105, DONE);
    },

    20106(player) {
      const done = doneOf(player);
      if (done.length === 0) refuse('没有开采完成的矿脉');
      collect(player, done);
      player.send(20106, DONE);
    },

    20110: sendPass,

    20112(player, { count }) {
      pass.claim(player, count);
      // The marks are read after the claim, so the client gets their new state before the
      // confirmation.
      player.send(20111, { count_award: onWire(pass.standing(player).marks) });
      player.send(20112, DONE);
    },

    17057(player, { base_id, num }) {
      player.needLevel(globalParam(GlobalParam.shovelComposeLevel) ?? 0);
      const recipe = jadeRecipes.row(base_id) ?? refuse('该物品不能合成');
      // The range check on num runs before pay is called, so the coin price and the grant below
      // use a checked number: at a price of 200, 4 pieces cost 800.
      pay(player, [{ base_id, num: recipe.num }], wholeNumber(num, 1, MOST_COMBINES));
      player.pay('coin', recipe.price * num);
      grant(player, [{ base_id: recipe.comb_id, num }]);
      player.send(17057, DONE);
    },
  },

  sells: {
    [ProductKind.minePass](player, { id }) {
      pass.upgrade(player, id);
      sendPass(player);
    },
  },

  on: {
    // On entering, every finished dig is announced, even one already told; the heartbeat announces
    // only new ones.
    entered: (player) => tellOf(player, doneOf(player)),
    heartbeat(player) {
      const untold = doneOf(player).filter(({ isTold }) => !isTold);
      tellOf(player, untold);
    },

    levelChanged(player, from, to) {
      // Compares both levels, so a jump past the opening level is caught too, and later level
      // gains send nothing.
      if (from < rules.MINE_LEVEL && to >= rules.MINE_LEVEL) sendAll(player);
    },

    newDay(player) {
      if (isOpen(player)) sendAll(player);
    },

    privilegeGained(player, id) {
      if (id === Privilege.jadeMine) sendState(player);
    },

    veteran(player) {
      const tools = shovels.rows().map(({ shovel_id }) => ({ base_id: shovel_id, num: 10 }));
      grant(player, tools, Notice.silent);
    },
  },
});
