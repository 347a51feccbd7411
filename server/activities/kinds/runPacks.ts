import { type ChargeProduct, chargeProducts } from '#framework/global/tables';
import type { Amount } from '#items/tables';
import { defineRunState, openRunOf, runOf } from '#server/calendar/calendar';
import type { Run } from '#server/calendar/runs';
import type { Player } from '#server/core';
import { NOT_MINE, sellPack, type Tally } from '#server/recharge/purchase';
import { toGoods } from '#server/tasks/claims';

export interface RunPack {
  charge_id: number;
  /** How often the pack can be bought while the activity is open. 0 means no limit. */
  limit: number;
  award: readonly Amount[];
}

interface PackRules<Pack> {
  /** The activities that sell these packs. */
  ids: readonly number[];
  packsOf(run: Run, player: Player): readonly Pack[];
  /** Called after a sale: push the new count to the client. */
  sold(player: Player, run: Run, pack: Pack, bought: number): void;
}

/** Defines paid packs that are on sale while an activity is open. `name` is a key of the save file. */
export function defineRunPacks<Pack extends RunPack>(name: string, { ids, packsOf, sold }: PackRules<Pack>) {
  const state = defineRunState(name, () => ({ bought: {} as Tally }));
  return {
    /** The packs that the activity sells now, with the fields that replies need. */
    list(player: Player) {
      const run = runOf(player, ...ids);
      if (!run) return [];
      return packsOf(run, player).map((pack) => {
        const buy_times = state.of(player, run).bought[pack.charge_id] ?? 0;
        const price = chargeProducts.row(pack.charge_id)?.price ?? 0;
        return {
          ...pack,
          buy_times,
          left_times: Math.max(0, pack.limit - buy_times),
          price,
          items: toGoods(pack.award),
        };
      });
    },

    /** Sells a pack. Use this as a seller in the feature's `sells`. */
    sell(player: Player, { id }: Pick<ChargeProduct, 'id'>): typeof NOT_MINE | undefined {
      const run = openRunOf(player, ...ids);
      const pack = run && packsOf(run, player).find(({ charge_id }) => charge_id === id);
      if (!run || !pack) return NOT_MINE;
      const { bought } = state.of(player, run);
      sellPack(player, bought, id, pack.limit, pack.award);
      sold(player, run, pack, bought[id] ?? 0);
      return undefined;
    },
  };
}
