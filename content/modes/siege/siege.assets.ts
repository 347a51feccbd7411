/*
 * Builds the pictures of the siege mode as a list of jobs and effects. The map job receives the
 * cities and roads as coordinates, paints the land once and cuts both the tiles and the smaller
 * copies from that one painting. The other jobs draw small signs into a shared sheet, or write
 * badges, a scene and posters as separate images. Colours, text tones and signs are parallel lists
 * with the realm's number as their index, where 0 stands for a city without a holder.
 */
import { draw } from '#content/art/canvas';
import { at, effect, embers, flames, flat, glow, swirl } from '#content/art/effect/index';
import { icon } from '#content/art/icon';
import * as land from '#content/art/landscape/index';
import { wordArt } from '#content/art/wordArt';
import { job, type Output } from '#content/build/assets';
import { type Poster, poster } from '#content/kit/poster';
import { recipeOf } from '#content/kit/recipeOf';
import { numbers } from '#framework/util/numbers';
import * as art from '#modes/siege/paintings';
import { REALM_NAMES, REALMS } from '#modes/siege/SiegeConst';
import { CITIES, ROADS } from './cities.data';
import * as emblems from './emblems';
import { type Geography, paintMap } from './paintMap';

const { MAP, TILE, TILE_COLUMNS, SiegeEffect, PASS_PICTURES } = art;
/**
 * Applies to both sides of the map, so the overview has 0.09 of its pixels.
 */
const OVERVIEW_SCALE = 0.3;
const GOLD = '#f6d070';

/** The colours of the realms. The first is for cities that nobody holds. */
const COLORS = ['#8a8680', '#c8321f', '#2f8f4f', '#e08a1c', '#7a4fa3'];
/**
 * Must keep the order of `COLORS`: realm 2, for example, has a green flag and a green name.
 */
const TONES = ['silver', 'red', 'green', 'orange', 'purple'] as const;
/**
 * One character for each entry of `COLORS`. `charAt` gives an empty string past the end, so a new
 * realm without a sign here would get a blank flag and not an error.
 */
const SIGNS = '空朱青玄白';
/** The Chinese character for each city type, from 1. */
const GRADES = ' 都州郡县';

/**
 * Each entry is a glyph and the colour of its medallion. The key becomes part of the picture's
 * name, `gc_btn_map` for instance, so renaming a key renames the picture. `as const` keeps the
 * pairs as tuples and the glyph names as literals.
 */
const BUTTONS = {
  map: ['treasure-map', '#2c8060'],
  pass: ['tied-scroll', '#8c1f1a'],
  shop: ['abacus', '#a06818'],
  rank: ['stone-tablet', '#6a3890'],
  chat: ['teapot', '#28508c'],
  threshold: ['temple-gate', '#5c4030'],
  notice: ['scroll-unfurled', '#286c78'],
  reward: ['open-treasure-chest', '#c04020'],
} as const;

const flagOf = (realm: number) => emblems.flag(COLORS[realm] ?? '', SIGNS.charAt(realm));

function writeMap(out: Output, geography: Geography): void {
  // A painted canvas replays all its strokes whenever it is copied. So the tiles are cut from a copy of its pixels.
  const pixels = paintMap(geography).getContext('2d').getImageData(0, 0, MAP.width, MAP.height);
  const flattened = draw(MAP.width, MAP.height, (context) => context.putImageData(pixels, 0, 0));
  // Tiles are numbered row by row. If there were 4 columns, index 9 would be column 1 of row 2.
  for (const index of art.tilesIn(0, 0, MAP.width, MAP.height)) {
    const x = (index % TILE_COLUMNS) * TILE;
    const y = Math.floor(index / TILE_COLUMNS) * TILE;
    // The last column and row are cut to what is left of the map, so no tile has an empty margin.
    const size = [Math.min(TILE, MAP.width - x), Math.min(TILE, MAP.height - y)] as const;
    const piece = flattened.getContext('2d').getImageData(x, y, ...size);
    out.image(
      art.tilePath(index),
      draw(...size, (context) => context.putImageData(piece, 0, 0)),
    );
  }
  // Both smaller maps are reduced from the flattened copy, which spares a second painting and
  // keeps them in step with the tiles. The canvas needs whole pixels and is rounded, while the
  // picture is drawn at its exact scaled size.
  const scaled = (zoom: number) =>
    draw(Math.round(MAP.width * zoom), Math.round(MAP.height * zoom), (context) => {
      context.imageSmoothingQuality = 'high';
      context.drawImage(flattened, 0, 0, MAP.width * zoom, MAP.height * zoom);
    });
  out.image(art.OVERVIEW, scaled(OVERVIEW_SCALE));
  // The small map is stored with 1.5 times the pixels per side that its scale alone would give.
  out.image(art.sourceOf(art.SMALL_MAP), scaled(art.SMALL_MAP_SCALE * 1.5));
}

