import { onlineGifts, thresholdOf } from '#activities/small/online/tables';
import { DONE, defineFeature, defineState, type Player, refuse } from '#server/core';
import { grant } from '#server/items/rewards';
import { defineClaims } from '#server/tasks/claims';

/** `seen` is the last sign of life, at which a login counts as having ended. */
const state = defineState('onlineGifts', () => ({ login_time: 0, online_time: 0, seen: 0 }));
const claims = defineClaims('onlineGifts.claims');

/** The online seconds so far. Once all gifts are due it stops writing to the save. */
function count(player: Player): number {
  const time = state.of(player);
  const counted = () => time.online_time + Math.max(0, time.seen - time.login_time);
  if (counted() < thresholdOf(Number.POSITIVE_INFINITY)) time.seen = player.world.now;
  return counted();
}

export const onlineTimeGifts = defineFeature({
  name: 'onlineGifts',

  requests: {
    30110(player) {
      const seconds = count(player);
      const { login_time, online_time } = state.of(player);
      const gifts = onlineGifts.rows();
      const next = gifts.find(({ id }) => thresholdOf(id) > seconds) ?? gifts.at(-1);
      const reward_id_list = claims.ids(player).map((id) => ({ id }));
      player.send(30110, { login_time, online_time, ol_gift_id: next?.id ?? 0, reward_id_list });
    },

    30111(player, { ol_gift_id }) {
      const { award } = onlineGifts.row(ol_gift_id) ?? refuse('没有这个奖励');
      if (count(player) < thresholdOf(ol_gift_id)) refuse('未到领取时间');
      claims.take(player, ol_gift_id);
      player.send(30111, { ...DONE, ol_gift_id });
      grant(player, award);
    },
  },

  on: {
    entered(player) {
      const time = state.of(player);
      time.online_time += Math.max(0, time.seen - time.login_time);
      time.login_time = time.seen = player.world.now;
    },
    heartbeat: (player) => void count(player),
  },
});
