import { BonesAni } from '#framework/anim/BonesAni';
import { McAni } from '#framework/anim/McAni';
import { ANI_NAME, BONES_SGC, DATA_SGC, EFFECT_PRE_PATH, RES_SGC, TEX_SGC } from '#framework/GlobalConst';

/** A looping clip by its path, which needs no table and so plays before the tables are loaded. */
export function loopingClip(path: string): McAni {
  const clip = new McAni(`${EFFECT_PRE_PATH}${path}.json`, `${EFFECT_PRE_PATH}${path}.png`, ANI_NAME);
  clip.playAct('run');
  return clip;
}

export function loopingSkeleton(path: string, armature: string, animation: string, image = TEX_SGC): BonesAni {
  const base = RES_SGC + path;
  const skeleton = new BonesAni(base + BONES_SGC, base + DATA_SGC, base + image, armature);
  skeleton.playAni(animation);
  return skeleton;
}
