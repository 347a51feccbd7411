import { weaponFamilies } from '#content/art/puppet/recipe';
import type { CastMember } from '#content/heroes/cast/member';

/** Each is both an effect row and its animation. */
export const Missile = { arrow: 1410011, spell: 1410012, arc: 1410013, javelin: 1410014 } as const;

const TANK = 3;
/** From one back row to the other: whoever reaches this far keeps its place. */
const ACROSS_THE_FIELD = 360;

/**
 * A figure walks straight at the nearest foe until it is within reach, and nothing steers it round the others. So only
 * tanks close in, the other heroes stop at distances of their own, and the rank and file hold their ground.
 */
export const skirmishSkills = {
  charge: { id: 1, distance: 80 },
  shoot: { id: 2, distance: ACROSS_THE_FIELD, missile: Missile.arrow },
  conjure: { id: 3, distance: ACROSS_THE_FIELD, missile: Missile.spell },
  hurl: { id: 4, distance: ACROSS_THE_FIELD, missile: Missile.javelin },
  cut: { id: 5, distance: 150, missile: Missile.arc },
  stab: { id: 6, distance: 195, missile: Missile.arc },
  sweep: { id: 7, distance: 240, missile: Missile.arc },
};

const { charge, shoot, conjure, hurl, cut, stab, sweep } = skirmishSkills;

const BY_FAMILY = { blade: cut, twin: cut, thrust: stab, sweep, bow: shoot, fan: conjure, spell: conjure };

export function skirmishSkillOf({ kind, career, recipe }: CastMember): number {
  const skill = BY_FAMILY[weaponFamilies[recipe.weapon]];
  if (skill.distance === ACROSS_THE_FIELD) return skill.id;
  if (kind !== 'hero') return hurl.id;
  return (career === TANK ? charge : skill).id;
}
