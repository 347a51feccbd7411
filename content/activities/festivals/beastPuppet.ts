/** A four-legged shadow puppet with a lion's head. It faces right, and stands on the origin. */
import type { Canvas } from '@napi-rs/canvas';
import { draw } from '#content/art/canvas';
import { darken } from '#content/art/palette';
import { Carver, INK, LAMP } from '#content/art/puppet/Carver';
import { circle } from '#content/art/puppet/patterns';
import { dyes, type Pattern } from '#content/art/puppet/recipe';
import type { ArmatureData, Box } from '#engine/formats';

/**
 * Used twice: `beastRig` draws the pictures at this density, and the job in `beasts.assets.ts`
 * hands the same value to the skeleton. Change it only here, so that the two keep agreeing.
 */
export const BEAST_DENSITY = 2.5;

export interface BeastLook {
  /** Scale: at 1 the beast is about 190 tall. */
  size: number;
  hide: string;
  pattern: Pattern;
  /**
   * `locks` alternates the two colours by position in its list of angles, starting with the first.
   */
  mane: readonly [string, string];
  /** A fierce beast has a horn, spines and fangs; a kind one has antlers, a wing and a coin instead. */
  isFierce: boolean;
}

type Paint = (carver: Carver, look: BeastLook) => void;

/**
 * The root of the lock lies at the origin, between y = -9 and 9, and the curl reaches left to
 * about x = -52. A rotation therefore swings the tip around the root.
 */
const LOCK = 'M0 9C-16 12 -30 6 -36 -4C-40 -10 -46 -10 -52 -6C-50 -24 -34 -26 -24 -18C-16 -12 -8 -12 0 -9Z';

/** Curling locks, fanned out from a point in two colours. */
function locks(carver: Carver, { mane }: BeastLook, x: number, y: number, angles: number[], scale = 1): void {
  for (const [index, rotation] of angles.entries()) {
    carver.at({ x, y, rotation, scale }, () => {
      carver.panel(LOCK, mane[index % 2] ?? mane[0]);
      carver.line('M-8 0C-22 2 -26 -12 -40 -15', LAMP, 1.2);
    });
  }
}

/**
 * The order of drawing matters. The spines come before the body, which covers their bases, while a
 * kind beast's saddlecloth and tassels come after it and lie on top.
 */
const trunk: Paint = (carver, look) => {
  if (look.isFierce) for (const x of [-58, -40, -22, -4]) carver.panel(`M${x} -22l-4 -28l22 24Z`, dyes.gold);
  carver.panel(
    'M-66 -16C-54 -40 -20 -26 4 -32C34 -46 64 -36 66 -2C66 30 34 38 4 30C-18 22 -30 28 -46 26C-70 22 -76 0 -66 -16Z',
    look.hide,
    {
      pattern: look.pattern,
      inside: () => carver.striped('M-64 22C-30 16 0 36 58 26', dyes.white, dyes.hide, 12, [2, 7]),
    },
  );
  if (look.isFierce) return;
  carver.panel('M-34 -29Q-12 -26 10 -34L12 8Q-10 18 -32 8Z', dyes.red, { pattern: 'clouds', border: dyes.jade });
  for (const x of [-26, -10, 6]) carver.tassel(x, 12, 20, dyes.red);
};

/**
 * A fierce beast has this piece too, but only as two small tufts. `PIECES` is the same for both
 * kinds, so each painter has to cope with either.
 */
const wing: Paint = (carver, look) =>
  locks(carver, look, 0, 0, look.isFierce ? [10, 36] : [4, 26, 48, 70], look.isFierce ? 0.7 : 1.2);

/**
 * The angles run from the outside of the fan inwards, so the middle lock, at 70, is drawn last and
 * lies on top. Because colours alternate by index, -10, 30 and 70 get the first colour, and 150
 * and 110 the second.
 */
const tail: Paint = (carver, look) => {
  carver.band('M4 4C-18 4 -24 -12 -20 -32', look.hide, 10);
  locks(carver, look, -20, -30, [-10, 150, 30, 110, 70], 0.85);
};

/**
 * Works from back to front: the mane, then horn or antlers, then the upper teeth, and only then
 * the face, which hides the roots of them all. Ear, eye, brow and nose go on top of the face.
 */
const head: Paint = (carver, look) => {
  const { hide, isFierce } = look;
  locks(carver, look, -6, -4, [-110, 80, -80, 52, -50, 24, -18], 1.15);
  if (isFierce)
    carver.panel('M2 -34C0 -54 10 -72 30 -82C20 -64 22 -50 24 -32Z', dyes.white, {
      inside: () => carver.line('M2 -46l22 3M6 -57l18 4M12 -67l14 4', dyes.brown, 1.6),
    });
  else carver.band('M10 -34C6 -52 -4 -62 -20 -68M2 -54L8 -70M-8 -62L-6 -76', dyes.red, 5);
  carver.panel(isFierce ? 'M14 10l4 12l5 -11l5 9l5 -9l7 20l7 -22Z' : 'M22 10l3 7l4 -6l4 6l4 -6l4 6l4 -8Z', dyes.white);
  carver.panel('M-24 -2C-28 -34 6 -46 28 -30C40 -26 56 -24 58 -8C60 6 48 12 36 11L6 14C-6 26 -22 18 -24 -2Z', hide);
  carver.panel('M-12 -22C-26 -26 -34 -38 -34 -48C-18 -48 -6 -40 -2 -28Z', darken(hide, 0.2));
  carver.cloud(-6, 2, 0.8);
  carver.line('M12 8Q32 0 52 4', LAMP, 1.6);
  carver.panel(circle(20, -15, 9), dyes.white);
  carver.fill(circle(23, -15, isFierce ? 3.6 : 5.4), INK);
  if (isFierce) carver.panel('M36 -19C24 -22 16 -30 2 -40C4 -26 18 -18 36 -19Z', dyes.black);
  else locks(carver, look, 32, -27, [8], 0.55);
  carver.pompom(52, -16, 7, isFierce ? dyes.gold : dyes.red);
};

