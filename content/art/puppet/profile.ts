/** The head in profile, facing right, about the joint of the neck. */
import { darken } from '../palette';
import { type Carver, INK, LAMP } from './Carver';
import { headdresses } from './headdresses';
import type { Look } from './look';
import { circle } from './patterns';
import { type Beard, dyes } from './recipe';

/**
 * The back of the neck and head, left open at the crown (-10, -80). Each profile below goes on
 * from that point and closes at the nape, so hair and headdresses meet the same skull whichever
 * face is used.
 */
const SKULL = 'M-11 8L-13 -20C-32 -30 -32 -70 -10 -80';
const CALM = `${SKULL}C10 -88 30 -80 33 -62C34 -56 33 -52 34 -49L42 -34C42 -31 38 -30 35 -30L37 -25L33 -22L36 -19C35 -16 33 -16 33 -14C33 -6 25 -4 14 -9L11 8Z`;
const GENTLE = `${SKULL}C10 -88 30 -80 33 -62C34 -56 32 -52 33 -48C34 -42 37 -38 39 -35C39 -32 36 -31 34 -30L36 -25L33 -22L35 -19C34 -17 32 -17 31 -15C30 -8 20 -8 9 -14L7 8Z`;
/**
 * The fierce nose juts out to about 47, against 42 for the calm face and 39 for the gentle one.
 */
const FIERCE = `${SKULL}C14 -90 38 -80 39 -62C39 -56 34 -54 35 -50C40 -46 49 -41 47 -34C46 -29 40 -29 37 -29L40 -24L34 -21L39 -17C41 -6 30 0 16 -6L13 8Z`;

/**
 * This is called within the clipped outline of the head, so shapes may run past the face, as the
 * elder's white does up to -90. `whole` has no branch, as the skin colour that fills the outline
 * is then all there is.
 */
function facePaint(carver: Carver, look: Look): void {
  const { paint } = look;
  if (paint === 'plain') carver.blush(15, -40, 20, '#ee6a5a', look.isLady ? 0.7 : 0.45);
  if (paint === 'clown') carver.panel('M16 -56H44V-34H16Q10 -45 16 -56Z', '#fffdf4');
  if (paint === 'sly') carver.line('M9 -47L0 -50M9 -45L0 -43M28 -34Q18 -34 16 -24M18 -68Q26 -70 34 -67', INK, 1.1);
  if (paint === 'elder') carver.fill('M44 -50C20 -38 4 -44 -8 -52V-90H44Z', dyes.white);
  if (paint === 'tiles') {
    carver.fill('M38 -50C30 -34 8 -36 -6 -56L-4 -76C10 -72 28 -70 38 -50Z', dyes.white);
    carver.fill('M35 -46C26 -35 8 -40 -3 -58C10 -56 28 -58 35 -46Z', INK);
  }
  if (paint === 'butterfly') {
    carver.fill('M37 -50C34 -34 20 -38 10 -28C2 -34 -4 -50 -4 -66C10 -58 28 -62 37 -50Z', INK);
    // On a white face the stroke is red, since the light colour would hardly show there.
    carver.line('M30 -30C22 -30 20 -20 12 -20C4 -22 10 -28 13 -24', look.face === 'white' ? dyes.red : LAMP, 2.2);
    carver.line('M36 -60C26 -74 12 -62 2 -72', LAMP, 7);
  }
}

function features(carver: Carver, look: Look): void {
  if (look.isFierce) {
    const brow = look.paint === 'elder' ? dyes.grey : INK;
    carver.fill('M37 -55C28 -64 18 -60 0 -73C4 -60 20 -55 37 -55Z', brow);
    carver.panel('M32 -47C28 -55 16 -55 11 -50C14 -40 27 -40 32 -47Z', '#fffaf0');
    carver.fill(circle(24, -47.5, 4), INK);
    carver.line('M42 -33Q34 -38 35 -31');
  } else {
    const brow = look.isLady
      ? 'M31 -55C22 -64 10 -62 0 -55C10 -60 22 -61 31 -55Z'
      : 'M32 -53C22 -60 10 -61 -2 -66C6 -56 20 -55 32 -53Z';
    carver.fill(brow, INK);
    carver.fill('M30 -45Q19 -53 6 -49Q17 -40 30 -45Z', '#fffaf0');
    carver.fill(circle(22, -46.4, 3.1), INK);
    carver.fill('M31 -45Q20 -56 0 -51Q19 -51 31 -45Z', INK);
    carver.line('M30 -45Q17 -40 6 -49M36 -32Q32 -35 32 -32', INK, 1.1);
  }
  carver.fill('M37 -26L27 -22L36 -18L34 -22Z', dyes.red);
  carver.line('M34 -22L26 -22.5', INK, 1.2);
  // In profile the kind of mark makes no difference: a small flame stands for them all. A red face
  // gets it in the lamp's colour so that it does not vanish.
  if (look.mark) carver.fill('M32 -58Q27 -63 30 -70Q35 -64 32 -58Z', look.face === 'red' ? LAMP : dyes.red);
  // The patch comes last because it has to cover the eye that was drawn above.
  if (look.eyePatch) {
    carver.line('M34 -62L-12 -32', INK, 3);
    carver.bead(21, -48, 9, dyes.black);
  }
}

/**
 * Draws the skull, then hair, then the headdress, which both views share. A fierce look takes
 * precedence over a lady's when the outline is chosen. From behind, hair covers the face side and
 * no paint or features are drawn.
 */
