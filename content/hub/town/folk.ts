import type { Canvas } from '@napi-rs/canvas';
import { type Context, draw, isolated } from '#content/art/canvas';
import { dab } from '#content/art/landscape/index';
import { withAlpha } from '#content/art/palette';
import { lookOf } from '#content/art/puppet/look';
import { paintRig } from '#content/art/puppet/paintRig';
import { brute, general, lady, type Recipe, scholar, soldier } from '#content/art/puppet/recipe';
import { repertoireOf } from '#content/art/puppet/repertoire';
import { buildRig } from '#content/art/puppet/rig';

export const townsfolk = {
  guard: soldier('helmet', 'spear', ['red', 'gold', 'black']),
  poet: scholar('scholar', 'foldingFan', ['white', 'sky', 'navy']),
  girl: lady('bun', 'lantern', ['pink', 'crimson', 'gold']),
  dame: lady('bun', 'silkFan', ['jade', 'gold', 'red']),
  pedlar: soldier('hat', 'gourdStaff', ['orange', 'brown', 'teal']),
  smith: brute('topknot', 'twinHammers', ['brown', 'black', 'red'], { beard: 'bristle' }),
  champion: general('coronet', 'spear', ['blue', 'silver', 'red']),
  challenger: brute('turban', 'sabre', ['green', 'gold', 'red'], { beard: 'full' }),
} satisfies Record<string, Recipe>;

/** The size of a figure's picture, where the feet are in it, and its pixels for each unit. */
export const FIGURE = { width: 84, height: 84, footX: 42, footY: 78, density: 1.5 } as const;
const RIG_SCALE = 0.16;

/** `count` pictures of a townsperson in the course of an action. */
export function poses(who: keyof typeof townsfolk, action: 'stand' | 'move', count: number, facing = 1): Canvas[] {
  const look = lookOf(townsfolk[who]);
  const rig = buildRig(look);
  const { frames } = repertoireOf(look, false)[action];
  return Array.from({ length: count }, (_, index) => {
    const frame = frames[Math.floor((index * (frames.length - 1)) / count)];
    const paint = (context: Context) => {
      dab(context, FIGURE.footX, FIGURE.footY, 13, 3, withAlpha('#2c2019', 0.25));
      context.translate(FIGURE.footX, FIGURE.footY);
      context.scale(RIG_SCALE * facing, RIG_SCALE);
      if (frame) paintRig(context, rig, frame);
    };
    // The figure is painted at twice its size and then scaled down, so that the fine cuts blend.
    const large = draw(FIGURE.width, FIGURE.height, paint, FIGURE.density * 2);
    return draw(
      FIGURE.width,
      FIGURE.height,
      (context) => context.drawImage(large, 0, 0, FIGURE.width, FIGURE.height),
      FIGURE.density,
    );
  });
}

/** A townsperson who stands with the feet at (x, y). */
export function bystander(context: Context, who: keyof typeof townsfolk, x: number, y: number, facing = 1, scale = 1) {
  isolated(context, () => {
    context.translate(x, y);
    context.scale(scale, scale);
    for (const pose of poses(who, 'stand', 1, facing)) {
      context.drawImage(pose, -FIGURE.footX, -FIGURE.footY, FIGURE.width, FIGURE.height);
    }
  });
}
