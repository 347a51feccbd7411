/*
 * Pays two separate sets of login rewards. The first compares the lifetime count of the `login`
 * deed with a 7-day or 8-day table. The second belongs to a calendar activity: it collects the
 * days on which the player was seen during a run, unlocks as many rewards as there are days, and
 * settles the rewards when the run is no longer open.
 */
import { activityStatus } from '#framework/ComCt';
import { defineRunState, headerOf, needOpen, openRunOf } from '#server/calendar/calendar';
import { DONE, defineFeature, type Player, refuse, wholeNumber } from '#server/core';
import { grant } from '#server/items/rewards';
import { settleClaims } from '#server/kit/unclaimed';
import { ETaskState } from '#tasks/AcvConst';
import { CITY_SIGN_IN_ACTIVITY, citySignInDays, loginDaysOf } from '#tasks/login/tables';
import { defineClaims, toGoods } from '../claims';
import { lifetime } from '../deeds';

const claims = defineClaims('loginRewards');

export const hasClaimedLoginDay = claims.has;

function sendState(player: Player): void {
  player.send(30801, {
    is_new: player.role.is_new_eight_login,
    day: lifetime.of(player, 'login'),
    day_list: claims.ids(player).map((day) => ({ day })),
  });
}

export const loginRewards = defineFeature({
  name: 'loginRewards',

  requests: {
    30801: sendState,

    // Both tables share one record of claimed days, so a day claimed in one stays claimed after a
    // switch to the other. The count need not come from consecutive days: 5 logins allow days 1 to
    // 5.
    30802(player, { day }) {
      const row = loginDaysOf(player.role.is_new_eight_login).row(day) ?? refuse('没有这个奖励');
      claims.take(player, day, lifetime.of(player, 'login') >= day);
      player.send(30802, { ...DONE, day });
      grant(player, row.award);
    },
  },

  commands: {
    /** Argument: 7 or 8 days. The client notices the change at the next login. */
    设登录奖励天数(player, [days]) {
      // The flag is 0 for the 7-day table and 1 for the 8-day table, hence 8 - 7 = 1.
      player.role.is_new_eight_login = wholeNumber(days, 7, 8) - 7;
    },
  },

  on: {
    // Roles alternate between the 7-day rewards and the 8-day rewards.
    created({ role }) {
      role.is_new_eight_login = role.rid % 2;
    },
    newDay: sendState,
  },
});

/** `seenOn` lists the days of the activity on which the player has logged in. */
const visits = defineRunState('citySignIn', () => ({ seenOn: [] as number[], claimed: [] as number[] }));

/**
 * Counts today for the open run and returns its saved state, or nothing if no run is open.
 * Repeated calls on one day change nothing, so each entry point may call it without knowing
 * whether another already has.
 */
function visit(player: Player) {
  const run = openRunOf(player, CITY_SIGN_IN_ACTIVITY);
  const saved = run && visits.of(player, run);
  if (saved && !saved.seenOn.includes(player.day)) saved.seenOn.push(player.day);
  return saved;
}

/**
 * What counts is the number of days seen, not which ones: a player seen on days 100 and 103 has
 * reached rewards 1 and 2.
 */
const signInRows = ({ seenOn, claimed }: ReturnType<typeof visits.of>) =>
  citySignInDays.rows().map((row) => ({
    ...row,
    status: claimed.includes(row.day) ? ETaskState.gain : Number(row.day <= seenOn.length),
    items: toGoods(row.award),
  }));

function sendSignIn(player: Player): void {
  // Without an open run the client gets day 0 and no claims. This substitute is not saved.
  const saved = visit(player) ?? { seenOn: [], claimed: [] };
  const list = signInRows(saved);
  player.send(19180, { ...headerOf(player, CITY_SIGN_IN_ACTIVITY), day: saved.seenOn.length, list });
}

export const citySignIn = defineFeature({
  name: 'citySignIn',

  requests: {
    19180: sendSignIn,

    19181(player, { day }) {
      // Visiting first makes today count towards the check below. `needOpen` is consulted only if
      // there is no open run to visit.
      const { seenOn, claimed } = visit(player) ?? visits.of(player, needOpen(player, CITY_SIGN_IN_ACTIVITY));
      const row = citySignInDays.row(day) ?? refuse('没有这个奖励');
      if (claimed.includes(day)) refuse('奖励已领取');
      if (day > seenOn.length) refuse('未达到签到天数');
      // `claimed` is the saved array itself, so this push records the claim. It precedes
      // `sendSignIn`, which would otherwise still show the reward as open to claim.
      claimed.push(day);
      player.send(19181, DONE);
      sendSignIn(player);
      grant(player, row.award);
    },
  },

  on: {
    entered: (player) => void visit(player),
    newDay(player) {
      if (visit(player)) sendSignIn(player);
    },
    activityChanged(player, run) {
      // Do nothing when the activity opens: players who are away have not logged in, and the clients of all others ask
      // for the state at once.
      if (run.activity_id !== CITY_SIGN_IN_ACTIVITY || run.status === activityStatus.open) return;
      // Read the state directly here: `visit` looks for an open run, and would also add today to
      // the days seen.
      const saved = visits.of(player, run);
      // The callback marks a settled day as claimed, so that it cannot be paid a second time.
      settleClaims(player, '签到有礼', signInRows(saved), ({ day }) => saved.claimed.push(day));
      sendSignIn(player);
    },
  },
});
