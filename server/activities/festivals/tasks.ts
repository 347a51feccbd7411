/*
 * Runs festival tasks that are each open for a span of days within a run. Events from elsewhere in
 * the game reach `book`, which turns them into progress through `advance`; `standingOf` derives a
 * task's status from the saved `values` and `claimed`. A finished task is paid by a claim or, once
 * its days or the run are over, by mail from `mailMissed`. Both ways record the task's id in
 * `claimed`, so neither pays what the other has paid.
 */
import { FestivalActivity, pageName } from '#activities/festivals/MidAutumnActivityConst';
import { type FestivalTask, festivalTasks, type TaskKind } from '#activities/festivals/tables';
import { activityStatus } from '#framework/ComCt';
import { dailyDungeonType } from '#modes/trials/dungeons/DailyDungeonConst';
import { countingRunOf, defineRunState, headerOf, needOpen, openRunOf } from '#server/calendar/calendar';
import type { Run } from '#server/calendar/runs';
import { DONE, dayOf, defineFeature, midnightOf, type Player, refuse } from '#server/core';
import { grant } from '#server/items/rewards';
import { mailUnclaimed } from '#server/kit/unclaimed';
import { ETaskState } from '#tasks/AcvConst';

const IDS: readonly number[] = FestivalActivity.tasks;

/**
 * A dungeon type without an entry gives `undefined`, which `book` ignores because no task is of
 * that kind.
 */
const DUNGEON_TASKS: Partial<Record<number, TaskKind>> = {
  [dailyDungeonType.coin]: 'fin_coin_dun',
  [dailyDungeonType.exp]: 'fin_exp_dun',
  [dailyDungeonType.hero]: 'fin_hero_dun',
  [dailyDungeonType.shenqi]: 'fin_shenbing_dun',
  [dailyDungeonType.fuwen]: 'fin_jinnang_dun',
};

const state = defineRunState('festival.tasks', () => ({
  values: {} as Record<number, number>,
  claimed: [] as number[],
}));

/**
 * The day on which the run starts is day 1: a run that starts on day 100 is in its day 3 when
 * `player.day` is 102.
 */
const dayOfRun = ({ day }: Player, run: Run) => day - dayOf(run.start_time) + 1;

const tasksOf = (run: Run) => festivalTasks.rows().filter(({ id }) => id === run.activity_id);

function standingOf(player: Player, run: Run, task: FestivalTask) {
  const { values, claimed } = state.of(player, run);
  const { task_id: id, value: target_value, award } = task;
  const value = values[id] ?? 0;
  const open = value >= target_value ? ETaskState.finish : ETaskState.doing;
  const end_time = Math.min(run.end_time, midnightOf(run.start_time, task.day_end));
  return { id, value, target_value, end_time, award, status: claimed.includes(id) ? ETaskState.gain : open };
}

/**
 * Both ends of the span count, and a task that spans several days keeps one running value under
 * its id.
 */
function todaysTasks(player: Player, run: Run): FestivalTask[] {
  const day = dayOfRun(player, run);
  return tasksOf(run).filter(({ day_start, day_end }) => day_start <= day && day <= day_end);
}

/**
 * Adds progress to today's tasks. `amountOf` gives the amount for a kind of task. Returns the tasks that have advanced.
 */
function advance(player: Player, run: Run, amountOf: (kind: TaskKind) => number) {
  const { values } = state.of(player, run);
  return todaysTasks(player, run).flatMap((task) => {
    const before = values[task.task_id] ?? 0;
    // Progress stops at the target: 4 of 5 plus 3 gives 5, and the task is returned as advanced. A
    // further gain changes nothing, so the task is left out and the client is not told again.
    const after = Math.min(task.value, before + amountOf(task.type));
    if (after === before) return [];
    values[task.task_id] = after;
    return standingOf(player, run, task);
  });
}

function book(player: Player, kind: string | undefined, amount: number): void {
  // Leaves before looking up a run if no task uses this kind, since `deed` passes on its name
  // unfiltered.
  if (player.simulated || !festivalTasks.rows().some(({ type }) => type === kind)) return;
  const run = countingRunOf(player, ...IDS);
  const list = run ? advance(player, run, (each) => (each === kind ? amount : 0)) : [];
  // Progress is saved for the counting run, but the client hears of it only if a run is also open
  // for the player.
  if (list.length > 0 && openRunOf(player, ...IDS)) player.send(19157, { list });
}

