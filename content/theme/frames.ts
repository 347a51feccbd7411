/*
 * Paints the surfaces of the interface in code: frames, panels, cards, strips, banners and tiled
 * backgrounds. Each export is a function that draws a new picture when it is called, and they
 * share no state, so their order does not matter. Those built with `sliced` stretch in the middle,
 * so corner ornaments have to fit inside the fixed borders. Those built with `picture` have one
 * size, and some of them are tiled. Inside a painting the order does matter, because later shapes
 * cover earlier ones.
 */
import { type Context, linear, radial } from '#content/art/canvas';
import {
  cloud,
  EDGE,
  fretCorner,
  goldEdge,
  goldLeaf,
  keyFret,
  lacquer,
  paperGrain,
  parchment,
  rays,
  stud,
} from '#content/art/ornament';
import { darken, lighten, mix, palette, withAlpha } from '#content/art/palette';
import {
  cartouche,
  disc,
  dropShadow,
  fillShape,
  inCorners,
  innerShadow,
  inside,
  mirrored,
  notched,
  outline,
  rounded,
  strokeShape,
} from '#content/art/shapes';
import { SeededRandom } from '#framework/util/SeededRandom';
import { picture, sliced } from './picture';

/**
 * The borders take 80 on each side of 176, which leaves 16 by 16 to stretch. The corner ornament
 * ends with the studs at 68 + 2.6 = 70.6, so it stays inside the border and keeps its shape.
 */
export const dialogFrame = () =>
  sliced(176, 176, 80, 80, (context, width, height) => {
    const frame = rounded(8, 8, width - 16, height - 16, 8);
    const paper = notched(25, 25, width - 50, height - 50, 18);
    dropShadow(context, frame, 5, 0.7);
    fillShape(context, frame, '#8f211a');
    innerShadow(context, frame, '#2c0806', 7, 0.8);
    strokeShape(context, rounded(16.5, 16.5, width - 33, height - 33, 4), withAlpha('#e8704a', 0.4), 2);
    strokeShape(context, paper, withAlpha('#2c0806', 0.4), 9);
    parchment(context, paper, 40);
    for (const [path, thickness] of [
      [frame, 2.5],
      [paper, 2],
    ] as const) {
      // The same path is stroked twice, first dark and 2 wider, then gold. This leaves a dark rim
      // of 1 on both sides of the gold.
      strokeShape(context, path, EDGE, thickness + 2);
      strokeShape(context, path, '#e2bd66', thickness);
    }
    strokeShape(context, notched(32, 32, width - 64, height - 64, 17), withAlpha('#a8773a', 0.45), 1);
    inCorners(context, width, height, () => {
      fillShape(context, outline('M7 7H55V17H37V37H17V55H7Z'), '#5c120e');
      fretCorner(context, 7, 7, 48);
      stud(context, 68, 16.5, 2.6);
      stud(context, 16.5, 68, 2.6);
    });
  });

/**
 * The middle column is 280 - 2 * 128 = 24 wide, so the clouds and the shaped ends of the board
 * keep their form when the plaque is widened. The borders at top and bottom are only 2, so at
 * another height than 88 nearly the whole drawing is stretched.
 */
export const titlePlaque = () =>
  sliced(280, 88, 128, 2, (context, width) => {
    mirrored(context, width, () => cloud(context, 46, 46, -88));
    const board = cartouche(62, 9, width - 124, 68, 28);
    dropShadow(context, board, 5, 0.7);
    lacquer(context, board, 9, 77, '#9c241c');
    strokeShape(context, cartouche(71, 16, width - 142, 54, 23), withAlpha('#f4d488', 0.55), 1.2);
    goldEdge(context, board, 7, 79, 4);
  });

export const grain = () => picture(96, 96, paperGrain);

