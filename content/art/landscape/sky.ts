/*
 * Paints what hangs above the land: the sky wash, sun or moon, mist, clouds and birds. The
 * functions don't call one another, and the caller decides the order: `sky` covers its whole area
 * and so goes first, while `mist` belongs between the layers of mountains it separates. Colours
 * lean on the mood's haze, so that these parts blend with the distance.
 */
import { linear } from '../canvas';
import { lighten, mix, withAlpha } from '../palette';
import { type Area, type Brush, dab, placed, sample, stroke, trace, wash } from './brush';

/** A wash that pales towards the area's lower edge. */
export function sky({ context, mood, random }: Brush, { x, y, width, height }: Area): void {
  context.fillStyle = linear(context, 0, y, 0, y + height, [mood.skyTop, mix(mood.skyTop, mood.haze, 0.7), mood.haze]);
  context.fillRect(x, y, width, height);
  // The count is not rounded, so a width of 800 gives 8.9 and thus nine streaks.
  for (let count = width / 90; count > 0; count--) {
    const at = [x + random.next() * width, y + random.between(0.1, 0.8) * height] as const;
    wash(context, at, [random.between(120, 280), random.between(10, 28)], mood.haze, 0.3);
  }
}

/** The sun, or in a dark mood the moon. */
export function sun({ context, mood }: Brush, x: number, y: number, radius: number): void {
  // The halo goes down first, three times as large, so that the disc stays crisp on top.
  wash(context, [x, y], [radius * 3, radius * 3], lighten(mood.sun, 0.55), 0.4);
  dab(context, x, y, radius, radius, withAlpha(mood.sun, 0.92));
}

/** A drifting band of mist, which separates near mountains from distant ones. */
export function mist({ context, mood, random }: Brush, { x, y, width, height }: Area, strength = 0.6): void {
  // Puffs are at least 1.6 heights long but only 1.1 apart, so the band has no holes. A band of
  // 800 by 100 gets nine, the last beyond its right edge. `height` must be above 0 for the loop to
  // advance.
  for (let across = 0; across < width + height; across += height * 1.1) {
    const at = [x + across, y + height * random.between(0.3, 0.7)] as const;
    const size = [height * random.between(1.6, 2.8), height * random.between(0.3, 0.6)] as const;
    wash(context, at, size, lighten(mood.haze, 0.15), strength * random.between(0.6, 1));
  }
}

/** An outlined cloud with curled heads and a long tail, about `width` long. */
export function cloud(brush: Brush, x: number, y: number, width: number, facing = brush.random.pick([-1, 1])): void {
  const { context, mood } = brush;
  const body = lighten(mood.haze, 0.4);
  const line = mix(mood.foot, mood.ink, 0.2);
  // Centre and radius of each head, in a drawing about 100 units long that `placed` scales to
  // `width`. Later heads cover earlier ones.
  const heads = [
    [-20, -13, 12],
    [-2, -8, 10],
    [-36, -3, 9],
    [11, -1, 7],
    [-18, 0, 10],
  ] as const;
  const paint = () => {
    context.lineWidth = 0.7;
    context.strokeStyle = line;
    context.fillStyle = linear(context, 0, -24, 0, 12, [body, body, mix(body, mood.foot, 0.35)]);
    context.beginPath();
    context.moveTo(-30, 4);
    context.bezierCurveTo(0, -14, 26, 6, 56, -4);
    context.bezierCurveTo(34, 14, 4, 2, -10, 10);
    // Filling closes the open path by itself; the stroke leaves the gap, which the last head
    // largely covers.
    context.fill();
    context.stroke();
    for (const [headX, headY, radius] of heads) {
      context.beginPath();
      context.ellipse(headX, headY, radius * 1.15, radius * 0.9, 0, 0, Math.PI * 2);
      context.fill();
      const curl = sample(40, (share) => {
        const angle = Math.PI * (0.6 + share * 3.3);
        // The curl follows the head's rim for the first 39% of its way, then winds inwards to 13%
        // of the radius. It is the head's only outline.
        const reach = radius * Math.min(1, 1.55 - share * 1.42);
        return [headX + Math.cos(angle) * reach * 1.15, headY + Math.sin(angle) * reach * 0.9];
      });
      trace(context, curl);
      context.stroke();
    }
  };
  placed(context, x, y, width / 100, paint, facing);
}

/** A skein of wild geese. */
export function birds(brush: Brush, x: number, y: number, count = 5): void {
  const { mood, random } = brush;
  for (let index = 0; index < count; index++) {
    const birdX = x + index * 21 + random.between(-4, 4);
    // The second bird leads: before the jitter, five birds sit 11, 0, 11, 22 and 33 units below
    // the top of the skein.
    const birdY = y + Math.abs(index - 1) * 11 + random.between(-4, 4);
    const lift = random.between(2, 6);
    for (const side of [-1, 1]) {
      // The sine peaks at about three quarters of the wing, so the tips droop a little.
      const wing = sample(6, (share) => [birdX + side * share * 9, birdY - Math.sin(share * 2.1) * lift]);
      stroke(brush, wing, 1.5, withAlpha(mood.ink, 0.7));
    }
  }
}
