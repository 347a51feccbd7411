import { Bitmap, Container, clock } from '#engine';
import { assign } from '#engine/assign';
import { loadTexture } from '#framework/res/loadTexture';
import { EResHttpItemType, EResHttpType } from '#framework/res/NResMgrConst';
import { ResMgr } from '#framework/res/ResMgr';
import { SpriteNode } from '#framework/res/SpriteNode';
import { type PosData, type SizeData, subtract } from '#framework/util/TwVector';
import { clampCamera, wantedTiles } from './camera';
import { LOGIC_TILE_PIXEL, MAP_TILE_PIXEL, TILE_GRID_LENGTH } from './mapFile';
import { OpenMapInfo } from './OpenMapInfo';

/** The ground of the world map: a coarse picture of the whole map, and detailed tiles around the camera on top. */
export class OpenMapLayer extends Container {
  private readonly mapInfo = new OpenMapInfo();
  private readonly minimap = this.addChild(new Bitmap());
  private minimapPath = '';
  private mapSize: SizeData = { width: 0, height: 0 };
  private cameraPos: PosData;
  private lastMove: PosData = { x: 0, y: 0 };
  private tileFolder = '';
  /** The columns and rows that currently have tiles, as text. */
  private tileRange = '';
  /** The visible tiles. The key is the row times the number of columns, plus the column. */
  private readonly tiles = new Map<number, SpriteNode>();
  private readonly spareTiles: SpriteNode[] = [];
  /** The pictures that this map has requested, and whether each has arrived. */
  private readonly texNamePool = new Map<string, boolean>();

  constructor(private cameraSize: SizeData) {
    super();
    this.cameraPos = { x: cameraSize.width / 2, y: cameraSize.height / 2 };
  }

  resetMapView(cameraSize: SizeData): void {
    this.cameraSize = cameraSize;
    this.drawSoon();
  }

  /**
   * Loads and shows a map. If the load fails, the current map stays. If another load starts before this one ends,
   * `callback` is not called.
   */
  syncInitMapInfo(mapPath: string, tileFolder: string, minimapPath: string, callback: (ok: boolean) => void): void {
    this.mapInfo.loadFromRemote(mapPath, (ok) => {
      if (ok) this.showNewMap(tileFolder, minimapPath);
      callback(ok);
    });
  }

  moveCamera(x: number, y: number): void {
    const centre = clampCamera({ x, y }, this.cameraSize, this.mapSize);
    this.lastMove = subtract(centre, this.cameraPos);
    this.cameraPos = centre;
    this.drawSoon();
  }

  private get perRow(): number {
    return Math.ceil(this.mapSize.width / MAP_TILE_PIXEL);
  }

  /** The layer's position that puts the camera's centre in the middle of the view. */
  getMapMovePos(): PosData {
    return subtract({ x: this.cameraSize.width / 2, y: this.cameraSize.height / 2 }, this.cameraPos);
  }

  getCurCameraPos(): PosData {
    return { ...this.cameraPos };
  }

  private showNewMap(tileFolder: string, minimapPath: string): void {
    const { mapInfo, cameraSize } = this;
    this.mapSize = { width: mapInfo.getWidth() * LOGIC_TILE_PIXEL, height: mapInfo.getHeight() * LOGIC_TILE_PIXEL };
    this.cameraPos = { x: cameraSize.width / 2, y: cameraSize.height / 2 };
    this.lastMove = { x: 0, y: 0 };
    this.tileFolder = tileFolder;
    this.tileRange = '';
    for (const key of [...this.tiles.keys()]) this.recycleTile(key);
    for (const path of this.texNamePool.keys()) ResMgr.gInst().clearOneRemoteRes(path);
    this.texNamePool.clear();
    this.loadMinimap(minimapPath);
  }

  private loadMinimap(path: string): void {
    const res = ResMgr.gInst();
    assign(this.minimap, { ...this.mapSize, texture: undefined });
    if (this.minimapPath) res.removeGameRemoteRes(this.minimapPath, this, true);
    this.minimapPath = path;
    res.showRemoteRes(path, EResHttpType.map, EResHttpItemType.mini, this, (texture) => {
      this.minimap.texture = texture;
    });
  }

  /** Updates the tiles with the next frame: once, no matter how often the camera moves until then. */
  private drawSoon(): void {
    clock.addTick(this.drawTiles, this);
    this.fillGaps();
  }

  private drawTiles(): void {
    // While another screen covers the map, the heroes march on, but new tiles can wait until the map is visible again.
    if (this.onStage && !this.isShown) return;
    clock.removeTick(this.drawTiles, this);
    const { columns, rows } = wantedTiles(this.cameraPos, this.lastMove, this.cameraSize, this.mapSize);
    const range = `${columns[0]}+${columns.length} ${rows[0]}+${rows.length}`;
    if (range === this.tileRange) return;
    this.tileRange = range;
    const { perRow } = this;
    const wanted = new Set(rows.flatMap((row) => columns.map((column) => row * perRow + column)));
    for (const key of [...this.tiles.keys()]) if (!wanted.has(key)) this.recycleTile(key);
    for (const key of wanted) {
      if (!this.tiles.has(key)) this.tiles.set(key, this.newTile(key % perRow, Math.floor(key / perRow)));
    }
    this.fillGaps();
  }

  /**
   * Shows the coarse picture only while a tile in sight is missing. Otherwise every frame would draw the whole ground
   * twice.
   */
  private fillGaps(): void {
    const { columns, rows } = wantedTiles(this.cameraPos, { x: 0, y: 0 }, this.cameraSize, this.mapSize);
    this.minimap.visible = rows.some((row) =>
      columns.some((column) => !this.tiles.get(row * this.perRow + column)?.texture),
    );
  }

  private newTile(column: number, row: number): SpriteNode {
    const tile = this.spareTiles.pop() ?? new SpriteNode();
    const path = this.tileFolder + this.mapInfo.getTileName(column * TILE_GRID_LENGTH, row * TILE_GRID_LENGTH);
    assign(tile, { x: column * MAP_TILE_PIXEL, y: row * MAP_TILE_PIXEL, preTextureName: path });
    if (!this.texNamePool.has(path)) this.texNamePool.set(path, false);
    ResMgr.gInst().showRemoteRes(path, EResHttpType.map, EResHttpItemType.tile, tile, (texture) => {
      loadTexture(tile, this.texNamePool, texture, path);
      this.fillGaps();
    });
    return this.addChildAt(tile, 1);
  }

  private recycleTile(key: number): void {
    const tile = this.tiles.get(key);
    if (!tile) return;
    const path = tile.preTextureName || tile.textureName;
    if (path) ResMgr.gInst().removeGameRemoteRes(path, tile);
    tile.resetTexStatus();
    tile.removeFromParent();
    this.tiles.delete(key);
    this.spareTiles.push(tile);
  }
}
