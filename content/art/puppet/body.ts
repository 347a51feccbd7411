/**
 * The pieces of a body, facing right. Each is drawn about its own joint, in rig units (a figure is about 400 tall);
 * limbs hang straight down.
 */
import { darken, mix } from '../palette';
import { type Carver, INK, LAMP } from './Carver';
import type { Look } from './look';
import { circle } from './patterns';
import { type Dress, dyes } from './recipe';

const { gold, black, white, silver } = dyes;

/**
 * Runs from the hips at y = 8 to the neck at -108, with the waist joint at the origin. The torso
 * also clips the lapels to this outline.
 */
const TRUNK = 'M-25 8C-23 -20 -41 -50 -39 -82C-37 -98 -18 -104 -8 -108H16C30 -101 43 -93 43 -70C43 -45 26 -22 27 8Z';
const CLOUD_COLLAR =
  'M-10 -111C-26 -106 -42 -98 -43 -84C-37 -76 -28 -79 -25 -84C-24 -73 -11 -70 -5 -79C-2 -70 5 -70 9 -66C13 -70 20 -70 22 -80C28 -72 42 -74 45 -85C41 -98 28 -105 18 -111Z';

/** The snarling mask on a belt or a shield. */
export function beastMask(carver: Carver, color: string): void {
  carver.panel(
    'M0 -12C6 -19 13 -16 19 -19C20 -12 18 -10 20 -4C22 8 10 16 0 17C-10 16 -22 8 -20 -4C-18 -10 -20 -12 -19 -19C-13 -16 -6 -19 0 -12Z',
    color,
  );
  // Only the right half of the features is given; the mirrored pass supplies the other. The nose
  // and the mouth start at x = 0 so that their halves join.
  carver.mirrored(() => {
    carver.fill('M2 -2Q8 -10 15 -7Q12 2 2 -2Z', LAMP);
    carver.fill(circle(8, -4, 2.3), INK);
    carver.line('M1 -4Q8 -13 17 -9M0 3Q4 0 5 4', INK, 1.8);
    carver.fill('M0 7Q7 8 13 4Q10 13 0 13Z', dyes.crimson);
    carver.fill('M4 7L7 12L9 6Z', LAMP);
  });
}

export function torso(carver: Carver, look: Look, fromBehind: boolean): void {
  const { main, border, accent, pattern, dress } = look;
  // Only what follows the body's breadth is drawn inside this scale. The medallions, mask and
  // flower come after it, so they stay undistorted; the chest medallion has its x multiplied by
  // the width to keep its place.
  carver.at({ wide: look.width }, () => {
    carver.panel(TRUNK, main, { pattern, border: dress === 'armour' ? border : undefined });
    // The lapels cross in painting order: the inner one, the white collar, then the outer one on
    // top. From behind they are left out, while the cloud collar and the belt are still drawn.
    if (dress !== 'armour' && !fromBehind) {
      carver.within(TRUNK, () => {
        carver.band('M-8 -108Q2 -86 16 -74', border, 9);
        carver.cord('M16 -110Q20 -74 -26 -34', white, 5);
        carver.band('M25 -108Q28 -68 -24 -24', border, 10);
      });
    }
    if (dress === 'armour' || dress === 'gown') {
      carver.panel(CLOUD_COLLAR, dress === 'gown' ? border : accent);
      for (const x of [-30, 9, 33]) carver.cloud(x, x === 9 ? -84 : -90, 0.62);
    }
    if (dress === 'armour' || dress === 'tunic') {
      carver.panel('M-14 -114Q4 -106 20 -114L23 -104Q6 -92 -18 -103Z', dress === 'tunic' ? accent : border);
    }
    // A gown gets a high sash of about 40 units, the other dresses a belt of about 26.
    const beltTop = dress === 'gown' ? -32 : -18;
    carver.panel(
      `M-29 ${beltTop}Q0 ${beltTop + 6} 31 ${beltTop}L30 8Q0 14 -28 8Z`,
      dress === 'armour' ? border : accent,
    );
    carver.band('M-27 -2Q0 4 29 -2', dress === 'armour' ? black : border, 7);
  });
  if (fromBehind) return;
  if (dress === 'armour') {
    // The radius grows with the width only up to 1.1: a width of 1.2 would put the disc at x =
    // 13.2 with a radius of 18.7.
    carver.medallion(11 * look.width, -48, 17 * Math.min(look.width, 1.1), gold, silver);
    carver.at({ x: 6, y: -2, scale: look.isLady ? 0.7 : 0.95 }, () => beastMask(carver, gold));
  } else if (dress === 'gown') carver.flower(5, -8, 11, dyes.pink);
  else carver.medallion(6, 0, 10, gold, dyes.jade);
}

