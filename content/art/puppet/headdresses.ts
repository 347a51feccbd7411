/**
 * Every headdress in two versions. One is in profile, for the puppet's head, whose brow line runs from (34, -68) back
 * to (-32, -54). The other is from the front, for the portrait, whose face is 84 wide and has its brow line at y = -46.
 */
import { darken, mix } from '../palette';
import { beastMask } from './body';
import { type Carver, INK, LAMP } from './Carver';
import type { Look } from './look';
import { dyes, type Headdress } from './recipe';

/**
 * A painter reads its colours from `look` and draws through `carver` in the coordinates of its own
 * view. Later calls lie over earlier ones, so the order of calls inside a painter decides what
 * hides what.
 */
type Painter = (carver: Carver, look: Look) => void;

const { gold, white, silver, jade } = dyes;
/**
 * Starts 3 above the front end of the brow line and ends 2 above its back end. Where there is a
 * cap, this band is painted after it, so that it covers the cap's lower edge.
 */
const SIDE_BRIM = 'M34 -71Q0 -74 -32 -56';
/**
 * Symmetric about x = 0 and 3 wider than the face on each side, since half of 84 is 42. The curve
 * does not reach its control point at -62: its middle lies at y = (-36 - 2 * 62 - 36) / 4 = -49.
 */
const FRONT_BRIM = 'M-45 -36Q0 -62 45 -36';
/**
 * The foot is at the origin and the tip 34 above it, so `at` takes the point on which the spike
 * stands.
 */
const SPIKE = 'M0 -34L6 -18L2 -12V0H-2V-12L-6 -18Z';
/**
 * The root lies between (0, 0) and (-4, -18) and the tip at (30, -46). The ridge lines drawn on a
 * horn use the same coordinates, so they must share its `at`.
 */
const HORN = 'M0 0C18 2 34 -12 30 -46C24 -28 14 -20 -4 -18Z';

/** Calls `paint` at `count` points along an arc about (x, y); angles are degrees from straight up. */
function along(
  x: number,
  y: number,
  radius: number,
  from: number,
  to: number,
  count: number,
  paint: (x: number, y: number, index: number) => void,
): void {
  // Both ends are included, so `count` points make `count - 1` steps. `count` must be at least 2,
  // because 1 gives 0 / 0 and a NaN position. From -72 to 72 with 9 points, the step is 144 / 8 =
  // 18 degrees and index 4 points straight up.
  for (let index = 0; index < count; index++) {
    const angle = ((from + ((to - from) * index) / (count - 1)) * Math.PI) / 180;
    // The minus before the cosine is there because y grows downwards. Angle 0 lands directly above
    // the centre, and positive angles go to the right.
    paint(x + Math.sin(angle) * radius, y - Math.cos(angle) * radius, index);
  }
}

/**
 * (x, y) is the upper end of the thread and carries no bead. The thread is as long as its beads
 * need: 6 beads take 36 units, and the last one sits on the lower end.
 */
function beadString(carver: Carver, x: number, y: number, count: number, color: string): void {
  carver.line(`M${x} ${y}v${count * 6}`, INK, 1.2);
  // Counting from 1 makes the first bead white and, when `count` is even, the last one coloured.
  for (let n = 1; n <= count; n++) carver.bead(x, y + n * 6, 2.5, n % 2 ? white : color);
}

/**
 * `satisfies` checks both methods against Painter and types their parameters, yet keeps the exact
 * keys `side` and `front`. A plain Record<string, Painter> annotation would lose them, and the
 * exported table requires them.
 */
