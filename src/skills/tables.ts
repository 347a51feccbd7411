import type { EffectPlacementColumns } from '#framework/anim/tables';
import { defineRows } from '#framework/config/ConfigTable';

export interface SkillRow {
  name: string;
  /** The kind of skill, as an `ESkillType`; 4 for artifact skills. */
  type: number;
  /** An `EFightAtkType`, which says where the attacker goes before it strikes. */
  act_type: number;
  /** The horizontal distance that the attacker keeps from the point given by `act_type`. */
  act_offset: number;
  /** The ids of the effects that play as the action starts, joined by ";". */
  atk_eft_group: string;
  /**
   * The ids of the effects that the action's "hit" and "tre" events play. They are listed here so that they can be
   * loaded ahead.
   */
  hit_eft_group: string;
  /** The name of the skeleton's action: "attack1", "attack2" or "attack". */
  skill_act: string;
  /**
   * How many milliseconds after the action's start the sound starts. The sound's name is "skill/<skill id>_<speed>",
   * where the speed of the fight is 1 to 3.
   */
  voice_time: number | '';
  icon: number;
  /** The number of "atk" or "treat" events in the action. They are numbered from 1. */
  frame_count: number;
  /** An `EFrameType`, which says how the damage is split over the blows. */
  frame_type: number;
  /** For `EFrameType.maxLast`: the percentage of the damage that the last blow deals. */
  frame_param: number | '';
  desc: string;
  change_desc: string;
}

export interface BuffRow {
  name: string;
  desc: string;
  /** The kind of buff, as an `EBuffActType`. */
  eff_type: number;
  /** The word that floats up over the buff's caster, as an `ECasterEffectType`. */
  caster_eff: number;
  /** The ids of the effects that loop on a hero while it has this buff, joined by ";". */
  eft_group: string;
}

/** Where and how an animation plays. Offsets and scales are for an attacker that faces right. */
export interface EffectRow extends EffectPlacementColumns {
  /** An `EEffectBindType`: whether the effect plays on an actor or on the scene. */
  bind_type: number;
  /** An `EEffectNodeType`: the position on the actor or on the scene. */
  node_type: number;
  /**
   * How the animation moves and changes: steps joined by ";", each written as "type#delay#duration#parameter", where
   * the type is an `EEftTweenType`. "1#0#200#2" doubles the size, "2#0#150#0,-80" flies to 80 pixels above the target's
   * feet, and "3#0#0#0" turns towards the target.
   */
  tween: string;
  /** Whether the effect plays once or for each target, as an `EEftAtkType`. */
  attack_type: number;
  /** How the effect is blended with what is behind it, as an `EBlendType`. */
  blend_type: number;
}

export interface SkinEffectRow {
  /**
   * The skin's own effects for the hero's skills, as entries joined by "+". Each entry is "skill id;attack effect
   * ids;hit effect ids", with the ids joined by "-".
   */
  effct_id: string;
}

export const skills = defineRows<SkillRow>('skill_data_json', 'skillData');
export const buffs = defineRows<BuffRow>('skill_buff_data_json', 'buffData');
export const effects = defineRows<EffectRow>('effect_data_json', 'skillEffectData');
/** The effects that a hero's skills have with a skin, instead of the usual ones. The key is the id of the skin's model. */
export const skinEffects = defineRows<SkinEffectRow>('skin_effect_data_json', 'skinEffect');
