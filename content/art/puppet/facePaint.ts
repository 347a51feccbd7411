/** The face from the front, as an opera actor paints it: 84 wide, from the brow line at y = -46 to the chin at 56. */
import { darken, lighten, mix } from '../palette';
import { type Carver, INK, LAMP } from './Carver';
import type { Look } from './look';
import { circle } from './patterns';
import { type Beard, type Dress, dyes, type FacePaint, type Mark } from './recipe';

const CHALK = '#fffaf0';
const { red, gold } = dyes;

/**
 * A lady's outline is chosen before the build is looked at. `paintFace` uses the same path as
 * ground, as clip and as the final contour, so it must stay closed.
 */
const outlineOf = ({ isLady, build }: Look) => {
  if (isLady) return 'M0 -56C26 -56 40 -40 40 -12C40 20 20 50 0 52C-20 50 -40 20 -40 -12C-40 -40 -26 -56 0 -56Z';
  if (build === 'burly')
    return 'M0 -58C30 -58 44 -44 44 -12C48 30 30 57 0 58C-30 57 -48 30 -44 -12C-44 -44 -30 -58 0 -58Z';
  return 'M0 -58C28 -58 42 -42 42 -12C42 26 24 54 0 56C-24 54 -42 26 -42 -12C-42 -42 -28 -58 0 -58Z';
};

/** A colour that stands out on the face's ground. */
const contrast = ({ face }: Look) => (face === 'red' || face === 'crimson' || face === 'orange' ? gold : red);

/**
 * Right brows only. They serve the plain face alone, and a lady gets the gown's brow whatever she
 * wears.
 */
const brows: Record<Dress, string> = {
  armour: 'M6 -19Q22 -30 39 -33Q26 -20 7 -15Z',
  robe: 'M7 -22Q22 -32 38 -24Q22 -26 7 -19Z',
  gown: 'M7 -22Q22 -33 37 -23Q22 -28.5 7 -22Z',
  tunic: 'M7 -23Q20 -28 32 -25L33 -20Q20 -22 7 -17Z',
};

/** The right half of the face paint of each school. */
const designs: Record<FacePaint, (carver: Carver, look: Look) => void> = {
  // Like every design, this is drawn mirrored and clipped to the face: shapes may run past the
  // cheek, and those that touch x = 0 join their mirror image there. White hair gets grey brows.
  plain(carver, { isLady, dress, hair }) {
    carver.blush(20, isLady ? 2 : -6, isLady ? 27 : 22, isLady ? '#f0607a' : '#ec6a50', isLady ? 0.75 : 0.55);
    carver.fill(isLady ? brows.gown : brows[dress], hair === dyes.white ? dyes.grey : INK);
  },
  whole(carver) {
    carver.fill('M4 -16C8 -28 16 -22 20 -28C26 -34 32 -30 40 -38C38 -22 30 -24 24 -20C16 -15 10 -20 4 -16Z', INK);
    carver.line('M3 -22Q2 -34 10 -42M11 16Q22 18 24 30M0 -30V-46', INK, 1.4);
  },
  tiles(carver, look) {
    // CHALK wouldn't stand out on a white face, so silver takes its place. The ink shapes that
    // follow lie on top of this ground.
    carver.fill('M3 -8C4 -28 20 -42 44 -44V2C30 12 10 8 3 -8Z', look.face === 'white' ? dyes.silver : CHALK);
    carver.fill('M5 -16C10 -30 26 -38 42 -40L36 -33L42 -31L34 -26C22 -26 12 -22 5 -16Z', INK);
    carver.fill('M5 -7C12 -18 30 -20 44 -24V-6C34 8 12 6 5 -7Z', INK);
    carver.fill('M0 24C10 20 18 22 24 36C16 30 8 30 0 32Z', INK);
    carver.line('M26 14Q36 12 36 22Q30 26 29 20', contrast(look), 2.2);
  },
  butterfly(carver, look) {
    carver.fill('M2 -10C4 -34 22 -48 44 -44V-20Z', CHALK);
    carver.line('M7 -20C8 -36 24 -42 32 -36C38 -30 28 -24 25 -31', INK, 5);
    carver.fill('M3 -8C10 -22 28 -16 45 -28C48 -8 40 0 40 12C32 6 30 20 20 14C14 10 6 6 3 -8Z', INK);
    carver.line('M24 6Q32 2 37 -4', contrast(look), 2);
    carver.blush(30, 26, 14, dyes.pink, 0.8);
    carver.line('M0 17C8 22 16 18 13 13C10 11 8 14 10 15', INK, 3);
    // Touching x = 0 at both ends, this half becomes a lozenge up the forehead once mirrored.
    carver.fill('M0 -8L4 -34L0 -52Z', INK);
  },
  elder(carver, { skin }) {
    carver.fill('M4 -6C8 -20 4 -40 7 -60H48V-2C34 4 16 4 4 -6Z', CHALK);
    carver.fill('M6 -7C14 -16 28 -16 37 -8C40 0 40 6 38 12C30 2 14 4 6 -7Z', INK);
    // Two circles joined in one path, shrinking outwards from radius 6 to 3.6.
    carver.fill(`${circle(18, -28, 6)}${circle(31, -27, 3.6)}`, INK);
    carver.line('M12 16Q24 18 27 30', darken(skin, 0.5), 1.6);
  },
  sly(carver) {
    carver.blush(26, 10, 16, dyes.pink, 0.35);
    carver.fill('M4 -15C12 -32 26 -30 39 -22C26 -26 16 -24 4 -15Z', INK);
    carver.line(
      'M34 -8l7 -3M34 -6l7 1M33 -4l6 5M10 0Q20 6 30 0M11 14Q24 14 26 28M2 -22Q4 -30 2 -36M8 -34Q18 -40 28 -35',
      INK,
      1.1,
    );
  },
  clown(carver) {
    carver.blush(28, 16, 16, '#ec6a50', 0.7);
    // With its mirror image this becomes one patch across the nose, about 54 wide; it covers the
    // inner part of the blush.
    carver.fill('M0 -22H20Q28 -20 27 -4Q26 12 14 14H0Z', CHALK);
    carver.fill('M6 -28Q20 -28 28 -15Q16 -20 6 -22Z', INK);
  },
};

