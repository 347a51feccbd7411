/** The rules of every exchange shop. See docs/kit.md. */
import type { Amount } from '#items/tables';
import { exchangesLeft, type Limit } from '#kit/exchange/exchangeRules';
import { type Player, refuse, wholeNumber } from '../core';
import { grant, pay } from '../items/rewards';

/** By ware id: how often it was exchanged. */
export type Tally = Record<number, number>;

/** Something on offer. A limit that is absent, 0 or negative does not apply. */
export interface Ware {
  id: number;
  gives: readonly Amount[];
  /**
   * The costs of one exchange. If the shop takes points that only its feature knows, leave this out and charge them
   * yourself.
   */
  costs?: readonly Amount[];
  limit?: number;
  dailyLimit?: number;
  serverLimit?: number;
  /** The required role level. */
  level?: number;
}

/** A player's purchases in a shop. Keep them in the feature's state. */
export const newPurchases = () => ({ total: {} as Tally, today: {} as Tally, day: 0 });
export type Purchases = ReturnType<typeof newPurchases>;

/**
 * The ware's limits and how much of them is used. For shops with server limits, `sold` counts what all players have
 * taken: keep it in a world state.
 */
export function limitsOf(player: Player, ware: Ware, purchases: Purchases, sold: Tally = {}) {
  const { id, limit = 0, dailyLimit = 0, serverLimit = 0 } = ware;
  const today = purchases.day === player.day ? purchases.today : {};
  return {
    daily: { kind: 'daily', max: dailyLimit, used: today[id] ?? 0 },
    personal: { kind: 'personal', max: limit, used: purchases.total[id] ?? 0 },
    server: { kind: 'server', max: serverLimit, used: sold[id] ?? 0 },
  } satisfies Record<Limit['kind'], Limit>;
}

/**
 * Checks the limits, takes the costs, counts the exchange and grants the goods. Returns how often the player has taken
 * this ware in all.
 */
export function exchange(player: Player, ware: Ware, num: number, purchases: Purchases, sold: Tally = {}): number {
  player.needLevel(ware.level ?? 0);
  const left = exchangesLeft(Object.values(limitsOf(player, ware, purchases, sold)));
  if (wholeNumber(num, 1) > left) refuse(left === 0 ? '已售罄' : '超过限购数量');
  pay(player, ware.costs ?? [], num);
  if (purchases.day !== player.day) {
    purchases.today = {};
    purchases.day = player.day;
  }
  for (const tally of [purchases.total, purchases.today, sold]) tally[ware.id] = (tally[ware.id] ?? 0) + num;
  grant(player, ware.gives, undefined, num);
  return purchases.total[ware.id] ?? 0;
}
