import { Bitmap, Container } from '#engine';
import { assign } from '#engine/assign';
import { EResHttpItemType, EResHttpType } from '#framework/res/NResMgrConst';
import { ResMgr } from '#framework/res/ResMgr';
import { MAP, OVERVIEW, TILE, TILE_COLUMNS, tilePath, tilesIn } from '../../paintings';

/** A picture of the map. It keeps its file loaded while the picture is shown. */
class Piece extends Bitmap {
  private path: string | undefined;

  load(path: string, kind: EResHttpItemType): void {
    this.path = path;
    ResMgr.gInst().showRemoteRes(path, EResHttpType.map, kind, this, (texture) => {
      this.texture = texture;
    });
  }

  release(): void {
    if (this.path) ResMgr.gInst().removeGameRemoteRes(this.path, this);
    this.path = this.texture = undefined;
  }
}

/** The map's ground: a coarse picture of the whole map, covered by detailed tiles where the player looks. */
export class MapTiles extends Container {
  private readonly overview = this.addChild(assign(new Piece(), MAP));
  private readonly shown = new Map<number, Piece>();
  private readonly spare: Piece[] = [];

  constructor() {
    super();
    this.overview.load(OVERVIEW, EResHttpItemType.mini);
  }

  /** Loads the tiles for the visible part of the map, and releases the others. */
  look(x: number, y: number, width: number, height: number): void {
    const wanted = tilesIn(x, y, width, height);
    for (const [index, tile] of this.shown) {
      if (wanted.includes(index)) continue;
      tile.release();
      tile.removeFromParent();
      this.shown.delete(index);
      this.spare.push(tile);
    }
    for (const index of wanted) {
      if (this.shown.has(index)) continue;
      const tile = this.addChild(this.spare.pop() ?? new Piece());
      tile.x = (index % TILE_COLUMNS) * TILE;
      tile.y = Math.floor(index / TILE_COLUMNS) * TILE;
      this.shown.set(index, tile);
      tile.load(tilePath(index), EResHttpItemType.tile);
    }
  }

  release(): void {
    for (const piece of [this.overview, ...this.shown.values()]) piece.release();
  }
}
