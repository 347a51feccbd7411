import { onlineGifts, thresholdOf } from '#activities/small/online/tables';
import { assign } from '#engine/assign';
import { DONE, defineFeature, defineState, type Player, refuse } from '#server/core';
import { grant } from '#server/items/rewards';
import { defineClaims } from '#server/tasks/claims';

/**
 * If the client is silent for more seconds than this (because the phone sleeps, say), that time does not count as
 * online.
 */
const LONGEST_SILENCE = 60;

/** `seen` is when the client was last heard of. Online time is counted up to then. */
const state = defineState('onlineGifts', () => ({ login_time: 0, online_time: 0, seen: 0 }));
const claims = defineClaims('onlineGifts.claims');

function secondsOnline(player: Player): number {
  const { login_time, online_time, seen } = state.of(player);
  return online_time + seen - login_time;
}

function beginLogin(player: Player): void {
  const { now } = player.world;
  assign(state.of(player), { online_time: secondsOnline(player), login_time: now, seen: now });
}

/**
 * Updates the time online, until it is enough for all gifts. Returns true if the player was away, as the client's own
 * count is then wrong.
 */
function countOn(player: Player): boolean {
  if (secondsOnline(player) >= thresholdOf(Number.POSITIVE_INFINITY)) return false;
  const time = state.of(player);
  const silence = player.world.now - time.seen;
  const wasAway = silence < 0 || silence > LONGEST_SILENCE;
  if (wasAway) beginLogin(player);
  else time.seen = player.world.now;
  return wasAway;
}

function sendState(player: Player): void {
  const { login_time, online_time } = state.of(player);
  const gifts = onlineGifts.rows();
  const next = gifts.find(({ id }) => thresholdOf(id) > secondsOnline(player)) ?? gifts.at(-1);
  const reward_id_list = claims.ids(player).map((id) => ({ id }));
  player.send(30110, { login_time, online_time, ol_gift_id: next?.id ?? 0, reward_id_list });
}

export const onlineTimeGifts = defineFeature({
  name: 'onlineGifts',

  requests: {
    30110(player) {
      countOn(player);
      sendState(player);
    },

    30111(player, { ol_gift_id }) {
      const { award } = onlineGifts.row(ol_gift_id) ?? refuse('没有这个奖励');
      countOn(player);
      if (secondsOnline(player) < thresholdOf(ol_gift_id)) refuse('未到领取时间');
      claims.take(player, ol_gift_id);
      player.send(30111, { ...DONE, ol_gift_id });
      grant(player, award);
    },
  },

  on: {
    entered: beginLogin,
    heartbeat(player) {
      if (countOn(player)) sendState(player);
    },
  },
});
