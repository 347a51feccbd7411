/*
 * Paints the small signs of the interface: dots, stars, badges, medals, arrows, stamps, a lock, a
 * tag and the picture for empty lists. Colours and words come in as parameters, so one function
 * can serve a whole family of pictures. Functions that take a single pair do so because `family`
 * hands over one value for each picture. Most shapes get their dark rim from a wider stroke below
 * the lighter paint, so the order of the strokes matters.
 */
import { linear, radial } from '#content/art/canvas';
import { medallion } from '#content/art/icon';
import { cloud, EDGE, fretCorner, goldEdge, goldLeaf, lacquer } from '#content/art/ornament';
import { darken, lighten, withAlpha } from '#content/art/palette';
import {
  disc,
  fillShape,
  halo,
  inCorners,
  innerShadow,
  inside,
  mirrored,
  outline,
  rounded,
  starShape,
  strokeShape,
} from '#content/art/shapes';
import { font } from '#content/art/typefaces';
import { lettering } from '#content/art/wordArt';
import { SeededRandom } from '#framework/util/SeededRandom';
import { picture, sliced } from './picture';

/**
 * The light comes from the upper left. With size 26 and radius 10 the centre is 13, and the
 * highlight lies at about 9.7, 9. The rim adds 1.6 to the radius, so `size` has to be at least
 * twice `radius` + 1.6, here 23.2.
 */
export const bead = (color: string, size: number, radius: number) =>
  picture(size, size, (context) => {
    const middle = size / 2;
    const ball = disc(middle, middle, radius);
    const shades = [lighten(color, 0.55), color, darken(color, 0.25)];
    fillShape(context, ball, radial(context, middle - radius / 3, middle - radius / 2.5, radius * 1.5, shades));
    strokeShape(context, ball, EDGE, 3.2);
    strokeShape(context, ball, '#ffeab0', 1.6);
  });

/** A faceted star. */
export const star = (color: string) =>
  picture(32, 32, (context) => {
    const shape = starShape(16, 17, 14.5, 7.4);
    // The stroke comes before the fill, which covers its inner half. A rim of 1.5 stays visible
    // outside the star.
    strokeShape(context, shape, darken(color, 0.75), 3);
    fillShape(context, shape, linear(context, 0, 2, 0, 30, [lighten(color, 0.65), lighten(color, 0.15), color]));
    inside(context, shape, () => {
      context.translate(16, 17);
      // The turns add up, 72 degrees each time, so every point of the star gets one facet. The
      // facet darkens only one side of the point, and its tip at 15 is cut off by the clip,
      // because the star ends at 14.5.
      for (let point = 0; point < 5; point++) {
        context.rotate((Math.PI * 2) / 5);
        fillShape(context, outline('M0 0V-15L4.4 -6Z'), withAlpha(darken(color, 0.4), 0.4));
      }
    });
  });

/**
 * All measures of the shapes are shares of `size`, so the badge can be made in several sizes. At
 * 40 the rosette has a radius of 19.2, the disc 14.8 and the character a size of 21.6. Only the
 * rims keep a fixed width.
 */
export const realmBadge = (size: number, color: string, character: string) =>
  picture(size, size, (context) => {
    const rosette = starShape(size / 2, size / 2, size * 0.48, size * 0.41, 12);
    strokeShape(context, rosette, EDGE, 1.6);
    fillShape(context, rosette, goldLeaf(context, 0, size));
    const face = disc(size / 2, size / 2, size * 0.37);
    lacquer(context, face, 0, size * 1.2, lighten(color, 0.05));
    strokeShape(context, face, EDGE, 1);
    lettering(context, character, size / 2, size / 2, { size: size * 0.54, tone: 'silver' });
  });