/** A pale wash of distant mountains for the foot of a page. */
export const ridges = () =>
  picture(440, 130, (context, width, height) => {
    // The seed is fixed, so each build gets the same mountains.
    const random = new SeededRandom('ridges');
    for (const [layer, rise] of [112, 78, 44].entries()) {
      // Eleven peaks stand 440 / 10 = 44 apart, each moved by at most 17.6. The last factor is
      // 0.35 for the middle peak and 0.35 + 5 * 0.13 = 1 for the outer two, so the range is low in
      // the middle and high at the sides.
      const peaks = Array.from({ length: 11 }, (_, index) => ({
        at: (index + random.between(-0.4, 0.4)) * (width / 10),
        height: rise * random.between(0.6, 1) * (0.35 + Math.abs(index - 5) * 0.13),
        spread: random.between(20, 36),
      }));
      const line = Array.from({ length: width / 2 + 1 }, (_, step) => {
        // Each peak is a bell that falls to half its height at a distance of `spread`. The highest
        // bell counts, not the sum, so the line never rises above the tallest peak: at most 112 +
        // 8 + 0.7 of the 130 available.
        const heights = peaks.map((peak) => peak.height / (1 + ((step * 2 - peak.at) / peak.spread) ** 2));
        return `${step * 2} ${height - 8 - Math.max(...heights) + Math.sin(step * 0.5 + layer) * 0.7}`;
      });
      const wash = linear(context, 0, height - rise, 0, height, [
        withAlpha('#56786a', 0.24),
        withAlpha('#8a7a4a', 0.02),
      ]);
      // The outline starts and ends at the foot of the picture, so the wash fills everything below
      // the ridge line.
      fillShape(context, outline(`M0 ${height}L${line.join('L')}V${height}z`), wash);
    }
    // From here on, painting erases. Only the opacity of the fill counts: it is full at the edge
    // and zero 24 further in, so both sides fade out. Anything added to the picture has to be
    // painted before this.
    context.globalCompositeOperation = 'destination-out';
    mirrored(context, width, () => {
      fillShape(context, rounded(0, 0, 24, height, 0), linear(context, 0, 0, 24, 0, ['#000', 'rgba(0,0,0,0)']));
    });
  });

/** Dark brocade with overlapping waves. It is tiled behind a whole screen. */
export const brocade = () =>
  picture(64, 32, (context) => {
    // The pattern repeats after two rows, 2 * 16 = 32, and after 64 across, which is exactly the
    // size of the picture. Rows and discs beyond the edges are needed to fill the parts that reach
    // in, or the tiles would not join.
    for (let row = -1; row < 5; row++) {
      for (let x = (Math.abs(row) % 2) * 32 - 64; x <= 128; x += 64) {
        // The filled disc hides the lower part of the rows above it. Painting from top to bottom
        // is what makes the rings look like overlapping waves.
        fillShape(context, disc(x, row * 16, 32), '#2e1310');
        for (const radius of [31, 23, 15, 7]) strokeShape(context, disc(x, row * 16, radius), '#452018', 1.5);
      }
    }
  });

