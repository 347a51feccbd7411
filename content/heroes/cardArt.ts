/** The frames and marks of hero cards. */
import { type Context, draw, isolated, linear, radial } from '#content/art/canvas';
import { cloud, EDGE, fretCorner, goldEdge, goldLeaf, lacquer, rays } from '#content/art/ornament';
import { darken, lighten, palette, withAlpha } from '#content/art/palette';
import { lookOf } from '#content/art/puppet/look';
import { paintBust } from '#content/art/puppet/portrait';
import { general } from '#content/art/puppet/recipe';
import {
  disc,
  fillShape,
  halo,
  innerShadow,
  inside,
  mirrored,
  notched,
  outline,
  rounded,
  strokeShape,
} from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import { picture } from '#content/theme/picture';

/**
 * Paints the card frames, card backs and small marks of the hero screens in code, each on a canvas
 * of fixed size or, for a seal, one sized by its word. Layers go down from back to front, so the
 * order of calls decides what stays visible. The frame and the empty card share `border` and the
 * outline `BORDER`. The card for any hero is 210 by 280, the same 3 to 4 shape as the 150 by 200
 * frame, so the two can lie over each other without distortion.
 */
const WIDTH = 150;
const HEIGHT = 200;
const BORDER = rounded(5, 5, WIDTH - 10, HEIGHT - 10, 7);

/**
 * Three strokes from wide to narrow build the rim. The dark one is 9 wide and the coloured one 6,
 * so 1.5 units of dark show on either side. The path lies 5 units in, which leaves half a unit
 * between the widest stroke and the edge of the picture.
 */
function border(context: Context, color: string): void {
  strokeShape(context, BORDER, darken(color, 0.8), 9);
  strokeShape(context, BORDER, linear(context, 0, 0, 60, HEIGHT, [lighten(color, 0.65), color, darken(color, 0.2)]), 6);
  strokeShape(context, rounded(8.5, 8.5, WIDTH - 17, HEIGHT - 17, 4), withAlpha('#ffe9a8', 0.55), 1);
}

/** The frame that lies over the portrait. The finer the hero, the more gold it has. */
export const cardFrame = ([color, finery]: readonly [string, number]) =>
  picture(WIDTH, HEIGHT, (context) => {
    inside(context, BORDER, () => {
      const dusk = [0, 0.55].map((alpha) => withAlpha('#140804', alpha));
      // The shade ends at 166 and the band starts at 164, so the overlap leaves no gap between
      // them.
      fillShape(context, rounded(0, 124, WIDTH, 42, 0), linear(context, 0, 124, 0, 166, dusk));
      // The band runs down to 204, past the bottom of the card, so that only the top line of its
      // gold edge can be seen.
      const band = rounded(0, 164, WIDTH, 40, 0);
      lacquer(context, band, 164, 200, darken(color, 0.35));
      goldEdge(context, band, 150, 180, 1.5);
    });
    // Drawn after the clipped shade and band, so that the rim covers their cut edges.
    border(context, color);
    mirrored(context, WIDTH, () => {
      // The steps of finery add up: 2 brings both corners and clouds, and 3 or more adds the crest
      // below.
      if (finery >= 1) fretCorner(context, 3, 3, 22);
      if (finery >= 2) cloud(context, 14, 163, 28, { fill: palette.gold, line: EDGE });
    });
    if (finery < 3) return;
    const crest = outline('M49 2H101L93 11H82L75 17L68 11H57Z');
    fillShape(context, crest, goldLeaf(context, 0, 17));
    strokeShape(context, crest, EDGE, 1.2);
    fillShape(context, disc(75, 8, 4), radial(context, 74, 7, 5, ['#ffd0c0', '#c8201a']));
  });

export const emptyCard = () =>
  picture(WIDTH, HEIGHT, (context) => {
    // A corner of the picture is 125 units from the centre, so a radius of 130 carries the
    // gradient across the whole card.
    fillShape(context, BORDER, radial(context, 75, 100, 130, ['#6a4a2e', '#2e1c12']));
    const look = { line: withAlpha(palette.gold, 0.25), fill: withAlpha(palette.gold, 0.07) };
    cloud(context, 56, 56, 64, look);
    cloud(context, 96, 146, -64, look);
    innerShadow(context, BORDER, '#0c0605', 14, 0.6);
    border(context, '#8a6a44');
  });

/**
 * Only the outline of the bust survives, so its dyes don't matter. It needs a canvas of its own,
 * because 'source-in' would also wipe or recolour whatever else had been painted there.
 */
