/*
 * Keeps a daily count of draws for each kind and holds it under a cap that grows with the VIP
 * level. The check comes before the write, so a refused batch leaves the count as it was. The
 * client gets the whole list on request, on a new day and when its VIP level changes, but after a
 * draw just the kind concerned.
 */
import { ECjType } from '#recharge/RechargeConst';
import { getTqCfg, VipPrivilege } from '#recharge/vip/tables';
import { defineDailyState, defineFeature, type Player, refuse, wholeNumber } from '../core';

const KINDS = Object.values(ECjType);
const USUAL_CAP = 300;
const CAPS: Partial<Record<ECjType, number>> = { [ECjType.jg1]: 1000, [ECjType.jg2]: 1000, [ECjType.jjf]: 500 };

const today = defineDailyState('recharge.draws', () => ({ made: {} as Record<number, number> }));

/**
 * A kind without an entry in `CAPS` gets 300. The VIP bonus comes on top: with a bonus of 60,
 * `jjf` has 500 + 60 = 560.
 */
const capOf = (player: Player, type: ECjType) => ({
  type,
  today_num: today.of(player).made[type] ?? 0,
  max: (CAPS[type] ?? USUAL_CAP) + (getTqCfg(player.role.vip_lev, VipPrivilege.draws)?.value ?? 0),
});

const allCaps = (player: Player) => ({ stat_list: KINDS.map((kind) => capOf(player, kind)) });

const pushCaps = (player: Player) => player.send(12391, allCaps(player));

/** Counts draws towards the daily cap of their kind and tells the client. Refuses if that would exceed the cap. */
export function countDraws(player: Player, kind: ECjType, times: number): void {
  const { today_num, max } = capOf(player, kind);
  // Reaching the cap exactly is allowed: 999 + 1 passes a cap of 1000, 1000 + 1 does not.
  if (today_num + times > max) refuse('今日剩余次数不足');
  today.of(player).made[kind] = today_num + times;
  player.send(12391, { stat_list: [capOf(player, kind)] });
}

export const drawCaps = defineFeature({
  name: 'drawCaps',

  requests: { 12390: (player) => player.send(12390, allCaps(player)) },

  commands: {
    设今日抽取次数(player, [type, count]) {
      const kind = KINDS.find((known) => known === Number(type)) ?? refuse('参数错误');
      // Start from 0, so that the given count replaces today's number instead of being added to
      // it.
      today.of(player).made[kind] = 0;
      countDraws(player, kind, wholeNumber(count, 0));
    },
  },

  on: { newDay: pushCaps, vipChanged: pushCaps },
});
