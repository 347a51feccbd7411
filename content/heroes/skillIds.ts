import type { CastMember } from './cast/member';

/** The skills of a hero kind. Only the named five-star heroes have a combination skill; 0 means none. */
export const skillIdsOf = ({ id, kind, star }: CastMember) => ({
  normal_skill: id * 100 + 1,
  anger_skill: id * 100 + 2,
  combo_skill: kind === 'hero' && star === 5 ? id * 100 + 3 : 0,
});
