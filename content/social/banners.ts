/*
 * Paints three wide scenes, each a function that returns a new canvas. All of them go through
 * `banner`, which lays down the landscape of a mood, lets the scene paint its own things on top,
 * and finishes with grain and a gold edge. Within a scene, what is painted later covers what came
 * before, so the order of the calls is the order from back to front.
 */
import type { Canvas } from '@napi-rs/canvas';
import { type Context, draw, radial } from '#content/art/canvas';
import * as land from '#content/art/landscape/index';
import { goldEdge, keyFret, lacquer } from '#content/art/ornament';
import { palette, withAlpha } from '#content/art/palette';
import { brute, general, scholar, soldier } from '#content/art/puppet/recipe';
import { fillShape, inside, mirrored, outline, rounded, strokeShape } from '#content/art/shapes';
import * as wood from '#content/hub/town/carpentry';
import { figure } from '#content/shop/figures';

const LIU_BEI = scholar('crown', 'twinSwords', ['yellow', 'gold', 'red'], { beard: 'goatee' });
const GUAN_YU = general('turban', 'glaive', ['green', 'gold', 'red'], { paint: 'whole', face: 'red', beard: 'long' });
const ZHANG_FEI = brute('helmet', 'serpentSpear', ['black', 'gold', 'red'], { paint: 'butterfly', beard: 'bristle' });
const LU_BU = general('coronet', 'halberd', ['crimson', 'gold', 'purple'], { plumes: true });
const COURIER = soldier('hat', 'scroll', ['blue', 'gold', 'red']);

function banner(width: number, height: number, mood: land.MoodName, paint: (brush: land.Brush) => void): Canvas {
  const whole = { x: 0, y: 0, width, height };
  // Keeps 2 units away from the border on all sides, which leaves room for the gold edge along
  // this outline.
  const frame = rounded(2, 2, width - 4, height - 4, 12);
  const painting = (context: Context) => {
    const brush = land.makeBrush(context, mood, `${mood} banner`);
    inside(context, frame, () => {
      land.skyline(brush, { ...whole, height: height * 0.8 });
      // The sky and the ground overlap by a tenth of the height, so no gap shows between them. At
      // a height of 168 the skyline reaches down to 134.4, while the plain starts at 117.6.
      land.plain(brush, { ...whole, y: height * 0.7, height: height * 0.3 });
      paint(brush);
      // Comes after `paint`, so the grain also covers the figures and ties them to the background.
      land.grain(brush, whole);
    });
    // Drawn last and outside the `inside` call, so neither the scene nor the grain covers it.
    goldEdge(context, frame, 0, height, 3);
  };
  return draw(width, height, painting, 2);
}

/** The oath in the peach garden. */
export const peachGarden = () =>
  banner(672, 168, 'spring', (brush) => {
    const { context } = brush;
    // The remainder picks the size: 30 and 130 both leave 30 and get 170, while 560 and 650 leave
    // 60 and 50 and get 140.
    for (const x of [30, 130, 560, 650]) land.blossomTree(brush, x, 164, x % 100 === 30 ? 170 : 140);
    // The tripod stands at 372, in the gap between the figures at 300 and 458.
    wood.tripod(context, 372, 158, 44);
    figure(context, GUAN_YU, 214, 160, 128);
    figure(context, LIU_BEI, 300, 160, 122);
    figure(context, ZHANG_FEI, 458, 160, 124, -1);
  });

/** A courier at the post station. */
export const postStation = () =>
  banner(552, 128, 'autumn', (brush) => {
    land.pavilion(brush, 420, 116, 130);
    land.willow(brush, 520, 126, 120);
    land.pine(brush, 30, 130, 130, 1);
    wood.pennant(brush.context, 330, 118, 92, '#c9301f');
    figure(brush.context, COURIER, 250, 122, 104);
  });

/** A fight on the lit screen, between drawn curtains. */
export const shadowStage = () =>
  banner(672, 140, 'lamplight', ({ context }) => {
    // The light fades in three stops, from 0.9 through 0.6 to nothing, so it has no hard rim. It
    // must be painted before the figures, or it would wash them out.
    const light = [0.9, 0.6, 0].map((alpha) => withAlpha('#fff4cc', alpha));
    fillShape(context, rounded(0, 0, 672, 140, 0), radial(context, 336, 80, 260, light));
    figure(context, GUAN_YU, 268, 134, 108);
    figure(context, LU_BU, 404, 134, 104, -1);
    mirrored(context, 672, () => {
      // The curtain is 150 wide at the top, narrows to 46 at a height of 100 and widens to 56 at
      // the bottom, as if tied back.
      const curtain = outline('M0 0H150Q130 70 46 100Q60 120 56 140H0z');
      lacquer(context, curtain, 0, 200);
      strokeShape(
        context,
        outline('M110 0Q96 60 40 96M70 0Q64 56 34 94M32 0Q34 50 26 94'),
        withAlpha('#3a0c08', 0.5),
        3,
      );
      goldEdge(context, curtain, 0, 140, 2);
      wood.lantern(context, 176, 12, 11);
    });
    // Starts above the canvas and ends at 18, so it hides the upper ends of the curtains. The fret
    // that follows, from 5 to 14, lies within it.
    lacquer(context, rounded(0, -4, 672, 22, 0), 0, 30);
    keyFret(context, 0, 5, 672, 9, withAlpha(palette.gold, 0.8));
  });