/**
 * `PIECES` lists the jaw before the head, so the head overlaps its upper edge. The crimson lining
 * shows as the jaw turns open. The hide is drawn last and covers the lower part of the teeth or
 * the coin.
 */
const jaw: Paint = (carver, look) => {
  locks(carver, look, 24, 14, [-110, -70], 0.55);
  carver.panel('M-4 -8H30L34 6L-4 8Z', dyes.crimson);
  if (look.isFierce) carver.panel('M18 6l4 -8l4 8l6 -13l5 13Z', dyes.white);
  else carver.medallion(36, 0, 10, dyes.gold, dyes.red);
  carver.panel('M-12 0C4 6 24 6 42 4C46 12 38 18 28 18C10 24 -10 18 -12 0Z', look.hide);
};

const thigh =
  (shade: number): Paint =>
  (carver, { hide }) => {
    carver.panel(
      'M-18 -6C-17 -27 17 -27 18 -6C17 10 10 22 10 34C6 41 -7 41 -9 34C-11 20 -18 10 -18 -6Z',
      darken(hide, shade),
    );
    carver.cloud(0, -4, 0.8);
  };

const shin =
  (shade: number): Paint =>
  (carver, look) => {
    locks(carver, look, -2, 14, [20], 0.5);
    carver.panel('M-9 -2C-6 -9 6 -9 9 -2L8 19C20 19 25 28 22 35H-7C-12 28 -9 12 -9 -2Z', darken(look.hide, shade));
    for (const x of [6, 13, 20]) carver.panel(`M${x - 3} 29q7 -1 8 7h-8Z`, dyes.white);
    carver.rivet(0, 0);
  };

/**
 * `x` and `y` place the joint in the parent's coordinates. `box` is left, top, width and height
 * around that joint, in the coordinates in which `paint` draws.
 */
type Piece = [name: string, parent: string, x: number, y: number, box: Box, paint: Paint];

/**
 * The heights must add up to the ground: the body is at -78, the thigh 9 lower, the shin another
 * 34, and the foot ends 35 below the knee, which makes 0. The names must match the bones that
 * `beastActions` turns, such as `nearForeThigh`.
 */
const leg = (name: string, x: number, shade: number): Piece[] => [
  [`${name}Thigh`, 'body', x, 9, [-22, -26, 44, 70], thigh(shade)],
  [`${name}Shin`, `${name}Thigh`, 0, 34, [-32, -12, 62, 52], shin(shade)],
];

/** The parts of the puppet, from back to front. */
const PIECES: Piece[] = [
  ...leg('farHind', -30, 0.3),
  ...leg('farFore', 52, 0.3),
  ['tail', 'body', -66, -14, [-72, -84, 104, 96], tail],
  ['body', 'root', 0, -78, [-76, -54, 148, 94], trunk],
  ...leg('nearHind', -48, 0),
  ...leg('nearFore', 32, 0),
  ['wing', 'body', 26, -14, [-70, -72, 86, 90], wing],
  ['jaw', 'head', 8, 14, [-16, -14, 66, 64], jaw],
  ['head', 'body', 64, -30, [-72, -86, 136, 150], head],
];

export function beastRig(
  look: BeastLook,
): Pick<ArmatureData, 'bones' | 'slots'> & { pictures: Record<string, Canvas> } {
  const pictures = PIECES.map(([name, , , , [left, top, width, height], paint]) => {
    const picture = draw(
      width,
      height,
      (context) => {
        // Moves the joint from the picture's corner to its place inside the box. For the tail,
        // whose box starts at -72, -84, it lands at 72, 84, which is also the slot's pivot below.
        // Whatever is painted outside the box is lost.
        context.translate(-left, -top);
        paint(new Carver(context), look);
      },
      BEAST_DENSITY,
    );
    return [name, picture] as const;
  });
  // Lists each parent before its children, which `PIECES` does not: there the far legs and the
  // tail precede the body. A piece whose parent can't be reached from `root` would get a slot but
  // no bone.
  const below = (bone: string): ArmatureData['bones'] =>
    PIECES.flatMap(([name, parent, x, y]) => (parent === bone ? [{ name, parent, x, y }, ...below(name)] : []));
  return {
    pictures: Object.fromEntries(pictures),
    bones: [{ name: 'root', scaleX: look.size, scaleY: look.size }, ...below('root')],
    slots: PIECES.map(([name, , , , [left, top]]) => ({
      name,
      bone: name,
      picture: name,
      pivotX: -left,
      pivotY: -top,
    })),
  };
}
