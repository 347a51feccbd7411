import { defineRows } from '#framework/config/ConfigTable';
import type { AttrMap } from '#framework/role/AttrNameConst';
import { longestLasting } from '../longestLasting';

/** A skin has one row for each item that grants it. The default look, skin 0, has a row without an item. */
export interface SkinRow {
  id: number;
  hero_id: number;
  skin_id: number;
  name: string;
  title_name: string;
  item_id: number;
  /** For how many seconds the item grants the skin, or 0 for permanently. */
  time: number;
  /** What heroes gain by wearing the skin. */
  attr: AttrMap;
  /** What heroes gain by wearing the skin, as text. */
  att_txt: string;
  /** Where the player gets the skin, as text. Empty if the shop sells it. */
  link: string;
}

export const skinRows = defineRows<SkinRow>('hero_skin_data_json', 'skin');

/** The first row of each skin for the heroes with the base id `kind`. Empty if there are no skins for them. */
export const getSkinList = (kind: number): SkinRow[] =>
  skinRows
    .rows()
    .filter(({ hero_id }) => hero_id === kind)
    .filter((row, index, all) => all.findIndex(({ skin_id }) => skin_id === row.skin_id) === index);

/** The row of a skin item. */
export const gskCfg = (itemId: number): SkinRow | undefined =>
  skinRows.rows().find(({ item_id }) => item_id === itemId);

/** The bag entry that grants a skin for the longest time. */
export const skinItemIn = <Entry extends { base_id: number }>(bag: readonly Entry[], skin: SkinRow) =>
  longestLasting(bag, (baseId) => {
    const row = gskCfg(baseId);
    return row?.hero_id === skin.hero_id && row.skin_id === skin.skin_id ? row.time : undefined;
  });

export const SKIN_OWNED = '已永久拥有该时装';
