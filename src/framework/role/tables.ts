import { defineRows } from '../config/ConfigTable';

interface RoleLevel {
  lev: number;
  /** The experience needed to complete this level. */
  exp: number;
  /** The gold that the player gets for reaching this level. */
  gold: number;
}

/** The levels of a role, by level. The last row is the highest level. */
export const roleLevels = defineRows<RoleLevel>('exp_data_json', '1');

/** A computer-controlled opponent. */
export interface Unit {
  id: number;
  name: string;
  /** The hero whose picture represents this opponent in lists and on maps. */
  hero_base_id: number;
}

/** One hero in the line-up of the computer-controlled opponent `id`. */
export interface UnitHero {
  id: number;
  pos: number;
  hero_base_id: number;
  lev: number;
  stage: number;
  star: number;
  wake_lev: number;
  /** The hero's attack and defences, in percent of those of a hero with the same growth and no equipment. */
  strength: number;
  /** The hero's life, in percent of that of a hero with the same growth and no equipment. */
  life: number;
}

/** The computer-controlled opponents, by id. Each feature that needs opponents adds its own. */
export const units = defineRows<Unit>('unit_data_json', 'unit');
/** The heroes of the computer-controlled opponents. The key is the opponent's id x 10 + the position. */
export const unitHeroes = defineRows<UnitHero>('unit_data_json', 'hero');
