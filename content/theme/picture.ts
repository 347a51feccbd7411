import { type Context, draw } from '#content/art/canvas';
import type { Picture } from '#content/build/assets';

export const DENSITY = 2;

type Paint = (context: Context, width: number, height: number) => void;

export const picture = (width: number, height: number, paint: Paint) =>
  draw(width, height, (context) => paint(context, width, height), DENSITY);

/** A nine-slice picture. Its borders, `across` wide at the sides and `down` high at top and bottom, keep their size. */
export function sliced(width: number, height: number, across: number, down: number, paint: Paint): Picture {
  return { canvas: picture(width, height, paint), grid: [across, down, width - 2 * across, height - 2 * down] };
}

/** One picture for each entry of `looks`. Its name is `prefix` plus the entry's key. */
export function family<Look>(
  prefix: string,
  looks: Record<string, Look>,
  make: (look: Look) => Picture,
): Record<string, Picture> {
  return Object.fromEntries(Object.entries(looks).map(([name, look]) => [prefix + name, make(look)]));
}
