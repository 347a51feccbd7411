/** The backgrounds and pictures of the general's office, the fusion terrace and the attic. */
import { type Context, draw, isolated, linear } from '#content/art/canvas';
import { glyph } from '#content/art/icon';
import * as land from '#content/art/landscape/index';
import { cloud, EDGE, goldEdge, goldLeaf, keyFret, lacquer, stud } from '#content/art/ornament';
import { darken, lighten, palette, withAlpha } from '#content/art/palette';
import { disc, fillShape, inside, mirrored, outline, rounded, strokeShape } from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import { floor, litCloth, woodenFrame } from '#content/heroes/stageArt';
import * as wood from '#content/hub/town/carpentry';
import { picture } from '#content/theme/picture';

/**
 * Shared by the landscapes, the stages and the separate terrace layer, so that the layer has the
 * same resolution as the stage it is copied onto. Coordinates stay in unscaled units.
 */
const SHARPNESS = 1.5;
/**
 * Multiplied by a distance from the middle to put one thing on each side: 360 + side * 330 gives
 * 30 and 690.
 */
const SIDES = [-1, 1];
/** The height of the name board at the foot of a stage. */
const BOARD = 54;
const { marble, stone } = wood.paints;

/** Paints something enlarged, with the origin at (x, y). */
function placed(context: Context, x: number, y: number, scale: number, paint: () => void): void {
  // Callers go on painting in the outer coordinates afterwards, so the move and the scale must end
  // with this block.
  isolated(context, () => {
    // Moving comes before scaling, so x and y are in the caller's units. The other way round, a
    // scale of 1.6 would carry x 360 to 576.
    context.translate(x, y);
    context.scale(scale, scale);
    paint();
  });
}

/** A tower on a terrace, whose storeys narrow towards the top. The middle of its foot is at the origin. */
function tower(brush: land.Brush, width: number, storeys: number, tiles: string): void {
  const { context } = brush;
  // Works from the ground up, so an upper storey is painted over the roof below it where they
  // overlap.
  for (let level = 0; level < storeys; level++) {
    // Each storey loses 17% of the ground width: 170 gives 170, then about 141, then about 112.
    // From the seventh storey on the width would be negative.
    const wide = width * (1 - level * 0.17);
    // The ground storey stands 30 up, on top of the masonry painted after the loop, and each
    // further one is 72 higher.
    const y = -30 - level * 72;
    wood.storey(context, 0, y, wide, 50, { bays: 5, door: level === 0 });
    // The top roof is the taller one, 46 against 28, and has its own last value, because no storey
    // rises from it.
    wood.eaves(
      brush,
      0,
      y - 46,
      wide + 76,
      level === storeys - 1 ? 46 : 28,
      tiles,
      level === storeys - 1 ? 0.45 : 0.68,
    );
    for (const side of SIDES) wood.lantern(context, side * (wide / 2 + 22), y - 44);
  }
  // The terrace comes after the storeys, and the stairs come last so that they cover the middle of
  // the railing and lead up to the door, which just the ground storey has.
  wood.masonry(brush, 0, 0, width + 90, 30, stone, 6);
  wood.railing(context, 0, -30, width + 76, marble);
  wood.stairs(context, 0, 0, width * 0.36, 32, palette.lacquer);
}

/**
 * Paving in perspective for a screen 720 wide, with its middle at 360. It is pale at the far edge
 * and dark near the viewer; top must be less than bottom.
 */
function courtyard(context: Context, top: number, bottom: number): void {
  fillShape(
    context,
    rounded(0, top, 720, bottom - top, 0),
    linear(context, 0, top, 0, bottom, ['#e6c896', '#a8744c', '#5c3424']),
  );
  const seam = withAlpha(EDGE, 0.22);
  // The seams fan out from the middle. The one that starts at 405 ends at 513, because its
  // distance of 45 grows 3.4 times. The outer ones run off the picture, which keeps the near edge
  // filled.
  for (let x = -360; x <= 360; x += 45)
    strokeShape(context, outline(`M${360 + x} ${top}L${360 + x * 3.4} ${bottom}`), seam, 1.2);
  // The gaps between the cross seams grow by 22% each time, 14, then about 17, then about 21, so
  // the slabs seem larger near the viewer.
  for (let y = top, step = 14; y < bottom; y += step, step *= 1.22)
    strokeShape(context, outline(`M0 ${y}H720`), seam, 1.2);
  // The carpet widens from 120 to 440 around the same middle and is painted after the seams to
  // hide them.
  const carpet = outline(`M300 ${top}H420L580 ${bottom}H140Z`);
  fillShape(context, carpet, linear(context, 0, top, 0, bottom, ['#b8301f', '#6a1410']));
  goldEdge(context, carpet, top, bottom, 3);
}

