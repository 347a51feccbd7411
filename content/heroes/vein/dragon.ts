/*
 * Builds a dragon out of flat overlapping panels strung along one sine curve. `spine` turns a
 * share of the body into a place, girth and heading, and `onSpine` moves the canvas there, so a
 * painter can draw as if the body lay straight along x. The Carver and the direct shape calls work
 * on the same context and so follow the same moves. Nothing is sorted by depth: whatever is
 * painted later covers what came before.
 */
import { type Context, isolated } from '#content/art/canvas';
import { darken } from '#content/art/palette';
import { Carver, INK, LAMP } from '#content/art/puppet/Carver';
import { disc, fillShape, outline, strokeShape } from '#content/art/shapes';

const JADE = '#3fa888';
const GOLD = '#f0c048';
const FLAME = '#d8452a';
const SEGMENTS = 34;

/** A point of the dragon's spine, from the tail (0) to the neck (1), with the girth and direction of the body there. */
function spine(share: number) {
  // Runs x from -230 to 140 through about one and a half waves. The last factor lets the wave grow
  // from 34 units at the tail to 62 at the neck.
  const at = (along: number) => ({
    x: -230 + 370 * along,
    y: 62 * Math.sin(along * 9.6 + 0.9) * (0.55 + 0.45 * along),
  });
  const here = at(share);
  // The heading is read from a point slightly ahead. At share 1 this asks for 1.01, which the
  // formula continues smoothly, so the neck has a heading too.
  const ahead = at(share + 0.01);
  // The girth is about 10 at the tail, peaks at 26 near share 0.75 and is about 24 at the neck.
  return {
    ...here,
    girth: 7 + 19 * Math.sin(0.15 + share * 1.9),
    heading: Math.atan2(ahead.y - here.y, ahead.x - here.x),
  };
}

function onSpine(context: Context, share: number, paint: (girth: number) => void): void {
  const { x, y, girth, heading } = spine(share);
  isolated(context, () => {
    context.translate(x, y);
    context.rotate(heading);
    paint(girth);
  });
}

/** A scaly leg that hangs from its hip, with four golden talons. */
function leg(carver: Carver, dye: string): void {
  const shin = 'M-22 24Q-24 38 -12 44L8 60L20 48L4 30Q-6 18 -22 24Z';
  const thigh = 'M-16 -12Q2 -22 16 -10Q22 8 8 26Q-2 42 -18 40Q-30 32 -24 16Q-24 -2 -16 -12Z';
  carver.panel('M-16 20L-44 14L-30 28L-46 38L-26 38L-30 54L-8 40Z', FLAME);
  for (const part of [shin, thigh]) carver.panel(part, dye, { pattern: 'scales' });
  // The talons fan out from one ankle point. In each, the toe is painted after the claw to hide
  // its root, and the foot below then covers the place where all four meet.
  for (const rotation of [150, 78, 40, 2]) {
    carver.at({ x: 14, y: 56, rotation }, () => {
      carver.panel('M16 -5Q32 -8 38 8Q28 3 16 6Z', GOLD);
      carver.panel('M0 -6Q14 -10 20 -4Q22 4 16 7L0 7Z', dye);
    });
  }
  carver.panel('M2 54Q6 44 18 46Q28 54 22 64Q10 70 2 54Z', dye);
}

function head(context: Context, carver: Carver, dye: string): void {
  carver.panel('M4 -20L-40 -44L-24 -20L-56 -14L-26 -2L-48 20L-16 14L-20 42L14 20Z', FLAME);
  carver.panel('M16 -22Q2 -44 -6 -50L-2 -72L-14 -56L-40 -68Q-14 -46 2 -18Z', GOLD);
  carver.panel('M26 22L30 48L40 30L50 44L54 26Z', FLAME);
  // The mouth and its teeth come before both jaws, so that the jaws overlap their edges.
  carver.panel('M20 2L78 2L70 24L22 18Z', '#8c1f1a');
  for (const x of [48, 60, 72]) carver.panel(`M${x} 2L${x + 4} 14L${x + 8} 2Z`, LAMP);
  carver.panel('M2 6Q30 12 44 20L72 20Q78 32 62 33L22 28Q0 24 2 6Z', dye);
  carver.panel(
    'M-8 -6Q-4 -28 22 -28Q36 -34 44 -18L66 -16Q74 -30 86 -20Q94 -8 84 4L40 5Q20 20 2 16Q-10 10 -8 -6Z',
    dye,
    { border: GOLD },
  );
  fillShape(context, disc(28, -13, 9), INK);
  fillShape(context, disc(28, -13, 7), LAMP);
  fillShape(context, disc(30, -13, 3.5), INK);
  for (const whisker of ['M80 -18Q100 -40 84 -52Q72 -62 84 -72', 'M82 0Q108 10 100 32Q94 48 108 54'])
    carver.cord(whisker, GOLD, 2.5);
}

/** A jointed leather dragon, about 480 long. It winds to the right, with the origin in its middle. */
export function paintDragon(context: Context, dye = JADE): void {
  const carver = new Carver(context);
  onSpine(context, 0, () => carver.panel('M6 0L-30 -26L-22 -8L-52 -4L-24 6L-36 26Z', FLAME));
  // These two legs are darker and precede the body, which hides their hips. The lighter pair after
  // the body seems nearer.
  for (const share of [0.36, 0.84]) carver.at(spine(share), () => leg(carver, darken(dye, 0.25)));
  for (let joint = 0; joint <= SEGMENTS; joint++) {
    onSpine(context, joint / SEGMENTS, (girth) =>
      carver.panel(`M10 ${2 - girth}L-12 ${-girth - 15}L-10 ${2 - girth}Z`, FLAME),
    );
  }
  // Plates stand about 5 units apart in x but are 20 long, so they overlap without gaps even where
  // the body bends.
  for (let joint = 0; joint <= 2 * SEGMENTS; joint++) {
    onSpine(context, joint / (2 * SEGMENTS), (girth) => {
      carver.panel(`M8 ${-girth}H-6Q-18 0 -6 ${girth}H8Z`, dye);
      strokeShape(context, outline(`M-7 ${girth * 0.72}H8`), GOLD, girth * 0.42);
      for (const row of [-0.55, 0.05]) fillShape(context, disc(-5, girth * row, girth * 0.08), LAMP);
    });
  }
  for (const share of [0.24, 0.7]) carver.at(spine(share), () => leg(carver, dye));
  const { x, y } = spine(1);
  // Moves without rotating, unlike `onSpine`: the neck climbs at nearly 40 degrees here, but the
  // head stays level.
  isolated(context, () => {
    context.translate(x, y);
    head(context, carver, dye);
  });
}
