/*
 * Builds an animation from its list of files, starts it and returns it already playing. The caller
 * has to add it to a parent and place it.
 */
import { BonesAni } from '#framework/anim/BonesAni';
import { McAni } from '#framework/anim/McAni';
import { ANI_NAME } from '#framework/GlobalConst';
import type { ClipFiles, SkeletonFiles } from '../animationFiles';

export function loopingClip(files: ClipFiles): McAni {
  const clip = new McAni(...files, ANI_NAME);
  clip.playAct('run');
  return clip;
}

export function loopingSkeleton(files: SkeletonFiles, armature: string, animation: string): BonesAni {
  const skeleton = new BonesAni(...files, armature);
  skeleton.playAni(animation);
  return skeleton;
}
