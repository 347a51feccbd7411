import type { SkillLine } from '#heroes/tips/GASkUi';
import { skills } from '#skills/tables';
import { type Artifact, getSkillDt, starCap } from './growth';

/** An artifact's skill at its current star, described for its plain or transformed form. */
export function starSkill({ base_id, star, isHx }: Pick<Artifact, 'base_id' | 'star' | 'isHx'>) {
  const row = getSkillDt(base_id, star);
  const name = skills.row(row?.skill_id ?? 0)?.name;
  return row && name ? { id: row.skill_id, name, desc: isHx ? row.change_desc : row.skill_desc } : undefined;
}

/** An artifact's skill at every star, in its plain or transformed form. */
export const getSkillData = (base_id: number, isHx: boolean, activeStar = 0): SkillLine[] =>
  Array.from({ length: starCap(isHx) + 1 }, (_, star) => star).flatMap((star) => {
    const skill = starSkill({ base_id, star, isHx });
    return skill ? { ...skill, sysT: 1, lv: star, isHx, jihuo: activeStar > 0 && star === activeStar } : [];
  });
