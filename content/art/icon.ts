import { createRequire } from 'node:module';
import type { Canvas, Path2D } from '@napi-rs/canvas';
import { type Context, draw, isolated, linear, radial } from './canvas';
import { cloud, EDGE, fretCorner, goldEdge, lacquer, rays } from './ornament';
import { darken, lighten, mix, palette, withAlpha } from './palette';
import { disc, dropShadow, fillShape, inCorners, innerShadow, inside, outline, rounded, strokeShape } from './shapes';

/** The colour of each quality, from 0: white, green, blue, purple, orange, red, golden. */
export const QUALITY_COLORS = ['#8f8a80', '#3f9450', '#3377c2', '#8c4cc0', '#e0801c', '#cc3028', '#e6b422'];
const GLYPH_BOX = 512;
/** The colour of shadows. It is warm, as under a lamp. */
const SHADE = '#4a1c10';

function glyphShape(name: string): Path2D {
  const set: { icons: Record<string, { body: string }> } = createRequire(import.meta.url)(
    '@iconify-json/game-icons/icons.json',
  );
  const data = set.icons[name]?.body.match(/ d="([^"]+)"/)?.[1];
  if (!data) throw new Error(`The icon set has no glyph "${name}"`);
  return outline(data);
}

/** Paints a glyph of the icon set centred on (x, y), shaded and outlined. Two colours blend from top to bottom. */
export function glyph(
  context: Context,
  name: string,
  x: number,
  y: number,
  size: number,
  color: string | readonly [string, string] = palette.gold,
): void {
  const shape = glyphShape(name);
  const [top, bottom] = typeof color === 'string' ? [color, color] : color;
  const shifted = (by: number, paint: () => void) =>
    isolated(context, () => {
      context.translate(by * 0.6, by);
      paint();
    });
  isolated(context, () => {
    context.translate(x - size / 2, y - size / 2);
    context.scale(size / GLYPH_BOX, size / GLYPH_BOX);
    shifted(14, () => strokeShape(context, shape, withAlpha('#140804', 0.35), 36));
    strokeShape(context, shape, darken(bottom, 0.82), 32);
    fillShape(context, shape, lighten(top, 0.8));
    // A light glyph lies below. The shaded one is painted a little to its lower right, so the upper left edge looks
    // lit.
    const shades = [
      lighten(top, 0.65),
      lighten(top, 0.12),
      mix(mix(top, bottom, 0.8), SHADE, 0.16),
      mix(bottom, SHADE, 0.6),
    ];
    inside(context, shape, () => {
      shifted(9, () => fillShape(context, shape, linear(context, 150, 40, 360, 480, shades)));
    });
  });
}

/** Paints the framed square on which an item lies, in the colour of its quality (0 to 6). */
export function qualityGround(context: Context, size: number, quality: number): void {
  const color = QUALITY_COLORS[quality];
  if (!color) throw new Error(`There is no quality ${quality}`);
  isolated(context, () => {
    context.scale(size / 100, size / 100);
    const frame = rounded(3.5, 3.5, 93, 93, 8);
    fillShape(
      context,
      frame,
      radial(context, 50, 46, 68, [lighten(color, 0.3), darken(color, 0.15), darken(color, 0.6)]),
    );
    inside(context, frame, () => {
      if (quality >= 4) rays(context, 50, 48, 66, '#fff4c8', 0.45);
      const look = { fill: darken(color, 0.3), line: lighten(color, 0.1) };
      context.globalAlpha = 0.5;
      cloud(context, 30, 84, 56, look);
      cloud(context, 76, 20, -44, look);
    });
    innerShadow(context, frame, '#140804', 9, 0.6);
    strokeShape(context, frame, darken(color, 0.78), 6.5);
    strokeShape(context, frame, linear(context, 0, 0, 40, 100, [lighten(color, 0.7), lighten(color, 0.15), color]), 4);
    inCorners(context, 100, 100, () => {
      if (quality >= 3) fretCorner(context, 3, 3, 17);
    });
  });
}

export interface IconOptions {
  /** The glyph's colour. Two colours blend from top to bottom; gold when absent. */
  color?: string | readonly [string, string];
  /**
   * Puts the glyph on a square in the colour of this quality (0 to 6). Leave this out for pictures in item slots, since
   * the slots draw the square themselves.
   */
  quality?: number;
  /** Puts the glyph on a gold-rimmed lacquer disc of this colour, as for a skill or an entry button. */
  medallion?: string;
  /** The side of the picture; 96 stage units when absent. */
  size?: number;
  /**
   * Pixels for each stage unit; 2 when absent, which suits pictures in sheets. A picture in a file of its own has no
   * density. It appears at its pixel size, unless the image that shows it has a size.
   */
  density?: number;
}

/** Paints a gold-rimmed lacquer disc that fills a square of `size`. */
export function medallion(context: Context, size: number, color: string): void {
  const middle = size / 2;
  const radius = size * 0.43;
  const face = disc(middle, middle, radius);
  dropShadow(context, face, size * 0.05);
  lacquer(context, face, 0, size, color);
  strokeShape(context, disc(middle, middle, radius * 0.86), withAlpha('#ffe9a8', 0.35), size / 70);
  goldEdge(context, face, 0, size, size * 0.05);
  strokeShape(context, disc(middle, middle, radius + size * 0.025 + 0.6), EDGE, 0.8);
}

/** A shaded picture of a glyph of the icon set. An unknown name fails the build. */
export function icon(name: string, options: IconOptions = {}): Canvas {
  const { color, quality, size = 96, density = 2 } = options;
  const paint = (context: Context) => {
    if (quality !== undefined) qualityGround(context, size, quality);
    if (options.medallion) medallion(context, size, options.medallion);
    let share = 0.72;
    if (options.medallion) share = 0.58;
    else if (quality === undefined) share = 0.88;
    glyph(context, name, size / 2, size / 2, size * share, color);
  };
  return draw(size, size, paint, density);
}
