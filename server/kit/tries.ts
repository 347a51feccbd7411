import { buysLeft, FREE_TRY_TIP, hasFreeTry, type Tries, triesLeft } from '#kit/tries/tryRules';
import { defineDailyState, type Player, refuse } from '../core';

/**
 * The rules for a feature's daily tries. `key` distinguishes several counts, such as those of the dungeon types. A
 * feature with only one uses 0.
 */
interface TryRules {
  free(player: Player, key: number): number;
  buyLimit(player: Player, key: number): number;
  /** The gold price of the day's next purchase. `ordinal` is 1 for the first. Return nothing if it can't be bought. */
  price(ordinal: number, key: number): number | undefined;
}

/**
 * Defines daily tries, of which more can be bought. Unused ones lapse at midnight. `name` is a key of the save file.
 */
export function defineTries(name: string, rules: TryRules) {
  const today = defineDailyState(name, () => ({
    used: {} as Record<number, number>,
    bought: {} as Record<number, number>,
  }));

  function of(player: Player, key = 0) {
    const { used, bought } = today.of(player);
    const tries: Tries = {
      free: rules.free(player, key),
      used: used[key] ?? 0,
      bought: bought[key] ?? 0,
      buyLimit: rules.buyLimit(player, key),
    };
    return { ...tries, left: triesLeft(tries), buysLeft: buysLeft(tries), price: rules.price(tries.bought + 1, key) };
  }

  return {
    of,

    /** Uses one try, or refuses. */
    use(player: Player, key = 0): void {
      const { left, used } = of(player, key);
      if (left === 0) refuse('挑战次数不足');
      today.of(player).used[key] = used + 1;
    },

    /** Buys one try with gold, or refuses. */
    buy(player: Player, key = 0): void {
      const { buysLeft, price, bought, ...tries } = of(player, key);
      if (hasFreeTry(tries)) refuse(FREE_TRY_TIP);
      if (buysLeft === 0 || price === undefined) refuse('今日购买次数已达上限');
      player.pay('gold', price);
      today.of(player).bought[key] = bought + 1;
    },

    reset: (player: Player): void => void today.reset(player),
  };
}
