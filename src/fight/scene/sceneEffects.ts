/*
 * Looks up the effect rows of a scene; an unknown scene passes an empty list.
 */
import { effectRows } from '#skills/skillData';
import type { EffectRow } from '#skills/tables';
import { fightScenes } from '../tables';

export const getFightSceneEftDataGroup = (sceneId: number): EffectRow[] =>
  effectRows(fightScenes.row(sceneId)?.effect.split(';') ?? []);
