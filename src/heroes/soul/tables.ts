import { defineRows } from '#framework/config/ConfigTable';
import type { AttrMap } from '#framework/role/AttrNameConst';
import type { ConfigReward } from '#items/tables';
import { longestLasting } from '../longestLasting';

export interface SoulRow {
  soul_id: number;
  name: string;
  color: number;
  /** The attributes that a hero gains by wearing the soul. */
  attr: AttrMap;
  /** The id of the soul's animation, and of the effect row that places it beside a hero. */
  ani_id: number;
}

interface SoulItemRow {
  soul_id: number;
  item_id: number;
  /** For how many seconds the item activates the soul, or 0 for permanently. */
  time: number;
  /** What the item gives instead if the soul is already activated permanently. */
  return: readonly ConfigReward[];
}

const TABLE = 'animal_soul_data_json';

/** The row `open_lev` has the player level that opens the souls. */
export const soulSettings = defineRows<{ val: number }>(TABLE, '1');
export const soulRows = defineRows<SoulRow>(TABLE, '2');
/** The items that activate souls, keyed by the item's base id. */
export const soulItems = defineRows<SoulItemRow>(TABLE, '3');

export const SOUL_OWNED = '已永久拥有该兽魂';

export const soulLevel = (): number => soulSettings.row('open_lev')?.val ?? 0;

/** The id of a soul's animation, or 0 for none. */
export const gASEId = (soulId = 0): number => soulRows.row(soulId)?.ani_id ?? 0;

/** The bag entry that activates a soul for the longest time. */
export function activationItem<Entry extends { base_id: number }>(
  soulId: number,
  bag: readonly Entry[],
): Entry | undefined {
  return longestLasting(bag, (baseId) => {
    const row = soulItems.row(baseId);
    return row?.soul_id === soulId ? row.time : undefined;
  });
}
