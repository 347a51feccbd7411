import { BONES_SGC, BonesAni, DATA_SGC, RES_SGC, TEX_SGC } from '#framework';

/** Creates an animated figure for the interface. `name` is the name of its files and of the skeleton in them. */
export function stagehand(name: string): BonesAni {
  const path = `${RES_SGC}ui/${name}`;
  return new BonesAni(path + BONES_SGC, path + DATA_SGC, path + TEX_SGC, name);
}
