/** The backgrounds of the four draws. The page's buttons and prices cover everything below about y = 560. */
import { type Context, linear } from '#content/art/canvas';
import * as land from '#content/art/landscape/index';
import { EDGE, goldEdge, keyFret, lacquer } from '#content/art/ornament';
import { palette, withAlpha } from '#content/art/palette';
import { fillShape, inside, mirrored, outline, rounded, strokeShape } from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';

const SIZE = { width: 672, height: 960, density: 1.25 };
const MIDDLE = SIZE.width / 2;
const LAMP = '#fff0c0';
const JOINT = withAlpha(EDGE, 0.3);

function flag({ context }: land.Brush, x: number, word: string): void {
  strokeShape(context, outline(`M${x} 150V660`), EDGE, 6);
  const cloth = outline(`M${x - 34} 170H${x + 34}V296L${x} 270L${x - 34} 296Z`);
  lacquer(context, cloth, 170, 296, '#a82820');
  goldEdge(context, cloth, 170, 296, 3);
  lettering(context, word, x, 232, { size: 48 });
}

/** A paved terrace with a gold edge. A carpet leads to its back. */
function terrace(context: Context): void {
  const middle = MIDDLE + 24;
  /** A part of the terrace that narrows towards the back, where it extends `half` to each side of the middle. */
  const strip = (half: number) =>
    outline(`M${middle - half * 1.5} 730L${middle - half} 520H${middle + half}L${middle + half * 1.5} 730Z`);
  const whole = strip(240);
  fillShape(context, whole, linear(context, 0, 520, 0, 730, ['#e8d4a4', '#b89868']));
  inside(context, whole, () => {
    for (let half = 40; half < 240; half += 40) strokeShape(context, strip(half), JOINT, 1.5);
    for (const y of [539, 563, 594, 632, 678]) strokeShape(context, outline(`M0 ${y}H720`), JOINT, 1.5);
  });
  const carpet = strip(80);
  lacquer(context, carpet, 520, 730, '#a82820');
  for (const edge of [carpet, whole]) goldEdge(context, edge, 520, 730, 4);
}

/** A stone terrace between two standards. */
const pointHero = () =>
  land.landscape({ ...SIZE, mood: 'dusk', seed: 'muster', horizon: 0.56, front: 'field' }, (brush) => {
    const { context } = brush;
    land.wash(context, [MIDDLE + 24, 400], [260, 300], LAMP, 0.9);
    flag(brush, MIDDLE - 92, '点');
    flag(brush, MIDDLE + 176, '将');
    terrace(context);
    const wall = rounded(0, 730, SIZE.width, 230, 0);
    lacquer(context, wall, 730, 960, '#7c241c');
    inside(context, wall, () => keyFret(context, 0, 742, SIZE.width, 20, palette.gold));
  });

/** A pasture behind a rail fence. */
const horse = () =>
  land.landscape({ ...SIZE, mood: 'spring', seed: 'pasture', horizon: 0.36, front: 'field' }, (brush) => {
    const { context } = brush;
    land.willow(brush, 70, 380, 210);
    land.pavilion(brush, 430, 360, 110);
    const posts = Array.from({ length: 9 }, (_, index) => `M${index * 84} 372V430`).join('');
    for (const [color, width] of [
      [EDGE, 9],
      ['#a87840', 6],
    ] as const)
      strokeShape(context, outline(`M0 388H672M0 410H672${posts}`), color, width);
    land.wash(context, [MIDDLE - 40, 470], [380, 170], LAMP, 0.6);
  });

/** Bamboo by the water, where the jade is cut. */
const jade = () =>
  land.landscape({ ...SIZE, mood: 'marsh', seed: 'jade', horizon: 0.52 }, (brush) => {
    mirrored(brush.context, SIZE.width, () => {
      for (const x of [16, 56]) land.bamboo(brush, x, 680, 520 - 2 * x);
    });
    land.wash(brush.context, [MIDDLE - 16, 330], [280, 250], '#e8ffe0', 0.7);
  });

/** A tower above the clouds. */
const artifact = () =>
  land.landscape({ ...SIZE, mood: 'night', seed: 'pavilion', horizon: 0.62 }, (brush) => {
    land.pagoda(brush, 540, 620, 130, 6);
    land.hall(brush, 150, 620, 190);
    land.wash(brush.context, [MIDDLE, 320], [270, 270], '#ffd890', 0.9);
    for (const x of [90, 330, 580]) land.cloud(brush, x, 620, 240);
  });

export const scenes = { pointHero, horse, jade, artifact };
