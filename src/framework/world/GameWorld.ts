import { Bitmap, Container, type DisplayObject, loader, stage } from '#engine';
import { assign } from '#engine/assign';
import { NetMgr } from '#net/NetMgr';
import { GameConfig } from '../config/GameConfig';
import type { PosData, SizeData } from '../util/TwVector';
import { lookAround } from '../view/lookAround';
import { ViewMgr } from '../view/ViewMgr';
import { DESIGN_RESOLUTION, EGameFixType, type Fit, fixViewport } from './fit';

/** The layer of the world map. */
export interface OpenSceneLayer extends Container {
  initScene(size: SizeData, scale: number, fitted: SizeData): void;
  resetMapLayerView(size: SizeData, scale: number, fitted: SizeData): void;
  /**
   * Converts a point on the map to a position in the area that the game's layers fill. Returns undefined if there is no
   * map.
   */
  convertMapLayerToWorld(point: PosData): PosData | undefined;
}

/** The layer of the fight replay. */
export interface RoundFightLayer extends Container {
  initFight(width: number, height: number): void;
  resetView(width: number, height: number): void;
}

const MIN_FILL_WIDTH = 220;

const near = (a: number, b: number) => Math.abs(a - b) < 0.01;

/**
 * The pictures around the layers. They cover most of a wide window, so a tap on them counts as one on the mask of the
 * dialog in front.
 */
class Surroundings extends Container {
  protected override pickContent(x: number, y: number): DisplayObject | undefined {
    const fill = super.pickContent(x, y);
    return fill && (ViewMgr.gInst().backdrop ?? fill);
  }
}

/**
 * The root of everything on the screen: the layers, scaled to fit the stage, and the pictures that fill the space
 * around them.
 */
export class GameWorld extends Container {
  static fit: Fit = fixViewport(DESIGN_RESOLUTION.width, DESIGN_RESOLUTION.height, GameConfig.gameFixType);
  private static world: GameWorld | undefined;

  private readonly openSceneSlot = this.addChild(new Container());
  private readonly roundFightSlot = this.addChild(new Container());
  private readonly viewNode = this.addChild(new Container());
  private readonly fills = this.addChild(new Surroundings());
  private openScene: OpenSceneLayer | undefined;
  private roundFight: RoundFightLayer | undefined;

  static get instance(): GameWorld {
    GameWorld.world ??= new GameWorld();
    return GameWorld.world;
  }

  /** The size of the window in logical pixels, in which views lay themselves out. */
  static get winWidth(): number {
    return GameWorld.fit.winWidth;
  }

  static get winHeight(): number {
    return GameWorld.fit.winHeight;
  }

  /** The scale that makes a background of the design size cover the whole window. */
  static get reverseUiScale(): number {
    return GameWorld.fit.reverseUiScale;
  }

  static get isEqualWidth(): boolean {
    return near(GameWorld.winWidth, DESIGN_RESOLUTION.width);
  }

  static get isEqualHeight(): boolean {
    return near(GameWorld.winHeight, DESIGN_RESOLUTION.height);
  }

  /** Converts a position on the stage to one in the layer of the views. */
  static convertWorldToViewPos({ x, y }: PosData): PosData {
    const { stageOrigX, stageOrigY, uiScale } = GameWorld.fit;
    return { x: (x - stageOrigX) / uiScale, y: (y - stageOrigY) / uiScale };
  }

  /** Converts a point on the world map to a position on the stage. Undefined if there is no map. */
  static convertOpenToWorldPos(point: PosData): PosData | undefined {
    const fitted = GameWorld.instance.openScene?.convertMapLayerToWorld(point);
    return fitted && { x: fitted.x + GameWorld.fit.stageOrigX, y: fitted.y + GameWorld.fit.stageOrigY };
  }

  /**
   * Fits the layers to the stage now, and whenever its size changes. Call this when the group "preload" has loaded,
   * which contains the pictures around the layers.
   */
  startEnterWorld(): void {
    stage.on('resize', this.fixWinFormResize, this);
    ViewMgr.gInst().initMgr(this.viewNode);
    NetMgr.gInst().lookAround = lookAround;
    this.fixWinFormResize();
  }

  /** Adds the world map's layer. It comes with the features, which load later. */
  setOpenScene(layer: OpenSceneLayer): void {
    this.openScene = this.openSceneSlot.addChild(layer);
    this.placeLayers();
    layer.initScene(...this.openSceneSizes());
  }

  setRoundFight(layer: RoundFightLayer): void {
    this.roundFight = this.roundFightSlot.addChild(layer);
    this.placeLayers();
    layer.initFight(GameWorld.winWidth, GameWorld.winHeight);
  }

  /** Stops drawing the world map while a fight covers all of it. */
  setOpenSceneCovered(covered: boolean): void {
    this.openSceneSlot.visible = !covered;
  }

  private fixWinFormResize(): void {
    GameWorld.fit = fixViewport(stage.width, stage.height, GameConfig.gameFixType);
    const { winWidth, winHeight } = GameWorld.fit;
    this.placeLayers();
    this.fixStageBg();
    ViewMgr.gInst().resizeAllShowUi(winWidth, winHeight);
    this.roundFight?.resetView(winWidth, winHeight);
    this.openScene?.resetMapLayerView(...this.openSceneSizes());
  }

  private openSceneSizes(): [size: SizeData, scale: number, fitted: SizeData] {
    const { openSceneScale, fixStageWidth, fixStageHeight } = GameWorld.fit;
    return [{ ...DESIGN_RESOLUTION }, openSceneScale, { width: fixStageWidth, height: fixStageHeight }];
  }

  private placeLayers(): void {
    const { stageOrigX: x, stageOrigY: y, uiScale, openSceneScale } = GameWorld.fit;
    if (this.openScene) assign(this.openScene, { x, y, scale: openSceneScale });
    if (this.roundFight) assign(this.roundFight, { x, y, scale: uiScale });
    assign(this.viewNode, { x, y, scale: uiScale });
  }

  /**
   * Fills the space around the layers with pictures. They also cover what a layer draws outside its area, and take the
   * taps there.
   */
  private fixStageBg(): void {
    const { stageOrigX, stageOrigY, fixStageWidth, fixStageHeight, stageHeight } = GameWorld.fit;
    const add = (key: string, props: Partial<Bitmap>) =>
      this.fills.addChild(Object.assign(assign(new Bitmap(loader.getTexture(key)), { touchable: true }), props));
    this.fills.removeChildren();
    if (GameConfig.gameFixType === EGameFixType.auto) return;

    const width = Math.max(MIN_FILL_WIDTH, stageOrigX);
    const height = Math.max(DESIGN_RESOLUTION.height, stageHeight);
    const side: Partial<Bitmap> = { grid: [2, 0, 2, 1280], width, height, anchorX: width };
    add('loginfixbg_jpg', { ...side, x: stageOrigX });
    add('loginfixbg_jpg', { ...side, x: stageOrigX + fixStageWidth, scaleX: -1 });
    stage.screen?.surround(this.fills, stageOrigX, fixStageWidth);
    if (stageOrigY === 0) return;

    const band: Partial<Bitmap> = { grid: [2, 2, 2, 2], width: fixStageWidth, height: stageOrigY };
    add('fixbg', band);
    add('fixbg', { ...band, y: stageOrigY + fixStageHeight });
  }
}
