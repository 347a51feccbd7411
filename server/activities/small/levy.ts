/*
 * Lets players levy goods a limited number of times per round, where some kinds cost gold. Rounds
 * are told apart by the time of the next refresh, so the counts in `turn` start again once that
 * time has passed. A levy checks the kind, the level's award and the turns left before it takes
 * gold, and finally reports the deed that other features count.
 */
import { LEVY_HOURS, levyAward, levyKinds } from '#activities/small/levy/tables';
import { getTqCfg, VipPrivilege } from '#recharge/vip/tables';
import { DONE, defineFeature, definePeriodicState, HOUR, type Player, refuse, timeOn } from '#server/core';
import { grant, Notice } from '#server/items/rewards';
import { did } from '#server/tasks/deeds';

/** When the levies are next refreshed. This time also serves as the id of the current round of levies. */
function nextRefresh({ world }: Player): number {
  const at = (hour: number) => timeOn(world.now, hour * HOUR);
  // If the hours were 12 and 18, 13:00 would give 18:00 and 20:00 would give midnight. At exactly
  // 18:00 the new round has already begun, as the time must be later than now.
  return LEVY_HOURS.map(at).find((time) => time > world.now) ?? at(24);
}

const turn = definePeriodicState('levy.turn', nextRefresh, () => ({ used: {} as Record<number, number> }));

/**
 * An unknown kind has 0 turns.
 */
const leftOf = (player: Player, type: number) => (levyKinds.row(type)?.times ?? 0) - (turn.of(player).used[type] ?? 0);

function sendState(player: Player): void {
  const tax_list = levyKinds.rows().map(({ type }) => ({ type, left_times: leftOf(player, type) }));
  player.send(30701, { left_refresh_time: nextRefresh(player), tax_list });
}

export const taxLevy = defineFeature({
  name: 'taxLevy',

  requests: {
    30701: sendState,

    30702(player, { type }) {
      const { gold } = levyKinds.row(type) ?? refuse('没有这种征收');
      const { base_id, num } = levyAward(type, player.role.lev) ?? refuse('没有这种征收');
      if (leftOf(player, type) <= 0) refuse('征收次数不足');
      if (gold > 0) player.pay('gold', gold);
      const { used } = turn.of(player);
      used[type] = (used[type] ?? 0) + 1;
      const bonus = getTqCfg(player.role.vip_lev, VipPrivilege.levyBonus)?.value ?? 0;
      player.send(30702, { ...DONE, type, left_times: leftOf(player, type) });
      // The bonus is in ten-thousandths and rounded down: 1500 on 105 goods adds 15, not 15.75.
      grant(player, [{ base_id, num: num + Math.floor((num * bonus) / 10_000) }], Notice.float);
      did(player, 'taxLevy');
    },
  },

  on: { newDay: sendState },
});
