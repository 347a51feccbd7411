/** The cards in a menu of modes: the name on the left, and puppets in the mode's own landscape. */
import { draw, linear } from '#content/art/canvas';
import * as land from '#content/art/landscape/index';
import { fretCorner, goldEdge } from '#content/art/ornament';
import { darken, withAlpha } from '#content/art/palette';
import type { Recipe } from '#content/art/puppet/recipe';
import { fillShape, inCorners, inside, rounded } from '#content/art/shapes';
import { lettering, textWidth } from '#content/art/wordArt';
import { figure } from '#content/shop/figures';

const WIDTH = 672;
const HEIGHT = 188;
const DENSITY = 1.25;

export interface ModeCardArt {
  title: string;
  mood: land.MoodName;
  /** The colour of the veil behind the name. */
  color: string;
  /** The first puppet stands on the right and looks left. A second one faces it. */
  puppets: readonly Recipe[];
}

/**
 * Paints a mode's card. `more` adds to the landscape behind the puppets. The ground is at y = 170, and x from 300 to
 * 520 is free.
 */
export function modeCard({ title, mood, color, puppets }: ModeCardArt, more?: (brush: land.Brush) => void) {
  const size = { width: WIDTH, height: HEIGHT, density: DENSITY };
  const scenery = land.landscape({ ...size, mood, seed: title, horizon: 0.82, front: 'field' }, more);
  const frame = rounded(2, 2, WIDTH - 4, HEIGHT - 4, 12);
  const veil = [0.92, 0.8, 0.1, 0, 0].map((alpha) => withAlpha(darken(color, 0.35), alpha));
  return draw(
    WIDTH,
    HEIGHT,
    (context) => {
      inside(context, frame, () => {
        context.drawImage(scenery, 0, 0, WIDTH, HEIGHT);
        fillShape(context, frame, linear(context, 0, 0, WIDTH, 0, veil));
        land.wash(context, [580, 100], [130, 130], '#fff0c0', 0.7);
        for (const [index, recipe] of puppets.slice(0, 2).entries())
          figure(context, recipe, 596 - index * 196, 236, 226, index === 0 ? -1 : 1);
        // A long name gets smaller letters, since a closed mode shows to the right of its name why it is closed.
        const size = Math.min(60, 252 / textWidth(title, { size: 1 }));
        lettering(context, title, 32 + textWidth(title, { size }) / 2, 70, { size });
      });
      goldEdge(context, frame, 0, HEIGHT, 3);
      inCorners(context, WIDTH, HEIGHT, () => fretCorner(context, 8, 8, 20));
    },
    DENSITY,
  );
}