/**
 * How far below the waist each hem lies, measured at its inner edge. The paths of the skirt are
 * built from this.
 */
const skirtLengths: Record<Dress, number> = { armour: 104, tunic: 74, robe: 146, gown: 158 };

/** The front half of the skirt; the back half is its mirror image. */
export function skirt(carver: Carver, look: Look): void {
  const { main, border, accent, pattern, dress } = look;
  const end = skirtLengths[dress];
  // Slender figures still get a skirt at 0.9 of the full breadth.
  carver.at({ wide: Math.max(look.width, 0.9) }, () => {
    if (dress === 'armour') {
      // The fringe goes first, since the plate has to overlap its upper part; it reaches lower
      // than the plate and shows below.
      carver.hair(
        `M-6 60H48L60 ${end + 6}Q30 ${end + 28} -4 ${end + 14}Z`,
        accent,
        [-2, 60, -2, 90, -2, 130],
        [46, 60, 52, 90, 60, 120],
        13,
      );
      const plate = `M-10 -6H22C34 20 46 56 60 ${end - 14}C56 ${end} 42 ${end - 2} 36 ${end - 4}C28 ${end + 10} 8 ${end + 6} -8 ${end}Z`;
      carver.panel(plate, main, { pattern, border });
      return;
    }
    const flare = dress === 'tunic' ? 46 : 62;
    // Retraces the lower edge of `shape` from right to left, so both must change together. A gown
    // gives M66 150 Q31 168 -26 158.
    const hem = `M${flare + 4} ${end - 8}Q${flare / 2} ${end + 10} -26 ${end}`;
    const shape = `M-20 -6H22C34 ${end * 0.3} 34 ${end * 0.65} ${flare + 4} ${end - 8}Q${flare / 2} ${end + 10} -26 ${end}Z`;
    carver.panel(shape, main, {
      pattern,
      inside: () => {
        if (look.isRobed) {
          // The waves begin above the hem and overshoot the skirt at the sides and below. For a
          // robe they run from about y = 112 to 166. The cord repeats their upper edge, so it has
          // to follow any change here.
          const surf = `M-30 ${end - 34}Q20 ${end - 24} 70 ${end - 46}V${end + 20}H-30Z`;
          carver.panel(surf, dress === 'gown' ? accent : border, { pattern: 'waves' });
          carver.cord(`M-30 ${end - 34}Q20 ${end - 24} 70 ${end - 46}`, gold, 3);
        }
        // Raised by 4, half the band's width, so that its lower edge meets the hem instead of its
        // middle.
        carver.at({ y: -4 }, () => carver.band(hem, dress === 'robe' ? accent : border, 8));
      },
    });
  });
}

/** The apron that hangs from the middle of the belt. */
export function apron(carver: Carver, look: Look): void {
  const { border, accent, dress } = look;
  if (dress === 'armour') {
    carver.tassel(0, 92, 28, accent);
    carver.panel('M-15 0H15L19 56C26 70 14 84 0 98C-14 84 -26 70 -19 56Z', border, { border: gold });
    carver.flower(0, 66, 9, accent);
    for (const y of [26, 42]) carver.cloud(0, y, 0.6);
  } else if (dress === 'robe') {
    carver.panel('M-11 0H11L15 104L0 118L-15 104Z', border, { pattern: 'snow' });
    carver.cord('M0 4V52', accent, 2.5);
    carver.tassel(0, 58, 34, accent);
    carver.medallion(0, 50, 9, gold, dyes.jade);
  } else {
    // A gown's ribbons are 1.9 times as long: their ends hang near y = 122 instead of 64.
    const length = dress === 'gown' ? 1.9 : 1;
    carver.mirrored(() =>
      carver.panel(
        `M0 0C14 ${14 * length} 4 ${36 * length} 20 ${58 * length}L8 ${64 * length}C-4 ${40 * length} 4 20 -4 0Z`,
        dress === 'gown' ? border : accent,
      ),
    );
  }
}

