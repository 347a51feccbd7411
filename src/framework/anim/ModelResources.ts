import { GameConfig } from '../config/GameConfig';
import { artifactPort } from '../ports';
import { EResHttpItemType } from '../res/NResMgrConst';
import { ResMgr } from '../res/ResMgr';
import { AnimationNode } from './AnimationNode';
import { BonesAni } from './BonesAni';
import { HeroModels, type ModelFiles, modelFiles } from './HeroModels';
import { McMgr } from './McMgr';
import { aniData, effectPlacements } from './tables';

const MOVIE = 'action';
const BENEATH_MODEL = 2;

function effectFiles(aniId: number): [dataUrl: string, texUrl: string] | undefined {
  const path = aniData.row(aniId)?.res_path;
  return path ? [`assets/effect/${path}.json`, `assets/effect/${path}.png`] : undefined;
}

/**
 * Creates figures and effects by their ids. The caller has to destroy the nodes it gets. An unknown id gives undefined.
 */
export class ModelResources extends HeroModels {
  getArtifactModelInfo(baseId: number, transformed = false): ModelFiles | undefined {
    const path = artifactPort.getArtifactModelPath(baseId, transformed);
    return path ? modelFiles(path) : undefined;
  }

  /**
   * A hero in the standing pose, in the given node or a new one. A `back` above 0 shows the ornament of an awakened
   * hero.
   */
  getHBonesAni(
    given: BonesAni | undefined,
    heroId: number,
    star = 5,
    skin = 0,
    back = 0,
    onLoaded?: (node: BonesAni) => void,
    scale = 1,
  ): BonesAni | undefined {
    const model = this.getHeroModelRes(heroId, star, skin);
    if (!model) return undefined;
    const node = given ?? new BonesAni();
    node.scale = scale;
    node.bonesLoadedCb = () => {
      node.bonesLoadedCb = undefined;
      node.playAni('stand');
      node.backVisible = back > 0;
      onLoaded?.(node);
    };
    node.loadBones(model.bonesDataUrl, model.texDataUrl, model.texUrl, model.bonesName);
    return node;
  }

  /** An effect that has begun to load and doesn't play yet. Effects of the fight replay play at the fight speed. */
  getAnimation(aniId: number, itemType = EResHttpItemType.uiEft): AnimationNode | undefined {
    const files = effectFiles(aniId);
    if (!files) return undefined;
    const node = new AnimationNode();
    node.initAniByUrl(...files, MOVIE, itemType);
    if (itemType === EResHttpItemType.roundFightEft) node.aniPlayScale = GameConfig.globalSpeed;
    return node;
  }

  /** Loads another effect into the same node. */
  changeAni(node: AnimationNode | undefined, aniId: number, itemType = EResHttpItemType.uiEft): void {
    const files = aniId > 0 && effectFiles(aniId);
    if (node && files && !node.isSame(files[0])) node.initAniByUrl(...files, MOVIE, itemType);
  }

  /** Whether the effect's files are loaded, so that it can show at once. */
  isAniExist(aniId: number): boolean {
    // Clips in the cache keep their files loaded, so it is enough to check the files.
    return effectFiles(aniId)?.every((path) => ResMgr.gInst().isRemoteResExist(path)) ?? false;
  }

  /** Loads an effect before it is needed. With `keep`, it stays loaded until the game is closed. */
  preLoadAniRes(aniId: number, itemType: EResHttpItemType, keep = false): void {
    const files = effectFiles(aniId);
    if (files) McMgr.gInst().preLoadMcRes(...files, itemType, keep);
  }

  /** Destroys an effect's files even if they are in use. */
  clearAniRes(aniId: number, itemType: EResHttpItemType): void {
    const files = effectFiles(aniId);
    if (files) McMgr.gInst().forceRemoveMcRes(...files, itemType);
  }

  /**
   * Creates one of the effects whose ids `getHeroFreeEftIds` gives. The effect has its position and plays once. Add it
   * to the hero's figure with `setParentEx`.
   */
  getHeroFreeEffect(effectId: number | string): AnimationNode | undefined {
    const effect = effectPlacements.row(effectId);
    const node = effect && this.getAnimation(effect.ani_id);
    if (!effect || !node) return undefined;
    node.rotation = effect.angle;
    node.playAni(1, effect.delay);
    node.setOffset(effect.offsetX, effect.offsetY);
    node.setMcScale(effect.scaleX, effect.scaleY);
    node.isUpChild = effect.floor_type !== BENEATH_MODEL;
    return node;
  }

  /** Whether the files of an effect from `getHeroFreeEftIds` are loaded. With `preload`, missing ones start to load. */
  isEffectExist(effectId: number | string, preload = false): boolean {
    const effect = effectPlacements.row(effectId);
    if (!effect) return false;
    const exists = this.isAniExist(effect.ani_id);
    if (!exists && preload) this.preLoadAniRes(effect.ani_id, EResHttpItemType.uiEft);
    return exists;
  }
}
