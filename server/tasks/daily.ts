/*
 * Runs the daily task list and the activity boxes that the tasks fill. Reported deeds raise the
 * `today` tally, which decides whether a task is met; claiming the task adds to the role's
 * `active`, and that total opens the boxes. A claim also pays battle pass experience and is itself
 * reported as a deed, so it can advance goals in other lists. Counts and claims both follow
 * `player.day`.
 */
import { EFunOpenLevel } from '#framework/GlobalConst';
import { DONE, defineFeature, type Player, refuse, wholeNumber } from '#server/core';
import { announce, grant, Notice } from '#server/items/rewards';
import { activityBoxes, type DailyTaskRow, dailyTasks } from '#tasks/tables';
import { defineClaims } from './claims';
import { did, pushForward, today } from './deeds';
import { payDailyExp } from './pass/battlePass';

const tasks = defineClaims('daily.tasks', (player) => player.day);
const boxes = defineClaims('daily.boxes', (player) => player.day);

/**
 * The feature's opening level is a floor for each task: a row with a lower `lev` still waits for
 * it.
 */
const listed = ({ role }: Player) =>
  dailyTasks.rows().filter(({ lev }) => role.lev >= Math.max(lev, EFunOpenLevel.dailyTask));

const progressOf = (player: Player, row: DailyTaskRow) => Math.min(today.of(player, row.deed), row.value);

const isMet = (player: Player, row: DailyTaskRow) => progressOf(player, row) === row.value;

/**
 * Boxes are claimed by position, counted from 1, so the keys of `activityBoxes` must follow the
 * row order. The last row must hold the highest `active`, as it supplies the maximum.
 */
function boxState(player: Player) {
  const { active } = player.role;
  const rows = activityBoxes.rows();
  return {
    active,
    max_active: rows.at(-1)?.active ?? 0,
    active_list: rows.map((box, index) => ({ status: boxes.status(player, index + 1, active >= box.active) })),
  };
}

function sendList(player: Player): void {
  const task_list = listed(player).map((row) => ({
    task_id: row.id,
    progress: progressOf(player, row),
    status: tasks.status(player, row.id, isMet(player, row)),
  }));
  player.send(30501, { task_list, ...boxState(player) });
}

export const dailyTaskList = defineFeature({
  name: 'dailyTasks',

  requests: {
    30501: sendList,

    30503(player, { task_id }) {
      const row = listed(player).find(({ id }) => id === task_id) ?? refuse('没有这个任务');
      tasks.take(player, task_id, isMet(player, row));
      // Raise the total before `boxState` is sent below, or the reply would miss a box that this
      // task has just opened.
      player.role.active += row.active;
      player.send(30503, { ...DONE, task_id });
      player.send(30505, boxState(player));
      // The items are granted silently and joined with the pass experience, so that the player
      // sees one notice for both. While the pass is closed, its part is empty.
      announce(player, [...grant(player, row.award, Notice.silent), ...payDailyExp(player, task_id)], Notice.float);
      did(player, 'dailyTask');
      player.emit('activenessGained', row.active);
    },

    // A box spends nothing: with 60 active, boxes at 20, 40 and 60 can all be claimed, in any
    // order.
    30504(player, { index }) {
      const box = activityBoxes.row(index) ?? refuse('没有这个宝箱');
      boxes.take(player, index, player.role.active >= box.active);
      player.send(30504, { ...DONE, index });
      grant(player, box.award);
    },
  },

  commands: {
    /** Arguments: the task's id, and how much progress to add. */
    日常任务增加进度(player, [id, count = '1']) {
      // Progress is booked on the deed, not on the task. Other tasks and achievements that count
      // the same deed advance too.
      const { deed } = dailyTasks.row(wholeNumber(id, 1)) ?? refuse('没有这个任务');
      pushForward(player, deed, wholeNumber(count, 1));
    },
  },

  on: {
    deed(player, _deed, advanced) {
      for (const row of listed(player)) {
        if (advanced(today, row.deed, row.value)) {
          player.send(30502, { task_id: row.id, progress: progressOf(player, row) });
        }
      }
    },

    levelChanged(player, from) {
      if (listed(player).some(({ lev }) => lev > from)) sendList(player);
    },

    newDay(player) {
      if (listed(player).length > 0) sendList(player);
    },
  },
});