export const rankMedal = ([metal, numeral]: readonly [string, string]) =>
  picture(80, 72, (context, width) => {
    // The ribbons begin at 42 and the medal reaches down to 31 + 29 = 60, so the medal has to be
    // painted over their upper ends.
    mirrored(context, width, () => {
      const ribbon = outline('M28 42L19 68L29 64L35 71L42 48Z');
      lacquer(context, ribbon, 40, 80, '#c23326');
      strokeShape(context, ribbon, EDGE, 1.2);
      cloud(context, 19, 40, -37, { fill: lighten(metal, 0.3) });
    });
    const rosette = starShape(40, 31, 29, 25, 16);
    strokeShape(context, rosette, EDGE, 2);
    fillShape(context, rosette, linear(context, 0, 2, 0, 60, [lighten(metal, 0.7), metal, darken(metal, 0.3)]));
    lacquer(context, disc(40, 31, 21), 8, 60, darken(metal, 0.12));
    strokeShape(context, disc(40, 31, 21), lighten(metal, 0.6), 1.4);
    lettering(context, numeral, 40, 30, { size: 29, face: 'heavy', tone: 'silver' });
  });

/** An arrow that points up and is then turned clockwise by `quarterTurns`. */
export const arrow = ([color, quarterTurns]: readonly [string, number]) =>
  picture(32, 32, (context) => {
    // The origin moves to the middle first, so the arrow turns around its own centre. One quarter
    // turn takes the tip from 0, -14 to 14, 0, which points right. The gradient turns too, so the
    // tip is always the light end.
    context.translate(16, 16);
    context.rotate((quarterTurns * Math.PI) / 2);
    const shape = outline('M0 -14L12 1H5Q5 8 8 13H-8Q-5 8 -5 1H-12Z');
    strokeShape(context, shape, darken(color, 0.7), 3);
    fillShape(context, shape, linear(context, 0, -14, 0, 13, [lighten(color, 0.55), color, darken(color, 0.15)]));
  });

/** An old bar padlock. */
export const lock = () =>
  picture(48, 48, (context) => {
    // The open ends of the shackle reach down to 24. The body starts at 20 and is painted later,
    // so it hides them.
    goldEdge(context, outline('M14 24V13Q14 7 20 7H28Q34 7 34 13V24'), 4, 30, 4);
    const body = outline('M8 20H40Q46 22 44 29Q47 38 38 40Q30 41 24 45Q18 41 10 40Q1 38 4 29Q2 22 8 20Z');
    strokeShape(context, body, EDGE, 3);
    fillShape(context, body, goldLeaf(context, 18, 46));
    fillShape(context, disc(24, 29, 3.4), EDGE);
    strokeShape(context, outline('M24 30V37'), EDGE, 2.6);
    mirrored(context, 48, () => strokeShape(context, outline('M16 26Q9 24 9 30Q10 36 15 33'), '#8a5a20', 1.2));
  });

export const cross = () =>
  picture(48, 48, (context) => {
    // Both strokes are one path, so the dark pass is finished before the red one begins. Painted
    // one after the other, the rim of the second would cut through the first where they cross.
    const strokes = outline('M11 10Q26 22 38 39M38 9Q22 22 10 39');
    strokeShape(context, strokes, '#400806', 10);
    strokeShape(context, strokes, linear(context, 0, 6, 0, 42, ['#ff9a78', '#d0281c']), 6.5);
  });

/** A swallow-tailed tag that can be stretched to the right. */
export const tag = (color: string) =>
  sliced(64, 34, 20, 2, (context, width) => {
    // The notch reaches in to 64 - 3 - 10 = 51, and the right border begins at 44. So the swallow
    // tail keeps its shape and only the plain middle is stretched.
    const flag = outline(`M2 2H${width - 3}l-10 14.5l10 14.5H2z`);
    lacquer(context, flag, 0, 44, color);
    goldEdge(context, flag, 0, 34, 1.4);
  });

