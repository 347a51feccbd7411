import { defineRows } from '#framework/config/ConfigTable';
import type { AttrMap } from '#framework/role/AttrNameConst';

/** A head or a figure. It is unlocked by its hero or skin, or else by the role level. */
export interface LikenessRow {
  id: number;
  name: string;
  /** The portrait below "hero/". */
  icon: number;
  hero_id: number;
  skin_id: number;
  lev: number;
  cond1_txt: string;
  cond2_txt: string;
}

/** Its id is the key of the hero's look. */
export interface FigureRow extends LikenessRow {
  /** The name of the armature. */
  base_id: number;
}

/** The values of the role from which a look is given unasked. */
export type Milestone = Partial<Record<'lev' | 'vip_lev' | 'money', number>>;

/** A border, a title or a bubble. */
export interface HonourRow {
  id: number;
  name: string;
  /** How it is won. */
  desc: string;
  /** How many seconds it lasts; 0 for good. */
  time: number;
  /** 1: every player has it. */
  act: number;
  earned?: Milestone;
}

/** Its id is also that of its effect. */
export interface BorderRow extends HonourRow {
  /** The total recharge, in yuan, from which it is listed. */
  show: number;
}

export interface TitleRow extends HonourRow {
  /** What every hero gains while it is worn, and the same in words. */
  attr: AttrMap;
  attr_txt: string;
  /** Stands in place of the time that is left. */
  txt: string;
  /** The task link to where it is won. */
  type: number;
}

export const heads = defineRows<LikenessRow>('image_data_json', '1');
export const figures = defineRows<FigureRow>('figure_data_json', '1');
export const borders = defineRows<BorderRow>('image_frame_data_json', '1');
export const titles = defineRows<TitleRow>('designation_data_json', '1');
export const bubbles = defineRows<HonourRow>('bubble_data_json', '1');
