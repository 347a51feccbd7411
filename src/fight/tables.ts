import { defineRows } from '#framework/config/ConfigTable';

export interface FightSceneRow {
  /** Ids of the effects that loop over the background, joined by ";". */
  effect: string;
}

export const fightScenes = defineRows<FightSceneRow>('fight_scene_data_json', 'fight_scene');
