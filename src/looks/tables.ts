import { defineRows } from '#framework/config/ConfigTable';
import type { AttrMap } from '#framework/role/AttrNameConst';

/** A portrait or figure to choose from. Its hero or skin unlocks it, and so does reaching the role level `lev`. */
export interface LikenessRow {
  id: number;
  name: string;
  /** The number of the portrait's picture in "hero/". */
  icon: number;
  hero_id: number;
  skin_id: number;
  lev: number;
  cond1_txt: string;
  cond2_txt: string;
}

/** A figure. Its id is also its key in `heroLooks`. */
export interface FigureRow extends LikenessRow {
  /** The name of the figure's skeleton. */
  base_id: number;
}

/** The values at which the server gives a look automatically. The role must reach all of them. */
export type Milestone = Partial<Record<'lev' | 'vip_lev' | 'money', number>>;

/** A border, a title or a chat bubble. */
export interface HonourRow {
  id: number;
  name: string;
  /** Tells players how to get the look. */
  desc: string;
  /** How many seconds the player may keep the look; 0 for ever. */
  time: number;
  /** 1 if every player has the look from the start. */
  act: number;
  earned?: Milestone;
}

/** A portrait border. Its id is also the id of its effect. */
export interface BorderRow extends HonourRow {
  /** The border is listed once the player has recharged this much in total, in yuan. */
  show: number;
}

export interface TitleRow extends HonourRow {
  /** The attributes that every hero gains while the player wears the title. `attr_txt` describes them. */
  attr: AttrMap;
  attr_txt: string;
  /** If set, this text is shown instead of the remaining time. */
  txt: string;
  /** The link (`EType`) to the place where the player can win the title. */
  type: number;
}

export const heads = defineRows<LikenessRow>('image_data_json', '1');
export const figures = defineRows<FigureRow>('figure_data_json', '1');
export const borders = defineRows<BorderRow>('image_frame_data_json', '1');
export const titles = defineRows<TitleRow>('designation_data_json', '1');
export const bubbles = defineRows<HonourRow>('bubble_data_json', '1');
