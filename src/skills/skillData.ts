import { buffs, type EffectRow, effects, skills, skinEffects } from './tables';

/** Effect ids: `atkGroup` plays when the skill starts, `hitGroup` when its blows land. */
export interface SkillEffectInfo {
  atkGroup: string[];
  hitGroup: string[];
}

export interface EffectTweenInfo {
  /** How the effect moves, as an `EEftTweenType`. */
  type: number;
  delayTime: number;
  tweenTime: number;
  param: string;
}

const split = (text: string | undefined, separator = ';'): string[] => (text ? text.split(separator) : []);

/** The table rows of effects. Ids without a row are left out. */
export const effectRows = (ids: readonly string[]): EffectRow[] => ids.flatMap((id) => effects.row(id) ?? []);

/** A skill's effects. A hero's skin may replace them; if it does so more than once, its last entry counts. */
export function getRdSkiEftInfo(skillId: number, skinId = 0): SkillEffectInfo {
  const entries = split(skinEffects.row(skinId)?.effct_id, '+').map((entry) => split(entry));
  const ofSkin = entries.findLast(([id]) => id === String(skillId));
  if (ofSkin) return { atkGroup: split(ofSkin[1], '-'), hitGroup: split(ofSkin[2], '-') };
  const skill = skills.row(skillId);
  return { atkGroup: split(skill?.atk_eft_group), hitGroup: split(skill?.hit_eft_group) };
}

export const getEffectTweenInfos = ({ tween }: Pick<EffectRow, 'tween'>): EffectTweenInfo[] =>
  split(tween).map((step) => {
    const [type, delayTime = 0, tweenTime = 0, param = ''] = step.split('#');
    return { type: Number(type), delayTime: Number(delayTime), tweenTime: Number(tweenTime), param };
  });

export const getBuffEffectDatas = (buffId: number): EffectRow[] => effectRows(split(buffs.row(buffId)?.eft_group));