const helmet = {
  side(carver, { hat, border, accent, pattern }) {
    carver.panel('M-8 -66C-6 -44 -12 -26 -20 -12C-32 -6 -46 -10 -54 -18C-40 -30 -38 -46 -34 -64Z', hat, {
      pattern,
      border,
    });
    carver.hair(
      'M0 -120C-18 -134 -40 -120 -54 -92C-40 -100 -36 -96 -30 -88C-22 -102 -12 -106 0 -108Z',
      accent,
      [0, -118, -30, -132, -52, -94],
      [0, -110, -20, -112, -30, -90],
      5,
    );
    // The foot stands at the top of the dome, y = -110, which puts the tip at -144. The dome is
    // painted next, and a gold bead then covers the joint.
    carver.at({ x: -2, y: -110 }, () => carver.panel(SPIKE, silver));
    carver.panel('M34 -70C34 -96 16 -110 -2 -110C-24 -108 -38 -86 -34 -56Q0 -74 34 -70Z', hat, { pattern: 'scales' });
    carver.cord('M-2 -109Q12 -96 10 -74', gold);
    carver.bead(-2, -112, 6, gold);
    carver.band(SIDE_BRIM, border, 9);
    carver.panel('M26 -72C40 -72 46 -76 48 -84C38 -84 40 -94 32 -102C30 -92 22 -86 26 -72Z', gold);
    carver.panel(
      'M-10 -60C-26 -60 -42 -74 -46 -96C-38 -88 -34 -88 -30 -92C-28 -82 -22 -84 -20 -86C-18 -76 -8 -74 -10 -60Z',
      gold,
    );
    carver.medallion(-12, -62, 9, gold, accent);
    carver.pompom(36, -102, 7, accent);
  },
  front(carver, { hat, border, accent, pattern }) {
    carver.hair(
      'M0 -112C-22 -116 -32 -100 -34 -84H34C32 -100 22 -116 0 -112Z',
      accent,
      [-4, -114, -28, -110, -32, -84],
      [4, -114, 28, -110, 32, -84],
      9,
    );
    carver.at({ y: -106 }, () => carver.panel(SPIKE, silver));
    // Only the right half is described here, and `mirrored` supplies the left. Pieces on the
    // centre line, such as the mask and the top bead, stay outside it so that they are painted
    // once.
    carver.mirrored(() =>
      carver.panel('M40 -44C38 -10 40 16 46 40C58 44 70 36 76 26C60 8 58 -20 54 -46Z', hat, { pattern, border }),
    );
    carver.panel('M-50 -36C-54 -78 -26 -98 0 -98C26 -98 54 -78 50 -36Q0 -60 -50 -36Z', hat, { pattern: 'scales' });
    carver.band(FRONT_BRIM, border, 10);
    carver.mirrored(() => {
      carver.panel(
        'M44 -30C64 -34 78 -54 78 -80C70 -70 66 -70 62 -76C60 -64 54 -66 52 -68C50 -56 40 -50 44 -30Z',
        gold,
      );
      carver.medallion(48, -34, 9, gold, accent);
      carver.pompom(30, -70, 8, accent);
    });
    carver.at({ y: -66, scale: 0.9 }, () => beastMask(carver, gold));
    carver.bead(0, -102, 6, gold);
  },
} satisfies Record<string, Painter>;

const coronet = {
  side(carver, { hat, border, accent }) {
    carver.panel('M-24 -76C-34 -104 -18 -122 2 -120C16 -118 18 -100 14 -78Z', hat, { pattern: 'snow', border: gold });
    carver.cord('M-42 -88L-16 -94', gold, 3);
    // Each pompom stands on a stalk whose foot is pulled towards the middle by the factor 0.6, so
    // the stalks fan out. The first is at about (-21, -106) with its foot at x = -13. The gold
    // panel painted next covers the feet.
    along(0, -58, 52, -24, 52, 5, (x, y, index) => {
      carver.line(`M${x} ${y}L${x * 0.6} -72`, INK, 1.6);
      carver.pompom(x, y, 8, index % 2 ? border : accent);
    });
    carver.panel(
      'M36 -68C42 -78 40 -88 34 -96C28 -88 24 -90 18 -96C14 -86 8 -88 2 -92C-2 -82 -10 -82 -16 -84C-20 -72 -28 -68 -34 -66L-32 -54Q0 -72 36 -68Z',
      gold,
      { pattern: 'waves' },
    );
    carver.band(SIDE_BRIM, hat, 6);
    carver.tassel(-20, -54, 38, accent, 6);
    carver.medallion(-18, -60, 10, gold, jade);
  },
  front(carver, { hat, border, accent }) {
    carver.panel('M-22 -70C-30 -104 -14 -120 0 -122C14 -120 30 -104 22 -70Z', hat, { pattern: 'snow', border: gold });
    // The nine points lie 18 degrees apart, so index 4 is the top one, at (0, -96), and gets the
    // larger pompom. An odd number of points also gives both ends the same colour, which keeps the
    // front view symmetric.
    along(0, -30, 66, -72, 72, 9, (x, y, index) => {
      carver.line(`M${x} ${y}L${x * 0.6} -50`, INK, 1.6);
      carver.pompom(x, y, index === 4 ? 11 : 8.5, index % 2 ? border : accent);
    });
    carver.mirrored(() => {
      carver.panel(
        'M0 -48V-88C8 -84 12 -78 13 -72C20 -80 28 -78 31 -64C40 -70 47 -64 47 -54C56 -54 58 -44 52 -32Q28 -48 0 -48Z',
        gold,
        { pattern: 'waves' },
      );
      carver.tassel(54, -24, 52, accent, -4);
    });
    carver.band(FRONT_BRIM, hat, 7);
    // These wait until the band is painted, because they sit on its ends and would otherwise be
    // partly covered.
    carver.mirrored(() => carver.medallion(51, -31, 10, gold, jade));
    carver.medallion(0, -64, 12, gold, dyes.red);
  },
} satisfies Record<string, Painter>;

