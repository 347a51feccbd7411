import type { ConfigReward } from '#items/tables';
import type { RecvRecord } from '#net/protocol';
import { CAREERS, SKILL_POSITIONS } from '../GuildConst';
import { gGdSkillLoss, nextPosition, totalOf } from '../guildRules';

export interface CareerSkills {
  career: number;
  /** By position. */
  levels: number[];
  totalLev: number;
  /** The position that rises next, and its price; none once all are at their highest. */
  curPos: number;
  loss: ConfigReward[];
}

export const careersOf = ({ list }: Pick<RecvRecord<18030>, 'list'>): CareerSkills[] =>
  CAREERS.map((career) => {
    const listed = list.find((entry) => entry.career === career)?.pos_lev_list ?? [];
    const levels = SKILL_POSITIONS.map((pos) => listed.find((entry) => entry.pos === pos)?.lev ?? 0);
    const curPos = nextPosition(levels);
    return {
      career,
      levels,
      totalLev: totalOf(levels),
      curPos,
      loss: gGdSkillLoss(curPos, (levels[curPos - 1] ?? 0) + 1),
    };
  });

/** Those that have risen in the present round are in colour, and all once the career is full. */
export const isLit = ({ curPos, loss }: CareerSkills, pos: number): boolean => loss.length === 0 || pos < curPos;
