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

/** Figures and effects by id. Whoever gets a node destroys it; an unknown id gives none. */
export class ModelResources extends HeroModels {
  getArtifactModelInfo(baseId: number, transformed = false): ModelFiles | undefined {
    const path = artifactPort.getArtifactModelPath(baseId, transformed);
    return path ? modelFiles(path) : undefined;
  }

  /** A standing hero, in the given node or a new one. `back` above 0 shows the ornament of a woken hero. */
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

  /** An effect, loading and not yet playing. Those of the fight replay follow the fight speed. */
  getAnimation(aniId: number, itemType = EResHttpItemType.uiEft): AnimationNode | undefined {
    const files = effectFiles(aniId);
    if (!files) return undefined;
    const node = new AnimationNode();
    node.initAniByUrl(...files, MOVIE, itemType);
    if (itemType === EResHttpItemType.roundFightEft) node.aniPlayScale = GameConfig.globalSpeed;
    return node;
  }

  /** Points a node at another effect. */
  changeAni(node: AnimationNode | undefined, aniId: number, itemType = EResHttpItemType.uiEft): void {
    const files = aniId > 0 && effectFiles(aniId);
    if (node && files && !node.isSame(files[0])) node.initAniByUrl(...files, MOVIE, itemType);
  }

  /** Whether the effect would show at once. */
  isAniExist(aniId: number): boolean {
    // Cached and resident clips hold a use of their files, so the files alone tell.
    return effectFiles(aniId)?.every((path) => ResMgr.gInst().isRemoteResExist(path)) ?? false;
  }

  /** Fetches an effect ahead; with `keep` it stays for the whole run. */
  preLoadAniRes(aniId: number, itemType: EResHttpItemType, keep = false): void {
    const files = effectFiles(aniId);
    if (files) McMgr.gInst().preLoadMcRes(...files, itemType, keep);
  }

  /** Forces an effect out of memory. */
  clearAniRes(aniId: number, itemType: EResHttpItemType): void {
    const files = effectFiles(aniId);
    if (files) McMgr.gInst().forceRemoveMcRes(...files, itemType);
  }

  /** One of the effects of `getHeroFreeEftIds`, placed and set to play once; add it with `setParentEx`. */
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

  /** Whether a placed effect would show at once; with `preload`, one that would not starts loading. */
  isEffectExist(effectId: number | string, preload = false): boolean {
    const effect = effectPlacements.row(effectId);
    if (!effect) return false;
    const exists = this.isAniExist(effect.ani_id);
    if (!exists && preload) this.preLoadAniRes(effect.ani_id, EResHttpItemType.uiEft);
    return exists;
  }
}
