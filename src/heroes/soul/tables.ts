import { defineRows } from '#framework/config/ConfigTable';
import type { AttrMap } from '#framework/role/AttrNameConst';
import type { ConfigReward } from '#items/tables';
import { longestLasting } from '../longestLasting';

export interface SoulRow {
  soul_id: number;
  name: string;
  color: number;
  /** What its wearer gains. */
  attr: AttrMap;
  /** Its animation, and the effect row that places it beside a hero. */
  ani_id: number;
}

interface SoulItemRow {
  soul_id: number;
  item_id: number;
  /** For how many seconds it activates the soul; 0 for good. */
  time: number;
  /** What it gives once the soul is activated for good. */
  return: readonly ConfigReward[];
}

const TABLE = 'animal_soul_data_json';

/** Has `open_lev`. */
export const soulSettings = defineRows<{ val: number }>(TABLE, '1');
export const soulRows = defineRows<SoulRow>(TABLE, '2');
/** By item. */
export const soulItems = defineRows<SoulItemRow>(TABLE, '3');

export const SOUL_OWNED = '已永久拥有该兽魂';

export const soulLevel = (): number => soulSettings.row('open_lev')?.val ?? 0;

/** The animation of a soul; 0 for none. */
export const gASEId = (soulId = 0): number => soulRows.row(soulId)?.ani_id ?? 0;

/** Of these bag entries, the one that activates the soul for longest. */
export function activationItem<Entry extends { base_id: number }>(
  soulId: number,
  bag: readonly Entry[],
): Entry | undefined {
  return longestLasting(bag, (baseId) => {
    const row = soulItems.row(baseId);
    return row?.soul_id === soulId ? row.time : undefined;
  });
}
