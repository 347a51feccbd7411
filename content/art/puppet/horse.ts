/** A war horse in carved leather. It faces right and stands on the origin, about 300 wide and 270 tall. */
import { darken } from '../palette';
import { type Carver, INK, LAMP } from './Carver';
import { circle } from './patterns';
import { dyes, type Pattern } from './recipe';

/**
 * Coats name their dyes instead of holding colours, so the compiler rejects an unknown name and
 * each part looks up its colour when it is drawn.
 */
type Dye = keyof typeof dyes;

export interface Coat {
  hide: Dye;
  mane: Dye;
  /** The colour of the saddle cloth, and that of the straps and tassels. */
  cloth: Dye;
  harness: Dye;
  pattern: Pattern;
  /** The colour of the lower legs, if it differs from the hide. */
  socks?: Dye;
  /** A white stripe down the face. */
  blaze?: boolean;
  dapples?: boolean;
  /** Gives a famous horse a plume and a scaled neck guard. */
  armoured?: boolean;
}

/**
 * Body, cloth and saddle are in the horse's own coordinates, with the ground at y = 0. The other
 * outlines are relative to the joint they turn on.
 */
const BODY =
  'M-94 -150C-72 -172 -40 -160 -10 -154C20 -152 40 -162 62 -164C92 -150 98 -118 80 -96C60 -78 30 -82 0 -82' +
  'C-25 -82 -45 -90 -60 -94C-100 -96 -114 -130 -94 -150Z';
const NECK = 'M-30 -18C-20 -62 6 -98 44 -102L62 -72C44 -56 48 -24 40 10C26 34 -22 24 -30 -18Z';
const NECK_GUARD = 'M-24 -36C-12 -72 12 -98 40 -102L44 -78C22 -70 10 -50 4 -24Z';
const HEAD =
  'M-14 -10C-2 -22 16 -18 26 -6C36 8 48 24 56 35C61 45 54 54 44 52L35 43L37 54C27 54 25 42 16 35C0 36 -18 20 -14 -10Z';
const EAR = 'M-5 -13C-12 -24 -8 -34 -2 -41C5 -32 7 -22 4 -14Z';
const FOREARM = 'M-18 -8C-17 -28 17 -28 18 -6C17 16 9 36 8 54C7 64 -8 64 -8 54C-10 34 -18 14 -18 -8Z';
const THIGH = 'M-29 -8C-27 -38 27 -38 29 -6C29 20 6 40 -5 62C-10 73 -25 68 -23 58C-18 40 -31 20 -29 -8Z';
const CANNON = 'M-7 -3C-6 -10 6 -10 7 -3L4 30C9 35 9 41 8 45H-7C-11 38 -5 34 -4 29Z';
/**
 * The sole is 57 below the joint, which puts an unturned leg exactly on the ground: -112 + 55 + 57
 * = 0 for a foreleg and -119 + 62 + 57 = 0 for a hind leg. Changing one of these lengths means
 * changing another.
 */
const HOOF = 'M-7 44H8L14 57H-9Z';
const TUFT = 'M8 8C10 -8 -4 -20 -18 -18C-26 -17 -32 -20 -35 -26C-38 -12 -30 -4 -22 -2C-16 2 -12 12 -4 16Z';
const TAIL =
  'M4 -4C-10 -24 -40 -20 -46 8C-50 30 -44 46 -60 64C-50 66 -42 62 -38 56C-38 68 -42 78 -50 86C-22 82 -16 52 -18 28' +
  'C-18 12 -10 6 4 8Z';
const CLOTH = 'M-42 -161C-20 -153 10 -152 32 -158L36 -108C36 -98 30 -94 20 -94H-30C-40 -94 -46 -100 -45 -110Z';
const SADDLE = 'M-38 -176C-30 -178 -28 -164 -6 -164C12 -164 16 -182 26 -182L28 -156C20 -136 -26 -136 -36 -158Z';

function lowerLeg(carver: Carver, coat: Coat, shade: number): void {
  carver.panel(CANNON, darken(dyes[coat.socks ?? coat.hide], shade));
  carver.panel(HOOF, darken(coat.armoured ? dyes.gold : dyes.brown, shade));
  carver.line('M-5 36q5 4 11 0', LAMP, 1.2);
  // The origin is the point about which the lower leg bends, so the rivet stays in place at any
  // angle.
  carver.rivet(0, 0);
}

/**
 * Draws a leg. `swing` turns its upper part and `bend` its lower part, in degrees. `shade` darkens the legs on the far
 * side.
 */
function leg(carver: Carver, coat: Coat, isHind: boolean, [swing, bend]: [number, number], shade = 0): void {
  carver.at({ ...(isHind ? { x: -70, y: -119 } : { x: 60, y: -112 }), rotation: swing }, () => {
    carver.panel(isHind ? THIGH : FOREARM, darken(dyes[coat.hide], shade));
    carver.line(isHind ? 'M14 16Q6 34 -8 48M4 18Q0 28 -8 36' : 'M6 14Q4 28 1 42M-3 16L-3 32', LAMP, 1.2);
    carver.flower(0, -6, isHind ? 13 : 9, dyes[coat.harness]);
    // Nested in the upper leg's `at`, so `bend` adds to `swing`. With -76 and 104, the lower leg
    // ends up at 28 degrees.
    carver.at({ ...(isHind ? { x: -14, y: 62 } : { y: 55 }), rotation: bend }, () => lowerLeg(carver, coat, shade));
  });
}

