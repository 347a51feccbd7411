/*
 * Runs the eight-gate grid, in which a player climbs layer by layer through a board of hidden
 * cells. On each layer the player picks an award, which deals the cells, then spends tokens to
 * open them, beats the gate's guard and walks through the gate. Progress lives in the player's
 * run, while the jade for the shop lies in a separate purse. A run's `award` of 0 means that the
 * present layer still waits for a choice, and most moves are refused until then. When a term's
 * phases close, the ranking is paid out or cleared and awards left at an open gate are mailed.
 */
import { assign } from '#engine/assign';
import { ERoundFightType } from '#fight/FightConst';
import { embattleType } from '#formation/EmbattleConst';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { BASE_ID_ELRS } from '#items/PropsConst';
import type { Amount } from '#items/tables';
import { EEtype, EMtype, EOtype, ERtype, GRID_LEVEL, OpenState, PLAY_DAYS } from '#modes/maze/grid/ElrConst';
import { DONE, defineFeature, defineState, type Player, refuse, wholeNumber } from '#server/core';
import { healthAfter } from '#server/fight/wounds';
import { lineUpOf } from '#server/formation/lineUps';
import { grant, Notice } from '#server/items/rewards';
import { exchange } from '#server/kit/exchange';
import { fightFoe } from '#server/kit/party';
import { mailUnclaimed } from '#server/kit/unclaimed';
import { defineBoard } from '#server/ranks/boards';
import { did } from '#server/tasks/deeds';
import { moveClock } from '#server/time/time';
import { foeRecord } from './foes';
import {
  type Cell,
  cellRecords,
  counters,
  deal,
  type GridRun,
  gridRuns,
  isReachable,
  jadeOf,
  openState,
  PLATE_BONUS,
  platesFound,
  purse,
  sendGrid,
  TIERS,
  terms,
  tokensOf,
  useToken,
} from './gridRun';
import { gridBands, gridLayers, gridWares } from './tables';

/** The fight scene at night. */
const SCENE = 9;
const RANKED = 100;

/**
 * Scores are pairs of the highest layer passed and the difficulty, in the same order in which
 * `passGate` raises them.
 */
const board = defineBoard('grid', {
  simulated({ lev }, { luck, days }) {
    // For example, luck 0.5 after 3 days gives 4 * 0.7 = 2.8, so 2 layers, provided that
    // `PLAY_DAYS` is at least 3 and the table has that many layers.
    const layers = Math.min(gridLayers.rows().length, Math.floor((Math.min(days, PLAY_DAYS) + 1) * (0.2 + luck)));
    return lev < GRID_LEVEL || layers === 0 ? 0 : [layers, Number(luck > 0.9)];
  },
});

/** The number of tokens at the last heartbeat. When it has grown since, the client is told. */
const seen = defineState('grid.seen', () => ({ tokens: 0 }));

/**
 * For moves in the grid itself. The shop and the views read `gridRuns` directly, so they also work
 * when the grid isn't open for play.
 */
function openRun(player: Player): GridRun {
  player.needLevel(GRID_LEVEL);
  return openState(player) === OpenState.open ? gridRuns.of(player) : refuse('本期奇门八卦已结束');
}

function playing(player: Player): GridRun {
  const run = openRun(player);
  // Checked before the award, because a finished run keeps the award chosen for its last layer and
  // would pass the next test.
  if (run.isFinished) refuse('已通关，请先重置');
  return run.award > 0 ? run : refuse('请先选择本层奖励');
}

const guardAward = ({ layer }: GridRun) => gridLayers.row(layer)?.award ?? [];

/**
 * A cell that is still closed is refused in the same words as one without a guard, so the answer
 * doesn't give away what it hides.
 */
const foeOf = (cell: Cell | undefined) => (cell?.isOpened && cell.foe) || refuse('这里没有守卫');

/**
 * Each plate adds the full bonus once more: a value of 5 with 3 plates gives 15. Without plates
 * all values are 0, and `described` leaves them out.
 */
const baseBonus = ({ plates }: GridRun) =>
  Object.fromEntries(Object.entries(PLATE_BONUS).map(([id, value]) => [id, value * plates]));

