import { weaponFamilies } from '#content/art/puppet/recipe';
import type { CastMember } from '#content/heroes/cast/member';

/** The missiles' ids, which are those of their effect rows and of their animations. */
export const Missile = { arrow: 1410011, spell: 1410012, arc: 1410013, javelin: 1410014 } as const;

const TANK = 3;
/** The distance from one back row to the other. Figures with this range never have to move. */
const ACROSS_THE_FIELD = 360;

/**
 * How close each kind of fighter gets. A figure walks straight at the nearest enemy until it is in range, and does not
 * avoid others on the way. To prevent crowding, only tanks close in. The other heroes stop at different distances, and
 * common soldiers stay where they are.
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