/** Green roof tiles over a painted beam. They are tiled across the top of a screen. */
export const eave = () =>
  picture(60, 76, (context, width) => {
    const band = (top: number, height: number, colors: string[]) =>
      fillShape(context, rounded(0, top, width, height, 0), linear(context, 0, top, 0, top + height, colors));
    band(64, 12, [withAlpha('#140804', 0.5), withAlpha('#140804', 0)]);
    band(28, 36, ['#2c0806', '#7c1b16', '#9a261d', '#7c1b16']);
    // The fret starts 15 before the left edge and stops 15 after the right one, so its ends are
    // never seen.
    keyFret(context, -15, 46, width + 30, 12, '#dcb45c');
    band(62, 4, ['#fff0b8', '#c8973f', EDGE]);
    band(0, 28, ['#0f2622', '#1d4a40']);
    // The tiles at 0 and 60 are each cut in half by the edge. When the picture is repeated, the
    // two halves meet and form one whole tile.
    for (const x of [0, 30, 60]) {
      for (const y of [6, 14]) strokeShape(context, outline(`M${x - 9} ${y}q9 6 18 0`), '#0c1e1a', 1.2);
      const drip = outline(`M${x - 11} 24q11 5 22 0q-1 9 -11 14q-10 -5 -11 -14z`);
      fillShape(context, drip, '#2f7562');
      strokeShape(context, drip, '#0c1e1a', 1.2);
    }
    // These ridges reach 7 to each side, from 8 to 22 for the first. They cover the gap between
    // the drip tiles, which end at 11 and begin again at 19.
    for (const x of [15, 45]) {
      fillShape(
        context,
        rounded(x - 7, 0, 14, 28, 0),
        linear(context, x - 7, 0, x + 7, 0, ['#173c33', '#62b394', '#35806a', '#122e28']),
      );
      for (const y of [8, 16]) strokeShape(context, outline(`M${x - 7} ${y}q7 -4 14 0`), withAlpha('#0c1e1a', 0.6), 1);
      fillShape(context, disc(x, 29, 8.5), '#0c1e1a');
      fillShape(context, disc(x, 29, 7.4), '#3f8f73');
      stud(context, x, 29, 3.6);
    }
    // This comes last because the ridges start at the very top and would cover the gold line.
    band(0, 4, ['#fff0b8', '#c8973f', EDGE]);
  });

export const lantern = () =>
  picture(88, 124, (context) => {
    // The glow has a radius of 44, half the width, and is fully clear there, so the picture's edge
    // does not cut it off.
    fillShape(
      context,
      disc(44, 54, 44),
      radial(context, 44, 54, 44, ['#ffc860', withAlpha('#ffb040', 0.5), withAlpha('#ff9030', 0)]),
    );
    strokeShape(context, outline('M44 0V96'), '#c8973f', 2);
    // The seven threads spread from 0.7 apart at the knot to 1.7 at the ends. The remainder is -1
    // or 1 for odd threads and zero for even ones, so the colours alternate on both sides.
    for (let thread = -3; thread <= 3; thread++) {
      strokeShape(
        context,
        outline(`M${44 + thread * 0.7} 94L${44 + thread * 1.7} 120`),
        thread % 2 ? '#8c1f1a' : '#d2402a',
        1.8,
      );
    }
    stud(context, 44, 92, 3.4);
    const body = outline('M32 30C8 36 8 72 32 78H56C80 72 80 36 56 30Z');
    fillShape(context, body, radial(context, 44, 55, 33, ['#ffe9a0', '#ff9038', '#d8341e', '#8c1610']));
    for (const bow of [-30, -14, 0, 14, 30]) {
      strokeShape(
        context,
        outline(`M${44 + bow * 0.3} 30Q${44 + bow * 1.1} 54 ${44 + bow * 0.3} 78`),
        withAlpha('#7c140c', 0.5),
        1,
      );
    }
    strokeShape(context, body, EDGE, 1.4);
    // The two caps cover the ends of the body at 30 and 78, and the ends of its ribs, so they have
    // to be painted after them.
    for (const top of [24, 77]) {
      fillShape(context, rounded(31, top, 26, 7, 2), goldLeaf(context, top, top + 7));
      strokeShape(context, rounded(31, top, 26, 7, 2), EDGE, 1);
    }
  });

/** A whole screen's parchment between two lacquer pillars. */
export const page = () =>
  sliced(160, 144, 72, 64, (context, width, height) => {
    // The parchment starts at 12 and the pillar ends at 14. The overlap of 2 keeps a gap from
    // showing between them.
    parchment(context, rounded(12, 0, width - 24, height, 0), 44);
    mirrored(context, width, () => {
      fillShape(
        context,
        rounded(0, 0, 14, height, 0),
        linear(context, 0, 0, 14, 0, ['#4a0e0a', '#b03426', '#8c1f1a', '#4a0e0a']),
      );
      strokeShape(context, outline(`M14.5 0V${height}`), EDGE, 3.5);
      strokeShape(context, outline(`M14.5 0V${height}`), '#e2bd66', 1.8);
    });
  });