export function thigh(carver: Carver, look: Look): void {
  carver.at({ wide: look.width }, () =>
    carver.panel('M-15 -6Q0 -16 15 -6C24 30 24 62 14 86Q0 96 -14 86C-24 62 -22 30 -15 -6Z', trousers(look)),
  );
}

/**
 * Robed legs take the robe's colour; otherwise the accent is turned a quarter towards crimson.
 * `thigh` refers to this constant before its definition, which works as long as nothing is drawn
 * while the module is loading.
 */
const trousers = (look: Look) => (look.isRobed ? look.main : mix(look.accent, dyes.crimson, 0.25));

export function shin(carver: Carver, look: Look): void {
  // Under a robe only the ankle is drawn, since a knee would stick out of it.
  if (look.isRobed) {
    carver.at({ wide: look.width }, () => carver.panel('M-13 44H13L11 74H-11Z', white));
    return;
  }
  carver.at({ wide: look.width }, () => {
    carver.panel('M-15 -4Q0 -18 15 -4C20 14 16 26 11 34H-12C-18 24 -20 12 -15 -4Z', trousers(look));
    const greave = 'M-16 18Q0 26 17 12C16 36 11 54 11 74H-11C-11 54 -17 40 -16 18Z';
    if (look.dress === 'armour') {
      carver.panel(greave, black, { inside: () => carver.cloud(0, 48, 0.8, gold) });
      carver.band('M-14 21Q0 28 15 16', look.border, 6);
    } else {
      carver.panel(greave, white, {
        inside: () => carver.line('M-18 30L18 38L-18 46L18 54L-18 62L18 70', look.border, 2.5),
      });
    }
  });
  carver.rivet(0, 0);
}

export function boot(carver: Carver, look: Look): void {
  carver.at({ wide: look.isLady ? 0.76 : 1 }, () => {
    // The sole comes first and the upper overlaps its top edge. The pompom is placed outside the
    // narrowing, at x = 27, because a lady's toe at 38 shrinks to about 29.
    carver.panel('M-15 14H33Q34 22 27 24H-14Z', white);
    carver.panel('M-12 -6H12C14 4 24 6 32 3C38 -2 42 4 38 9L34 16H-15Z', look.isLady ? look.border : black);
    carver.cloud(4, 8, 0.7, gold);
  });
  if (look.isLady) carver.pompom(27, 1, 5, look.accent);
}

export function upperArm(carver: Carver, look: Look): void {
  const { main, border, accent, pattern } = look;
  carver.at({ wide: look.width }, () => {
    if (look.isRobed)
      carver.panel('M-15 -6Q0 -22 15 -6C19 20 19 40 16 58Q-4 72 -24 58C-24 36 -20 14 -15 -6Z', main, { pattern });
    else
      carver.panel(
        'M-14 -6Q0 -18 14 -6C18 20 16 42 12 56Q0 68 -12 56C-17 40 -18 18 -14 -6Z',
        look.dress === 'armour' ? trousers(look) : main,
      );
    if (look.dress === 'tunic') carver.panel('M-17 -4Q0 -24 17 -4L19 18Q0 28 -19 18Z', border, { pattern: 'scales' });
    // Leaves only the callback: the rivet at the shoulder is still drawn. Below, the fringe comes
    // before the plate, which hides the upper ends of its strands.
    if (look.dress !== 'armour') return;
    carver.hair('M-22 20H22L25 44Q0 56 -25 44Z', accent, [-20, 20, -21, 36, -23, 56], [20, 20, 21, 36, 23, 56], 10);
    carver.panel('M-18 -8Q0 -26 18 -8C23 6 24 20 27 32Q14 36 0 44Q-14 36 -27 32C-24 20 -23 6 -18 -8Z', main, {
      pattern,
      border,
    });
    carver.medallion(0, 0, 12, gold, accent);
  });
  carver.rivet(0, 0);
}

