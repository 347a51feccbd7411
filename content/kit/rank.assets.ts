/*
 * Draws the stage for the first place and a set of pedestals. `draw` gives each painter its
 * canvas, and `SHARPNESS` applies to both kinds of picture. The position in `PEDESTALS` becomes
 * the number in the file name, so `pedestal1.webp` bears 壹 and `pedestal0.webp` is the plain one.
 * Reordering that list would therefore swap the pictures.
 */
import { type Context, draw, linear } from '#content/art/canvas';
import * as land from '#content/art/landscape/index';
import { cloud, goldEdge, keyFret, lacquer } from '#content/art/ornament';
import { darken, lighten, palette, withAlpha } from '#content/art/palette';
import { fillShape, inside, outline, rounded, strokeShape } from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import { floor, litCloth, woodenFrame } from '#content/heroes/stageArt';
import * as wood from '#content/hub/town/carpentry';

const SHARPNESS = 1.5;
const WIDTH = 584;
const HEIGHT = 290;

/** The colour and numeral of each pedestal: the plain one, then those for the first three places. */
const PEDESTALS = [
  ['#6a7a72', ''],
  ['#c8281c', '壹'],
  ['#3a68a0', '贰'],
  ['#2f8068', '叁'],
] as const;

/**
 * Painted from back to front. The light falls on the left around x = 132, while the garland and
 * the words keep to the right, which leaves the lit side free. The frame comes last and covers the
 * edges of everything else.
 */
function firstPlaceStage(context: Context): void {
  litCloth(context, WIDTH, HEIGHT, 'first place', 170);
  land.wash(context, [132, 150], [130, 150], '#fffbe8', 0.8);
  floor(context, WIDTH, HEIGHT - 46, HEIGHT);
  wood.festoon(context, [240, 8], [WIDTH, 8], 7, 14);
  lettering(context, '独占鳌头', 400, 62, { size: 46, tone: 'gold' });
  woodenFrame(context, WIDTH, HEIGHT);
}

/** A round lacquer dais, seen slightly from above. A player's feet belong 20 below its upper edge. */
function pedestal(context: Context, color: string, numeral: string): void {
  land.wash(context, [100, 70], [100, 14], '#2a0c06', 0.6);
  // The arc bulges downwards, so the side reaches y = 78 in the middle but only 60 at its ends,
  // like a drum seen from above.
  const side = outline('M10 20V60A90 18 0 0 0 190 60V20Z');
  lacquer(context, side, 20, 80, color);
  inside(context, side, () => {
    // Dark at both ends and clear in the middle, which makes the flat shape look round.
    const shade = [0.45, 0, 0, 0.45].map((alpha) => withAlpha(darken(color, 0.7), alpha));
    fillShape(context, rounded(10, 20, 180, 62, 0), linear(context, 10, 0, 190, 0, shade));
    for (const x of [44, 156])
      cloud(context, x, 54, 34, { line: withAlpha(palette.gold, 0.8), fill: withAlpha(palette.gold, 0.2) });
    // The fret spans x from 72 to 128, centred on 100, where the other pedestals have their
    // numeral.
    if (!numeral) keyFret(context, 72, 52, 56, 14, palette.gold);
  });
  goldEdge(context, side, 20, 80, 2.5);
  // This ellipse spans y from 3 to 37. It must follow the side, since its lower half hides the
  // side's straight upper edge at y = 20.
  const top = outline('M10 20A90 17 0 0 0 190 20A90 17 0 0 0 10 20Z');
  fillShape(context, top, linear(context, 0, 3, 0, 37, [lighten(palette.gold, 0.5), palette.gold]));
  strokeShape(context, outline('M34 20A66 11 0 0 0 166 20A66 11 0 0 0 34 20Z'), withAlpha(color, 0.5), 1.5);
  goldEdge(context, top, 3, 37, 2.5);
  lettering(context, numeral, 100, 58, { size: 34, tone: 'gold' });
}

export default [
  job('kit/first place', null, (out) => {
    out.image('assets/ui/rank/firstPlace.webp', draw(WIDTH, HEIGHT, firstPlaceStage, SHARPNESS));
  }),
  job('kit/pedestals', null, (out) => {
    for (const [index, [color, numeral]] of PEDESTALS.entries()) {
      const picture = draw(200, 84, (context) => pedestal(context, color, numeral), SHARPNESS);
      out.image(`assets/icon/rank/pedestal${index}.webp`, picture);
    }
  }),
];
