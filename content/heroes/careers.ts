import { AttrNameConst } from '#framework/role/AttrNameConst';
import type { CastMember } from './cast/member';

export type Career = CastMember['career'];

export const careerNames = { 1: '输出', 2: '控制', 3: '肉盾', 4: '辅助' } as const;

/**
 * What a hero gains with each level, by career: attack, life, physical defence and spell defence. Every career gets
 * about the same fighting power.
 */
const PER_LEVEL = {
  1: [12, 80, 2.4, 2.2],
  2: [10.5, 84, 2.2, 2.7],
  3: [7.5, 106, 2.6, 2.3],
  4: [9.5, 90, 2.3, 2.7],
} as const;

/** The main attributes that a career gains in `levels` levels. */
export const careerAttrs = (career: Career, levels: number): Record<number, number> =>
  Object.fromEntries(
    AttrNameConst.ATTR_POS_INDEX.map((id, index) => [id, Math.round((PER_LEVEL[career][index] ?? 0) * levels)]),
  );

export const wakes = ({ kind, star }: CastMember) => kind === 'hero' && star === 5;

export function maxStarOf(member: CastMember): number {
  if (wakes(member)) return 15;
  return member.star >= 4 ? 9 : member.star;
}
