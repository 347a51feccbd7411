/*
 * Runs a daily dice walk along a map of cells, where a roll hands out the awards of the cells on
 * its path. The request handlers change the day's round, position and roll counters, and the
 * helpers work out map, goal and standing from them afresh on each call. A roll needs a piece that
 * is short of the goal, and a new round needs one that has reached it.
 */
import { sumAmounts } from '#items/catalogue';
import { cellsOf, pathOf, rollCost } from '#modes/adventure/dice/diceRules';
import { CellKind, diceMaps, diceSetting } from '#modes/adventure/dice/tables';
import { DONE, defineDailyState, defineFeature, type Player, refuse } from '#server/core';
import { grant, Notice, pay } from '#server/items/rewards';
import { did } from '#server/tasks/deeds';

const START = 1;
const FACES = 6;

const today = defineDailyState('dice', () => ({ round: 1, index: START, freeRolls: 0, paidRolls: 0 }));

/** The number of today's map. The maps alternate by day and by round. */
const mapOf = (player: Player) => ((player.world.today + today.of(player).round) % diceMaps.rows().length) + 1;
const goalOf = (player: Player) => cellsOf(mapOf(player)).length;
const isAtGoal = (player: Player) => today.of(player).index >= goalOf(player);

function standingOf(player: Player) {
  const { index, freeRolls, paidRolls } = today.of(player);
  // Positions start at 1, so the percentage counts steps from there: on a map of 31 cells,
  // position 16 gives 100 * 15 / 30 = 50.
  return {
    index,
    percent: Math.floor((100 * (index - START)) / (goalOf(player) - START)),
    left_free_times: diceSetting('free_times') - freeRolls,
    buy_times: paidRolls,
    is_show: Number(isAtGoal(player)),
  };
}

const hasFreeRoll = (player: Player): boolean => standingOf(player).left_free_times > 0 && !isAtGoal(player);

function sendState(player: Player): void {
  const { round, index } = today.of(player);
  const treasures = cellsOf(mapOf(player)).filter(({ type }) => type !== CellKind.plain);
  player.send(20501, {
    ...standingOf(player),
    maze_id: mapOf(player),
    round,
    max_round: diceSetting('max_round'),
    treasure_list: treasures.map(({ ground }) => ({ index: ground, status: Number(ground <= index) })),
  });
}

export const diceTravel = defineFeature({
  name: 'diceTravel',
  guideNeeds: { 100251: hasFreeRoll },

  requests: {
    20501: sendState,

    20502(player) {
      player.needLevel(diceSetting('open_lev'));
      if (isAtGoal(player)) refuse('已走到终点');
      const state = today.of(player);
      const map = mapOf(player);
      // The cost comes from the counters as they stand before this roll, and a falsy cost makes it
      // a free roll.
      const cost = rollCost(standingOf(player));
      if (cost) pay(player, [cost]);
      state[cost ? 'paidRolls' : 'freeRolls']++;
      const point = player.dice.int(1, FACES);
      const path = pathOf(map, state.index, state.index + point);
      // The piece moves by the number of cells in the path, not by the number rolled, so position
      // and rewards stay in step.
      state.index += path.length;
      const found = path.flatMap(({ award }) => award);
      grant(player, found, Notice.dice);
      did(player, 'diceRoll');
      player.send(20502, {
        ...DONE,
        ...standingOf(player),
        point,
        reward_list: path.map(({ ground, award }) => ({
          index: ground,
          item_list: award.map(({ base_id, num }) => ({ item_id: base_id, num })),
        })),
        acc_list: sumAmounts(pathOf(map, START, state.index).flatMap(({ award }) => award)),
      });
    },

    20503(player) {
      const state = today.of(player);
      if (!isAtGoal(player)) refuse('尚未走到终点');
      if (state.round >= diceSetting('max_round')) refuse('今日云游已结束');
      if (player.role.every_day_charge <= 0) refuse('今日充值后才可重置地图');
      // The round feeds into mapOf, so map and goal can change here. sendState below reads both
      // anew.
      state.round++;
      state.index = START;
      player.send(20503, DONE);
      sendState(player);
    },
  },

  on: {
    newDay(player) {
      if (player.role.lev >= diceSetting('open_lev')) sendState(player);
    },
  },
});