/** The hall at dusk, behind its courtyard. A shorter screen shows its middle. */
export const officeScene = () =>
  land.landscape(
    { width: 720, height: 1376, mood: 'dusk', seed: 'office', horizon: 0.46, front: 'field', density: SHARPNESS },
    (brush) => {
      const { context } = brush;
      // The paving starts at 676, slightly above the feet of the halls, so the buildings stand on
      // it.
      courtyard(context, 676, 1376);
      for (const side of SIDES) {
        land.pine(brush, 360 + side * 330, 640, 250, -side);
        placed(context, 360 + side * 270, 680, 1.4, () => {
          wood.storey(context, 0, 0, 150, 56, { bays: 4 });
          wood.eaves(brush, 0, -54, 190, 30, wood.tiles.slate);
        });
      }
      // The main hall is painted last because its terrace, 464 wide after scaling, reaches over
      // the inner ends of the side halls.
      placed(context, 360, 690, 1.6, () => tower(brush, 200, 2, wood.tiles.gold));
    },
  );

/** A lit cloth with a name board, where puppets stand. `backdrop` paints on the cloth behind them. */
function stage(width: number, height: number, seed: string, backdrop: (context: Context) => void) {
  // The line where the cloth ends and the name board starts: 326 on the swap stage, 386 on the
  // fusion stage.
  const foot = height - BOARD;
  const paint = (context: Context) => {
    // Works from back to front: the backdrop lies on the cloth but under the floor, and the frame
    // comes last to cover the outer edges.
    litCloth(context, width, foot, seed, foot * 0.62);
    backdrop(context);
    // The floor reaches 2 below the foot, and the board then covers that strip, so no gap shows
    // between them.
    floor(context, width, foot - 26, foot + 2);
    const board = rounded(0, foot, width, BOARD, 0);
    lacquer(context, board, foot, height, darken(palette.lacquer, 0.3));
    goldEdge(context, board, foot - 6, foot + 14, 2);
    woodenFrame(context, width, height);
  };
  return draw(width, height, paint, SHARPNESS);
}

/** The stage of the hero swap, with two moon gates. */
export const swapStage = () =>
  stage(672, 380, 'swap', (context) =>
    mirrored(context, 672, () => {
      // Only the left gate is described; the mirroring adds the right one, centred at 500. The
      // disc reaches down to 318, and the floor, which starts at 300, then covers its lowest part.
      fillShape(context, disc(172, 178, 140), withAlpha('#fff6d4', 0.45));
      strokeShape(context, disc(172, 178, 140), withAlpha('#d8702a', 0.45), 5);
      strokeShape(context, disc(172, 178, 129), withAlpha('#d8702a', 0.45), 1.5);
    }),
  );

/** The stage of the hero fusion. The Bronze Sparrow Terrace shows faintly behind the cloth. */
export const fusionStage = () =>
  stage(672, 440, 'terrace', (context) => {
    // The terrace is painted at full strength on its own layer and faded as one picture. If each
    // shape were faded separately, the walls would show through the roofs and overlaps would look
    // darker.
    const terrace = draw(
      672,
      380,
      (layer) => {
        // The brush has to belong to the layer, because the tower paints through the brush's
        // context.
        const brush = land.makeBrush(layer, 'lamplight', 'terrace');
        // The low side towers come first, so the taller middle one stands in front of them.
        for (const side of SIDES)
          placed(layer, 336 + side * 210, 362, 0.8, () => tower(brush, 110, 2, wood.tiles.jade));
        placed(layer, 336, 364, 1.1, () => tower(brush, 170, 3, wood.tiles.jade));
        glyph(layer, 'dove', 336, 70, 56, '#c89040');
      },
      SHARPNESS,
    );
    // The stage goes on to paint the floor, the board and the frame on this context, so the faded
    // alpha must not outlast the copy.
    isolated(context, () => {
      context.globalAlpha = 0.36;
      context.drawImage(terrace, 0, 0, 672, 380);
    });
  });

/** The attic's tower among the hills. */
export const atticScene = () =>
  land.landscape(
    { width: 672, height: 560, mood: 'autumn', seed: 'attic', horizon: 0.78, front: 'field', density: SHARPNESS },
    (brush) => {
      placed(brush.context, 336, 470, 1.15, () => tower(brush, 170, 3, wood.tiles.jade));
      // Painted after the tower and with their feet 10 lower, so the trees stand in front of it.
      for (const side of SIDES) land.blossomTree(brush, 336 + side * 200, 480, 130);
    },
  );