/** The dark rail with a screen's back button and tabs. It is tiled. */
export const rail = () =>
  picture(60, 96, (context, width, height) => {
    fillShape(
      context,
      rounded(0, 0, width, height, 0),
      linear(context, 0, 0, 0, height, ['#1c0b08', '#3c1913', '#2a100c']),
    );
    keyFret(context, -15, 80, width + 30, 12, withAlpha(palette.gold, 0.22));
    fillShape(context, rounded(0, 0, width, 9, 0), linear(context, 0, 0, 0, 9, ['#b03426', '#5c120e']));
    // The lines run 2 past both edges, so the tiles join without a visible end.
    for (const y of [1, 9]) strokeShape(context, outline(`M-2 ${y}H${width + 2}`), '#e2bd66', 2);
  });

/**
 * Draws a small fret in all four corners. It reaches from 9 to 24, so a sliced picture that uses
 * it needs borders of at least 24.
 */
function cornerMarks(context: Context, width: number, height: number, color: string): void {
  inCorners(context, width, height, () => fretCorner(context, 9, 9, 15, color));
}

export const lightPanel = () =>
  sliced(80, 80, 32, 32, (context, width, height) => {
    const sheet = notched(2, 2, width - 4, height - 4, 6);
    fillShape(context, sheet, withAlpha('#faf1d9', 0.94));
    strokeShape(context, sheet, '#bf9a5e', 1.6);
    cornerMarks(context, width, height, '#cfb07a');
  });

export const darkPanel = () =>
  sliced(96, 96, 40, 40, (context, width, height) => {
    const sheet = rounded(3, 3, width - 6, height - 6, 5);
    fillShape(context, sheet, withAlpha('#2b1712', 0.96));
    innerShadow(context, sheet, '#000000', 18, 0.5);
    strokeShape(context, sheet, EDGE, 4);
    strokeShape(context, sheet, '#c9a151', 2);
    inCorners(context, width, height, () => fretCorner(context, 3, 3, 24));
  });

/**
 * A sunken field with rounded corners. `fill` may be translucent, and then the surface below shows
 * through. The corners end at 1 + 9 = 10, well inside the borders of 18.
 */
export const well = (fill: string, shade: string, rim: string) =>
  sliced(48, 48, 18, 18, (context, width, height) => {
    const hollow = rounded(1, 1, width - 2, height - 2, 9);
    fillShape(context, hollow, fill);
    innerShadow(context, hollow, shade, 7, 0.4);
    strokeShape(context, hollow, rim, 1.2);
  });

/**
 * The sheet ends 6 above the foot of the picture, which leaves room for its shadow. The cloud is
 * placed at 128, 74, inside the bottom right corner that begins at 90, 54, so it is not stretched
 * with the card.
 */
export const card = ([paper, rim]: readonly [string, string]) =>
  sliced(168, 96, 78, 42, (context, width, height) => {
    const sheet = notched(3, 2, width - 6, height - 8, 7);
    dropShadow(context, sheet, 3, 0.3);
    fillShape(
      context,
      sheet,
      linear(context, 0, 0, 0, height, [lighten(paper, 0.5), paper, paper, mix(paper, rim, 0.12)]),
    );
    inside(context, sheet, () => {
      cloud(context, width - 40, height - 22, -66, { fill: mix(paper, rim, 0.14), line: mix(paper, rim, 0.3) });
    });
    strokeShape(context, notched(8, 7, width - 16, height - 18, 6), withAlpha(rim, 0.35), 1);
    strokeShape(context, sheet, rim, 1.8);
  });

/** A soft dark strip for words over a scene. It fades out at both ends. */
export const strip = (color: string, alpha: number) =>
  sliced(200, 48, 90, 6, (context, width, height) => {
    // The shares rise from 0 to 1 and fall again, and are multiplied by `most`. With 0.86 the
    // opacities are 0, 0.731, 0.86 and so on. The equal shares in the middle keep the stretched
    // part even.
    const fading = (tint: string, most: number) =>
      linear(
        context,
        0,
        0,
        width,
        0,
        [0, most * 0.85, most, most, most, most * 0.85, 0].map((share) => withAlpha(tint, share)),
      );
    fillShape(context, rounded(0, 1, width, height - 2, 0), fading(color, alpha));
    for (const y of [1, height - 2.5]) fillShape(context, rounded(0, y, width, 1.5, 0), fading('#e9c66e', 0.9));
  });

