import { defineRows } from '#framework/config/ConfigTable';
import type { AttrMap } from '#framework/role/AttrNameConst';

/** One kind of silk bag. What it does in a fight is the row of `passives` with its base id. */
interface SilkInfo {
  /** What it does, in short. */
  desc2: string;
  fc: number;
  /** The hero kinds that may wear it; empty for all. */
  limit: number[];
  attr: AttrMap;
}

/** What a silk bag gives to certain heroes alone. */
interface SilkExclusive {
  item_id: number;
  hero: number[];
  desc: string;
  attr: AttrMap;
}

const TABLE = 'hero_jinnang_data_json';

export const silkInfos = defineRows<SilkInfo>(TABLE, 'infoBase');
/** By slot position. */
export const silkSlots = defineRows<{ need_role_lev: number }>(TABLE, 'pos');
export const silkExclusives = defineRows<SilkExclusive>(TABLE, 'desc');
