import { Container, type DisplayObject } from '#engine';
import { assign } from '#engine/assign';
import { SpriteNode } from '#framework/res/SpriteNode';
import type { PosData, SizeData } from '#framework/util/TwVector';
import { DESIGN_RESOLUTION } from '#framework/world/fit';
import type { OpenSceneLayer } from '#framework/world/GameWorld';
import { Travel } from '../Travel';
import { OpenMapLayer } from './OpenMapLayer';

const SHADOW_PATH_NAME = 'assets/unpack/ui/mcshadow1.png';
const LITTLE_SHADOW_PATH_NAME = 'assets/unpack/ui/mcshadow2.png';

/** The world map: the ground, the shadows and the actors, which the camera moves together. */
export class OpenSceneNode extends Container implements OpenSceneLayer {
  private readonly mapLayer = this.addChild(new OpenMapLayer(DESIGN_RESOLUTION));
  private readonly shadowLayer = this.addChild(new Container());
  private readonly entityLayer = this.addChild(new Container());
  private readonly cameraMove = new Travel(({ x, y }) => this.updateCameraPos(x, y));

  /** Whether another screen or a fight covers the map. */
  get isHidden(): boolean {
    return this.onStage && !this.isShown;
  }

  /** The actors, from back to front. */
  get entities(): readonly DisplayObject[] {
    return this.entityLayer.children;
  }

  initScene(size: SizeData, scale: number, fitted: SizeData): void {
    this.resetMapLayerView(size, scale, fitted);
  }

  /**
   * Sets the camera's view. On a tall screen the scaled map is wider than the stage, so the view is limited to what is
   * visible.
   */
  resetMapLayerView(size: SizeData, scale: number, fitted: SizeData): void {
    const seen = (side: keyof SizeData) => Math.min(size[side], Math.ceil(fitted[side] / scale / 2) * 2);
    this.mapLayer.resetMapView({ width: seen('width'), height: seen('height') });
    const { x, y } = this.mapLayer.getCurCameraPos();
    this.updateCameraPos(x, y);
  }

  convertMapLayerToWorld({ x, y }: PosData): PosData {
    return { x: (x + this.mapLayer.x) * this.scaleX, y: (y + this.mapLayer.y) * this.scaleY };
  }

  updateMapLayerSync(mapPath: string, tileFolder: string, minimapPath: string, callback: (ok: boolean) => void): void {
    this.mapLayer.syncInitMapInfo(mapPath, tileFolder, minimapPath, (ok) => {
      if (ok) this.updateCameraPos(0, 0);
      callback(ok);
    });
  }

  updateCameraPos(x: number, y: number): void {
    this.mapLayer.moveCamera(x, y);
    const place = this.mapLayer.getMapMovePos();
    for (const layer of [this.mapLayer, this.shadowLayer, this.entityLayer]) assign(layer, place);
  }

  /** Moves the camera to a point. Does nothing while another move is running. */
  cameraMoveToPos(target: PosData, ms: number, callback: () => void): void {
    if (!this.cameraMove.isRunning) this.cameraMove.start(this.mapLayer.getCurCameraPos(), target, ms, callback);
  }

  stopCameraMove(): void {
    this.cameraMove.stop();
  }

  addEntityChild(child: DisplayObject): void {
    this.entityLayer.addChild(child);
  }

  setEntityZorder(child: DisplayObject, index: number): void {
    this.entityLayer.setChildIndex(child, index);
  }

  addEntityEffectChild(child: DisplayObject, onTop: boolean): void {
    this.entityLayer.addChildAt(child, onTop ? this.entityLayer.children.length : 0);
  }

  /** Creates a shadow for an actor, which then moves and removes it. */
  newShadowItem(little: boolean): SpriteNode {
    const shadow = this.shadowLayer.addChild(new SpriteNode());
    shadow.setAnthor(0.5, 0.5);
    shadow.updateTextureByUrl(little ? LITTLE_SHADOW_PATH_NAME : SHADOW_PATH_NAME);
    return shadow;
  }

  /** Adds something above the tiles, but below the shadows. */
  addChildToMapLayer(child: DisplayObject): void {
    this.mapLayer.addChild(child);
  }
}