const horned = {
  side(carver, { hat, border, accent }) {
    // This horn belongs to the far side, so it goes in before the cap, which hides its root. The
    // near horn is painted after the cap and is larger.
    carver.at({ x: 14, y: -90, rotation: -8 }, () => carver.panel(HORN, white));
    // An angle near 180 makes the tassel rise like a plume instead of hanging. Its root is 2 below
    // the top of the cap, which is painted over it.
    carver.tassel(-4, -104, 30, accent, 165);
    carver.panel('M36 -70C38 -96 16 -108 -4 -106C-28 -102 -40 -80 -36 -50Q0 -72 36 -70Z', hat, { pattern: 'mail' });
    carver.at({ x: -10, y: -80, wide: -1, scale: 1.2 }, () => {
      carver.panel(HORN, white);
      carver.line('M8 -1L5 -19M17 -5L12 -22M24 -13L18 -27', INK, 1.2);
    });
    carver.band(SIDE_BRIM, border, 11);
    carver.at({ x: 28, y: -84, scale: 0.72, rotation: 10 }, () => beastMask(carver, gold));
    carver.medallion(-14, -68, 11, gold, accent);
  },
  front(carver, { hat, border, accent }) {
    carver.tassel(0, -92, 32, accent, 180);
    carver.mirrored(() => {
      carver.hair(
        'M44 -40C66 -30 70 10 66 36L70 42L64 46C64 60 60 72 54 82C44 60 42 20 44 -40Z',
        white,
        [46, -36, 46, 30, 53, 78],
        [54, -34, 72, 20, 56, 78],
        5,
      );
      // The horns come before the cap here, unlike the near horn of the profile, because from the
      // front both roots disappear under it.
      carver.at({ x: 38, y: -58, scale: 1.4 }, () => {
        carver.panel(HORN, white);
        carver.line('M8 -1L5 -19M17 -5L12 -22M24 -13L18 -27', INK, 1);
      });
    });
    carver.panel('M-50 -34C-54 -76 -26 -96 0 -96C26 -96 54 -76 50 -34Q0 -60 -50 -34Z', hat, { pattern: 'mail' });
    carver.band(FRONT_BRIM, border, 12);
    carver.mirrored(() => carver.medallion(48, -36, 10, gold, accent));
    carver.at({ y: -70, scale: 1.15 }, () => beastMask(carver, gold));
  },
} satisfies Record<string, Painter>;

const crown = {
  side(carver, { hat, accent }) {
    carver.panel('M30 -70L22 -112H-20L-32 -56Q0 -74 30 -70Z', hat, { pattern: 'clouds', border: gold });
    carver.cord('M-44 -88L36 -94', gold, 3);
    // Three strings hang before the face and two behind the head. They start at different heights
    // because the board above them slopes from y = -113 at the back to -119 at the front.
    for (const x of [40, 47, 54]) beadString(carver, x, -116, 6, accent);
    for (const x of [-52, -45]) beadString(carver, x, -112, 6, accent);
    // Painted after the strings to hide their upper ends. At x = 47 the board's middle is at about
    // -118.5, so a band 8 wide reaches down to -114.5 and covers the start of the thread at -116.
    carver.band('M-54 -113L56 -119', hat, 8);
    carver.band(SIDE_BRIM, gold, 8);
    carver.medallion(0, -90, 11, gold, dyes.red);
    carver.tassel(-20, -56, 36, accent, 6);
  },
  front(carver, { hat, accent }) {
    carver.cord('M-66 -62H66', gold, 4);
    carver.panel('M-46 -36L-34 -100H34L46 -36Q0 -60 -46 -36Z', hat, { pattern: 'clouds', border: gold });
    carver.band(FRONT_BRIM, gold, 9);
    carver.medallion(0, -68, 13, gold, dyes.red);
    carver.mirrored(() => {
      // Four strings on each side make eight. They start at y = -98, 2 above the lower edge of the
      // board, which is therefore painted last. Six beads end at -62, and the innermost strings at
      // x = 20 leave room for the medallion, whose radius is 13.
      for (const x of [20, 31, 42, 53]) beadString(carver, x, -98, 6, accent);
      carver.line('M62 -62V-14', dyes.red, 2);
      carver.tassel(62, -16, 44, accent);
    });
    carver.panel('M-62 -96L-52 -112H52L62 -96Z', hat, { border: gold });
  },
} satisfies Record<string, Painter>;

