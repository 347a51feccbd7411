import { idleSeconds } from '#idle/campaignRules';
import { GainId, GainType, MAX_TRAVEL_VALUE, QUICK_MINUTES } from '#idle/HangupConst';
import { stageFights, stages } from '#idle/tables';
import type { Amount } from '#items/tables';
import { DONE, defineDailyState, defineState, type Player, refuse } from '../core';
import { grant, Notice } from '../items/rewards';
import { standing } from './progress';

const CAP_MINUTES = { base: 720, eachVipLevel: 60 };
const FREE_QUICK_IDLES = 1;
/** In gold, one for each that can be bought in a day. */
const QUICK_PRICES = [50, 100, 200];

/** `since` is the server time from which gains accrue. */
export const idling = defineState('campaign.idling', () => ({ since: 0 }));
const quickIdles = defineDailyState('campaign.quickIdles', () => ({ used: 0 }));

export const capMinutes = (player: Player): number => CAP_MINUTES.base + CAP_MINUTES.eachVipLevel * player.role.vip_lev;

export function quickCounts(player: Player) {
  const { used } = quickIdles.of(player);
  const bought = Math.max(0, used - FREE_QUICK_IDLES);
  return {
    left_free_count: Math.max(0, FREE_QUICK_IDLES - used),
    left_buy_count: QUICK_PRICES.length - bought,
    next_cost: QUICK_PRICES[bought] ?? 0,
  };
}

function gainsOf(player: Player, minutes: number): Amount[] {
  const { stageId } = standing(player);
  const stage = stages.row(stageId) ?? refuse('没有这个关卡');
  const finds = (stageFights.row(stageId)?.drops ?? []).map((drop) => ({
    base_id: drop.base_id,
    // The fraction counts as a chance, so collecting often loses nothing.
    num: Math.floor(minutes / drop.minutes + player.dice.next()),
  }));
  return [
    { base_id: GainId.roleExp, num: stage.pm_role_exp * minutes },
    { base_id: GainId.heroExp, num: stage.pm_hero_exp * minutes },
    { base_id: GainId.coinCount, num: stage.pm_coin * minutes },
    { base_id: GainId.intelligence, num: Math.min(stage.pm_info * minutes, MAX_TRAVEL_VALUE - player.role.travel) },
    ...finds,
  ].filter(({ num }) => num > 0);
}

function payOut(player: Player, type: number, minutes: number): void {
  const list = grant(player, gainsOf(player, minutes), Notice.silent);
  player.send(14106, { type, res: minutes * 60, list });
}

export function collect(player: Player): void {
  const { now } = player.world;
  const state = idling.of(player);
  const seconds = idleSeconds(now, state.since, capMinutes(player));
  if (seconds < 60) refuse('挂机不足1分钟，请稍后再来');
  // The minute that has begun runs on.
  state.since = now - (seconds % 60);
  player.send(14103, { ...DONE, last_time: state.since });
  payOut(player, GainType.idle, Math.floor(seconds / 60));
}

export function quickIdle(player: Player): void {
  const { left_free_count, left_buy_count, next_cost } = quickCounts(player);
  if (left_free_count + left_buy_count === 0) refuse('次数已满！');
  if (left_free_count === 0) player.pay('gold', next_cost);
  quickIdles.of(player).used++;
  player.send(14105, { ...DONE, ...quickCounts(player) });
  payOut(player, GainType.quick, QUICK_MINUTES);
}
