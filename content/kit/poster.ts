/** Banners and posters for offers: puppets and goods in front of a lit landscape, with a few brushed words. */
import { type Context, draw, linear } from '#content/art/canvas';
import { glint } from '#content/art/effect/strokes';
import { glyph } from '#content/art/icon';
import * as land from '#content/art/landscape/index';
import { fretCorner, goldEdge, rays } from '#content/art/ornament';
import { darken, withAlpha } from '#content/art/palette';
import type { Recipe } from '#content/art/puppet/recipe';
import { fillShape, inCorners, inside, rounded } from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import { casket, coins, ingot } from '#content/items/objects';
import { figure } from '#content/shop/figures';

export const POSTER_DENSITY = 1.5;

export interface Poster {
  /** The size; 672 x 220 when absent, as at the top of a hub page. */
  size?: readonly [width: number, height: number];
  title: string;
  /** Smaller text under the title. */
  lines?: readonly string[];
  mood: land.MoodName;
  /** The colour of the veil behind the words, and of the casket. */
  color: string;
  /** The puppet on the left. */
  puppet: Recipe;
  /** A glyph that floats beside the puppet, instead of the casket and the ingots. */
  emblem?: string;
}

/** Scales a painter of a 100-unit square to `size` and centres it on (x, y). */
const put = (context: Context, paint: (context: Context) => void, x: number, y: number, size: number) =>
  land.placed(context, x - size / 2, y - size / 2, size / 100, () => paint(context));

/** A heap of `count` ingots on the origin, at most about 150 wide. */
export function ingotHeap(context: Context, count: number): void {
  // biome-ignore format: places
  const places = [[0, -22], [-42, -18], [42, -18], [-21, -46], [21, -46], [0, -72]] as const;
  for (const [x, y] of places.slice(0, count).sort((a, b) => a[1] - b[1])) put(context, ingot('#f6c02c'), x, y, 64);
}

export function hoard(context: Context, color: string): void {
  put(context, casket(color), 0, -56, 124);
  put(context, coins('#e0a040'), 62, -18, 48);
  land.placed(context, -44, 4, 0.66, () => ingotHeap(context, 5));
}

export function poster({ size = [672, 220], title, lines = [], mood, color, puppet, emblem }: Poster) {
  const [width, height] = size;
  const paint = (context: Context) => {
    const scenery = land.landscape({
      width,
      height,
      mood,
      seed: title,
      horizon: 0.8,
      front: 'field',
      density: POSTER_DENSITY,
    });
    context.drawImage(scenery, 0, 0, width, height);
    const veil = [0, 0, 0.75, 0.9, 0.92].map((alpha) => withAlpha(darken(color, 0.35), alpha));
    fillShape(context, rounded(0, 0, width, height, 0), linear(context, 0, 0, width, 0, veil));
    land.wash(context, [124, height * 0.5], [190, height * 0.8], '#fff0c0', 0.9);
    rays(context, 124, height * 0.45, 260, '#fffbe8', 0.4);
    const tall = Math.max(290, height * 0.98);
    figure(context, puppet, 104, tall + 10, tall);
    if (emblem) glyph(context, emblem, 228, height - 62, 96);
    else land.placed(context, 232, height - 12, 0.8, () => hoard(context, color));
    for (const [x, y, radius] of [
      [196, 40, 7],
      [258, 76, 11],
      [36, 60, 6],
    ] as const)
      glint(context, x, y, radius, '#ffe9a8');
    const x = (width + 272) / 2;
    const top = height * 0.27;
    lettering(context, title, x, top, { size: Math.min(68, (width - 310) / title.length) });
    for (const [index, line] of lines.entries()) {
      lettering(context, line, x, top + 60 + index * 38, {
        size: Math.min(28, (width - 310) / line.length),
        tone: 'silver',
        face: /\d/.test(line) ? 'heavy' : 'brush',
      });
    }
  };
  const frame = rounded(2, 2, width - 4, height - 4, 10);
  return draw(
    width,
    height,
    (context) => {
      inside(context, frame, () => paint(context));
      goldEdge(context, frame, 0, height, 3);
      inCorners(context, width, height, () => fretCorner(context, 8, 8, 24));
    },
    POSTER_DENSITY,
  );
}
