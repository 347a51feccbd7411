import type { EffectPlacementColumns } from '#framework/anim/tables';
import { defineRows } from '#framework/config/ConfigTable';

export interface SkillRow {
  name: string;
  /** An `ESkillType`; artifact skills are 4. */
  type: number;
  /** An `EFightAtkType`: where the attacker goes before it strikes. */
  act_type: number;
  /** How far short of that point it stops, along x. */
  act_offset: number;
  /** Effect ids joined by ";", played as the action starts. */
  atk_eft_group: string;
  /** The effect ids that the action's "hit" and "tre" events name, so that they are loaded ahead. */
  hit_eft_group: string;
  /** The skeleton's action: "attack1", "attack2" or "attack". */
  skill_act: string;
  /** Milliseconds from the start of the action to its sound, "skill/ID_STEP" for the speed steps 1 to 3. */
  voice_time: number | '';
  icon: number;
  /** The action's "atk" or "treat" events are numbered from 1 to this. */
  frame_count: number;
  /** An `EFrameType`. */
  frame_type: number;
  /** With `maxLast`: the percentage that the last blow carries. */
  frame_param: number | '';
  desc: string;
  change_desc: string;
}

export interface BuffRow {
  name: string;
  desc: string;
  /** An `EBuffActType`. */
  eff_type: number;
  /** An `ECasterEffectType`. */
  caster_eff: number;
  /** Effect ids joined by ";", which loop on the hero while it has a buff of this kind. */
  eft_group: string;
}

/** Where and how an animation plays. Offsets and scales are those of an attacker that faces right. */
export interface EffectRow extends EffectPlacementColumns {
  /** An `EEffectBindType`: on an actor, or on the scene. */
  bind_type: number;
  /** An `EEffectNodeType`: the place on the actor or on the scene. */
  node_type: number;
  /**
   * Steps joined by ";", each "kind#delay#duration#parameter" with an `EEftTweenType`. "1#0#200#2" doubles the size,
   * "2#0#150#0,-80" flies to 80 above the target's feet, and "3#0#0#0" turns towards the target.
   */
  tween: string;
  /** An `EEftAtkType`. */
  attack_type: number;
  /** An `EBlendType`. */
  blend_type: number;
}

export interface SkinEffectRow {
  /** Entries joined by "+", each "skill id;attack effect ids;hit effect ids" with the ids joined by "-". */
  effct_id: string;
}

export const skills = defineRows<SkillRow>('skill_data_json', 'skillData');
export const buffs = defineRows<BuffRow>('skill_buff_data_json', 'buffData');
export const effects = defineRows<EffectRow>('effect_data_json', 'skillEffectData');
/** By skin model id: the effects that replace a skill's own. */
export const skinEffects = defineRows<SkinEffectRow>('skin_effect_data_json', 'skinEffect');
