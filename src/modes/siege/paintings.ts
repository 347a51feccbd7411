/** The pictures of the siege. Paths that don't begin with "assets/" are below "assets/ui/". */
import { sourceOf } from '#framework/res/paths';
import { numbers } from '#framework/util/numbers';

export { sourceOf };

export const SIEGE_SHEET = 'siege.json';

/** The background of a city's window. */
export const CITY_SCENE = 'siege/gc_bg_1.jpg';
export const SMALL_MAP = 'siege/gc_bg_xdt.jpg';
export const ACTIVITY_BANNER = 'siege/sm_bg_hy.webp';
export const PASS_PICTURES = {
  levelBanner: sourceOf('zhanling/by_bg_zl.webp'),
  taskBanner: sourceOf('zhanling/by_bg_sl.webp'),
  offerBanner: sourceOf('zhanling/by_bg_jinjie.webp'),
  badges: [sourceOf('zhanling/by_icon_lp1.webp'), sourceOf('zhanling/by_icon_lp2.webp')],
} as const;

export const MAP = { width: 1899, height: 1688 };
export const TILE = 128;
export const TILE_COLUMNS = Math.ceil(MAP.width / TILE);
export const SMALL_MAP_SCALE = 584 / MAP.width;
export const OVERVIEW = 'assets/unpack/hgminimap/gcz.jpg';
export const tilePath = (index: number) => `assets/map/Objects/gcz/${String(index + 1).padStart(5, '0')}.jpg` as const;

/** The numbers of the tiles that a rectangle of the map touches. The tiles are counted row by row. */
export function tilesIn(x: number, y: number, width: number, height: number): number[] {
  const span = (from: number, length: number, limit: number) =>
    numbers(Math.floor(Math.max(0, from) / TILE), Math.ceil(Math.min(limit, from + length) / TILE) - 1);
  const columns = span(x, width, MAP.width);
  return span(y, height, MAP.height).flatMap((row) => columns.map((column) => row * TILE_COLUMNS + column));
}

export const SiegeEffect = { battle: 1000323, attack: 1000324, smallAttack: 1000328 } as const;

const byRealm =
  (none: string, ...pictures: string[]) =>
  (realm: number) =>
    pictures[realm - 1] ?? none;

export const realmFlag = byRealm('gc_icon_mr5', 'gc_icon_hs1', 'gc_icon_ls2', 'gc_icon_cs3', 'gc_icon_zs4');
export const realmNameArt = byRealm('', 'gc_art_1zq', 'gc_art_1ql', 'gc_art_1xw', 'gc_art_1bh');
export const realmTown = byRealm('gc_icon_5hui', 'gc_icon_4c', 'gc_icon_1lv', 'gc_icon_3h', 'gc_icon_2zi');

export const cityPicture = (type: number) => `ct${type}`;
/** The badge of a city's grade. The best grade is 1, but the best badge has the highest number. */
export const gradeBadge = (type: number) => `gc_art_dj${5 - type}`;
