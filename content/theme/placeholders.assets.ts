/*
 * Makes the grey silhouettes that stand in for portraits and icons until those have loaded. Each
 * is painted at the density that the sheet is then told, so the two have to stay the same.
 */
import type { Context } from '#content/art/canvas';
import { job } from '#content/build/assets';
import { DENSITY, picture } from './picture';

const SHADOW = 'rgba(29, 22, 19, 0.3)';

/** The shadow of a puppet, as a placeholder for a portrait that is still loading. */
function bust(context: Context, x: number, y: number, size: number): void {
  // `size` scales the figure around `x`, `y`. On the card its base is at 100 + 0.42 * 200 = 184,
  // exactly the foot of the picture.
  context.fillStyle = SHADOW;
  context.beginPath();
  context.ellipse(x, y - size * 0.36, size * 0.07, size * 0.08, 0, 0, 2 * Math.PI);
  context.moveTo(x, y);
  context.ellipse(x, y - size * 0.1, size * 0.19, size * 0.22, 0, 0, 2 * Math.PI);
  context.moveTo(x, y);
  context.ellipse(x, y + size * 0.42, size * 0.32, size * 0.28, 0, Math.PI, 2 * Math.PI);
  context.fill();
}

/**
 * All parts are filled as one path, so the translucent colour does not get darker where they
 * overlap.
 */
function cloud(context: Context): void {
  context.fillStyle = SHADOW;
  context.beginPath();
  for (const [x, y, radius] of [
    [27, 47, 11],
    [42, 39, 15],
    [57, 47, 11],
  ] as const) {
    context.moveTo(x, y);
    context.arc(x, y, radius, 0, 2 * Math.PI);
  }
  context.rect(27, 47, 30, 11);
  context.fill();
}

export default [
  job('theme/placeholders', null, (out) => {
    const pictures = {
      ui_awaited_head: picture(84, 84, (context) => bust(context, 42, 40, 76)),
      ui_awaited_card: picture(138, 184, (context) => bust(context, 69, 100, 200)),
      ui_awaited_icon: picture(84, 84, cloud),
    };
    out.sheet('assets/ui/theme/placeholders', pictures, { group: 'base', density: DENSITY });
  }),
];
