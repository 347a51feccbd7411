import { defineRows } from '#framework/config/ConfigTable';

export interface FightSceneRow {
  /** Effect ids joined by ";", which loop over the background. */
  effect: string;
}

export const fightScenes = defineRows<FightSceneRow>('fight_scene_data_json', 'fight_scene');