const described = (attr: Record<string, number>) =>
  Object.entries(attr)
    .filter(([, value]) => value > 0)
    .map(([id, value]) => `${AttrNameConst.GETATTRNAME(Number(id))}+${AttrNameConst.valueText(Number(id), value)}`);

function pushChanges(player: Player): void {
  player.send(20606, { event_list: cellRecords(gridRuns.of(player)) });
  player.send(20602, counters(player));
}

/**
 * The caller has already checked that the cell is closed and reachable.
 */
function open(player: Player, run: GridRun, cell: Cell): void {
  if (tokensOf(player) === 0) refuse('卦令不足');
  useToken(player);
  cell.isOpened = true;
  // A cell with a guard is opened but not cleared. It stays so until the fight is won.
  cell.isCleared = !cell.foe;
  if (cell.type === EEtype.plate) run.plates++;
  if (cell.type === EEtype.eye) run.eyes++;
  if (cell.type === EEtype.box) grant(player, [{ base_id: BASE_ID_ELRS, num: jadeOf(run, run.layer) }], Notice.float);
  pushChanges(player);
}

function fight(player: Player, run: GridRun, cell: Cell): void {
  // Only the highest tier reached counts, not the sum of the tiers. With tiers at 3 and 6 plates,
  // 5 plates give the bonus of the first. This relies on `TIERS` being sorted by rising plates.
  const bonuses = [baseBonus(run), TIERS.findLast(({ plates }) => plates <= run.plates)?.attr ?? {}];
  did(player, 'eightGatesFight');
  fightFoe(player, run, foeOf(cell), {
    type: ERoundFightType.qmbg,
    scene: SCENE,
    members: lineUpOf(player, embattleType.qmbg).members,
    bonuses,
    won() {
      // Without its foe, the cell is refused by `foeOf`, so a guard can't be beaten twice for its
      // award.
      cell.foe = undefined;
      // The gate takes the guard's place in the same cell. `passGate` can be reached only through
      // a cell of this type, and `mailLayerAward` looks for it too.
      if (cell.type === EEtype.gateGuard) cell.type = EEtype.gate;
      else cell.isCleared = true;
      pushChanges(player);
      return guardAward(run);
    },
  });
}

/**
 * Marks the layer as passed, and returns the award that the player chose for it. Empty if the layer was already passed
 * before.
 */
function takeLayerAward(run: GridRun): Amount[] {
  // `award` counts from 1, so 0 finds no option and gives nothing.
  const option = gridLayers.row(run.layer)?.options[run.award - 1];
  if (!option || run.layer <= run.cleared) return [];
  // Raised together with handing out the award, so that a layer pays once. On layer 3 with
  // `cleared` at 2, the first call returns the option and sets 3. After a reset of the layer, the
  // next call returns an empty list.
  run.cleared = run.layer;
  return [option];
}

/** Mails the layer's award if the gate's guard is beaten and the player only had to walk through the gate. */
function mailLayerAward(player: Player): void {
  const run = gridRuns.of(player);
  if (run.cells.some(({ type }) => type === EEtype.gate)) mailUnclaimed(player, '奇门八卦', takeLayerAward(run));
}

function passGate(player: Player, run: GridRun): void {
  const award = takeLayerAward(run);
  if (award.length > 0) grant(player, award, Notice.float);
  // Must follow `takeLayerAward`, which raises `cleared`.
  board.raise(player, [run.cleared, run.diff ?? 0]);
  // The next layer begins without award or cells, so `playing` refuses moves until the player has
  // chosen. After the last layer both are kept, and the reset of a finished run needs that award.
  if (gridLayers.row(run.layer + 1)) assign(run, { layer: run.layer + 1, award: 0, cells: [] });
  else run.isFinished = true;
  sendGrid(player);
  tellIfFinished(player);
}

/**
 * Opens the client's finish view, unless the grid has closed: the only way out of that view is a reset, which would
 * then be refused.
 */
function tellIfFinished(player: Player): void {
  if (gridRuns.of(player).isFinished && openState(player) === OpenState.open) player.send(20615, { is_finish: 1 });
}

