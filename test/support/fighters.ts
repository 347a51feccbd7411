import { AttrNameConst } from '#framework/role/AttrNameConst';
import { Fighter } from '#server/fight/simulator/Fighter';

const ATTACK = 1000;
const LIFE = 10_000;

interface Build {
  pos?: number;
  /** The fighter's remaining hit points. */
  hp?: number;
  /** The fighter's attributes. By default it has an attack of 1000 and 10,000 hit points. */
  attrs?: Record<number, number>;
}

/** A fighter without skills, for the side 1 or 2. */
export function fighterOf(group: number, { pos = 1, hp, attrs = {} }: Build = {}): Fighter {
  const all = { [AttrNameConst.Player_dmg]: ATTACK, [AttrNameConst.Player_hp_max]: LIFE, ...attrs };
  const attr_list = Object.entries(all).map(([key, value]) => ({ key: Number(key), value }));
  const skills = { normal: 0, anger: 0, combo: 0 };
  const growth = { lev: 1, star: 5, stage: 1, wake_lev: 0 };
  return new Fighter({ pos, base_id: 0, name: '', ...growth, skills, attr_list, hp }, group);
}