/** Mails the unclaimed rewards of tasks from earlier days or, after the activity, of all tasks. */
function mailMissed(player: Player, run: Run): void {
  // While the run is open, today's tasks are held back because the player can still claim them. On
  // day 3, a finished task with `day_end` 2 is mailed, and one with `day_end` 3 waits. `includes`
  // compares row objects by identity, so both lists must come from the same rows.
  const listed = run.status === activityStatus.open ? todaysTasks(player, run) : [];
  const due = tasksOf(run)
    .filter((task) => !listed.includes(task))
    .map((task) => standingOf(player, run, task))
    .filter(({ status }) => status === ETaskState.finish);
  if (due.length === 0) return;
  // Recording the ids keeps a later call, such as the next page request, from mailing the same
  // rewards again.
  state.of(player, run).claimed.push(...due.map(({ id }) => id));
  mailUnclaimed(
    player,
    pageName(run.activity_id),
    due.flatMap(({ award }) => award),
  );
}

/**
 * When the activity opens for a player, resets the tasks of earlier days: the player did not have the required level
 * then.
 */
function forgetPast(player: Player, run: Run): void {
  const { values } = state.of(player, run);
  // Without its value, an old task falls back to `doing`, so `mailMissed` has nothing to pay for
  // it. Tasks that began earlier but still include today keep their progress.
  for (const { task_id, day_end } of tasksOf(run)) if (day_end < dayOfRun(player, run)) delete values[task_id];
}

function sendState(player: Player, activityId: number): void {
  const run = openRunOf(player, activityId);
  if (run) {
    mailMissed(player, run);
    // Count today's login, which may have taken place before the activity opened.
    advance(player, run, (kind) => Number(kind === 'login'));
  }
  // Built after `advance`, so the list already shows the login counted above.
  const list = run ? todaysTasks(player, run).map((task) => standingOf(player, run, task)) : [];
  player.send(19155, { ...headerOf(player, activityId), list });
}

export const festivalTaskList = defineFeature({
  name: 'festivalTasks',

  requests: {
    19155: (player, { activity_id }) =>
      sendState(player, IDS.includes(activity_id) ? activity_id : refuse('没有这个活动')),

    19156(player, { id }) {
      const run = needOpen(player, ...IDS);
      // Searches all tasks of the run, not just today's, so a finished task from an earlier day
      // can be claimed as long as it has not been mailed.
      const task = tasksOf(run).find(({ task_id }) => task_id === id) ?? refuse('没有这个任务');
      const { status } = standingOf(player, run, task);
      if (status !== ETaskState.finish) refuse(status === ETaskState.gain ? '奖励已领取' : '尚未达成');
      state.of(player, run).claimed.push(id);
      player.send(19156, { ...DONE, id });
      grant(player, task.award);
    },
  },

  on: {
    deed: (player, deed, _advanced, gained) => book(player, deed, gained),
    dungeonPassed: (player, type) => book(player, DUNGEON_TASKS[type], 1),
    activenessGained: (player, points) => book(player, 'add_active', points),
    fightShared: (player) => book(player, 'challenge_share', 1),
    showcaseWatched: (player) => book(player, 'play_skin_record', 1),

    // Spending counts as progress for these two currencies; payments in others are ignored.
    paid(player, currency, amount) {
      if (currency === 'coin') book(player, 'coin_loss', amount);
      if (currency === 'contribution') book(player, 'guild_contribution_consume', amount);
    },

    newDay(player) {
      const run = openRunOf(player, ...IDS);
      // Besides refreshing the page, this mails what was left unclaimed from tasks that ended
      // yesterday.
      if (run) sendState(player, run.activity_id);
    },

    activityChanged(player, run) {
      if (!IDS.includes(run.activity_id)) return;
      if (run.status === activityStatus.open) forgetPast(player, run);
      else mailMissed(player, run);
    },
  },
});