/** The worn imprint of a seal, slightly tilted. */
export const stamp = ([words, color]: readonly [string, string]) =>
  picture(132, 84, (context) => {
    // The coordinates below are measured from the centre. Tilted by 0.2, the seal reaches about 61
    // to the sides and 37 up and down, which still fits into 66 and 42.
    context.translate(66, 42);
    context.rotate(-0.2);
    fillShape(context, rounded(-57, -26, 114, 52, 7), withAlpha('#fdf5de', 0.75));
    strokeShape(context, rounded(-57, -26, 114, 52, 7), color, 3.6);
    strokeShape(context, rounded(-52, -21, 104, 42, 4), color, 1);
    context.font = font(30, 'heavy');
    context.textAlign = 'center';
    context.fillStyle = color;
    context.fillText(words, 0, 11);
    // The words are the seed, so a stamp wears in the same way in each build, while different
    // words get different specks.
    const random = new SeededRandom(words);
    // Now paint only lands where something is already painted. The specks are scattered a little
    // beyond the seal, and this keeps them off the clear ground around it. It has to come after
    // the frame and the words.
    context.globalCompositeOperation = 'source-atop';
    for (let speck = 0; speck < 130; speck++) {
      fillShape(context, disc(random.between(-60, 60), random.between(-28, 28), random.between(0.2, 0.9)), '#f6e9c8');
    }
  });

/**
 * The rim reaches 3.25 outwards from 3.5, so it just stays inside the picture. The lighter stroke
 * on top leaves 1.25 of dark on each side.
 */
export const emptySlot = () =>
  picture(100, 100, (context) => {
    const frame = rounded(3.5, 3.5, 93, 93, 8);
    fillShape(context, frame, '#6a5340');
    cloud(context, 52, 50, 62, { fill: '#735b46', line: '#594332' });
    innerShadow(context, frame, '#140804', 14, 0.6);
    strokeShape(context, frame, '#33231a', 6.5);
    strokeShape(context, frame, linear(context, 0, 0, 40, 100, ['#cdb48a', '#8f7450']), 4);
  });

/**
 * The frame is set in by 8 so that its glow has room. The corner frets end at 26, inside the
 * borders of 36.
 */
export const selection = () =>
  sliced(80, 80, 36, 36, (context, width, height) => {
    const frame = rounded(8, 8, width - 16, height - 16, 7);
    halo(context, frame, '#ffd040', 8, 1);
    strokeShape(context, frame, '#fff6c8', 2.5);
    inCorners(context, width, height, () => fretCorner(context, 6, 6, 20));
  });

export const blankMedallion = () => picture(96, 96, (context) => medallion(context, 96, '#8c1f1a'));

/** A lone boat under the moon, for empty lists. */
export const emptyScene = () =>
  picture(240, 150, (context) => {
    const ink = '#94764c';
    // The moon reaches from 8 to 116, and the gradient runs over the same span, so it almost
    // dissolves towards the water.
    fillShape(
      context,
      disc(132, 62, 54),
      linear(context, 0, 8, 0, 116, [withAlpha('#d9b45b', 0.5), withAlpha('#d9b45b', 0.04)]),
    );
    cloud(context, 192, 44, 70, { fill: '#efdfb8', line: '#bfa06c' });
    fillShape(context, outline('M48 104Q110 122 182 102Q170 124 140 126H84Q60 122 48 104Z'), ink);
    fillShape(context, outline('M112 113Q114 90 136 90Q156 90 158 109Z'), '#ad9060');
    fillShape(context, outline('M78 112Q78 94 87 90Q98 94 101 114ZM72 90L87 78L102 90Q87 94 72 90Z'), ink);
    strokeShape(context, outline('M82 102Q56 72 26 68'), ink, 1.8);
    // The line hangs from the end of the rod at 26, 68 and stops just above the stroke of water at
    // 128.
    strokeShape(context, outline('M26 68V124'), ink, 0.7);
    strokeShape(context, outline('M12 128H42M62 133H170M96 141H148M184 126H222'), withAlpha(ink, 0.5), 1.6);
  });
