import { defineRows } from '#framework/config/ConfigTable';
import type { AttrMap } from '#framework/role/AttrNameConst';

export interface Halo {
  id: number;
  name: string;
  /** The realm mix that gives it, as markup. */
  desc: string;
  buff_desc: string;
  /** What every hero of the side gets in a fight. */
  attr: AttrMap;
}

export interface Recommendation {
  /** The style, 1 to 4, and its tab, 1 or 2. */
  id: number;
  number: number;
  /** Six hero kinds by position, joined by commas. */
  array: string;
  /** Its halo. */
  array_id: number;
  name: string;
  /** The tab's caption. */
  title: string;
  /** How it plays, in sections of markup. */
  notes: { heading: string; text: string }[];
}

export const halos = defineRows<Halo>('hero_data_json', 'halo');
/** Keyed by `recommendationKey`. */
export const recommendations = defineRows<Recommendation>('hero_data_json', '13');

export const recommendationKey = (style: number, tab: number) => 10 * style + tab;
