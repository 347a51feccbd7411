import { asBoss, monster } from '#server/fight/units';

/** The heroes who guard the capital, by position. */
const KINDS = [405010, 405100, 405040, 405120, 405020, 405080];
const GROWTH = { lev: 205, stage: 6, star: 10, wake_lev: 0 };
/**
 * Attributes as percentages of what a hero has without gear. With so much life, the guards can be damaged but not
 * beaten.
 */
const BUILD = { strength: 200, life: 20_000 };

const members = KINDS.map((base_id, index) => ({ id: index + 1, pos: index + 1, base_id, ...GROWTH }));

/** The capital's guards, in the form that replies use. */
export const GUARDS_LINE_UP = { hero_list: members, pos_list: members };

export function guardsSide() {
  const heroes = members.map(({ pos, base_id }) => monster({ pos, hero_base_id: base_id, ...GROWTH, ...BUILD }));
  return asBoss({ id: 0, name: '洛阳守军', zone_id: 0, sex: 0, halo_id: 0, looks: [], heroes });
}