/** A realm's war standard on its pole. */
export const standard = (word: string, color: string, emblem: string) =>
  picture(124, 340, (context) => {
    const piece = (data: string, paint: Context['fillStyle']) => wood.inked(context, data, paint, 2);
    // The pole, its foot and its tip come before the cloth, which then hides the middle of the
    // pole.
    piece('M58 26h8V326h-8z', linear(context, 58, 0, 66, 0, ['#a86a38', '#4a2410']));
    piece('M34 338l8 -20h40l8 20z', linear(context, 0, 318, 0, 338, [lighten(stone, 0.3), darken(stone, 0.3)]));
    piece('M62 1l9 20l-9 9l-9 -9z', goldLeaf(context, 0, 30));
    const cloth = outline('M12 44H112V240L62 276L12 240Z');
    fillShape(
      context,
      cloth,
      linear(context, 12, 0, 112, 0, [darken(color, 0.35), lighten(color, 0.12), color, darken(color, 0.4)]),
    );
    // The fret runs to x 114 while the cloth ends at 112, and the cloud is wider than the pointed
    // tip, so both are clipped to the cloth. The gold edge follows outside the clip, at its full
    // width.
    inside(context, cloth, () => {
      keyFret(context, 14, 52, 100, 12, palette.gold);
      cloud(context, 62, 238, 44, { line: withAlpha(palette.gold, 0.6), fill: withAlpha(palette.gold, 0.15) });
    });
    goldEdge(context, cloth, 44, 276, 3.5);
    fillShape(context, disc(62, 116, 40), palette.parchment);
    goldEdge(context, disc(62, 116, 40), 76, 156, 3);
    lettering(context, word, 62, 116, { size: 60, tone: 'ink' });
    glyph(context, emblem, 62, 192, 54, palette.gold);
    // The crossbar spans 36 to 45 and comes after the cloth to cover its top edge at 44. The
    // tassels and studs then go over the ends of the bar.
    piece('M5 36H119v9H5z', goldLeaf(context, 36, 45));
    mirrored(context, 124, () => {
      piece('M5 46h3l3 46h-9z', '#d8401c');
      stud(context, 7, 41, 6);
    });
  });

/** The bronze tripod in which summons are burnt. */
export const summonTripod = () =>
  picture(190, 176, (context) => {
    // One gradient across the whole width serves all the pieces, so they look cast from the same
    // metal.
    const bronze = linear(context, 10, 0, 180, 0, ['#23483c', '#7ab494', '#3f7a60', '#1c3a30']);
    const piece = (data: string) => wood.inked(context, data, bronze, 2.5);
    land.wash(context, [95, 164], [92, 11], '#2a0c06', 0.7);
    // The handles and outer legs come before the bowl, which covers the places where they join it.
    mirrored(context, 190, () => {
      piece('M24 34L18 3H52L50 34H42V13H30L33 34Z');
      piece('M36 100C44 130 38 146 28 166H50C56 146 62 130 68 116Z');
    });
    piece('M12 28H178V44H168C178 150 12 150 22 44H12Z');
    // The front leg comes after the bowl: it starts at 118, while the belly's curve reaches down
    // to about 123, so it overlaps the belly.
    piece('M82 118H108L104 172H86Z');
    keyFret(context, 28, 50, 134, 18, palette.gold);
    lettering(context, '贤', 95, 94, { size: 40, tone: 'gold' });
    for (const x of [48, 142]) stud(context, x, 88, 7);
  });

/** A paper lantern with a sign. It marks an empty place for a hero. */
export const signLantern = (sign: string, color: string) =>
  picture(96, 140, (context) => {
    wood.inked(context, 'M45 108h6l5 30h-16z', '#d8401c', 1.5);
    const body = rounded(5, 14, 86, 88, 38);
    lacquer(context, body, 14, 102, color);
    // A quadratic curve reaches half as far as its control point, so these ribs bulge 24 and 10 to
    // either side of the middle.
    for (const bulge of [-48, -20, 20, 48])
      strokeShape(context, outline(`M48 14q${bulge} 44 0 88`), withAlpha(palette.gold, 0.35), 1.2);
    strokeShape(context, body, EDGE, 2);
    // The caps come after the body and the tassel to hide the joins: the lower one covers 98 to
    // 110, over the body's end at 102 and the tassel's start at 108.
    for (const y of [6, 98]) wood.inked(context, `M29 ${y}h38v12h-38z`, goldLeaf(context, y, y + 12), 1.5);
    lettering(context, sign, 48, 58, { size: 54, tone: 'gold' });
  });
