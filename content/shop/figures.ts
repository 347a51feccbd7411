import { type Context, isolated } from '#content/art/canvas';
import { lookOf } from '#content/art/puppet/look';
import { paintRig } from '#content/art/puppet/paintRig';
import type { Recipe } from '#content/art/puppet/recipe';
import { repertoireOf } from '#content/art/puppet/repertoire';
import { buildRig } from '#content/art/puppet/rig';

/** The approximate height of a puppet, in units of its rig. */
const RIG_HEIGHT = 430;

/** Paints a standing puppet with its feet at (x, y). A `facing` of -1 turns it to the left. */
export function figure(context: Context, recipe: Recipe, x: number, y: number, height: number, facing = 1): void {
  const look = lookOf(recipe);
  const [frame] = repertoireOf(look, false).stand.frames;
  isolated(context, () => {
    context.translate(x, y);
    context.scale((height / RIG_HEIGHT) * facing, height / RIG_HEIGHT);
    if (frame) paintRig(context, buildRig(look), frame);
  });
}
