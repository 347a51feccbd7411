import { unzipSync, zipSync } from 'fflate';

/** The side length of a cell, in map pixels. */
export const LOGIC_TILE_PIXEL = 32;
/** The side length of a tile, in map pixels. */
export const MAP_TILE_PIXEL = 128;
/** The side length of a tile, in cells. The tile's top left cell names its picture. */
export const TILE_GRID_LENGTH = 4;

export const MAPFLAG_MOVEABLE = 0x8000;

export const TILE_FOLDER = 'assets/map/Objects/';
export const mapFilePath = (mapId: number) => `assets/map/${mapId}.jmap`;
export const minimapPath = (mapId: number) => `assets/unpack/hgminimap/minimap${mapId}.jpg`;

/** The part of a cell's record that the client reads. */
export interface MapGridData {
  /** The number of the folder with the tile's picture. */
  objRoot: number;
  /** The number of the tile's picture in its folder. */
  ftImg: number;
  flag: number;
}

/** A map's cells, row by row from the top, each row from the left. */
export interface MapGrid {
  width: number;
  height: number;
  cells: MapGridData[];
}

// A map file is a header, followed by a zip archive with one entry that contains the cell records. All numbers are
// little-endian.
const HEADER = { size: 52, version: 0, width: 4, height: 8, dataSize: 16 } as const;
const RECORD = { size: 14, ftImg: 2, flag: 4, objRoot: 6 } as const;
const ENTRY = 'griddata';

const viewOf = (bytes: Uint8Array) => new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);

export const tileNameOf = ({ objRoot, ftImg }: MapGridData): string =>
  `${String(objRoot).padStart(3, '0')}/${String(ftImg).padStart(5, '0')}.jpg`;

/** Reads a map file. Throws if the file is cut short or its archive is damaged. */
export function readMapFile(bytes: Uint8Array): MapGrid {
  const header = viewOf(bytes);
  const width = header.getInt32(HEADER.width, true);
  const height = header.getInt32(HEADER.height, true);
  const entry = unzipSync(bytes.subarray(HEADER.size))[ENTRY];
  if (!entry || width < 0 || height < 0 || entry.length < width * height * RECORD.size) {
    throw new Error(`The file does not hold ${width} x ${height} cells`);
  }
  const records = viewOf(entry);
  const cells = Array.from({ length: width * height }, (_, index) => {
    const at = index * RECORD.size;
    return {
      ftImg: records.getUint16(at + RECORD.ftImg, true),
      flag: records.getUint16(at + RECORD.flag, true),
      objRoot: records.getInt8(at + RECORD.objRoot),
    };
  });
  return { width, height, cells };
}

export function writeMapFile({ width, height, cells }: MapGrid): Uint8Array {
  const entry = new Uint8Array(cells.length * RECORD.size);
  const records = viewOf(entry);
  for (const [index, { ftImg, flag, objRoot }] of cells.entries()) {
    const at = index * RECORD.size;
    records.setUint16(at + RECORD.ftImg, ftImg, true);
    records.setUint16(at + RECORD.flag, flag, true);
    records.setInt8(at + RECORD.objRoot, objRoot);
  }
  // With a fixed date, the same map always gives the same bytes.
  const archive = zipSync({ [ENTRY]: entry }, { mtime: new Date(2000, 0, 1) });
  const file = new Uint8Array(HEADER.size + archive.length);
  const header = viewOf(file);
  header.setUint32(HEADER.version, 1, true);
  header.setInt32(HEADER.width, width, true);
  header.setInt32(HEADER.height, height, true);
  header.setUint32(HEADER.dataSize, archive.length, true);
  file.set(archive, HEADER.size);
  return file;
}