const sites = CITIES.map(([, , x, y]): land.Point => [x, y]);
/**
 * City ids count from 1. An id outside the list gives the upper left corner and no error, so a
 * road that runs there points to a wrong id in the roads.
 */
const siteOf = (id: number): land.Point => sites[id - 1] ?? [0, 0];

/**
 * The path serves both as the name of the job and as the place where the poster is written, so no
 * two posters may share one.
 */
const posterJob = (source: string, look: Poster) => job(source, look, (out) => out.image(source, poster(look)));
/**
 * The look that the three pass banners share. They spread it first, so a field written after it
 * would win.
 */
const HEGEMON = { mood: 'fire', color: '#8c1f1a', puppet: recipeOf('曹操') } as const;

/**
 * Road ends are turned from ids into coordinates here, so that `writeMap` and the painting need no
 * knowledge of ids.
 */
export default [
  job('siege/map', { sites, roads: ROADS.map(([from, to]) => [siteOf(from), siteOf(to)] as const) }, writeMap),

  job('siege/sheet', null, (out) => {
    // A name that occurs twice would silently replace the earlier picture. City pictures begin at
    // type 0, the camp, but grade badges at 1, because `GRADES` has only a blank at 0. Flags and
    // towns are made for realm 0 too, since cities can be without a holder.
    const pictures = Object.fromEntries([
      ...numbers(0, 4).map((type) => [art.cityPicture(type), emblems.city(type)]),
      ...numbers(1, 4).map((type) => [art.gradeBadge(type), emblems.seal(GRADES.charAt(type), '#3a2620', 28)]),
      ...COLORS.map((_, realm) => [art.realmFlag(realm), flagOf(realm)]),
      ...COLORS.map((color, realm) => [art.realmTown(realm), emblems.town(color)]),
      ...REALMS.map((realm) => [
        art.realmNameArt(realm),
        wordArt(REALM_NAMES[realm] ?? '', { size: 32, tone: TONES[realm] }),
      ]),
      ...Object.entries(BUTTONS).map(([name, [glyph, medallion]]) => [
        `gc_btn_${name}`,
        icon(glyph, { color: GOLD, medallion, size: 80 }),
      ]),
      ['gc_icon_gh01', emblems.town('#a9a08a')],
      ['gc_icon_gh02', emblems.town('#e6b422')],
      ['gc_icon_mark', emblems.mark()],
      ['gc_icon_team', emblems.seal('我', '#28508c', 32)],
      ['gc_icon_troops', icon('crossed-swords', { color: GOLD, size: 28 })],
    ]);
    out.sheet('assets/ui/siege', pictures, { density: 2 });
  }),

  job('siege/badges', null, (out) => {
    // These are the same signs and colours as on the flags, written as separate images with the
    // realm's number as the file name.
    for (const realm of REALMS)
      out.image(`assets/icon/siege/${realm}.png`, emblems.seal(SIGNS.charAt(realm), COLORS[realm] ?? '', 36));
    out.image(PASS_PICTURES.badges[0], icon('siege-ram', { medallion: '#5c5650', color: '#d0d4d8' }));
    out.image(PASS_PICTURES.badges[1], icon('siege-ram', { medallion: '#8c1f1a' }));
  }),

  job('siege/scene', null, (out) => {
    const scene = { width: 720, height: 1376, mood: 'dusk', seed: 'siege', horizon: 0.24, front: 'field' } as const;
    out.image(art.sourceOf(art.CITY_SCENE), land.landscape({ ...scene, density: 1.25 }));
  }),

  posterJob(PASS_PICTURES.levelBanner, { ...HEGEMON, title: '霸业之证' }),
  posterJob(PASS_PICTURES.taskBanner, { ...HEGEMON, title: '攻城任务', emblem: 'siege-ram' }),
  posterJob(PASS_PICTURES.offerBanner, {
    ...HEGEMON,
    size: [592, 220],
    title: '进阶霸业',
    lines: ['魏武曹操 随令而来'],
  }),
  posterJob(art.sourceOf(art.ACTIVITY_BANNER), {
    size: [584, 180],
    title: '犒赏三军',
    lines: ['攻城拔寨 论功行赏'],
    mood: 'autumn',
    color: '#a06818',
    puppet: recipeOf('张飞'),
  }),

  effect(SiegeEffect.attack, [flat(glow('#ff3820', 140), 0.4), flat(swirl('#ff5030', 124), 0.4)], { rate: 10 }),
  effect(SiegeEffect.smallAttack, [glow('#ff3820', 40), swirl('#ff5030', 32)], { rate: 10 }),
  effect(
    SiegeEffect.battle,
    [
      at(-56, -14, flames('#ff7a20', 44, 76)),
      at(52, -6, flames('#ff7a20', 36, 60)),
      at(0, -30, embers('#ffd060', 150, 120)),
    ],
    { rate: 12 },
  ),
];
