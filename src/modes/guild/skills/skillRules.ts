import type { ConfigReward } from '#items/tables';
import type { RecvRecord } from '#net/protocol';
import { CAREERS, SKILL_POSITIONS } from '../GuildConst';
import { gGdSkillLoss, nextPosition, totalOf } from '../guildRules';

export interface CareerSkills {
  career: number;
  /** The levels of the career's skills, by position. */
  levels: number[];
  totalLev: number;
  /** The position of the skill that can be raised next. */
  curPos: number;
  /** The price of the next skill level; empty once all skills are at their highest. */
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

/**
 * Whether a skill is shown in colour: either it has had its turn in the present round of upgrades, or all skills of the
 * career are at their highest.
 */
export const isLit = ({ curPos, loss }: CareerSkills, pos: number): boolean => loss.length === 0 || pos < curPos;
