/*
 * Builds the client's rows for skills, buffs, effects and skins, and the server's rules for skills
 * and buffs. Both sides are made from the same skill list and buff kinds, so the texts and the
 * rules cannot drift apart. Each skill row takes its clips from the staging data and its number of
 * blows from the puppet's actions. `checkSkill` then compares that row with the model's skeleton
 * and with the effects, sounds and pictures that it refers to.
 */
import { buffClipId } from '#content/art/effect/skills/states';
import { blowsOf } from '#content/art/puppet/blows';
import { fill, keyed, type References } from '#content/build/tables';
import { skeletonPath } from '#content/heroes/cast/addresses';
import type { SkeletonFile } from '#engine/formats';
import { ECasterEffectType, EFrameType, ESkillType, FightEffect } from '#fight/FightConst';
import { aniData } from '#framework/anim/tables';
import { NBoneFrameName, SKILL_NAME_PRE_PATH } from '#render/EntityConst';
import { buffRules, skillRules } from '#server/fight/tables';
import { type BuffRow, buffs, effects, type SkillRow, skills, skinEffects } from '#skills/tables';
import { type BuffKind, buffKinds } from './buffs.data';
import { describeBuff } from './describe';
import { type Skill, skillList } from './skillList.data';
import { blowEffectOf, effectRows, onFighter, openings, skinOpenings, standOf } from './staging.data';

/** How much of a rage skill's damage its last blow deals, in percent. */
const FINISHER_SHARE = 50;
/** How many milliseconds the lightning starts after its cloud. It lands 100 ms after that. */
const BOLT_DELAY = 1350;

const knownEvents: string[] = Object.values(NBoneFrameName);

/**
 * The opening effects become one string of ids: a skill 12 with two of them gets `1201;1202`, as
 * `enter` numbers them from the skill's id times 100.
 */
function skillRow(skill: Skill): SkillRow {
  const { id, name, type, desc, action, member } = skill;
  const { count } = blowsOf(member.recipe.weapon, member.heals, action);
  // A single blow has no earlier blows to share the damage with, so only a rage skill with at
  // least two blows gets the finisher's share of 50.
  const hasFinisher = type === ESkillType.anger && count > 1;
  return {
    name,
    type,
    ...standOf(skill),
    atk_eft_group: openings.get(id)?.join(';') ?? '',
    hit_eft_group: String(blowEffectOf(skill)),
    skill_act: action,
    voice_time: 0,
    icon: id,
    frame_count: count,
    frame_type: hasFinisher ? EFrameType.maxLast : EFrameType.almost,
    frame_param: hasFinisher ? FINISHER_SHARE : '',
    desc,
    change_desc: desc,
  };
}

/**
 * Checks a skill's row against its animation. Fights apply damage and healing only at the animation's events, so if the
 * row did not match these, the health shown would be wrong.
 */
function checkSkill({ id, member, rule }: Skill, row: SkillRow, needs: References): void {
  const skeleton = needs.json<SkeletonFile>(`assets/model/${skeletonPath(member.id)}_ske.json`);
  // A missing skeleton or action gives no events, and the comparison of the blows below then fails
  // instead of this line.
  const events = skeleton?.armatures[0]?.animations[row.skill_act]?.events ?? [];
  const unknown = events.find(({ name }) => !knownEvents.includes(name));
  needs.that(!unknown, `the client does nothing on the event ${unknown?.name} of ${row.skill_act}`);
  const named = (...names: string[]) => events.filter(({ name }) => names.includes(name));
  // Reads each blow as its name and number. An action with three blows must give exactly atk1,
  // atk2, atk3 in this order, or treat1 to treat3 if the rule heals.
  const blows = named('atk', 'treat').map(({ name, ints }) => `${name}${ints?.[0]}`);
  const wanted = Array.from({ length: row.frame_count }, (_, index) => `${rule.heals ? 'treat' : 'atk'}${index + 1}`);
  needs.that(blows.join() === wanted.join(), `${row.skill_act} has the blows ${blows}, not ${wanted}`);
  // The first string of a blow is read as a number, and any value other than zero counts as a
  // throw. A missing string becomes NaN and passes. The index matches the number of the blow only
  // because the check above demands the right order.
  needs.that(
    named('atk').every(({ strings }, index) => index === row.frame_count - 1 || !Number(strings?.[0])),
    'only the last blow may throw its target',
  );
  // The animation's events name the hit effect themselves, so its id stands in two places that
  // must agree.
  needs.that(
    named('hit', 'tre').every(({ strings }) => strings?.[0] === row.hit_eft_group),
    'the action names other hit effects',
  );
  needs.that(rule.heals || rule.extras.every(({ kind }) => kind !== 'revive'), 'only a healing skill may revive');
  for (const effect of `${row.atk_eft_group};${row.hit_eft_group}`.split(';')) needs.row(effects, effect);
  // Step 0 is the cry, which is recorded for rage skills only. The other steps are the sounds of
  // the action, one for each speed of the fight.
  for (const step of row.type === ESkillType.anger ? [0, 1, 2, 3] : [1, 2, 3]) {
    needs.file(`assets/audio/sound/skill/${id}_${step}.m4a`);
  }
  needs.file(`assets/icon/skill/${row.icon}.png`);
  if (row.type === ESkillType.anger) needs.file(`${SKILL_NAME_PRE_PATH}${id}skill.png`);
}

/**
 * A type that has no clip of its own gets an empty effect group.
 */
const buffRow = (kind: BuffKind): BuffRow => ({
  name: kind.name,
  desc: describeBuff(kind),
  eff_type: kind.type,
  caster_eff: ECasterEffectType.none,
  eft_group: String(buffClipId(kind.type) ?? ''),
});

const kinds = Object.values(buffKinds);
/**
 * Types without a clip drop out here. Kinds that share a type, such as `guard` and `riposte`,
 * repeat an id, which does no harm because `Object.fromEntries` keeps one row per id.
 */
const fixedEffects = [...Object.values(FightEffect), ...kinds.flatMap(({ type }) => buffClipId(type) ?? [])];

/**
 * The order inside the effects matters: the delayed row for the lightning bolt comes last, so that
 * it replaces the plain row made from `fixedEffects`. The buff rules leave out id and name, as the
 * id is already the key.
 */
export default [
  ...skillList.map((skill) =>
    fill(skills, { [skill.id]: skillRow(skill) }, (row, needs) => checkSkill(skill, row, needs)),
  ),
  fill(skillRules, keyed(skillList.map(({ id, rule }) => [id, rule] as const))),
  fill(buffs, keyed(kinds.map((kind) => [kind.id, buffRow(kind)] as const))),
  fill(buffRules, keyed(kinds.map(({ id, name: _, ...rule }) => [id, rule] as const))),
  fill(
    effects,
    {
      ...effectRows,
      ...Object.fromEntries(fixedEffects.map((id) => [id, onFighter(id)])),
      [FightEffect.lightningBolt]: onFighter(FightEffect.lightningBolt, { delay: BOLT_DELAY }),
    },
    ({ ani_id }, needs) => needs.row(aniData, ani_id),
  ),
  fill(skinEffects, skinOpenings),
];
