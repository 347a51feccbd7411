import { defineRows } from '../config/ConfigTable';

// This file declares only the columns that choose a model or an effect. The hero and fight tables add their own
// columns.

export interface HeroModelColumns {
  realm: number;
  /** The hero's model on the idle map. */
  hangup_modelId: number;
  /** The hero's skill on the idle map. */
  hangup_skill: number;
  /** How the hero's soldiers attack on the idle map: 0 not at all, 1 at close range, 2 from a distance. */
  hangup_atk: number;
}

export interface HeroQualityColumns {
  modelId: number;
  /** How a blow pushes the hero away: "pixels;milliseconds", or empty for not at all. */
  fly_params: string;
  /** How a blow throws the hero into the air: "pixels;milliseconds", or empty for not at all. */
  air_params: string;
  /** How a deadly blow throws the hero: "pixels;milliseconds", or empty for not at all. */
  die_params: string;
}

export interface ModelRow {
  /** The path of the model below "assets/model/". */
  filePath: string;
  /** The box around the body: "x;y;width;height". */
  rect: string;
  /** The ids of the effects for the animation "free", joined by ";". Can be empty. */
  free_effects: string;
}

export interface HangupModelRow {
  front_path: string;
  back_path: string;
  scale: number;
}

export interface HangupSkillColumns {
  distance: number;
  /** The ids of the missile effects, joined by ";". Can be empty. */
  fly_effect: string;
  /** How far the effect is shifted when the skill is cast downwards: "x;y", or empty. */
  down_fix_pos: string;
}

export interface AniRow {
  /** The path of the effect below "assets/effect/". */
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
  /** 1 places the effect above the model, 2 beneath it. */
  floor_type: number;
}

export const heroModels = defineRows<HeroModelColumns>('hero_data_json', 'heroBase');
export const heroLooks = defineRows<HeroQualityColumns>('hero_data_json', 'heroQuality');
export const models = defineRows<ModelRow>('hero_data_json', 'model');
export const hangupModels = defineRows<HangupModelRow>('hero_data_json', 'hangupModel');
export const hangupSkills = defineRows<HangupSkillColumns>('hero_data_json', 'hangupSkill');
export const aniData = defineRows<AniRow>('effect_data_json', 'aniData');
export const effectPlacements = defineRows<EffectPlacementColumns>('effect_data_json', 'skillEffectData');
