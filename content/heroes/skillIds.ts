import type { CastMember } from './cast/member';

/** The ids of a hero's skills. Only named five-star heroes have a combination skill; the others have 0 there. */
export const skillIdsOf = ({ id, kind, star }: CastMember) => ({
  normal_skill: id * 100 + 1,
  anger_skill: id * 100 + 2,
  combo_skill: kind === 'hero' && star === 5 ? id * 100 + 3 : 0,
});