/**
 * The narrow root is at the origin and the wing runs 44 to the right. It is symmetric about y = 0,
 * so it can be flipped or turned about its root.
 */
const WING = 'M0 -3C16 -4 26 -13 44 -11C56 -8 56 8 44 11C26 13 16 4 0 3Z';

const official = {
  side(carver, { hat, border, accent }) {
    // The wing sits at the back of the head and is painted first, so that the cap covers its root.
    carver.at({ x: -28, y: -76, wide: -1, rotation: 10 }, () => carver.panel(WING, hat, { pattern: 'snow' }));
    carver.panel('M-34 -56C-40 -90 -34 -120 -14 -122C4 -122 8 -108 6 -84Z', hat, { pattern: 'clouds' });
    carver.panel('M34 -70C34 -92 18 -100 0 -98C-18 -94 -30 -78 -33 -56Q0 -74 34 -70Z', hat);
    carver.line('M28 -80Q0 -96 -24 -72', gold, 1.6);
    carver.band(SIDE_BRIM, border, 7);
    carver.medallion(28, -82, 8, gold, accent);
  },
  front(carver, { hat, border, accent }) {
    carver.mirrored(() =>
      carver.at({ x: 36, y: -62, rotation: -8 }, () => carver.panel(WING, hat, { pattern: 'snow' })),
    );
    carver.panel('M-34 -60C-40 -100 -24 -116 0 -116C24 -116 40 -100 34 -60Z', hat, { pattern: 'clouds' });
    carver.panel('M-46 -34C-50 -70 -26 -84 0 -84C26 -84 50 -70 46 -34Q0 -60 -46 -34Z', hat);
    carver.line('M-38 -58Q0 -94 38 -58', gold, 1.8);
    carver.band(FRONT_BRIM, border, 8);
    carver.medallion(0, -63, 11, gold, accent);
  },
} satisfies Record<string, Painter>;

const scholar = {
  side(carver, { hat, border, accent }) {
    const shape = 'M32 -70C42 -96 36 -122 12 -128C-10 -132 -34 -122 -38 -104C-30 -92 -36 -72 -33 -56Q0 -74 32 -70Z';
    const ridges = 'M22 -72C32 -100 22 -122 -4 -130M8 -72C18 -98 6 -116 -22 -124M-6 -70C2 -92 -10 -106 -36 -112';
    // The ridges are passed as a callback, so the panel draws them as part of its own work instead
    // of having them laid on top afterwards.
    carver.panel(shape, hat, { inside: () => carver.cord(ridges, gold, 2) });
    carver.cloud(-20, -84, 0.8);
    carver.band(SIDE_BRIM, border, 8);
    carver.medallion(32, -78, 8, gold, accent);
  },
  front(carver, { hat, border, accent }) {
    // The long side pieces hang to y = 74, beside the face. They go in before the cap so that
    // their upper ends are tucked under it.
    carver.mirrored(() => carver.panel('M42 -44C60 -20 52 30 68 66L54 74C42 36 50 -10 38 -36Z', hat));
    const shape = 'M-45 -36C-44 -60 -52 -84 -44 -102C-30 -122 30 -122 44 -102C52 -84 44 -60 45 -36Q0 -60 -45 -36Z';
    carver.panel(shape, hat, {
      inside: () =>
        carver.mirrored(() => carver.cord('M7 -50Q10 -90 7 -120M20 -48Q28 -90 21 -118M33 -44Q42 -86 34 -112', gold, 2)),
    });
    carver.band(FRONT_BRIM, border, 9);
    carver.medallion(0, -62, 12, gold, accent);
  },
} satisfies Record<string, Painter>;

