import { defineRows } from '../config/ConfigTable';

interface RoleLevel {
  lev: number;
  /** The experience that completes this level. */
  exp: number;
  /** Given for reaching this level. */
  gold: number;
}

/** Keyed by level; the last row is the highest level. */
export const roleLevels = defineRows<RoleLevel>('exp_data_json', '1');

/** A computer-controlled opponent. */
export interface Unit {
  id: number;
  name: string;
  /** The hero that stands for the unit in lists and on maps. */
  hero_base_id: number;
}

/** One hero of the line-up of the unit `id`. */
export interface UnitHero {
  id: number;
  pos: number;
  hero_base_id: number;
  lev: number;
  stage: number;
  star: number;
  wake_lev: number;
  /** Its attack and defences, and its life, as percentages of a bare hero's of the same growth. */
  strength: number;
  life: number;
}

/** Keyed by unit id. The features that field units fill both sections. */
export const units = defineRows<Unit>('unit_data_json', 'unit');
/** Keyed by unit id x 10 + position. */
export const unitHeroes = defineRows<UnitHero>('unit_data_json', 'hero');