function eye(carver: Carver, look: Look): void {
  // A fierce eye has neither lid line nor lash, and its iris isn't clipped. Any other eye is
  // clipped to its lids, then outlined, then given a lash line above; painted faces get the
  // narrower lids.
  if (look.isFierce) {
    carver.fill('M10 -6C13 -16 26 -16 32 -11C30 -1 16 1 10 -6Z', CHALK);
    carver.fill(circle(19.5, -8, 4.8), INK);
  } else {
    const isNarrow = look.paint !== 'plain';
    const lids = isNarrow ? 'M8 -6Q19 -14 33 -11Q22 -2 8 -6Z' : 'M8 -5Q17 -17 33 -11Q24 0 8 -5Z';
    carver.fill(lids, CHALK);
    carver.within(lids, () => carver.fill(circle(19.5, -8, 4.8), INK));
    carver.line(lids, INK, 1.5);
    carver.fill(isNarrow ? 'M6 -5Q18 -18 40 -14Q20 -12 6 -5Z' : 'M6 -4Q16 -21 40 -14Q18 -15 6 -4Z', INK);
  }
  carver.fill(circle(18, -9.5, 1.2), CHALK);
}

/** The signs on the forehead, drawn around its middle. */
const marks: Record<Mark, (carver: Carver, color: string) => void> = {
  flame: (carver, color) =>
    carver.fill('M0 10C-9 4 -4 -2 -6 -6C-2 -4 -2 -8 0 -13C2 -8 2 -4 6 -6C4 -2 9 4 0 10Z', color),
  spear: (carver, color) => carver.fill('M0 13L-4.5 -4L0 -13L4.5 -4Z', color),
  dot: (carver, color) => carver.fill(circle(0, 2, 3.4), color),
  moon: (carver, color) => carver.fill('M-8 -5C-8 10 8 10 8 -5C5 3 -5 3 -8 -5Z', color),
  // The coin and the taiji have colours of their own and ignore the one passed in.
  coin(carver) {
    carver.bead(0, 0, 7, gold);
    carver.fill('M-2.5 -2.5h5v5h-5Z', INK);
  },
  taiji(carver) {
    carver.bead(0, 0, 7, CHALK);
    carver.fill('M0 -7A7 7 0 0 1 0 7A3.5 3.5 0 0 1 0 0A3.5 3.5 0 0 0 0 -7Z', INK);
  },
};

/** The right half of each beard. */
const beards: Record<Beard, (carver: Carver, hair: string) => void> = {
  // The lower hair of this and the next three beards starts at x = -1, so the halves overlap by
  // two units in the middle when mirrored.
  long(carver, hair) {
    carver.hair(
      'M41 6C46 40 42 80 30 116C32 80 30 50 33 28Z',
      hair,
      [36, 24, 36, 70, 31, 110],
      [40, 14, 44, 60, 32, 110],
      3,
    );
    carver.hair('M-1 42Q10 42 18 36C24 70 14 116 -1 148Z', hair, [2, 44, 2, 90, 0, 140], [15, 42, 20, 90, 1, 140], 5);
    carver.panel('M0 24C12 20 24 28 27 66C20 42 12 30 0 29Z', hair);
  },
  full: (carver, hair) =>
    carver.hair(
      'M-1 24C14 18 32 26 43 6C52 50 44 96 30 122L24 112L16 130L8 120L-1 134V41C8 41 12 37 13 31L-1 30Z',
      hair,
      [3, 44, 3, 90, 3, 128],
      [40, 20, 48, 70, 30, 116],
      10,
    ),
  bristle: (carver, hair) =>
    carver.hair(
      'M-1 24C14 18 32 28 43 0L58 -4L52 12L66 18L54 28L64 44L48 46L52 66L36 62L32 84L18 72L10 94L-1 82V43C9 43 14 38 15 31L-1 30Z',
      hair,
      [2, 46, 3, 66, 6, 90],
      [40, 14, 50, 8, 58, -2],
      12,
    ),
  goatee(carver, hair) {
    carver.hair('M-1 44Q6 44 10 48C10 66 4 80 -1 94Z', hair, [2, 48, 2, 70, 0, 88], [7, 50, 7, 68, 0, 88], 3);
    carver.panel('M1 25C12 21 21 28 23 50C17 36 10 29 1 28Z', hair);
  },
  // Starts at x = 1, which leaves a parting of two units under the nose.
  moustache: (carver, hair) => carver.panel('M1 24C10 20 16 30 29 21C24 34 10 31 1 28Z', hair),
};

