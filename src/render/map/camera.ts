import type { PosData, SizeData } from '#framework/util/TwVector';
import { MAP_TILE_PIXEL } from './mapFile';

function clampAxis(centre: number, view: number, map: number): number {
  return centre < view / 2 ? view / 2 : Math.min(centre, map - view / 2);
}

/** Moves the camera's centre as little as needed to keep the view inside the map. */
export const clampCamera = ({ x, y }: PosData, view: SizeData, map: SizeData): PosData => ({
  x: clampAxis(x, view.width, map.width),
  y: clampAxis(y, view.height, map.height),
});

function tilesOnAxis(centre: number, moved: number, view: number, map: number): number[] {
  const from = Math.max(centre - view / 2 - (moved < 0 ? MAP_TILE_PIXEL : 0), 0);
  const to = Math.min(centre + view / 2 + (moved > 0 ? MAP_TILE_PIXEL : 0), map);
  const first = Math.floor(from / MAP_TILE_PIXEL);
  return Array.from({ length: Math.ceil(to / MAP_TILE_PIXEL) - first }, (_, index) => first + index);
}

/** The tiles in view, and one more column or row in the direction in which the camera last moved. */
export function wantedTiles(centre: PosData, moved: PosData, view: SizeData, map: SizeData) {
  return {
    columns: tilesOnAxis(centre.x, moved.x, view.width, map.width),
    rows: tilesOnAxis(centre.y, moved.y, view.height, map.height),
  };
}
