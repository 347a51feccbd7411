import { defineRows } from '../config/ConfigTable';

// These are the columns that choose a model or an effect. The hero and fight tables extend the rows with their own.

export interface HeroModelColumns {
  realm: number;
  /** The model, the skill and the soldiers' kind of attack on the idle map. */
  hangup_modelId: number;
  hangup_skill: number;
  hangup_atk: number;
}

export interface HeroQualityColumns {
  modelId: number;
  /** How a hit moves the hero: "pixels;milliseconds", or empty. */
  fly_params: string;
  air_params: string;
  die_params: string;
}

export interface ModelRow {
  /** Below "assets/model/". */
  filePath: string;
  /** "x;y;width;height". */
  rect: string;
  /** Effect ids joined by ";", or empty. */
  free_effects: string;
}

export interface HangupModelRow {
  front_path: string;
  back_path: string;
  scale: number;
}

export interface HangupSkillColumns {
  distance: number;
  /** Effect ids joined by ";", or empty. */
  fly_effect: string;
  /** "x;y", or empty. */
  down_fix_pos: string;
}

export interface AniRow {
  /** Below "assets/effect/". */
  res_path: string;
}

export interface EffectPlacementColumns {
  ani_id: number;
  angle: number;
  delay: number;
  offsetX: number;
  offsetY: number;
  scaleX: number;
  scaleY: number;
  /** 1 above the model, 2 beneath it. */
  floor_type: number;
}

export const heroModels = defineRows<HeroModelColumns>('hero_data_json', 'heroBase');
export const heroLooks = defineRows<HeroQualityColumns>('hero_data_json', 'heroQuality');
export const models = defineRows<ModelRow>('hero_data_json', 'model');
export const hangupModels = defineRows<HangupModelRow>('hero_data_json', 'hangupModel');
export const hangupSkills = defineRows<HangupSkillColumns>('hero_data_json', 'hangupSkill');
export const aniData = defineRows<AniRow>('effect_data_json', 'aniData');
export const effectPlacements = defineRows<EffectPlacementColumns>('effect_data_json', 'skillEffectData');
