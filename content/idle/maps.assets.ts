/*
 * Paints one map per chapter and writes it in three forms: square tiles with a map file that
 * refers to them, a small overview map, and a cropped picture for the chapter list. All three are
 * cut from the same flattened painting, so they agree with each other. The job's settings are at
 * once the `MapLook` that the painter receives.
 */
import { type Canvas, createCanvas } from '@napi-rs/canvas';
import { draw } from '#content/art/canvas';
import { chapterMood } from '#content/art/landscape/index';
import { job, type Output } from '#content/build/assets';
import {
  LOGIC_TILE_PIXEL,
  MAP_TILE_PIXEL,
  MAPFLAG_MOVEABLE,
  type MapGridData,
  mapFilePath,
  minimapPath,
  TILE_FOLDER,
  TILE_GRID_LENGTH,
  tileNameOf,
  writeMapFile,
} from '#render/map/mapFile';
import { campaign } from './campaign.data';
import { MAP_HEIGHT, MAP_WIDTH, mapLayout } from './mapLayout';
import { type MapLook, paintMap } from './paintMap';

/**
 * The map's sides must be multiples of the tile size, since tiles are numbered with `COLUMNS` and
 * a fraction would spoil the numbers.
 */
const COLUMNS = MAP_WIDTH / MAP_TILE_PIXEL;
const ROWS = MAP_HEIGHT / MAP_TILE_PIXEL;
const MINIMAP_SCALE = 0.4;
const LIST_PICTURE = { width: 656, height: 296, zoom: 0.62 };

/**
 * Copies a painting's pixels to a new canvas. A painted canvas would replay all its strokes each time it is drawn from.
 */
function flattened(painting: Canvas): Canvas {
  const flat = createCanvas(painting.width, painting.height);
  flat.getContext('2d').putImageData(painting.getContext('2d').getImageData(0, 0, flat.width, flat.height), 0, 0);
  return flat;
}

function writeTiles(out: Output, mapId: number, painting: Canvas): void {
  // Tiles are numbered row by row. The tile names and the cells of the map file both come from
  // here, which keeps the references and the written images in step.
  const cellOf = (column: number, row: number): MapGridData => ({
    objRoot: mapId,
    ftImg: row * COLUMNS + column,
    flag: MAPFLAG_MOVEABLE,
  });
  for (let row = 0; row < ROWS; row++) {
    for (let column = 0; column < COLUMNS; column++) {
      const pixels = painting
        .getContext('2d')
        .getImageData(column * MAP_TILE_PIXEL, row * MAP_TILE_PIXEL, MAP_TILE_PIXEL, MAP_TILE_PIXEL);
      const tile = draw(MAP_TILE_PIXEL, MAP_TILE_PIXEL, (context) => context.putImageData(pixels, 0, 0));
      out.image(TILE_FOLDER + tileNameOf(cellOf(column, row)), tile);
    }
  }
  const width = MAP_WIDTH / LOGIC_TILE_PIXEL;
  const height = MAP_HEIGHT / LOGIC_TILE_PIXEL;
  // A logical cell is smaller than a tile, so each square of `TILE_GRID_LENGTH` by
  // `TILE_GRID_LENGTH` cells refers to the same image.
  const cells = Array.from({ length: width * height }, (_, index) =>
    cellOf(Math.floor((index % width) / TILE_GRID_LENGTH), Math.floor(index / width / TILE_GRID_LENGTH)),
  );
  out.file(mapFilePath(mapId), writeMapFile({ width, height, cells }));
}

function writeMap(out: Output, look: MapLook): void {
  const painting = flattened(paintMap(look));
  const scaled = (width: number, height: number, zoom: number, left = 0, top = 0) =>
    draw(width, height, (context) => {
      context.imageSmoothingQuality = 'high';
      context.scale(zoom, zoom);
      // The context is already scaled, so `left` and `top` are in pixels of the full map.
      context.drawImage(painting, -left, -top);
    });
  writeTiles(out, look.chapter, painting);
  out.image(minimapPath(look.chapter), scaled(MAP_WIDTH * MINIMAP_SCALE, MAP_HEIGHT * MINIMAP_SCALE, MINIMAP_SCALE));
  const { width, height, zoom } = LIST_PICTURE;
  const [gateX, gateY] = mapLayout(look.chapter).gate;
  // Centres the gate but keeps the crop on the map. The crop is about 1058 map pixels wide: a gate
  // at 1270 would start it at 741, which is cut to 734, and a gate at 522 would start it at -7,
  // which becomes 0.
  const left = Math.min(Math.max(gateX - width / zoom / 2, 0), MAP_WIDTH - width / zoom);
  const row = scaled(width, height, zoom, left, gateY - 330);
  out.image(`assets/unpack/ui/hangup/zz_bg_bj${look.chapter}.png`, row, { indexed: true });
}

export default campaign.map(({ city, enemy, trees }, index) =>
  job(`map ${index + 1}`, { chapter: index + 1, mood: chapterMood(index + 1), city, enemy, trees }, writeMap),
);