/**
 * Drawn about its own foot, not in head coordinates, so that both views of the topknot can place
 * it with `at`. The pin comes first and the middle petal last, which hides the pin's centre and
 * the seam between the side petals.
 */
function lotusCrown(carver: Carver, { hat, accent }: Look): void {
  carver.cord('M-36 -8L36 -12', jade, 3.5);
  carver.mirrored(() => carver.panel('M0 2C16 4 26 -12 25 -30C12 -26 4 -16 0 2Z', hat));
  carver.panel('M0 2C-18 -8 -12 -30 0 -42C12 -30 18 -8 0 2Z', hat, { pattern: 'waves' });
  carver.band('M-14 1H14', gold, 5);
  carver.bead(0, -44, 4.5, accent);
}

const topknot = {
  side(carver, look) {
    carver.at({ x: -6, y: -84, rotation: -12 }, () => lotusCrown(carver, look));
    carver.band(SIDE_BRIM, look.border, 4);
  },
  front(carver, look) {
    carver.at({ y: -70, scale: 1.1 }, () => lotusCrown(carver, look));
    carver.band(FRONT_BRIM, look.border, 5);
    // y = -49 is the middle of FRONT_BRIM, so the bead sits on the band. It would need to move if
    // that curve changed.
    carver.bead(0, -49, 5.5, look.accent);
  },
} satisfies Record<string, Painter>;

const turban = {
  side(carver, { hat, border, accent, dress }) {
    carver.panel('M-22 -88C-38 -108 -20 -126 -4 -120C10 -116 10 -102 4 -92Z', hat, { pattern: 'clouds' });
    // The fold colour is derived from the hat's dye, so the folds stay visible as a darker shade
    // of whatever colour the recipe picks.
    const folds = () => carver.line('M30 -80Q-4 -92 -32 -68M20 -90Q-6 -98 -26 -82', darken(hat, 0.5), 1.5);
    carver.panel('M35 -68C36 -92 14 -102 -6 -100C-30 -96 -40 -72 -34 -44Q-10 -70 35 -68Z', hat, { inside: folds });
    carver.cord('M-22 -94Q-8 -104 6 -100', accent);
    carver.band(SIDE_BRIM, border, 8);
    carver.bead(-33, -55, 6.5, hat);
    // Everything below is for armour only. Parts that every wearer needs must stay above this
    // return, and the same holds for the front view.
    if (dress !== 'armour') return;
    carver.pompom(32, -100, 8, accent);
    carver.flower(27, -82, 10, gold, jade);
  },
  front(carver, { hat, border, accent, dress }) {
    carver.mirrored(() =>
      carver.panel('M42 -48C62 -30 58 10 74 40L56 50C46 20 46 -10 38 -36Z', hat, { pattern: 'clouds' }),
    );
    carver.panel('M-18 -80C-32 -104 -14 -116 0 -116C14 -116 32 -104 18 -80Z', hat, { pattern: 'clouds' });
    const folds = () =>
      carver.line('M-44 -52Q-10 -62 24 -84M44 -52Q20 -62 2 -70M-38 -66Q-16 -72 2 -86', darken(hat, 0.5), 1.6);
    carver.panel('M-48 -32C-54 -72 -26 -88 0 -88C26 -88 54 -72 48 -32Q0 -60 -48 -32Z', hat, { inside: folds });
    carver.cord('M-19 -86Q0 -92 19 -86', accent, 5);
    carver.band(FRONT_BRIM, border, 9);
    if (dress !== 'armour') return;
    carver.flower(0, -64, 13, gold, jade);
    // `along` covers only the right side, at 28, 48 and 68 degrees, and `mirrored` doubles the
    // three pompoms to six.
    carver.mirrored(() => along(0, -30, 58, 28, 68, 3, (x, y) => carver.pompom(x, y, 7, accent)));
  },
} satisfies Record<string, Painter>;

/**
 * Drawn about the middle of the brim and symmetric, so one drawing serves both views. It brings
 * its own band, which is why neither view adds a brim curve. At the front's scale of 1.35, the 116
 * wide brim becomes about 157.
 */