/**
 * Paints from the back forwards, and the order matters: hair and ears, ground, clipped paint,
 * eyes, contour, nose, mouth, mark, patch, beard. A step moved earlier could be buried under the
 * next ones.
 */
export function paintFace(carver: Carver, look: Look): void {
  const { skin, hair, isLady, isFierce, beard } = look;
  const outline = outlineOf(look);
  carver.panel('M0 -74C36 -74 52 -48 48 -10L40 16H-40L-48 -10C-52 -48 -36 -74 0 -74Z', hair);
  carver.mirrored(() => {
    carver.panel('M38 -12C50 -22 54 0 46 12Q42 18 36 14Z', look.hand);
    if (isLady) carver.tassel(44, 13, 22, look.accent);
  });
  // A slightly browned ground with a lighter glow over it leaves the rim of the face darker, which
  // makes it look round.
  carver.fill(outline, mix(skin, dyes.brown, 0.16));
  carver.within(outline, () => {
    carver.blush(0, -2, 70, lighten(skin, 0.14), 1);
    carver.mirrored(() => designs[look.paint](carver, look));
    // A second pass, after both halves of the design, so that no paint covers an eye or the
    // hairline.
    carver.mirrored(() => {
      eye(carver, look);
      if (isLady) carver.fill('M0 -44C10 -34 18 -42 24 -36C34 -34 38 -16 37 14L50 10V-60H0Z', hair);
      else if (look.paint === 'plain') carver.fill('M30 -46Q42 -30 39 4L50 0V-50Z', hair);
    });
  });
  // Outside the clip, which would cut away the outer half of the stroke.
  carver.line(outline, INK, 2);
  carver.mirrored(() => {
    let nose = 'M0 19Q4 19 6 16Q10 14 6 9M5 -6Q3 2 5 7';
    if (isFierce) nose = 'M0 20Q5 20 7 17C13 18 12 9 7 7';
    else if (isLady) nose = 'M0 17Q3 17 5 14';
    carver.line(nose, isFierce ? INK : darken(skin, 0.55), 1.4);
  });
  let mouthWidth = 1;
  if (isLady) mouthWidth = 0.72;
  else if (isFierce) mouthWidth = 1.25;
  carver.at({ y: isLady ? 31 : 34, wide: mouthWidth }, () => {
    // Red lips wouldn't show on a red face, so they are darkened by half there.
    if (isLady || isFierce)
      carver.fill('M-12 0Q-5 -7 0 -3.5Q5 -7 12 0Q0 12 -12 0Z', look.face === 'red' ? darken(red, 0.5) : red);
    else carver.fill('M-11 0Q-4 -4 0 -2Q4 -4 11 0Q0 8 -11 0Z', mix(skin, dyes.crimson, 0.65));
    carver.line(isFierce ? 'M-13 3Q0 -2 13 3' : 'M-13 -1Q0 3 13 -1', INK, 1.3);
  });
  // Taken into a constant so that the check below still narrows its type inside the callback.
  // Marks aren't mirrored, which lets the taiji be asymmetric.
  const { mark } = look;
  if (mark)
    carver.at({ y: -32, scale: isLady ? 0.7 : 1 }, () =>
      marks[mark](carver, look.face === 'purple' ? LAMP : contrast(look)),
    );
  if (look.eyePatch) {
    // Not mirrored: only the eye on the right, with its iris at (19.5, -8), gets covered.
    carver.line('M-26 -46L43 6', INK, 3.5);
    carver.bead(21, -8, 12, dyes.black);
  }
  if (beard) {
    carver.mirrored(() => beards[beard](carver, hair));
    // Covers the seam between the two halves of the beard.
    const seam = { long: 'M0 45V136', full: 'M0 43V128', bristle: 'M0 45V80', goatee: 'M0 46V84', moustache: '' }[
      beard
    ];
    // The line is 4.5 wide and stops short of the tip: a long beard reaches y = 148, its seam 136.
    if (seam) carver.line(seam, hair, 4.5);
  }
}
