/** Each artifact's skill, at any star and in either form. */
import { TRANSFORM_STARS } from '#artifacts/GAConst';
import { Item } from '#content/items/items.data';
import { buffKinds } from '#content/skills/buffs.data';
import { bless, cleanse, curse, hit, mend, type Rage, rouse, sap, shield } from '#content/skills/kit';
import type { ArtifactRule, Wonder } from '#server/fight/tables';

/** A skill by its grade: the artifact's star, plus two if it is transformed and has `TRANSFORM_STARS` stars. */
type Design = (grade: number) => Rage & { wonder?: Wonder };

const odds = (from: number, grade: number) => Math.min(100, from + 5 * grade);

const DESIGNS: Record<number, Design> = {
  [Item.bambooStaff]: (grade) => mend('枯木逢春', 'neediest', 40 + 6 * grade),
  [Item.trickParasol]: (grade) => hit('玄机百变', 'frontRow', 25 + 4 * grade, shield(20 + 4 * grade, 'neediest')),
  [Item.firePearl]: (grade) => hit('焚江煮海', 'backRow', 35 + 5 * grade, curse('burn', odds(40, grade))),
  [Item.palmFan]: (grade) => hit('罡风万里', 'three', 35 + 5 * grade, curse('weak', odds(40, grade))),
  [Item.demonGourd]: (grade) => ({
    ...hit('壶纳乾坤', 'strongest', 80 + 12 * grade),
    wonder: { kind: 'exile', buff: buffKinds.exile.id, chance: odds(75, grade) },
  }),
  [Item.xuanyuanSword]: (grade) => ({
    ...hit('圣道天雷', 'three', 30 + 4 * grade),
    wonder: { kind: 'lightning', share: 6 + grade },
  }),
  [Item.nuwaStone]: (grade) =>
    mend('五色补天', 'mightiest', 30 + 8 * grade, bless('fury', 'mightiest'), rouse(grade < 5 ? 1 : 2, 'mightiest')),
  [Item.fuxiZither]: (grade) => hit('太古清音', 'all', 20 + 4 * grade, sap(1, odds(55, grade))),
  [Item.kunlunMirror]: (grade) =>
    hit('九日同辉', 'all', 20 + 4 * grade, curse('burn', odds(35, grade)), curse('chained', odds(35, grade))),
  [Item.heavenPagoda]: (grade) =>
    mend('昊天庇佑', 'party', 25 + 5 * grade, bless('guard', 'neediest'), ...(grade < 5 ? [] : [cleanse('neediest')])),
  [Item.panguAxe]: (grade) => ({
    ...hit('开天辟地', 'weakest', 120 + 18 * grade),
    wonder: { kind: 'execute', share: 15 + 2 * grade },
  }),
  [Item.frostBell]: (grade) => hit('钟镇山河', 'all', 25 + 4 * grade, curse('stun', 15 + 2 * grade)),
};

export function skillOf(baseId: number, star: number, isHx = false): { name: string; rule: ArtifactRule } {
  const design = DESIGNS[baseId];
  if (!design) throw new Error(`Artifact ${baseId} has no skill`);
  const { name, ...rule } = design(star + (isHx && star >= TRANSFORM_STARS ? 2 : 0));
  return { name, rule: rule.heals ? rule : { ...rule, spell: true } };
}

export const skillIdOf = (baseId: number, star: number) => baseId * 10 + star;

/** The id of the clip that falls on the skill's targets, and of its effect row. */
export const strikeEffectOf = (baseId: number) => baseId * 10 + 9;

/** The effects that drift around an artifact at rest: for the plain form, and for the transformed one. */
export const STAND_EFFECTS = [130000001, 130000002] as const;

/**
 * The timing of an attack: frame rate, length in frames, and the frames at which its effect starts and its blow lands.
 */
export const ATTACK = { rate: 24, frames: 34, effect: 11, blow: 17 };
