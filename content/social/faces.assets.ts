/** The chat's emoticons: puppet heads made of three pieces (a head, a mouth and something beside it). */
import { type Context, draw, radial } from '#content/art/canvas';
import { darken, lighten, palette, withAlpha } from '#content/art/palette';
import { disc, fillShape, mirrored, outline, starShape, strokeShape } from '#content/art/shapes';
import { job, type Output } from '#content/build/assets';
import { fill } from '#content/build/tables';
import type { AnimationData, Key } from '#engine/formats';
import { FACE_WIDTH } from '#social/chat/MsgEumn';
import { faces } from '#social/chat/tables';
import { type Eyes, FACES, type Face, type Hat, type Motion, type Mouth, type Prop } from './faces.data';

/** The side of the square in which each piece of a face is drawn. On screen, the square is `FACE_WIDTH` wide. */
const BOX = 100;
/**
 * Turns lengths in the drawing's 100-unit square into on-screen lengths, so `24 * UNIT` is 24
 * hundredths of the face's width.
 */
const UNIT = FACE_WIDTH / BOX;
/**
 * Passed both to `draw` and to the skeleton output, so that the pictures and the data that places
 * them agree on the resolution.
 */
const DENSITY = 3;
const FRAMES = 24;
const { ink, gold } = palette;

type Shape = ReturnType<typeof outline>;

/**
 * Takes either path data or a finished shape. The edge is stroked after the fill, so its inner
 * half stays visible over the colour.
 */
function cut(context: Context, shape: Shape | string, color: Context['fillStyle'], edge = 4): void {
  const path = typeof shape === 'string' ? outline(shape) : shape;
  fillShape(context, path, color);
  strokeShape(context, path, ink, edge);
}

const line = (context: Context, data: string, width = 4.5, color: string = ink) =>
  strokeShape(context, outline(data), color, width);

/**
 * The path starts at the bottom tip, `size` below `y`, and its notch lies half of `size` above
 * `y`. For `heart(34, 56, 8)`, the tip is at y 64 and the first curve climbs 12 to the notch at y
 * 52, from which the second returns to the tip.
 */
const heart = (x: number, y: number, size: number) =>
  `M${x} ${y + size}c${-2.2 * size} ${-1.4 * size} ${-0.8 * size} ${-2.8 * size} 0 ${-1.5 * size}` +
  `c${0.8 * size} ${-1.3 * size} ${2.2 * size} ${0.1 * size} 0 ${1.5 * size}z`;

/**
 * `x` and `y` give the pointed top, not the centre. `drop(24, 60)` reaches down to y 80.
 */
const drop = (x: number, y: number) => `M${x} ${y}q-12 18 0 20q12 -2 0 -20z`;

/** How the left eye is painted. The right eye is its mirror image. */
const EYES: Record<Exclude<Eyes, 'wink'>, (context: Context) => void> = {
  open: (context) => fillShape(context, disc(35, 56, 5.5), ink),
  glad: (context) => line(context, 'M26 58Q34 46 42 58'),
  shut: (context) => line(context, 'M25 54Q34 61 43 55'),
  sad: (context) => line(context, 'M25 57L42 54M27 49L41 43'),
  dizzy: (context) => line(context, 'M28 49L41 61M41 49L28 61'),
  hearts: (context) => cut(context, heart(34, 56, 8), '#e2332a', 2),
  fierce(context) {
    cut(context, 'M24 51L44 58Q30 66 24 51z', '#fff8e6', 3);
    fillShape(context, disc(36, 58, 3), ink);
    line(context, 'M22 43L45 53', 6);
  },
  wide(context) {
    cut(context, disc(34, 55, 9), '#fff8e6', 3);
    fillShape(context, disc(35, 55, 3.5), ink);
  },
};

/** The outline of each mouth, and the colour that fills it, if any. */
const MOUTHS: Record<Mouth, [string, string?]> = {
  smile: ['M38 72Q50 83 62 72'],
  flat: ['M40 76H60'],
  frown: ['M40 79Q50 70 60 79'],
  smirk: ['M40 76Q54 81 63 70'],
  laugh: ['M35 68H65Q63 86 50 86Q37 86 35 68z', '#b0241c'],
  wail: ['M37 84Q38 68 50 68Q62 68 63 84z', '#b0241c'],
  round: ['M50 69a7 8 0 1 0 0.1 0z', '#b0241c'],
  teeth: ['M35 70H65Q64 82 50 82Q36 82 35 70zM45 70V81M55 70V81', '#fff8e6'],
};