function brimmedHat(carver: Carver, { hat, border, accent }: Look): void {
  const weave = () => carver.line('M0 -44L-40 4M0 -44L-20 4M0 -44V4M0 -44L20 4M0 -44L40 4', mix(hat, LAMP, 0.6), 1.2);
  carver.panel('M-58 2C-36 -6 -28 -36 0 -38C28 -36 36 -6 58 2Q0 -8 -58 2Z', hat, { inside: weave });
  carver.band('M-56 2Q0 -8 56 2', border, 5);
  carver.tassel(0, -46, 24, accent);
}

/**
 * Inside the painters `hat` is a colour taken from the look, and it shadows this constant.
 */
const hat = {
  side: (carver, look) => carver.at({ x: -2, y: -66, rotation: -10 }, () => brimmedHat(carver, look)),
  front: (carver, look) => carver.at({ y: -45, scale: 1.35 }, () => brimmedHat(carver, look)),
} satisfies Record<string, Painter>;

/** A lady's hair, in one of three styles. The pattern of her gown decides which. */
function coiffure(carver: Carver, { hair, pattern }: Look): void {
  // Two patterns have a style of their own and all others share the last one, so a new pattern
  // needs no change here.
  if (pattern === 'blossoms') {
    carver.mirrored(() => {
      carver.cord('M2 0C-2 -44 34 -48 32 -22C31 -10 18 -2 8 2', hair, 11);
      // Follows the same path as the thick cord and must come after it, to leave a thin highlight
      // along the middle of each loop.
      carver.line('M2 0C-2 -44 34 -48 32 -22C31 -10 18 -2 8 2', mix(hair, LAMP, 0.35), 0.9);
    });
  } else if (pattern === 'waves') {
    carver.hair(
      'M-18 4C-30 -16 -8 -24 -14 -36C-20 -50 8 -58 20 -42C30 -26 22 -10 18 4Z',
      hair,
      [-14, 4, -10, -20, -10, -46],
      [14, 4, 28, -30, 8, -50],
      6,
    );
  } else
    carver.hair(
      'M-22 4C-44 -8 -30 -36 0 -34C30 -36 44 -8 22 4Z',
      hair,
      [-20, 4, -40, -24, 0, -34],
      [20, 4, 40, -24, 0, -34],
      8,
    );
}

const bun = {
  side(carver, look) {
    carver.at({ x: -10, y: -82, rotation: -20 }, () => coiffure(carver, look));
    carver.cord('M-20 -76L-56 -88', gold, 2.5);
    beadString(carver, -54, -87, 6, look.accent);
    carver.panel('M8 -80C10 -96 22 -104 36 -100L46 -96L36 -93C34 -84 28 -78 24 -74Z', look.main, { pattern: 'scales' });
    beadString(carver, 44, -96, 3, dyes.red);
    // Seven beads, 66 / 6 = 11 degrees apart. The arc leans forwards, from -10 to 56, to follow
    // the hairline of a head in profile.
    along(0, -44, 33, -10, 56, 7, (x, y) => carver.bead(x, y, 3, white));
    carver.flower(-6, -82, 9, look.border);
    carver.flower(-22, -64, 13, look.main);
  },
  front(carver, look) {
    carver.at({ y: -68, scale: 1.1 }, () => coiffure(carver, look));
    carver.mirrored(() => {
      carver.cord('M30 -56L72 -70', gold, 2.5);
      // The strings hang from the pin's outer end. The inner one has 11 beads and is 66 long, the
      // outer one has 8 and is 48 long.
      for (const x of [62, 70]) beadString(carver, x, -68, x === 62 ? 11 : 8, look.accent);
      carver.panel('M0 -56C14 -58 28 -66 32 -80C24 -76 20 -78 18 -84C12 -78 6 -80 0 -92Z', look.main, {
        pattern: 'scales',
      });
      carver.flower(48, -24, 9, look.border);
      carver.flower(42, -48, 13, look.main);
    });
    // This arc already spans both sides, from -36 to 36 degrees, so it stays outside `mirrored`,
    // which would paint each bead twice.
    along(0, -8, 46, -36, 36, 9, (x, y) => carver.bead(x, y, 3.2, white));
    carver.bead(0, -68, 6, dyes.red);
  },
} satisfies Record<string, Painter>;

/**
 * The Record type demands an entry for each Headdress and refuses unknown ones. The shorthand keys
 * tie the names of the constants above to the names that recipes use.
 */
export const headdresses: Record<Headdress, { side: Painter; front: Painter }> = {
  helmet,
  coronet,
  horned,
  crown,
  official,
  scholar,
  topknot,
  turban,
  hat,
  bun,
};
