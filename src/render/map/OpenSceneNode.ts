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

/** The world map: the ground, the shadows and the actors, which move together under the camera. */
export class OpenSceneNode extends Container implements OpenSceneLayer {
  private readonly mapLayer = this.addChild(new OpenMapLayer(DESIGN_RESOLUTION));
  private readonly shadowLayer = this.addChild(new Container());
  private readonly entityLayer = this.addChild(new Container());
  private readonly cameraMove = new Travel(({ x, y }) => this.updateCameraPos(x, y));

  /** Behind another screen, or under a fight. */
  get isHidden(): boolean {
    return this.onStage && !this.isShown;
  }

  /** Back to front. */
  get entities(): readonly DisplayObject[] {
    return this.entityLayer.children;
  }

  initScene(size: SizeData, scale: number, fitted: SizeData): void {
    this.resetMapLayerView(size, scale, fitted);
  }

  /** On a tall screen the scaled scene is wider than the stage: the camera takes only what can be seen. */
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

  /** Ignored while another move runs. */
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

  /** The actor that gets the shadow moves it and takes it away. */
  newShadowItem(little: boolean): SpriteNode {
    const shadow = this.shadowLayer.addChild(new SpriteNode());
    shadow.setAnthor(0.5, 0.5);
    shadow.updateTextureByUrl(little ? LITTLE_SHADOW_PATH_NAME : SHADOW_PATH_NAME);
    return shadow;
  }

  /** Above the tiles, beneath the shadows. */
  addChildToMapLayer(child: DisplayObject): void {
    this.mapLayer.addChild(child);
  }
}
