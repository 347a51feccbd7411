import { defineRows } from '#framework/config/ConfigTable';
import type { AttrMap } from '#framework/role/AttrNameConst';
import { longestLasting } from '../longestLasting';

/** A skin has one row for each item that grants it; the default look, skin 0, has one without an item. */
export interface SkinRow {
  id: number;
  hero_id: number;
  skin_id: number;
  name: string;
  title_name: string;
  item_id: number;
  /** For how many seconds the item grants it; 0 for good. */
  time: number;
  /** What its wearers gain, and the same in words. */
  attr: AttrMap;
  att_txt: string;
  /** Where it is obtained; empty when the shop sells it. */
  link: string;
}

export const skinRows = defineRows<SkinRow>('hero_skin_data_json', 'skin');

/** The first row of each skin of a hero kind; none for a kind without skins. */
export const getSkinList = (kind: number): SkinRow[] =>
  skinRows
    .rows()
    .filter(({ hero_id }) => hero_id === kind)
    .filter((row, index, all) => all.findIndex(({ skin_id }) => skin_id === row.skin_id) === index);

/** The row of a skin item. */
export const gskCfg = (itemId: number): SkinRow | undefined =>
  skinRows.rows().find(({ item_id }) => item_id === itemId);

/** Of these bag entries, the one that grants a skin for longest. */
export const skinItemIn = <Entry extends { base_id: number }>(bag: readonly Entry[], skin: SkinRow) =>
  longestLasting(bag, (baseId) => {
    const row = gskCfg(baseId);
    return row?.hero_id === skin.hero_id && row.skin_id === skin.skin_id ? row.time : undefined;
  });

export const SKIN_OWNED = '已永久拥有该时装';