export const heading = () =>
  sliced(260, 44, 120, 2, (context, width) => {
    const board = cartouche(66, 3, width - 132, 38, 16);
    mirrored(context, width, () => {
      fillShape(context, outline('M0 22L60 20.6V23.4Z'), '#a8773a');
      cloud(context, 48, 21, -48, { fill: '#ecd398', line: '#96662c' });
    });
    lacquer(context, board, 3, 41, '#7e2a1c');
    goldEdge(context, board, 2, 42, 1.6);
  });

/** A gold frame that lies over a painting. */
export const paintingFrame = () =>
  sliced(64, 64, 24, 24, (context) => {
    goldEdge(context, rounded(3, 3, 58, 58, 2), 0, 64, 4);
    inCorners(context, 64, 64, () => fretCorner(context, 4, 4, 18));
  });

export const divider = () =>
  picture(400, 16, (context, width) => {
    mirrored(context, width, () => {
      fillShape(context, outline('M0 8L178 7V9Z'), '#b58d50');
      fillShape(context, outline('M180 8l4 -4l4 4l-4 4z'), '#b58d50');
    });
    strokeShape(context, outline('M200 1.5l7 6.5l-7 6.5l-7 -6.5z'), '#b58d50', 1.4);
    fillShape(context, disc(200, 8, 2), palette.lacquer);
  });

export const bubble = () =>
  sliced(72, 64, 34, 26, (context) => {
    // The tail lies between 15 and 30 across and below 51, inside the bottom left corner of 34 by
    // 26. So it keeps its size and place however long the words are.
    const shape = outline('M14 3H58Q69 3 69 14V40Q69 51 58 51H30L15 61L18 51H14Q3 51 3 40V14Q3 3 14 3Z');
    fillShape(context, shape, '#fdf5de');
    strokeShape(context, shape, '#8a5a26', 2);
  });

/** A swallow-tailed silk banner, for the word at the end of a fight or above a gain. */
export const banner = (color: string) =>
  picture(640, 132, (context, width) => {
    // The tails reach in to 130 and the silk begins at 92, so the silk painted later hides their
    // inner ends. The dark triangle is the fold between the two.
    mirrored(context, width, () => {
      const tail = outline('M130 44C90 36 50 50 6 42L36 80L10 120C56 128 96 112 130 120Z');
      lacquer(context, tail, 36, 128, darken(color, 0.25));
      goldEdge(context, tail, 36, 128, 2);
      fillShape(context, outline('M92 102L130 120V96Z'), darken(color, 0.7));
    });
    const silk = outline('M92 22Q320 -8 548 22V104Q320 78 92 104Z');
    dropShadow(context, silk, 6);
    lacquer(context, silk, 4, 104, color);
    // A curve rises only half of the way to its control point, so -28 lifts the middle by 14. The
    // upper line is at 16 there and the silk's edge at 7, which keeps the line about as far from
    // the edge as at the ends.
    for (const y of [30, 96])
      strokeShape(context, outline(`M94 ${y}Q320 ${y - 28} 546 ${y}`), withAlpha('#f4d488', 0.5), 1.2);
    goldEdge(context, silk, 4, 104, 3);
    mirrored(context, width, () => cloud(context, 98, 96, -96));
  });

export const radiance = () =>
  picture(160, 160, (context) => {
    rays(context, 80, 80, 80, '#ffe296', 0.9);
    fillShape(
      context,
      disc(80, 80, 64),
      radial(context, 80, 80, 64, [withAlpha('#ffe9a8', 0.7), withAlpha('#ffc050', 0)]),
    );
  });
