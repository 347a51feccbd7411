/*
 * Ties a monthly pass to the siege: the generic levelled pass takes its term, rows, levels and
 * tasks from here and calls back to send what has changed. Requests, purchases, the chat command
 * and deeds all go through that one pass object. A request that changes it is answered with DONE
 * once the change is made, while the state and the records are sent on request and again on a new
 * day.
 */
import type { PassTaskKind } from '#kit/pass/tables';
import { openLevel } from '#modes/siege/siegeRules';
import { passes, passLevels, passTasksOf } from '#modes/siege/tables';
import { ProductKind } from '#recharge/products';
import { DONE, defineFeature, type Player, wholeNumber } from '#server/core';
import { defineLevelledPass } from '#server/kit/pass/levelledPass';
import type { PassTerm } from '#server/kit/pass/tracks';
import { monthAt } from './schedule';

const PASS_ID = 1;

/** Each term of the pass is a calendar month. */
function termOf({ world, role }: Player): PassTerm {
  // The level is compared on each call, so the pass opens as soon as the player reaches
  // openLevel(), even in the middle of a month.
  return { ...monthAt(world.now), id: PASS_ID, isOpen: role.lev >= openLevel() };
}

const pass = defineLevelledPass('siegePass', {
  termOf,
  rowOf: (id) => passes.row(id),
  levelsOf: () => passLevels.rows(),
  tasksOf: (_id, kind) => passTasksOf(kind),
  pushState: sendState,
  pushMarks: (player, lev_award) => player.send(31883, { lev_award }),
  pushTasks(player, kind, tasks) {
    if (kind === 'daily') player.send(31893, { daily_tasks: tasks });
    else if (kind === 'week') player.send(31884, { week_tasks: tasks });
    else player.send(31885, { month_tasks: tasks });
  },
});

function sendState(player: Player): void {
  player.send(31881, { ...pass.state(player), is_reward_week: 0 });
}

const sendRecords = (player: Player) => player.send(31882, pass.records(player));

/**
 * Builds the handler for one kind of task. The reply carries the same number as the request, so
 * both must be given the same command. If claimTask throws, DONE is not sent.
 */
const claimsTask =
  (command: 31890 | 31891 | 31892, kind: PassTaskKind) =>
  (player: Player, { id }: { id: number }) => {
    pass.claimTask(player, kind, id);
    player.send(command, DONE);
  };

export const siegePass = defineFeature({
  name: 'siegePass',

  requests: {
    31881: sendState,
    31882: sendRecords,

    31886(player, { num }) {
      pass.buyLevels(player, num);
      player.send(31886, DONE);
    },

    31889(player, { lev }) {
      pass.claimLevel(player, lev);
      player.send(31889, DONE);
    },

    31890: claimsTask(31890, 'week'),
    31891: claimsTask(31891, 'month'),
    31892: claimsTask(31892, 'daily'),
  },

  sells: { [ProductKind.siegePass]: (player, { id }) => pass.upgrade(player, id) },

  commands: { 获得攻城战令经验: (player, [exp]) => pass.gainExp(player, wholeNumber(exp, 1)) },

  on: {
    deed: (player, _deed, advanced) => pass.onDeed(player, advanced),

    newDay(player) {
      if (!termOf(player).isOpen) return;
      sendState(player);
      sendRecords(player);
    },
  },
});