export function forearm(carver: Carver, look: Look): void {
  const { main, border, pattern } = look;
  if (look.isRobed) {
    const sleeve = 'M-14 -6Q0 -18 14 -6C17 10 15 30 14 46C-4 50 -34 56 -58 50C-58 22 -36 2 -14 -6Z';
    // The white under-sleeve is painted first and shows only past the lower edge of the sleeve.
    // This wide sleeve, unlike the plain arm below, isn't scaled by the figure's width.
    carver.panel('M10 42C4 56 -30 64 -66 60L-54 44Z', white);
    carver.panel(sleeve, main, { pattern, inside: () => carver.band('M18 40C-4 45 -34 51 -62 44', border, 10) });
  } else {
    carver.at({ wide: look.width }, () => {
      carver.panel(
        'M-12 -4Q0 -16 12 -4C15 10 12 30 9 48H-9C-13 30 -15 10 -12 -4Z',
        look.dress === 'armour' ? trousers(look) : main,
      );
      carver.panel('M-15 12L0 17L15 12L10 48H-10Z', look.dress === 'armour' ? main : border, { pattern: 'scales' });
      carver.band('M-8 45H8', look.dress === 'armour' ? border : darken(border, 0.3), 5);
    });
  }
  carver.rivet(0, 0);
}

/** A fist closed around a grip at (0, 0). */
export function fist(carver: Carver, look: Look): void {
  carver.at({ scale: look.isLady ? 0.85 : 1.05 }, () => {
    carver.panel('M-7 -12H7C13 -8 13 2 10 8Q0 14 -9 8C-12 2 -11 -6 -7 -12Z', look.hand);
    carver.line('M-4 3V10M1 3V11M6 3V9M10 -4Q4 -4 1 -1', INK, 1.2);
  });
}

/** Two fingers pointing, as actors do on the stage. */
export function openHand(carver: Carver, look: Look): void {
  carver.at({ scale: look.isLady ? 0.9 : 1.05 }, () => {
    carver.panel(
      'M-6 -12H6C9 -6 16 -4 18 3Q15 5 9 1C10 10 14 16 19 22Q17 27 11 23C6 19 2 14 0 10Q-9 12 -10 4Z',
      look.hand,
    );
    carver.line('M5 9Q9 18 15 23M-8 3L-1 4M-5 9L0 7', INK, 1.1);
  });
}

export function cape(carver: Carver, color: string): void {
  // Hangs from the shoulder at the origin and sweeps backwards, down to about y = 220 and 112
  // units behind.
  const shape =
    'M8 -4C-30 -8 -44 30 -56 80C-66 124 -84 170 -112 206C-90 220 -76 206 -60 218C-44 228 -28 214 -10 222C10 160 22 60 8 -4Z';
  carver.panel(shape, color, { pattern: 'clouds', border: mix(color, gold, 0.75) });
}

/** The ornament of a woken hero: a general's four pennants, or else a wheel of light. */
export function backOrnament(carver: Carver, look: Look): void {
  if (look.dress !== 'armour') {
    carver.at({ y: -84 }, () => {
      carver.blush(0, 0, 96, '#ffd76a', 0.6);
      // Fifteen rays, 24 degrees apart. Those at multiples of 48, from 0 to 336, are orange and
      // the rest gold. The ring comes last and covers their feet at radius 72.
      for (let rotation = 0; rotation < 360; rotation += 24) {
        carver.at({ rotation }, () =>
          carver.panel('M-12 -72C-12 -86 2 -86 0 -102C12 -92 14 -82 12 -72Z', rotation % 48 ? gold : dyes.orange),
        );
      }
      carver.band(circle(0, 0, 72), look.border, 8);
    });
    return;
  }
  // Rotations above 0 are flipped, so the flags on the poles at 30 and 4 degrees fly to the
  // opposite side from those at -58 and -28. The pole lies on x = 0, the axis of the flip, and
  // isn't moved by it.
  for (const rotation of [30, -58, 4, -28]) {
    carver.at({ rotation, wide: rotation > 0 ? -1 : 1 }, () => {
      carver.panel('M0 -156C-20 -140 -34 -118 -52 -96C-34 -90 -18 -90 0 -80Z', look.main, { border: gold });
      carver.flower(-17, -111, 8, look.accent);
      carver.cord('M0 0V-160', gold, 2.5);
      carver.panel('M0 -178L5 -162L0 -156L-5 -162Z', silver);
    });
  }
}
