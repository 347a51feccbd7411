import { type Context, isolated, radial } from '../canvas';
import { lighten, withAlpha } from '../palette';
import { disc, fillShape, starShape } from '../shapes';

export function faded(context: Context, alpha: number, paint: () => void): void {
  isolated(context, () => {
    context.globalAlpha *= Math.max(0, Math.min(1, alpha));
    paint();
  });
}

/**
 * A spot of lamplight: pale in the middle, coloured at the rim. The pale middle makes it look bright, since the game
 * blends effects like ordinary pictures and can't add up their light.
 */
export function light(context: Context, x: number, y: number, radius: number, color: string, alpha = 1): void {
  const colors = [
    withAlpha(lighten(color, 0.85), 0.95),
    withAlpha(color, 0.55),
    withAlpha(color, 0.18),
    withAlpha(color, 0),
  ];
  faded(context, alpha, () => fillShape(context, disc(x, y, radius), radial(context, x, y, radius, colors)));
}

export function glint(context: Context, x: number, y: number, size: number, color: string): void {
  if (size < 0.3) return;
  light(context, x, y, size * 1.1, color, 0.8);
  fillShape(context, starShape(x, y, size, size * 0.2, 4), lighten(color, 0.85));
}

/** A brush stroke along `path` (0 to 1) that swells to `width` and ends in points, with a pale core. */
export function brushStroke(
  context: Context,
  path: (share: number) => [number, number],
  width: number,
  color: string,
): void {
  const STEPS = 24;
  const bands = [
    [1.7, withAlpha(color, 0.25)],
    [1, color],
    [0.45, lighten(color, 0.9)],
  ] as const;
  for (const [scale, paint] of bands) {
    context.beginPath();
    for (let step = -STEPS; step <= STEPS; step++) {
      const share = 1 - Math.abs(step) / STEPS;
      const [x, y] = path(share);
      const [aheadX, aheadY] = path(share + 0.01);
      const across = Math.atan2(aheadY - y, aheadX - x) + (Math.sign(step) * Math.PI) / 2;
      const half = (Math.sin(share ** 1.7 * Math.PI) * width * scale) / 2;
      context.lineTo(x + Math.cos(across) * half, y + Math.sin(across) * half);
    }
    context.fillStyle = paint;
    context.fill();
  }
}

export const polar = (angle: number, radius: number): [number, number] => [
  Math.cos(angle) * radius,
  Math.sin(angle) * radius,
];
