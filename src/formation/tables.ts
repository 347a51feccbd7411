import { defineRows } from '#framework/config/ConfigTable';
import type { AttrMap } from '#framework/role/AttrNameConst';

export interface Halo {
  id: number;
  name: string;
  /** Markup that says which mix of realms gives this halo. */
  desc: string;
  buff_desc: string;
  /** The attributes that every hero of the side gains in a fight. */
  attr: AttrMap;
}

export interface Recommendation {
  /** The realm (1 to 4) whose tab shows the line-up. */
  id: number;
  /** The tab, 1 or 2: each realm has two line-ups. */
  number: number;
  /** The base ids of six heroes, in the order of their positions, joined by commas. */
  array: string;
  /** The id of the halo that this line-up gives. */
  array_id: number;
  name: string;
  /** The tab's caption. */
  title: string;
  /** Advice on playing this line-up, in sections of markup. */
  notes: { heading: string; text: string }[];
}

export const halos = defineRows<Halo>('hero_data_json', 'halo');
/** The recommended line-ups, keyed by `recommendationKey`. */
export const recommendations = defineRows<Recommendation>('hero_data_json', '13');

export const recommendationKey = (style: number, tab: number) => 10 * style + tab;
