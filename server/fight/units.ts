/*
 * Builds computer-controlled opponents from the unit tables, in the same shape that the simulator
 * takes for players. `unitSide` gathers the table lines of a unit and passes each to `monster`,
 * which computes the attributes for the hero's growth and then scales them. `asBoss` can be
 * applied to a finished side and returns a copy.
 */
import { AttrNameConst as Id } from '#framework/role/AttrNameConst';
import { type UnitHero, unitHeroes, units } from '#framework/role/tables';
import { fightAttrs } from '#heroes/growth/attributes';
import { refuse } from '../core';
import { kindOf } from '../heroes/roster';
import type { Combatant } from './simulator/Fighter';
import type { Side } from './simulator/simulate';

const POSITIONS = [1, 2, 3, 4, 5, 6];

export function nameAndSkills(baseId: number): Pick<Combatant, 'base_id' | 'name' | 'skills'> {
  const { name, normal_skill, anger_skill, combo_skill } = kindOf(baseId);
  return { base_id: baseId, name, skills: { normal: normal_skill, anger: anger_skill, combo: combo_skill } };
}

/** A computer-controlled hero. */
export function monster(line: Omit<UnitHero, 'id'>): Combatant {
  const { pos, hero_base_id: base_id, lev, stage, star, wake_lev, strength, life } = line;
  // Life has its own percentage, attributes in `ATTR_POS_INDEX` follow `strength`, and the rest
  // stay as they are.
  const percentOf = (key: number) => {
    if (key === Id.Player_hp_max) return life;
    return Id.ATTR_POS_INDEX.includes(key) ? strength : 100;
  };
  const attr_list = fightAttrs({ base_id, lev, stage, star, wakeLev: wake_lev }).attr_list.map(({ key, value }) => ({
    key,
    value: Math.ceil((value * percentOf(key)) / 100),
  }));
  return { ...nameAndSkills(base_id), pos, lev, stage, star, wake_lev, attr_list };
}

/** Turns a side into bosses: control effects fail on them, and their damage does not grow with the rounds. */
export const asBoss = (side: Side): Side => ({ ...side, heroes: side.heroes.map((hero) => ({ ...hero, boss: true })) });

/** The side of a computer-controlled opponent. */
export function unitSide(unitId: number): Side {
  const { name } = units.row(unitId) ?? refuse('没有这支敌军');
  // Hero rows are keyed by unit and position, so unit 12 uses 121 to 126. A position without a row
  // adds nothing to the side.
  const heroes = POSITIONS.flatMap((pos) => unitHeroes.row(unitId * 10 + pos) ?? []).map(monster);
  return { id: 0, name, zone_id: 0, sex: 0, halo_id: 0, looks: [], heroes };
}
