/*
 * Keeps a sign-in for festival runs: a day counter in the run's state goes up at most once per
 * calendar day, and rows up to that counter can be claimed. Page requests, claims and the change
 * of day all go through `visit`, which updates the counter before the rows are judged. Claims are
 * recorded in `claimed`, which also decides what is left to settle once the run is no longer open.
 */
import { FestivalActivity, pageName } from '#activities/festivals/MidAutumnActivityConst';
import { signInDays } from '#activities/festivals/tables';
import { activityStatus } from '#framework/ComCt';
import { defineRunState, headerOf, needOpen, openRunOf } from '#server/calendar/calendar';
import type { Run } from '#server/calendar/runs';
import { DONE, defineFeature, type Player, refuse } from '#server/core';
import { grant } from '#server/items/rewards';
import { settleClaims } from '#server/kit/unclaimed';
import { toGoods } from '#server/tasks/claims';
import { ETaskState } from '#tasks/AcvConst';

const IDS: readonly number[] = FestivalActivity.signIn;

const state = defineRunState('festival.signIn', () => ({ day: 0, lastDay: 0, claimed: [] as number[] }));

const rowsOf = (run: Run) => signInDays.rows().filter(({ activity_id }) => activity_id === run.activity_id);

/**
 * A claimed row stays `gain` whatever the counter says. With `day` at 2 and `claimed` holding 1,
 * row 1 is `gain`, row 2 `finish` and row 3 `doing`.
 */
function standing(player: Player, run: Run) {
  const mine = state.of(player, run);
  return rowsOf(run).map(({ day, award }) => {
    const open = day <= mine.day ? ETaskState.finish : ETaskState.doing;
    return { day, award, items: toGoods(award), status: mine.claimed.includes(day) ? ETaskState.gain : open };
  });
}

/** Counts today as one more day of the sign-in, unless it is already counted. */
function visit(player: Player, run: Run) {
  const mine = state.of(player, run);
  // If the computer's clock was put back, `lastDay` lies in the future. Correct it, or the next days would not count.
  mine.lastDay = Math.min(mine.lastDay, player.day);
  if (mine.lastDay < player.day) {
    // Counts visits, not days of the run: a player first seen on the run's third day gets 1. The
    // cap keeps the counter at the number of rows.
    mine.day = Math.min(mine.day + 1, rowsOf(run).length);
    mine.lastDay = player.day;
  }
  return { day: mine.day, list: standing(player, run) };
}

function sendState(player: Player, activityId: number): void {
  const run = openRunOf(player, activityId);
  player.send(19145, { ...headerOf(player, activityId), ...(run ? visit(player, run) : { day: 0, list: [] }) });
}

export const festivalSignIn = defineFeature({
  name: 'festivalSignIn',

  requests: {
    19145: (player, { activity_id }) =>
      sendState(player, IDS.includes(activity_id) ? activity_id : refuse('没有这个活动')),

    19146(player, { day }) {
      const run = needOpen(player, ...IDS);
      // Visiting first lets a claim just after midnight count the new day, even if the page has
      // not been requested since.
      const { status, award } = visit(player, run).list.find((row) => row.day === day) ?? refuse('没有这个奖励');
      if (status !== ETaskState.finish) refuse(status === ETaskState.gain ? '奖励已领取' : '登录天数不足');
      state.of(player, run).claimed.push(day);
      player.send(19146, { ...DONE, day });
      grant(player, award);
    },
  },

  on: {
    newDay(player) {
      const run = openRunOf(player, ...IDS);
      if (run) sendState(player, run.activity_id);
    },

    activityChanged(player, run) {
      if (!IDS.includes(run.activity_id) || run.status === activityStatus.open) return;
      // Reads `standing` without `visit`, so the end of the run does not count as a further day.
      const { claimed } = state.of(player, run);
      settleClaims(player, pageName(run.activity_id), standing(player, run), ({ day }) => claimed.push(day));
    },
  },
});
