import type { AnimationNode } from '#framework/anim/AnimationNode';
import { Singleton } from '#framework/core/Singleton';
import type { PosData } from '#framework/util/TwVector';
import { mapFilePath, minimapPath, TILE_FOLDER } from './map/mapFile';
import { OpenSceneNode } from './map/OpenSceneNode';

/** A caller of `enterOpenScene`, which is told how the load ended and provides the map's effects. */
export interface SceneVisitor {
  recvEnterSceneResult(stageId: number, ok: boolean): void;
  getMapEffect(stageId: number): AnimationNode[];
}

/** Loads and shows the world map, with its ambient effects. */
export class SceneMgr extends Singleton {
  readonly node = new OpenSceneNode();
  private mapId: number | undefined;
  private mapEffects: AnimationNode[] = [];
  private entry: object | undefined;

  /** Loads and shows a map. If the load fails, the previous map stays. */
  enterOpenScene(mapId: number, stageId: number, visitor: SceneVisitor): void {
    const entry = {};
    this.entry = entry;
    // While a map is loading, the layer may show the previous map or already the new one. So neither counts as current.
    this.mapId = undefined;
    this.node.updateMapLayerSync(mapFilePath(mapId), TILE_FOLDER, minimapPath(mapId), (ok) => {
      if (this.entry !== entry) return;
      if (ok) this.mapId = mapId;
      visitor.recvEnterSceneResult(stageId, ok);
      if (ok) this.showMapEffects(visitor.getMapEffect(stageId));
    });
  }

  isCurMap(mapId: number): boolean {
    return mapId === this.mapId;
  }

  /** Whether a map is being loaded. This stays true between the attempts, if the load fails. */
  get isLoading(): boolean {
    return this.entry !== undefined && this.mapId === undefined;
  }

  moveScenePos(target: PosData, ms: number, callback: () => void): void {
    this.node.cameraMoveToPos(target, ms, callback);
  }

  stopSceneMove(): void {
    this.node.stopCameraMove();
  }

  /** Forgets the current map, and ignores one that is still loading. */
  resetOpenMapStatus(): void {
    this.mapId = 0;
    this.entry = undefined;
    this.showMapEffects([]);
  }

  private showMapEffects(effects: AnimationNode[]): void {
    for (const effect of this.mapEffects) effect.destroy();
    this.mapEffects = effects;
    for (const effect of effects) {
      effect.playAni(-1);
      this.node.addChildToMapLayer(effect);
    }
  }
}
