import { activityRows } from '#calendar/tables';
import { activityStatus } from '#framework/ComCt';
import { dayOf, defineFeature, defineState, type Player, refuse, type World, wholeNumber } from '../core';
import { complete } from '../core/Documents';
import { DAYS_TO_RUN_OUT, type Settlement } from '../core/periods';
import {
  endActivity,
  isKeyOf,
  isSameRun,
  nextEnd,
  openActivity,
  type Run,
  runAsSaved,
  runKey,
  worldRuns,
} from './runs';

declare module '../core/feature' {
  interface Hooks {
    /**
     * An activity has opened for the player, has ended (status `end`), or its page has closed (status `close`). Mail
     * unclaimed rewards here, and push the activity's reply: a client that has noticed the change by itself does not
     * request it.
     * The hook runs once for each change, even while the player is away. An activity always closes before it opens
     * again.
     */
    activityChanged: [run: Run];
    /** Add the activities that are open for this player only. */
    personalRuns: [runs: Run[]];
  }
}

/** The activities that were open or ended when the player's client and features were last told. */
const told = defineState('calendar.told', () => ({ runs: [] as Run[] }));

function runsOf(player: Player): Run[] {
  const { world, role } = player;
  const runs = worldRuns(world).filter(
    ({ unique_id }) => role.lev >= (activityRows.row(unique_id)?.condition.lev ?? 0),
  );
  player.emit('personalRuns', runs);
  return runs;
}

/**
 * The present run of one of these activities, if the player has the level for it. It may have ended, as long as its
 * page is open for claims.
 */
export const runOf = (player: Player, ...ids: number[]): Run | undefined =>
  runsOf(player).find(({ activity_id }) => ids.includes(activity_id));

/** The present run of one of these activities, if it has not ended and the player has the level for it. */
export function openRunOf(player: Player, ...ids: number[]): Run | undefined {
  const run = runOf(player, ...ids);
  return run?.status === activityStatus.open ? run : undefined;
}

/**
 * The open run of an activity, as the player was last told. Use this in a heartbeat: the player has just been told of
 * all changes then, and `openRunOf` is slow.
 */
export const toldRunOf = (player: Player, id: number): Run | undefined =>
  told.of(player).runs.find(({ activity_id, status }) => activity_id === id && status === activityStatus.open);

/**
 * The open run of an activity for which a deed counts. The required level does not matter here: what a player paid or
 * drew before reaching that level counts, too.
 */
export const countingRunOf = (player: Player, ...ids: number[]): Run | undefined =>
  openRunOf(player, ...ids) ??
  worldRuns(player.world).find(
    ({ activity_id, status }) => ids.includes(activity_id) && status === activityStatus.open,
  );

export const needOpen = (player: Player, ...ids: number[]): Run => openRunOf(player, ...ids) ?? refuse('活动已结束');

/**
 * The fields that every activity's reply begins with. If the activity is closed, `entrance` names the hub from which
 * the client removes its page.
 */
export function headerOf(player: Player, ...ids: number[]): Run {
  const [activity_id = 0] = ids;
  const { unique_id = 0, entrance = 0 } = activityRows.rows().find((row) => row.activity_id === activity_id) ?? {};
  const times = { start_time: 0, end_time: 0, close_time: 0 };
  return runOf(player, ...ids) ?? { activity_id, unique_id, entrance, status: activityStatus.close, ...times };
}

/**
 * Defines state that each player has for each activity. Every new run resets the state, except for what `defaults`
 * takes over from the last run.
 */
export function defineRunState<Value extends object>(name: string, defaults: (last?: Value) => Value) {
  const state = defineState(name, () => ({ byId: {} as Record<number, { key: string; value: Value }> }));
  function entry(player: Player, run: Run) {
    const { byId } = state.of(player);
    const held = byId[run.activity_id];
    if (held && isKeyOf(held.key, run)) return held;
    const begun = { key: runKey(run), value: defaults(held?.value) };
    byId[run.activity_id] = begun;
    return begun;
  }
  return {
    of(player: Player, run: Run): Value {
      return complete(name, entry(player, run).value, defaults());
    },
    /**
     * The run, with the start time that it had when the player's state was created. Use it for dice and days that must
     * not change during the run.
     */
    begun: (player: Player, run: Run): Run => runAsSaved(entry(player, run).key, run),
  };
}

/** Tells the client and the features which activities have opened, ended or closed since they were last told. */
function catchUp(player: Player): void {
  const state = told.of(player);
  const runs = runsOf(player);
  const gone = state.runs.filter((old) => !runs.some((run) => isSameRun(run, old)));
  const changed = runs.filter((run) => state.runs.find((old) => isSameRun(run, old))?.status !== run.status);
  const activity_list = [...gone.map((run) => ({ ...run, status: activityStatus.close })), ...changed];
  if (activity_list.length === 0) return;
  state.runs = runs;
  player.send(19003, { activity_list });
  for (const run of activity_list) player.emit('activityChanged', run);
}

function tellAll(world: World): void {
  for (const player of world.allPlayers()) catchUp(player);
}

/**
 * Announces the end of an activity to all players at that moment, even to those who are away. Otherwise a battle or a
 * guildmate's gift in the next run could replace a player's state before the rewards of the old run are mailed.
 */
const ends: Settlement = {
  name: 'calendar.ends',
  spanAt(world, start) {
    const end = nextEnd(world, start);
    return { number: dayOf(start), start, end, phase: '', phaseStart: start, phaseEnd: end };
  },
  endOf: ({ end }) => end,
  followed: DAYS_TO_RUN_OUT,
  settle: tellAll,
};

/** Makes a developer command that changes the calendar for everybody. */
const forAll =
  (change: (player: Player, id: number) => void) =>
  (player: Player, [id]: string[]): void => {
    change(player, wholeNumber(id, 1));
    tellAll(player.world);
  };

export const activityCalendar = defineFeature({
  name: 'activityCalendar',

  requests: { 19002: (player) => player.send(19002, { activity_list: runsOf(player) }) },

  commands: {
    开启活动: forAll(({ world }, id) => openActivity(world, id)),
    结束活动: forAll(({ world }, id) => endActivity(world, id, true)),
    关闭活动: forAll(({ world }, id) => endActivity(world, id, false)),
  },

  settles: [ends],

  on: { entered: catchUp, newDay: catchUp, heartbeat: catchUp, levelChanged: catchUp },
});
