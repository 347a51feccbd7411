import { idleSeconds } from '#idle/campaignRules';
import { GainId, GainType, MAX_TRAVEL_VALUE, PLAIN_QUICK, PRIVILEGED_QUICK, QUICK_MINUTES } from '#idle/HangupConst';
import { stageFights, stages } from '#idle/tables';
import type { Amount } from '#items/tables';
import { getTqCfg, VipPrivilege } from '#recharge/vip/tables';
import { openRunOf } from '#server/calendar/calendar';
import { did } from '#server/tasks/deeds';
import { hasPrivilege } from '#server/tasks/welfare/privileges';
import { Privilege } from '#tasks/welfare/WelfareConst';
import { DONE, defineDailyState, defineState, type Player, refuse } from '../core';
import { grant, Notice } from '../items/rewards';
import { standing } from './progress';

declare module '../core/feature' {
  interface Hooks {
    /** Idle gains are paid out. Add to `drops` what else the player finds: one piece every `minutes` minutes. */
    idleDrops: [drops: { base_id: number; minutes: number }[], idled: Idled];
  }
}

/** The span of time that the paid-out gains come from. For a quick idle both times are the same. */
export interface Idled {
  from: number;
  to: number;
}

const CAP_MINUTES = 720;
/** The gold price of each bought quick idle. The last price holds for all further ones. */
const QUICK_PRICES = [50, 100, 200];
/** While this activity (the quick-idle contest) runs, a quick idle pays double. */
export const DOUBLE_ACTIVITY = 1301;

const idling = defineState('campaign.idling', () => ({ since: 0 }));

/**
 * `since` is the server time from which gains accrue. It is never in the future, even after the computer's clock was
 * put back.
 */
export function idlingOf(player: Player) {
  const state = idling.of(player);
  state.since = Math.min(state.since, player.world.now);
  return state;
}
const quickIdles = defineDailyState('campaign.quickIdles', () => ({ free: 0, bought: 0 }));

export const capMinutes = (player: Player): number =>
  CAP_MINUTES + (getTqCfg(player.role.vip_lev, VipPrivilege.idleMinutes)?.value ?? 0);

export const isPrivileged = (player: Player): boolean => hasPrivilege(player, Privilege.quickIdle);
export const isDoubled = (player: Player): boolean => openRunOf(player, DOUBLE_ACTIVITY) !== undefined;

export function quickCounts(player: Player) {
  const { free, bought } = quickIdles.of(player);
  const most = isPrivileged(player) ? PRIVILEGED_QUICK : PLAIN_QUICK;
  const left_buy_count = Math.max(0, most.bought - bought);
  return {
    left_free_count: Math.max(0, most.free - free),
    left_buy_count,
    next_cost: left_buy_count && (QUICK_PRICES[Math.min(bought, QUICK_PRICES.length - 1)] ?? 0),
  };
}

/** Which share of the idling fell between `start` and `end`. */
export function shareWithin({ from, to }: Idled, start: number, end: number): number {
  if (from === to) return Number(start <= from && from < end);
  return Math.max(0, Math.min(to, end) - Math.max(from, start)) / (to - from);
}

function gainsOf(player: Player, minutes: number, idled: Idled): Amount[] {
  const { stageId } = standing(player);
  const stage = stages.row(stageId) ?? refuse('没有这个关卡');
  const drops = [...(stageFights.row(stageId)?.drops ?? [])];
  player.emit('idleDrops', drops, idled);
  const finds = drops.map((drop) => ({
    base_id: drop.base_id,
    // The fraction of a piece that remains is the chance of one more piece. So players who collect often lose nothing.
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

function payOut(player: Player, type: number, minutes: number, idled: Idled): void {
  const list = grant(player, gainsOf(player, minutes, idled), Notice.silent);
  player.send(14106, { type, res: minutes * 60, list });
}

export function collect(player: Player): void {
  const { now } = player.world;
  const state = idlingOf(player);
  const seconds = idleSeconds(now, state.since, capMinutes(player));
  if (seconds < 60) refuse('挂机不足1分钟，请稍后再来');
  // Once the chest is full, no more gains accrue, so the span ends there.
  const idled = { from: state.since, to: state.since + seconds };
  // Keep the seconds of the minute that is not complete yet.
  state.since = now - (seconds % 60);
  player.send(14103, { ...DONE, last_time: state.since });
  payOut(player, GainType.idle, Math.floor(seconds / 60), idled);
  did(player, 'idleCollect');
}

export function quickIdle(player: Player): void {
  const { left_free_count, left_buy_count, next_cost } = quickCounts(player);
  if (left_free_count + left_buy_count === 0) refuse('次数已满！');
  if (left_free_count === 0) player.pay('gold', next_cost);
  quickIdles.of(player)[left_free_count > 0 ? 'free' : 'bought']++;
  player.send(14105, { ...DONE, ...quickCounts(player) });
  const { now } = player.world;
  payOut(player, GainType.quick, QUICK_MINUTES * (isDoubled(player) ? 2 : 1), { from: now, to: now });
  did(player, 'quickIdle');
}