function sendShop(player: Player): void {
  const { total } = gridRuns.of(player).purchases;
  const buy_list = gridWares.rows().map(({ id, gives, jade, limit, layer }) => ({
    shop_id: id,
    cost_bid: BASE_ID_ELRS,
    cost_num: jade,
    gain_bid: gives.base_id,
    gain_num: gives.num,
    min_lev: GRID_LEVEL,
    buy_layer: layer,
    limit_num: limit,
    limit_type: 0,
    had_num: total[id] ?? 0,
  }));
  // The shop is shown in any state but closed, so not only while the grid can be played.
  const status = Number(openState(player) !== OpenState.closed);
  player.send(20612, { end_time: terms.at(player.world).end, status, buy_list: status ? buy_list : [] });
}

function sendAll(player: Player): void {
  sendGrid(player);
  sendShop(player);
}

export const eightGates = defineFeature({
  name: 'eightGates',

  money: {
    // Jade is kept in the purse, and a grant of this id, such as that from a box, is added there.
    [BASE_ID_ELRS](player, num) {
      purse.of(player).jade += num;
      player.send(20602, counters(player));
    },
  },

  settles: [
    terms.atPhaseClose('grid.term', (world, { phase }) => {
      // Only the end of the shop phase clears the board, so the ranks can still be looked at after
      // they have been paid.
      if (phase === 'shop') {
        board.clear(world);
        return;
      }
      board.payOut(world, gridBands.value ?? [], (rank) => ({
        subject: '奇门八卦排行奖励',
        content: `主公在本期奇门八卦中名列第${rank}名，特此嘉奖。`,
      }));
      // A layer paid this way doesn't improve the player's rank, since only `passGate` raises the
      // board.
      for (const player of world.allPlayers()) mailLayerAward(player);
    }),
  ],

  requests: {
    20601: sendGrid,
    20612: sendShop,
    20615: tellIfFinished,

    20603(player, { diff }) {
      const run = openRun(player);
      // The difficulty is part of the score. Once chosen it stays, and neither a reset nor the
      // command for setting the layer asks for it again.
      if (run.diff !== undefined) refuse('本期难度已选定');
      run.diff = wholeNumber(diff, EMtype.easy, EMtype.dif);
      player.send(20603, { ...DONE, diff });
      sendGrid(player);
    },

    20604(player, { select_award }) {
      const run = openRun(player);
      if (run.diff === undefined || run.award > 0) refuse('现在不能选择奖励');
      run.award = wholeNumber(select_award, 1, gridLayers.row(run.layer)?.options.length);
      // The award is set and the cells are dealt in one request, so `playing` can take an award
      // above 0 as a sign that there is a board.
      deal(player, run);
      sendGrid(player);
      player.send(20604, DONE);
    },

    20605(player, { index, op_type }) {
      const run = playing(player);
      // The client counts cells from 1: index 1 is `cells[0]`, while 0 finds nothing and is
      // refused.
      const cell = run.cells[index - 1] ?? refuse('没有这个格子');
      // Reachability isn't tested here, because `foeOf` accepts only opened cells and `open` is
      // called only for reachable ones.
      if (op_type === EOtype.fight) fight(player, run, cell);
      else if (op_type === EOtype.pass && cell.type === EEtype.gate) passGate(player, run);
      else if (op_type === EOtype.open && !cell.isOpened && isReachable(run, index - 1)) open(player, run, cell);
      else refuse('现在不能前往这里');
      player.send(20605, { ...DONE, index, op_type });
    },

    20607(player) {
      const run = playing(player);
      // Checked first, so that asking again on the same layer doesn't use up another eye.
      if (run.isRevealed) refuse('本层已经看穿');
      if (run.eyes-- === 0) refuse('天眼不足');
      run.isRevealed = true;
      pushChanges(player);
      player.send(20607, DONE);
    },

    20608(player, { index }) {
      const run = playing(player);
      player.send(20608, { ...DONE, index, ...foeRecord(foeOf(run.cells[index - 1])), award_list: guardAward(run) });
    },

    20609(player, { reset_type }) {
      // Not `playing`, which would refuse a finished run.
      const run = openRun(player);
      if (run.award === 0 || !(reset_type === ERtype.layer || (reset_type === ERtype.finished && run.isFinished)))
        refuse('现在不能重置');
      // The new layout has all of the layer's plates again. So take the plates already found on this layer off the
      // player's count.
      run.plates -= platesFound(run);
      // Must come after the subtraction, which needs the old cells. With 7 plates, 3 of them from
      // this layer, the player goes on with 4.
      deal(player, run);
      sendGrid(player);
      player.send(20609, DONE);
    },

    20610(player) {
      const { standings, own } = board.lookedAtBy(player);
      // Ids without a profile are left out, but the others keep their ranks, so the list can have
      // gaps.
      const rank_list = standings.slice(0, RANKED).flatMap(({ rank, id, score: [layer = 0] }) => {
        const profile = player.world.profile(id);
        return profile ? { ...profile, id, rank, layer } : [];
      });
      player.send(20610, { ...DONE, my_rank: own.rank, my_layer: own.score[0] ?? 0, rank_list });
    },

    20611(player) {
      const rank_list = (gridBands.value ?? []).map(({ rank1, rank2, rewards }) => ({
        rank_min: rank1,
        rank_max: rank2,
        award_list: rewards,
      }));
      player.send(20611, { ...DONE, my_rank: board.rankOf(player), rank_list });
    },

    20613(player, { shop_id, num }) {
      const run = gridRuns.of(player);
      const { id, gives, jade, limit, layer } = gridWares.row(shop_id) ?? refuse('没有这件商品');
      // The layer reached counts, not the layer passed: standing on layer 5 with `cleared` at 4 is
      // enough for a ware of layer 5.
      if (run.layer < layer) refuse(`到达第${layer}层可购`);
      const bought = exchange(player, { id, gives: [gives], limit, level: GRID_LEVEL }, num, run.purchases);
      if (purse.of(player).jade < jade * num) refuse('奇门玉不足');
      purse.of(player).jade -= jade * num;
      player.send(20602, counters(player));
      player.send(20613, { ...DONE, shop_id, num: bought });
    },

    20614(player) {
      const run = gridRuns.of(player);
      player.send(20614, {
        ...DONE,
        trigrams_num: run.plates,
        base_attr: described(baseBonus(run)).map((desc) => ({ desc })),
        ext_attr: TIERS.map(({ plates, attr }) => ({ key: plates, desc: described(attr).join('，') })),
      });
    },
  },

  commands: {
    开启奇门八卦: (player) => moveClock(player, terms.nextStart(player.world, 'play')),

    设八卦层数(player, [layer]) {
      // `cleared` is left as it is, so going back to an earlier layer doesn't make its award
      // payable again.
      const fresh = { award: 0, cells: [], isFinished: false, fullAt: 0 };
      assign(gridRuns.of(player), { ...fresh, layer: wholeNumber(layer, 1, gridLayers.rows().length) });
      sendGrid(player);
    },
  },

  on: {
    newDay(player) {
      if (player.role.lev >= GRID_LEVEL) sendAll(player);
    },

    heartbeat(player) {
      if (player.role.lev < GRID_LEVEL) return;
      const state = seen.of(player);
      const tokens = tokensOf(player);
      if (tokens > state.tokens) player.send(20602, counters(player));
      // Stored even when the number has fallen. After a drop from 5 to 4, a return to 5 is thus
      // noticed as growth.
      state.tokens = tokens;
    },

    levelChanged(player, from, to) {
      // The comparisons bind tighter than `!==`, so this holds only when the level crosses the
      // limit, in either direction. With a limit of 30, going from 29 to 30 sends everything, and
      // from 30 to 31 nothing.
      if (from < GRID_LEVEL !== to < GRID_LEVEL) sendAll(player);
    },

    formation(player, reply) {
      if (reply.type !== embattleType.qmbg) return;
      // Wounds last from fight to fight within a run, so this line-up is sent with the health that
      // each hero has left.
      reply.hp_list = gridRuns.of(player).wounds.map((wound) => ({ ...wound, hp: healthAfter(wound) }));
    },

    veteran(player) {
      purse.of(player).jade += 2000;
    },
  },
});
