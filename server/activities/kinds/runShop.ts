import { type Limit, leftOf } from '#kit/exchange/exchangeRules';
import { defineRunState, needOpen, runOf } from '#server/calendar/calendar';
import { isKeyOf, type Run, runKey } from '#server/calendar/runs';
import { defineWorldState, type Player, refuse } from '#server/core';
import { exchange, limitsOf, newPurchases, type Tally, type Ware } from '#server/kit/exchange';

const NO_LIMIT = -1;
const limitOf = ({ max }: Limit) => (max > 0 ? max : NO_LIMIT);

/**
 * Counts, by id, what all players together have bought during one run of an activity. `name` is a key of the save file.
 */
export function defineRunStock(name: string) {
  const stock = defineWorldState(name, () => ({ key: '', sold: {} as Tally }));
  return ({ world }: Player, run: Run): Tally => {
    if (!isKeyOf(stock.of(world).key, run)) stock.reset(world).key = runKey(run);
    return stock.of(world).sold;
  };
}

/**
 * Defines an activity's shop with limits per day, per player and for the whole server. It is restocked each time the
 * activity opens.
 */
export function defineRunShop(
  name: string,
  ids: readonly number[],
  waresOf: (run: Run) => readonly (Ware & { title: string })[],
) {
  const purchases = defineRunState(name, newPurchases);
  const soldIn = defineRunStock(`${name}Sold`);
  return {
    /** The goods that the activity sells now, with the fields that replies need. */
    list(player: Player) {
      const run = runOf(player, ...ids);
      if (!run) return [];
      return waresOf(run).map((ware) => {
        const { daily, personal, server } = limitsOf(player, ware, purchases.of(player, run), soldIn(player, run));
        return {
          id: ware.id,
          title: ware.title,
          consume_list: ware.costs ?? [],
          exchange_list: ware.gives,
          server_limit: limitOf(server),
          personal_limit: limitOf(personal),
          daily_limit: limitOf(daily),
          server_left: leftOf(server),
          personal_left: leftOf(personal),
          daily_left: leftOf(daily),
        };
      });
    },

    buy(player: Player, id: number, num: number): void {
      const run = needOpen(player, ...ids);
      const ware = waresOf(run).find((each) => each.id === id) ?? refuse('没有这个商品');
      exchange(player, ware, num, purchases.of(player, run), soldIn(player, run));
    },
  };
}