/**
 * Hats are painted over the head, in the same square, and `dye` is the face's own colour for them.
 */
const HATS: Record<Hat, (context: Context, dye: string) => void> = {
  turban(context, dye) {
    // The knob spans y 4 to 24 and goes first, so that the cloth, whose top is at y 16, hides its
    // lower part.
    cut(context, disc(50, 14, 10), darken(dye, 0.2));
    cut(context, 'M14 48Q12 16 50 16Q88 16 86 48Q50 28 14 48z', dye);
    cut(context, disc(50, 29, 5), gold, 2);
  },
  helmet(context, dye) {
    // The plume reaches down to y 20. The helmet starts at y 15 and is painted next, so it covers
    // the plume's foot.
    cut(context, 'M50 20Q34 8 50 2Q66 8 50 20z', '#e2332a', 3);
    cut(context, 'M9 68Q4 16 50 15Q96 16 91 68L83 62Q84 38 62 36L50 43L38 36Q16 38 17 62z', dye);
    for (const x of [30, 50, 70]) fillShape(context, disc(x, x === 50 ? 27 : 29, 3), lighten(dye, 0.8));
  },
  official(context, dye) {
    mirrored(context, BOX, () => cut(context, 'M24 30L4 22Q-1 32 6 37z', dye, 3));
    cut(context, 'M18 42L24 22H33V6H67V22H76L82 42Q50 32 18 42z', dye);
    line(context, 'M26 31Q50 25 74 31', 3.5, gold);
  },
  // Here `dye` colours only the star in the hair. The star is not mirrored, so it sits on one
  // side.
  bun(context, dye) {
    mirrored(context, BOX, () => cut(context, disc(24, 20, 13), '#2c2729'));
    cut(context, 'M13 60Q8 18 50 18Q92 18 87 60Q76 44 50 33Q24 44 13 60z', '#2c2729');
    cut(context, starShape(24, 27, 12, 8), dye, 2);
  },
};

/**
 * Props take no dye. Their coordinates already place them beside or on the face, so every piece
 * can share one square and one centre.
 */
const PROPS: Record<Prop, (context: Context) => void> = {
  fan: (context) => cut(context, 'M78 96Q56 74 68 58Q82 48 95 62Q100 80 78 96zM78 96L72 62M78 96L88 62', '#fff8e6', 3),
  tears: (context) => mirrored(context, BOX, () => cut(context, drop(24, 60), '#7cc8f0', 2.5)),
  sweat: (context) => cut(context, drop(84, 38), '#7cc8f0', 2.5),
  flame: (context) => cut(context, 'M84 40Q66 34 74 18Q78 24 80 22Q78 10 88 3Q88 14 95 20Q101 36 84 40z', '#ffb030', 3),
  heart: (context) => cut(context, heart(84, 84, 11), '#e2332a', 3),
  cup: (context) => cut(context, 'M66 72H98Q96 86 86 88L90 96H74L78 88Q68 86 66 72z', gold, 3),
  sleep: (context) => line(context, 'M72 20H84L72 34H84M86 4H96L86 15H96', 4, '#2b5fae'),
  query: (context) => line(context, 'M76 14Q86 0 94 12Q96 20 86 24V29M86 38V39', 6, '#c9301f'),
  ingot: (context) => cut(context, 'M62 78L72 82Q80 66 88 82L98 78Q94 97 80 97Q66 97 62 78z', '#f2cf3a', 3),
  star: (context) => cut(context, starShape(85, 24, 14, 6), '#f2cf3a', 2.5),
  flag: (context) => cut(context, 'M80 96V46L99 56L80 68', '#e2332a', 3.5),
};

/** Keys that run through the values at even intervals and return to the first. */
const loop = (...values: number[]): Key[] =>
  [...values, values[0] ?? 0].map((value, index) => [(index * FRAMES) / values.length, value, 'inOut']);

