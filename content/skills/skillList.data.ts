/** All skills of the cast, made from each member's kit. */
import type { Attack } from '#content/art/puppet/blows';
import { weaponFamilies } from '#content/art/puppet/recipe';
import { cast } from '#content/heroes/cast/cast.data';
import type { CastMember } from '#content/heroes/cast/member';
import { skillIdsOf } from '#content/heroes/skillIds';
import type { SkillRule } from '#server/fight/tables';
import { describeCombo, describeNormal, describeRage } from './describe';
import type { Style } from './kit';
import { kits } from './kits.data';

export interface Skill {
  id: number;
  /** The `type` in the skill's row: 1 normal, 2 rage, 3 combination. */
  type: 1 | 2 | 3;
  name: string;
  desc: string;
  rule: SkillRule;
  action: Attack;
  member: CastMember;
  style: Style;
}

/**
 * In percent of attack. It also sets the partner's pursuit in the description.
 */
const COMBO_POWER = 50;

/**
 * Builds all three skills first, even for a member without a combination, and drops those without
 * an id at the end.
 */
function skillsOf(member: CastMember): Skill[] {
  const kit = kits[member.id];
  if (!kit) throw new Error(`${member.name} has no skills`);
  // The defaults let a kit omit its combination. Whether that is allowed is checked further down,
  // once the ids are known.
  const [normalName, { name, ...rageRule }, style, [comboName = '', partner = 0] = []] = kit;
  const ids = skillIdsOf(member);
  // The weapon's family decides this for the normal, combination and damaging rage skills; a
  // healing rage skill does not get the flag.
  const spell = ['fan', 'spell'].includes(weaponFamilies[member.recipe.weapon]);
  const normal = { heals: false, aim: 'front', power: 100, spell, extras: [] } as const;
  const rage = rageRule.heals ? rageRule : { ...rageRule, spell };
  // Inherits the front aim and the empty extras from the normal skill.
  const combo = { ...normal, power: COMBO_POWER, partner };
  const partnerName = cast.find(({ id }) => id === partner)?.name;
  // Without this, a missing partner would leave a blank name in the description. A member without
  // a combination id passes, because that skill is filtered out.
  if (ids.combo_skill && !partnerName) throw new Error(`${member.name} has no partner`);
  const skills: Omit<Skill, 'member' | 'style' | 'action'>[] = [
    { id: ids.normal_skill, type: 1, name: normalName, rule: normal, desc: describeNormal(normal) },
    { id: ids.anger_skill, type: 2, name, rule: rage, desc: describeRage(rage) },
    { id: ids.combo_skill, type: 3, name: comboName, rule: combo, desc: describeCombo(combo, partnerName ?? '') },
  ];
  // Only rage skills use the second attack; a combination reuses the animation of the normal one.
  return skills
    .filter(({ id }) => id > 0)
    .map((skill) => ({ ...skill, member, style, action: skill.type === 2 ? 'attack2' : 'attack1' }));
}

export const skillList = cast.flatMap(skillsOf);
