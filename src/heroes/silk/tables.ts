import { defineRows } from '#framework/config/ConfigTable';
import type { AttrMap } from '#framework/role/AttrNameConst';

/** What a silk bag does and who may wear it. Its effect in fights is in the row of `passives` with the same base id. */
interface SilkInfo {
  /** What the silk bag does, in a few words. */
  desc2: string;
  fc: number;
  /** The base ids of the heroes that may wear the silk bag. Empty for all. */
  limit: number[];
  attr: AttrMap;
}

/** Something that a silk bag gives only to certain heroes. */
interface SilkExclusive {
  item_id: number;
  hero: number[];
  desc: string;
  attr: AttrMap;
}

const TABLE = 'hero_jinnang_data_json';

export const silkInfos = defineRows<SilkInfo>(TABLE, 'infoBase');
/** The player level that opens a silk-bag slot, keyed by the slot's position. */
export const silkSlots = defineRows<{ need_role_lev: number }>(TABLE, 'pos');
export const silkExclusives = defineRows<SilkExclusive>(TABLE, 'desc');