export function head(carver: Carver, look: Look, fromBehind: boolean): void {
  const { hair } = look;
  const headdress = headdresses[look.headdress];
  let outline = CALM;
  if (look.isFierce) outline = FIERCE;
  else if (look.isLady) outline = GENTLE;
  if (fromBehind) {
    carver.panel(outline, look.skin);
    carver.hair(
      'M30 -74C0 -94 -40 -78 -32 -40C-30 -14 -16 -4 2 -6C22 -14 24 -50 30 -74Z',
      hair,
      [-26, -80, -30, -40, -12, -6],
      [24, -80, 20, -40, 4, -6],
      9,
    );
  } else {
    carver.fill(outline, look.skin);
    // Blush and paint are clipped to the head. The ink outline follows afterwards, or the paint
    // would cover the inner half of its stroke.
    carver.within(outline, () => {
      carver.blush(-6, -6, 34, look.paint === 'plain' ? dyes.hide : darken(look.skin, 0.3), 0.6);
      facePaint(carver, look);
    });
    carver.line(outline, INK, 2.1);
    features(carver, look);
    const cap =
      'M32 -70C14 -94 -38 -86 -33 -44C-32 -28 -24 -16 -13 -14C-10 -24 -8 -30 -3 -32L2 -20C4 -34 0 -46 -2 -56C6 -68 20 -70 32 -70Z';
    carver.hair(cap, hair, [20, -82, -40, -84, -28, -24], [16, -72, -14, -66, -4, -30], 7);
    // The ear is cut after the hair, which would otherwise hide it, and the lady's earring hangs
    // from it.
    carver.panel('M-5 -46C-12 -53 -18 -44 -14 -37C-12 -30 -6 -29 -5 -35Z', look.skin);
    if (look.isLady) carver.tassel(-9, -31, 15, look.accent);
  }
  headdress.side(carver, look);
}

/** Beards, drawn around a point below the nose. */
const beards: Record<Beard, (carver: Carver, hair: string) => void> = {
  // `buildRig` draws beards in a box from -48 to 30 across and from -22 to 120 down. This one ends
  // at 116, so there is little room to lengthen it. The record is typed by `Beard`, so a new kind
  // does not compile without an entry here.
  long: (carver, hair) =>
    carver.hair(
      'M10 -4C-2 -4 -10 4 -26 -8C-28 20 -14 40 -8 64C-4 84 -4 98 -12 116C10 102 20 76 18 48C17 28 12 16 10 8L0 4L11 2Z',
      hair,
      [-22, 0, -4, 60, -8, 110],
      [8, 6, 26, 70, -6, 110],
      8,
    ),
  full: (carver, hair) =>
    carver.hair(
      'M12 -4C0 -6 -12 4 -30 -12C-36 20 -26 52 -10 78L-4 70L2 82L8 68L16 72C24 48 20 24 13 9L1 4L13 2Z',
      hair,
      [-28, -4, -28, 40, -8, 78],
      [10, 6, 22, 40, 12, 74],
      10,
    ),
  // Straight segments give the spikes, which reach back to -44, close to the left edge of the box.
  bristle: (carver, hair) =>
    carver.hair(
      'M13 -4C0 -6 -14 2 -28 -18L-34 -6L-44 -6L-36 6L-44 16L-32 19L-35 34L-22 30L-18 46L-8 35L2 48L6 33L20 38L15 23L25 19L13 9L1 4L14 2Z',
      hair,
      [-24, -4, -32, 2, -42, 12],
      [4, 10, 12, 22, 20, 38],
      9,
    ),
  // The tuft on the chin comes first and the moustache is laid over its top.
  goatee: (carver, hair) => {
    carver.hair('M7 12C12 28 6 44 -2 58C0 42 -8 30 -8 19Z', hair, [-4, 18, 2, 36, -2, 54], [5, 14, 8, 34, -1, 54], 3);
    carver.panel('M9 -3C-4 -5 -12 6 -13 28C-8 12 -2 3 9 0Z', hair);
  },
  moustache: (carver, hair) => carver.panel('M10 -3C0 -6 -6 4 -18 -3C-14 10 0 6 10 0Z', hair),
};

/**
 * Without a beard this draws nothing.
 */
export function beard(carver: Carver, look: Look): void {
  if (look.beard) beards[look.beard](carver, look.hair);
}

/** Ribbons that trail from the back of the head, drawn around the point where they are tied. */
export function streamers(carver: Carver, look: Look): void {
  // What trails depends on the head: loose hair for ladies and topknots, a white tail for horned
  // helmets, and two ribbons for all others. Any of them must stay within the box that `buildRig`
  // gives this piece, from -66 to 16 across and from -14 to 122 down.
  if (look.isLady || look.headdress === 'topknot') {
    const fall = 'M6 -10C-18 -4 -20 30 -24 60C-28 84 -36 104 -48 118C-20 112 -2 84 4 56C8 36 14 10 6 -10Z';
    carver.hair(fall, look.hair, [-6, -4, -14, 70, -44, 116], [6, 0, 6, 80, -40, 114], 6);
    carver.band('M-18 34L6 38', look.accent, 5);
  } else if (look.headdress === 'horned') {
    const tail =
      'M2 0C-18 4 -26 30 -26 54L-30 60L-25 64C-26 78 -30 88 -36 98C-12 90 -2 66 0 48L4 44L1 38C4 24 8 10 2 0Z';
    carver.hair(tail, dyes.white, [-8, 4, -22, 40, -30, 92], [2, 6, 0, 60, -26, 90], 5);
  } else {
    // Helmet and coronet take their ribbons from the accent; other headdresses match the hat.
    const color = look.headdress === 'helmet' || look.headdress === 'coronet' ? look.accent : look.hat;
    carver.panel('M0 -4C-24 0 -30 26 -62 34L-54 40L-60 48C-26 42 -20 12 2 4Z', color);
    carver.panel('M2 -2C-16 14 -10 48 -38 72L-28 74L-28 84C0 58 -6 24 6 2Z', color);
  }
}
