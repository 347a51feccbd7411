/** The login's animations are named by their files, since they play before the effect table is loaded. */
import { BONES_SGC, DATA_SGC, EFFECT_PRE_PATH, RES_SGC, TEX_SGC } from '#framework/GlobalConst';

export type ClipFiles = [data: string, image: string];
export type SkeletonFiles = [bones: string, atlas: string, image: string];

const clip = (id: number): ClipFiles => [`${EFFECT_PRE_PATH}ui/${id}.json`, `${EFFECT_PRE_PATH}ui/${id}.png`];

function skeleton(name: string, image = TEX_SGC): SkeletonFiles {
  const base = `${RES_SGC}ui/${name}`;
  return [base + BONES_SGC, base + DATA_SGC, base + image];
}

export const LANTERN_LIGHT = clip(1000176);
export const EMBERS = clip(1000177);
export const DUEL = skeleton('login', '_tex.avif');

export const BUSY_RING = clip(1000082);
export const BUSY_RUNNER = skeleton('900010');
