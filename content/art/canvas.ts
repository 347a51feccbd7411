import { type Canvas, createCanvas, type SKRSContext2D } from '@napi-rs/canvas';

export type Context = SKRSContext2D;

/** A new picture of `width` by `height` stage units, with `density` pixels for each. */
export function draw(width: number, height: number, paint: (context: Context) => void, density = 1): Canvas {
  const canvas = createCanvas(Math.ceil(width * density), Math.ceil(height * density));
  const context = canvas.getContext('2d');
  context.scale(density, density);
  context.lineJoin = 'round';
  context.lineCap = 'round';
  paint(context);
  return canvas;
}

/** Runs `paint`, then restores the context's transform, clip and styles. */
export function isolated(context: Context, paint: () => void): void {
  context.save();
  paint();
  context.restore();
}

function withStops<Gradient extends { addColorStop(at: number, color: string): void }>(
  gradient: Gradient,
  colors: readonly string[],
): Gradient {
  for (const [index, color] of colors.entries()) gradient.addColorStop(index / (colors.length - 1), color);
  return gradient;
}

/** A linear gradient with evenly spaced colours. */
export const linear = (context: Context, x0: number, y0: number, x1: number, y1: number, colors: readonly string[]) =>
  withStops(context.createLinearGradient(x0, y0, x1, y1), colors);

/** A radial gradient with evenly spaced colours, from the centre outwards. */
export const radial = (context: Context, x: number, y: number, radius: number, colors: readonly string[]) =>
  withStops(context.createRadialGradient(x, y, 0, x, y, radius), colors);
