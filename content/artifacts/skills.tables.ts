/*
 * Builds the skill rows of the artifacts, star by star, together with their fight rules and the
 * effects they show. A rule from skillOf feeds both the fight table and, through describe, the
 * player's text, so the numbers shown follow the numbers fought with. The skill row, the rule row
 * and the star row of one star are joined by skill_id. The effect rows at the end must cover the
 * ids that the skill rows name in hit_eft_group.
 */
import { GAConst } from '#artifacts/GAConst';
import { starSkills } from '#artifacts/tables';
import { fill } from '#content/build/tables';
import { describeRule } from '#content/skills/describe';
import { facing, onFighter } from '#content/skills/staging.data';
import { EFrameType } from '#fight/FightConst';
import { aniData } from '#framework/anim/tables';
import { EFightAtkType } from '#render/EntityConst';
import { type ArtifactRule, artifactRules, WONDER_REACH, type Wonder } from '#server/fight/tables';
import { effects, type SkillRow, skills } from '#skills/tables';
import type { Shape } from './figures';
import { kinds, MAX_STAR } from './kinds.data';
import { STAND_EFFECTS, skillIdOf, skillOf, strikeEffectOf } from './skills.data';

const ARTIFACT_SKILL = 4;

/** Figures of the artifacts whose strikes have a direction. Their effects point away from the artifact. */
const AIMED: readonly Shape[] = ['parasol', 'pearl', 'fan', 'axe'];

const percent = (amount: number) => `<font color=#c8551b>${amount}%</font>`;
const REACH = `（不超过攻击的${WONDER_REACH}倍）`;

/**
 * The two checks narrow the union, so the last return handles what remains, an exile with its
 * chance. Lightning and execution depend on the target's life and therefore state the cap in
 * REACH.
 */
function describeWonder(wonder: Wonder): string {
  if (wonder.kind === 'lightning') return `回合结束时降下天雷，造成目标生命上限${percent(wonder.share)}的伤害${REACH}`;
  if (wonder.kind === 'execute') return `目标生命不高于${percent(wonder.share)}${REACH}时直接斩杀`;
  return `有${percent(wonder.chance)}几率将其放逐1回合，期间无法行动`;
}

const describe = (rule: ArtifactRule) =>
  `${[describeRule(rule), ...(rule.wonder ? [describeWonder(rule.wonder)] : [])].join('；')}。`;

/**
 * Stars count from 0, so the number of rows is one more than the highest star.
 */
export default [
  ...kinds.flatMap(({ id, canChange }) =>
    Array.from({ length: (canChange ? MAX_STAR : GAConst.MSTLV_SGC) + 1 }, (_, star) => {
      // The star takes the last digit, so it must stay below 10: star 10 would give the id of the
      // next artifact's star 0.
      const skill_id = skillIdOf(id, star);
      const { name, rule: plain } = skillOf(id, star);
      // For an artifact that cannot change, or with too few stars, this equals the plain rule.
      // Otherwise it is two grades higher, so damage of 80 + 12 * grade gains 24.
      const changed = skillOf(id, star, canChange).rule;
      const desc = describe(plain);
      const change_desc = describe(changed);
      const row: SkillRow = {
        name,
        type: ARTIFACT_SKILL,
        icon: id,
        desc,
        change_desc,
        act_type: EFightAtkType.middle,
        act_offset: 0,
        skill_act: 'attack',
        voice_time: 0,
        atk_eft_group: '',
        hit_eft_group: String(strikeEffectOf(id)),
        frame_count: 1,
        frame_type: EFrameType.almost,
        frame_param: '',
      };
      return [
        fill(skills, { [skill_id]: row }, (_row, needs) => {
          needs.file(`assets/icon/skill/${id}.png`);
          for (const step of [1, 2, 3]) needs.file(`assets/audio/sound/skill/${id}_${step}.m4a`);
        }),
        fill(artifactRules, { [skill_id]: { plain, changed } }),
        fill(starSkills, { [id * 100 + star]: { skill_id, star, skill_desc: desc, change_desc } }),
      ];
    }).flat(),
  ),
  fill(
    effects,
    Object.fromEntries([
      ...kinds.map(({ id, shape }) => {
        const effect = strikeEffectOf(id);
        return [effect, AIMED.includes(shape) ? facing(effect) : onFighter(effect)];
      }),
      ...STAND_EFFECTS.map((id) => [id, onFighter(id)]),
    ]),
    ({ ani_id }, needs) => needs.row(aniData, ani_id),
  ),
];
