/*
 * Draws a closed and an emptied chest in each colour, and the looping effects for chests and days.
 * A grade is an index into `COLORS`, so the still pictures and the rocking chest of a grade match.
 * The closed picture and the rocking chest also share the `casket` painter.
 */
import { type Context, draw, isolated } from '#content/art/canvas';
import * as fx from '#content/art/effect/index';
import { light } from '#content/art/effect/strokes';
import { goldEdge, lacquer, stud } from '#content/art/ornament';
import { darken, lighten } from '#content/art/palette';
import { dropShadow, fillShape, outline, rounded, strokeShape } from '#content/art/shapes';
import { job } from '#content/build/assets';
import { casket } from '#content/items/objects';
import { CHEST_GRADES, chestEffect, chestPicture, DayEffect } from '#kit/claim/chests';

const COLORS = ['#2f7a5e', '#2c5a92', '#b02c1c'];
const GOLD = '#ffc838';

/** The empty casket, with its lid thrown back. */
function emptied(context: Context, color: string): void {
  const lid = outline('M16 48L10 22L24 10H76L90 22L84 48Z');
  const body = rounded(13, 52, 74, 34, 4);
  // The shadow comes first, so that the lid, mouth and body cover it.
  dropShadow(context, body);
  fillShape(context, lid, darken(color, 0.45));
  goldEdge(context, lid, 10, 48, 3);
  // The mouth spans y from 44 to 54. It overlaps the foot of the lid, and the body, which starts
  // at 52, then hides its lower edge.
  const mouth = outline('M13 54L19 44H81L87 54Z');
  fillShape(context, mouth, '#24140e');
  goldEdge(context, mouth, 40, 56, 2.5);
  lacquer(context, body, 44, 90, lighten(color, 0.02));
  strokeShape(context, outline('M23 53V85M77 53V85'), '#e8c468', 3);
  goldEdge(context, body, 50, 88, 3.5);
  stud(context, 50, 64, 6);
}

/** A chest that rocks because it can be opened. It is as large as on the milestone bar. */
const rocking = (color: string): fx.Layer => ({
  reach: [52, 52, 52, 52],
  paint(context, time) {
    // The glow is painted outside the isolated block, so it does not rock with the chest.
    light(context, 0, 0, 50, GOLD, 0.8);
    isolated(context, () => {
      context.translate(0, 28);
      // The first sine swings the chest twice as `time` goes from 0 to 1. The second is zero at
      // both ends, so the loop closes without a jump.
      context.rotate(0.14 * Math.sin(time * Math.PI * 4) * Math.sin(time * Math.PI));
      context.scale(0.84, 0.84);
      // Puts the casket's point (50, 84) on the pivot, so that it rocks on its base and not about
      // its middle.
      context.translate(-50, -84);
      casket(color)(context);
    });
  },
});

const LOOP = { frames: 12, rate: 10 };

export default [
  job('kit chests', null, (out) => {
    for (const [grade, color] of COLORS.entries()) {
      out.image(chestPicture(grade, false), draw(100, 100, casket(color), 1.5));
      out.image(
        chestPicture(grade, true),
        draw(100, 100, (context) => emptied(context, color), 1.5),
      );
    }
  }),
  ...CHEST_GRADES.map((grade) =>
    fx.effect(chestEffect(grade), [fx.rays(GOLD, 62), rocking(COLORS[grade] ?? GOLD)], LOOP),
  ),
  fx.effect(DayEffect.sparkle, [fx.at(0, 44, fx.embers('#fff0b0', 84, 90, 8))], LOOP),
  fx.effect(DayEffect.claimable, [fx.runningFrame(GOLD, 90, 90)], LOOP),
];