function head(carver: Carver, coat: Coat, sway: number): void {
  const hide = dyes[coat.hide];
  const harness = dyes[coat.harness];
  // The far ear is darker and goes in before the head, which covers its root. The near ear follows
  // after the head.
  carver.at({ x: 9, rotation: 16 }, () => carver.panel(EAR, darken(hide, 0.2)));
  if (coat.armoured) carver.tassel(10, -14, 34, dyes[coat.cloth], 200 + sway * 6);
  carver.panel(HEAD, hide, {
    inside: () => coat.blaze && carver.line('M20 -10C32 4 44 20 56 36', dyes.white, 13),
  });
  carver.panel(EAR, hide);
  carver.line('M-1 -18L-2 -31M-4 12C-2 24 8 28 15 23', LAMP, 1.3);
  carver.panel('M9 2Q17 -6 25 6Q15 10 9 2Z', LAMP);
  carver.fill(circle(18, 3, 3.2), INK);
  carver.line('M47 35q5 -1 5 5', INK, 2);
  carver.cord('M-3 -12C0 10 14 28 31 38M31 38L44 22M-2 -8L20 -10', harness, 3.4);
  carver.bead(31, 38, 4, dyes.gold);
  // The mane's tuft is reused as a forelock, turned nearly upside down and about half as large.
  carver.at({ x: 8, y: -15, rotation: 200, scale: 0.55 }, () => carver.panel(TUFT, dyes[coat.mane]));
  carver.tassel(12, 34, 22, harness, sway * 8);
}

function neck(carver: Carver, coat: Coat, sway: number): void {
  const crest = [
    [-24, -30],
    [-16, -50],
    [-4, -69],
    [11, -85],
    [28, -96],
  ] as const;
  for (const [index, [x, y]] of crest.entries()) {
    // The tufts turn gradually along the crest, from -6 degrees at the withers to 4 * 7 - 6 = 22
    // near the ears, before the sway is added. The neck is painted over their roots.
    carver.at({ x, y, rotation: index * 7 - 6 + sway * 5 }, () => {
      carver.panel(TUFT, dyes[coat.mane]);
      carver.line('M0 2C-6 -10 -18 -10 -28 -13', LAMP, 1);
    });
  }
  carver.panel(NECK, dyes[coat.hide]);
  carver.line('M38 -62Q28 -44 30 -22M29 -60Q21 -46 21 -32', LAMP, 1.2);
  if (coat.armoured) carver.panel(NECK_GUARD, dyes.gold, { pattern: 'scales' });
  // The head hangs in the neck's space, so it also inherits the neck's own sway of up to 3
  // degrees.
  carver.at({ x: 46, y: -88, rotation: sway * 4 - 4 }, () => head(carver, coat, sway));
  carver.line('M78 -50C60 -20 10 -14 -28 -36', dyes[coat.harness], 2.4);
}

/**
 * Must run after the body and the near legs, since the cloth and straps lie over them.
 */
function trappings(carver: Carver, coat: Coat, sway: number): void {
  const harness = dyes[coat.harness];
  carver.band('M-42 -146C-60 -150 -80 -152 -96 -146M30 -142C50 -130 74 -124 92 -132', harness, 6);
  carver.band('M-4 -96V-83', harness, 9);
  carver.panel(CLOTH, dyes[coat.cloth], { pattern: coat.pattern, border: dyes.gold });
  carver.panel(SADDLE, harness);
  carver.cloud(-5, -151, 1);
  carver.cord('M-5 -140V-112', dyes.brown, 3);
  carver.cord('M-5 -112C-16 -104 -14 -96 -5 -96C4 -96 6 -104 -5 -112', dyes.gold, 2.6);
  for (const x of [-36, 27]) carver.tassel(x, -96, 22, harness, sway * 8);
  carver.tassel(90, -128, 32, harness, sway * 10 - 8);
}

/** Paints a horse that paws the ground once while `time` runs from 0 to 1. */
export function carveHorse(carver: Carver, coat: Coat, time = 0): void {
  // Both waves complete one full turn, so time 1 gives the same picture as time 0 and the movement
  // loops without a jump. `lift` starts at 1, so the default time shows the foreleg at its
  // highest.
  const sway = Math.sin(time * Math.PI * 2);
  const lift = Math.cos(time * Math.PI * 2);
  // The two far legs come first and are darkened, so that the body hides their upper ends and they
  // recede.
  leg(carver, coat, true, [-14, 6], 0.25);
  leg(carver, coat, false, [2, -2], 0.25);
  carver.at({ x: -98, y: -146, rotation: 6 + sway * 8 }, () =>
    carver.hair(TAIL, dyes[coat.mane], [0, -4, -58, -22, -46, 62], [0, 6, -22, 0, -30, 74], 6),
  );
  carver.panel(BODY, dyes[coat.hide], { pattern: coat.dapples ? 'coins' : undefined });
  carver.at({ x: 52, y: -135, rotation: sway * 3 }, () => neck(carver, coat, sway));
  leg(carver, coat, true, [5, -6]);
  // The raised foreleg swings between -76 and -36 degrees while its bend goes from 104 to 52, so
  // it folds most when it is highest.
  leg(carver, coat, false, [-56 - lift * 20, 78 + lift * 26]);
  trappings(carver, coat, sway);
}
