import type { Path2D } from '@napi-rs/canvas';
import { SeededRandom } from '#framework/util/SeededRandom';
import { type Context, isolated, linear } from './canvas';
import { darken, lighten, palette, withAlpha } from './palette';
import { disc, fillShape, innerShadow, outline, strokeShape } from './shapes';

/** The dark line that separates gold from its background. */
export const EDGE = '#3a1c0c';

/** Polished gold that shines from the height `top` to `bottom`. */
export const goldLeaf = (context: Context, top: number, bottom: number) =>
  linear(context, 0, top, 0, bottom, ['#fff3c0', '#e9c66e', '#c8973f', '#e6c067', '#a9762c']);

/** A gold rim along a shape that reaches from `top` to `bottom`. */
export function goldEdge(context: Context, path: Path2D, top: number, bottom: number, width = 3): void {
  strokeShape(context, path, EDGE, width + 2);
  strokeShape(context, path, goldLeaf(context, top, bottom), width);
}

/** Fills a shape with glossy lacquer, lit from above. */
export function lacquer(context: Context, path: Path2D, top: number, bottom: number, color: string = palette.lacquer) {
  const shades = [lighten(color, 0.16), color, darken(color, 0.16), darken(color, 0.36)];
  fillShape(context, path, linear(context, 0, top, 0, bottom, shades));
  innerShadow(context, path, darken(color, 0.7), 6, 0.55);
}

/** Fills a shape with paper that has browned towards its edge. */
export function parchment(context: Context, path: Path2D, reach = 24, color: string = palette.parchment): void {
  fillShape(context, path, color);
  innerShadow(context, path, '#a8773a', reach, 0.42);
}

/** Paper fibres and specks over an area. They wrap round its edges, so the area can be tiled. */
export function paperGrain(context: Context, width: number, height: number, seed = 'paper'): void {
  const random = new SeededRandom(seed);
  for (let count = (width * height) / 60; count > 0; count--) {
    const x = random.between(0, width);
    const y = random.between(0, height);
    const reach = random.chance(0.3) ? 9 : 0.8;
    const curve = Array.from({ length: 4 }, () => random.between(-reach, reach).toFixed(2)).join(' ');
    const color = random.chance(0.6) ? withAlpha('#7a5226', 0.07) : withAlpha('#ffffff', 0.16);
    for (const left of [x - width, x, x + width]) {
      for (const top of [y - height, y, y + height]) {
        const near = left > -reach && left < width + reach && top > -reach && top < height + reach;
        if (near) strokeShape(context, outline(`M${left} ${top}q${curve}`), color, 0.7);
      }
    }
  }
}

function squareLine(context: Context, data: string, paint: Context['strokeStyle'], width: number): void {
  isolated(context, () => {
    context.lineJoin = 'miter';
    context.lineCap = 'square';
    strokeShape(context, outline(data), paint, width);
  });
}

/** A border of key frets. The pattern repeats after 1.25 times the `height`. */
export function keyFret(context: Context, x: number, y: number, width: number, height: number, color: string): void {
  const unit = height / 4;
  const turn = `v${-4 * unit}h${4 * unit}v${3 * unit}h${-2 * unit}v${-unit}h${unit}v${-unit}h${-2 * unit}v${3 * unit}h${4 * unit}`;
  squareLine(context, `M${x} ${y + height}${turn.repeat(Math.round(width / (5 * unit)))}`, color, unit * 0.45);
}

/** A key-fret bracket for the top left corner at (x, y), in gold unless given a colour. */
export function fretCorner(context: Context, x: number, y: number, size: number, color?: string): void {
  const data = 'M2.5 9.8V12H0V0H12V2.5H9.8M0 7.4H7.4V2.5H2.5V5H5';
  isolated(context, () => {
    context.translate(x, y);
    context.scale(size / 12, size / 12);
    if (!color) squareLine(context, data, EDGE, 1.75);
    squareLine(
      context,
      data,
      color ?? linear(context, 0, 0, 9, 9, ['#fff3c0', '#e9c66e', '#c08c36']),
      color ? 0.6 : 1.1,
    );
  });
}

/** A line that winds inwards from `radius`, starting at the angle `from`. */
export function spiral(x: number, y: number, radius: number, from: number, turns: number): Path2D {
  const points = Array.from({ length: 41 }, (_, step) => {
    const reach = radius * (1 - step / 47);
    const angle = from + (step / 40) * turns * Math.PI * 2;
    return `${x + Math.cos(angle) * reach} ${y + Math.sin(angle) * reach}`;
  });
  return outline(`M${points.join('L')}`);
}

export interface CloudLook {
  /** The cloud's colour; gold when absent. */
  fill?: string;
  line?: string;
}

const CLOUD_LOBES = [
  [-17, 5, 10, 0.6, 1.3],
  [17, 4, 11, 2.4, -1.3],
  [0, -4, 15, 1.2, 1.6],
] as const;

/** A lucky cloud centred on (x, y), about `size` wide, with its tail to the right (to the left for a negative size). */
export function cloud(context: Context, x: number, y: number, size: number, look: CloudLook = {}): void {
  const line = look.line ?? EDGE;
  isolated(context, () => {
    context.translate(x, y);
    context.scale(size / 84, Math.abs(size) / 84);
    context.translate(-14, 0);
    const paint = look.fill ?? goldLeaf(context, -20, 24);
    const tail = outline('M-16 14C0 22 20 20 32 14C42 9 48 12 56 4C46 6 40 0 28 3L0 0Z');
    const parts = [tail, ...CLOUD_LOBES.map(([left, top, radius]) => disc(left, top, radius))];
    for (const part of parts) strokeShape(context, part, line, 3);
    for (const part of parts) fillShape(context, part, paint);
    for (const [left, top, radius, from, turns] of CLOUD_LOBES) {
      strokeShape(context, spiral(left, top, radius * 0.86, from, turns), line, 1.4);
    }
  });
}

/** A domed gold nail head. */
export function stud(context: Context, x: number, y: number, radius: number): void {
  fillShape(context, disc(x, y, radius + 0.8), EDGE);
  fillShape(context, disc(x, y, radius), goldLeaf(context, y - radius, y + radius));
}

/** Wedges of light round (x, y) that fade out at `radius`. */
export function rays(context: Context, x: number, y: number, radius: number, color: string, strength = 0.5): void {
  const light = context.createRadialGradient(x, y, 0, x, y, radius);
  light.addColorStop(0, withAlpha(color, strength));
  light.addColorStop(1, withAlpha(color, 0));
  const at = (turn: number) =>
    `${x + Math.cos(turn * Math.PI * 2) * radius} ${y + Math.sin(turn * Math.PI * 2) * radius}`;
  for (let ray = 0; ray < 16; ray++) {
    fillShape(context, outline(`M${x} ${y}L${at((ray - 0.22) / 16)}L${at((ray + 0.22) / 16)}z`), light);
  }
}
