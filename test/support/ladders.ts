import { EAwardStatus } from '#modes/arenas/LadderConst';
import { int64 } from '#net/protocol';

const CHESTS = [EAwardStatus.have, EAwardStatus.canGain, EAwardStatus.doing];

/** Records of these chests: the first has been opened, the second is ready, and the others are still locked. */
export const chestsOf = (chests: readonly { num: number }[]) =>
  chests.map(({ num }, index) => ({ num, status: CHESTS[index] ?? EAwardStatus.doing }));

/** The two sides of a fight, with the fields that both its log and its result use. */
// biome-ignore format: a record
export const DUEL = {
  s_name: '甲', s_role_id: int64.from(1), s_lev: 11, s_looks: [], s_point: 1100, s_point_change: 12, t_name: '乙',
  t_role_id: int64.from(2), t_lev: 22, t_looks: [], t_point: 900, t_point_change: -9,
};