/**
 * These move the head bone. `loop(-1, 1.5)` gives -1 at frame 0, 1.5 at frame 12 and -1 again at
 * frame 24, while four values put a key at every sixth frame. Ending on the first value lets the
 * animation repeat without a jump.
 */
const MOTIONS: Record<Motion, AnimationData['bones'][string]> = {
  nod: { y: loop(-1, 1.5), scaleY: loop(1, 0.94) },
  bounce: { y: loop(1, -2, 1, -2), rotation: loop(-5, 0, 5, 0) },
  shake: { x: loop(-1, 1, -1, 1, -1, 1) },
  sway: { rotation: loop(-9, 9) },
  swell: { scaleX: loop(0.94, 1.06), scaleY: loop(0.94, 1.06) },
};

function piece(paint: (context: Context) => void) {
  const scaled = (context: Context) => {
    context.scale(UNIT, UNIT);
    paint(context);
  };
  return draw(FACE_WIDTH, FACE_WIDTH, scaled, DENSITY);
}

/**
 * Skin and cheeks come first, then the hat, then the eyes, so that a hat's brim can never cover
 * the eyes.
 */
function head(context: Context, [skin, hat, dye, eyes]: Face): void {
  cut(context, disc(50, 58, 36), radial(context, 44, 50, 48, [lighten(skin, 0.45), skin, darken(skin, 0.18)]));
  mirrored(context, BOX, () => fillShape(context, disc(25, 69, 7), withAlpha('#e2553a', 0.4)));
  HATS[hat](context, dye);
  // `wink` has no entry in `EYES`, because its two eyes differ: the left one is the open eye, and
  // the right one is drawn directly, without mirroring.
  if (eyes !== 'wink') mirrored(context, BOX, () => EYES[eyes](context));
  else {
    EYES.open(context);
    line(context, 'M72 50L58 56L72 60');
  }
}

function write(out: Output, { name, face }: { name: string; face: Face }): void {
  const [, , , , mouth, motion, prop] = face;
  const [lips, filling] = MOUTHS[mouth];
  // The slots below are made from these keys in the order of insertion: head, mouth, then prop.
  const pictures: Record<string, ReturnType<typeof piece>> = {
    head: piece((context) => head(context, face)),
    mouth: piece((context) => (filling ? cut(context, lips, filling, 3) : line(context, lips))),
  };
  // A face without a prop gets no picture and no slot for it. The `prop` bone and its movement are
  // still written, but carry nothing.
  if (prop) pictures.prop = piece(PROPS[prop]);
  // Puts the mouth's bone 24 box units below the centre, at y 74 of the square. The slot's pivot
  // moves down by the same amount, which cancels the shift: the picture stays where it was
  // painted, but stretches about the mouth instead of the middle of the face.
  const mouthY = 24 * UNIT;
  const bones = [{ name: 'head' }, { name: 'mouth', parent: 'head', y: mouthY }, { name: 'prop' }];
  const slots = Object.keys(pictures).map((part) => ({
    name: part,
    bone: part,
    picture: part,
    pivotX: FACE_WIDTH / 2,
    pivotY: FACE_WIDTH / 2 + (part === 'mouth' ? mouthY : 0),
  }));
  // The mouth's bone is a child of the head's, so it follows the head while it closes and opens
  // twice per cycle. The prop's bone has no parent and bobs on its own.
  const moves = { head: MOTIONS[motion], mouth: { scaleY: loop(1, 0.7, 1, 0.7) }, prop: { y: loop(0, -2.5) } };
  const animations = { stand1: { frameRate: 24, frames: FRAMES, bones: moves } };
  const armatures = [{ name, bones, slots, animations }];
  out.skeleton(`assets/model/face/${name}`, pictures, { armatures }, { density: DENSITY, indexed: true });
}

/**
 * The first face becomes id 1 and `face1`. That name is also the skeleton's file name in `write`,
 * so the table row and the asset stay matched.
 */
export default FACES.map((face, index) => {
  const row = { id: index + 1, res_id: `face${index + 1}`, width: FACE_WIDTH };
  return { ...job(`chat ${row.res_id}`, { name: row.res_id, face }, write), rows: [fill(faces, { [row.id]: row })] };
});