const shadowOfAGeneral = () =>
  draw(210, 280, (context) => {
    isolated(context, () => {
      context.translate(105, 126);
      context.scale(0.92, 0.92);
      paintBust(context, lookOf(general('helmet', 'halberd', ['black', 'black', 'black'])), true);
    });
    // From here on paint lands only where the bust already is, so this must follow the bust.
    context.globalCompositeOperation = 'source-in';
    fillShape(context, rounded(0, 0, 210, 280, 0), linear(context, 0, 0, 0, 280, ['#5a2c14', '#24100a']));
  });

/** The face of a card that stands for any hero. It shows the shadow of a general. */
export const anyHeroCard = (color: string) =>
  draw(210, 280, (context) => {
    fillShape(
      context,
      rounded(0, 0, 210, 280, 0),
      radial(context, 105, 110, 190, ['#ffedb8', color, darken(color, 0.6)]),
    );
    rays(context, 105, 110, 190, '#fff6d4', 0.4);
    cloud(context, 46, 206, 110, { fill: darken(color, 0.2), line: lighten(color, 0.4) });
    cloud(context, 170, 40, -90, { fill: darken(color, 0.2), line: lighten(color, 0.4) });
    context.drawImage(shadowOfAGeneral(), 0, 0);
    lettering(context, '将', 105, 128, { size: 72 });
  });

/** The wings behind the single star that stands for ten stars. */
export const starWings = (color: string) =>
  picture(140, 36, (context) =>
    mirrored(context, 140, () => {
      // The lowest feather comes first and the longest, at the top, comes last and overlaps the
      // others.
      for (const [tip, y] of [
        [26, 29],
        [14, 19],
        [4, 7],
      ] as const) {
        // The root moves by a third of the tip's height, which makes the feathers fan out. For y =
        // 29 the root spans about 15.7 to 23.7, and for y = 7 about 8.3 to 16.3.
        const feather = outline(
          `M68 ${14 + y / 3}Q${tip + 26} ${y + 10} ${tip} ${y}Q${tip + 26} ${y - 1} 68 ${6 + y / 3}Z`,
        );
        // The fill then hides the inner half of this stroke and leaves a rim of 1.25 units.
        strokeShape(context, feather, darken(color, 0.75), 2.5);
        fillShape(context, feather, linear(context, tip, 0, 68, 0, [lighten(color, 0.7), color]));
      }
    }),
  );

/** A lantern that stands for one stage of a hero. It is lit once the hero has reached that stage. */
export const stagePip = (isLit: boolean) =>
  picture(32, 40, (context) => {
    const silk = outline('M11 8C-1 10 -1 28 11 30H21C33 28 33 10 21 8Z');
    const metal = isLit ? goldLeaf(context, 4, 34) : '#8a7a66';
    // The cord runs the full height but goes down first, so the silk hides its middle.
    strokeShape(context, outline('M16 1V39'), isLit ? '#b01c14' : '#6e655c', 2.5);
    fillShape(
      context,
      silk,
      radial(context, 16, 19, 15, isLit ? ['#fff0a8', '#f2702e', '#b01c14'] : ['#a89c8a', '#6e655c']),
    );
    strokeShape(context, outline('M13 8C6 14 6 24 13 30M19 8C26 14 26 24 19 30'), withAlpha(EDGE, 0.45), 1);
    strokeShape(context, silk, EDGE, 1.2);
    // The caps come last, to cover the top and bottom edges of the silk at 8 and 30.
    for (const y of [4.5, 29]) {
      fillShape(context, rounded(10, y, 12, 4.5, 1), metal);
      strokeShape(context, rounded(10, y, 12, 4.5, 1), EDGE, 1);
    }
  });

/** A word on a small seal, for a skill's type or a career. */
export const seal = ([word, color]: readonly [string, string]) =>
  picture(12 + 22 * word.length, 34, (context, width) => {
    // Each character gets 22 units and the ends share 12, so a word of two makes a seal 56 wide
    // with a face from 2 to 54.
    const face = notched(2, 2, width - 4, 30, 4);
    lacquer(context, face, 2, 32, color);
    goldEdge(context, face, 2, 32, 1.6);
    lettering(context, word, width / 2, 16.5, { size: 20, face: 'sans', tone: 'silver' });
  });

/** The light around the realm button that is selected. */
export const realmHalo = () =>
  picture(84, 84, (context) => {
    halo(context, disc(42, 42, 33), '#ffb030', 9, 1);
    // The ring has radius 34 around 42, so 8 and 76 are its top and bottom.
    goldEdge(context, disc(42, 42, 34), 8, 76, 4);
  });
