import { report } from '#engine';
import { ResMgr } from '#framework/res/ResMgr';
import { type MapGrid, type MapGridData, readMapFile, tileNameOf } from './mapFile';

/** The grid of the current map. It is only replaced once another map has loaded completely. */
export class OpenMapInfo {
  private grid: MapGrid = { width: 0, height: 0, cells: [] };
  private latestLoad: object | undefined;

  /** Loads a map's grid. If another load starts before this one ends, `callback` is not called. */
  loadFromRemote(path: string, callback: (ok: boolean) => void): void {
    const load = {};
    this.latestLoad = load;
    ResMgr.gInst().loadUrlRes(path, 'bytes', (data) => {
      ResMgr.gInst().destroyRes(path, true);
      if (this.latestLoad === load) callback(data !== undefined && this.loadFromByte(new Uint8Array(data)));
    });
  }

  loadFromByte(bytes: Uint8Array): boolean {
    try {
      this.grid = readMapFile(bytes);
      return true;
    } catch (error) {
      report('A map file is corrupt', error);
      return false;
    }
  }

  /** The map's width in cells. */
  getWidth(): number {
    return this.grid.width;
  }

  getHeight(): number {
    return this.grid.height;
  }

  /** The picture of a cell, or "" outside the map. */
  getTileName(x: number, y: number): string {
    const cell = this.getGridInfo(x, y);
    return cell ? tileNameOf(cell) : '';
  }

  getGridInfo(x: number, y: number): MapGridData | undefined {
    const { width, cells } = this.grid;
    return x >= 0 && x < width ? cells[y * width + x] : undefined;
  }
}
