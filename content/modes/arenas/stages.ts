/** The backgrounds of the arena ladders. */
import { type Context, draw, linear, radial } from '#content/art/canvas';
import { glyph } from '#content/art/icon';
import * as land from '#content/art/landscape/index';
import { cloud, goldEdge, keyFret, lacquer, stud } from '#content/art/ornament';
import { darken, lighten, palette, withAlpha } from '#content/art/palette';
import { disc, fillShape, inside, outline, rounded, starShape, strokeShape } from '#content/art/shapes';
import { warFlag } from '#content/fight/warFlag';
import { paintDragon } from '#content/heroes/vein/dragon';
import * as wood from '#content/hub/town/carpentry';

const WIDTH = 720;
const HEIGHT = 1376;
const MIDDLE = WIDTH / 2;
/** The y position at which the floor begins. */
const BACK = 550;
/**
 * Left, then right. The value multiplies offsets from the middle and, in many calls, also mirrors
 * what is painted.
 */
const SIDES = [-1, 1];
const TRIM = '#f0d080';

/**
 * Paints a backdrop whose foot is near BACK. The colour is the ladder's own, and a backdrop may
 * ignore it, as the drum tower and the dragons do.
 */
type Paint = (brush: land.Brush, color: string) => void;

/** Flagstones that run towards the back. A ring in the ladder's colour lies in the lamplight. */
function floor(context: Context, stone: string, color: string): void {
  const whole = rounded(0, BACK, WIDTH, HEIGHT - BACK, 0);
  fillShape(context, whole, linear(context, 0, BACK, 0, HEIGHT, [lighten(stone, 0.35), stone, darken(stone, 0.35)]));
  const joint = withAlpha(darken(stone, 0.6), 0.3);
  // The joints lie 48 apart at the back and 150 apart at the front, which makes them fan out
  // towards the viewer. Nine to each side are needed to reach past both edges at the back: the
  // last one starts at 360 + 9 * 48 = 792.
  for (let step = -9; step <= 9; step++)
    wood.line(context, `M${MIDDLE + step * 48} ${BACK}L${MIDDLE + step * 150} ${HEIGHT}`, joint, 1.5);
  // The square term widens the rows towards the viewer. The first joint is at 577.5, the second at
  // 616 and the tenth at 1320; the eleventh already falls below the picture.
  for (let row = 1; row < 12; row++) wood.line(context, `M0 ${BACK + row * 22 + row * row * 5.5}H${WIDTH}`, joint, 1.5);
  land.placed(context, MIDDLE, 810, 1, () => {
    // Flattens everything that follows in this callback, so the circle of radius 390 lies on the
    // ground as an ellipse about 211 high on either side of its centre.
    context.scale(1, 0.54);
    const ring = disc(0, 0, 390);
    fillShape(context, ring, radial(context, 0, 0, 390, [lighten(color, 0.7), lighten(color, 0.45), color]));
    goldEdge(context, ring, -390, 390, 8);
    strokeShape(context, disc(0, 0, 340), withAlpha(palette.gold, 0.8), 4);
    for (let turn = 0; turn < 8; turn++) {
      // The turns add up, and eight of 45 degrees carry the clouds once around the ring. As the
      // squash was applied before any rotation, the clouds follow the ellipse instead of tilting
      // out of it.
      context.rotate(Math.PI / 4);
      cloud(context, 0, -250, 120, { line: withAlpha(color, 0.5), fill: withAlpha(TRIM, 0.3) });
    }
  });
}

const drumTower: Paint = (brush) => {
  const { context } = brush;
  land.placed(context, MIDDLE, BACK, 2.2, () => {
    wood.storey(context, 0, 0, 150, 58, { bays: 5, door: true });
    wood.eaves(brush, 0, -54, 214, 36, wood.tiles.jade);
    for (const side of SIDES) wood.drum(context, side * 122, 6, 19);
  });
};

/** Two rows of planted swords, as tall as the cliffs. */
const swordGate: Paint = ({ context }, color) => {
  // Three swords on each side grow with their distance from the middle, which leaves the view open
  // at the centre. All of them share one foot line.
  for (const side of SIDES)
    for (const [across, scale] of [
      [70, 0.7],
      [165, 0.9],
      [275, 1.15],
    ] as const)
      land.placed(context, MIDDLE + side * across, BACK + 4, scale, () => {
        // Leans each sword about four degrees outward, away from the middle.
        context.rotate(side * 0.07);
        wood.inked(context, 'M-15 0L-20-230H20L15 0Z', linear(context, -20, 0, 20, 0, ['#f4f8f8', '#8fa4b0']), 2);
        wood.line(context, 'M0-4V-228', '#5a6a76', 1.5);
        wood.inked(context, 'M-8-244V-300H8V-244Z', darken(color, 0.2), 2);
        // The guard comes after blade and grip because it hides the gap between them: the blade
        // ends at -230 and the grip begins at -244.
        wood.inked(context, 'M-44-246Q0-238 44-246L36-226Q0-216-36-226Z', palette.gold, 2);
        stud(context, 0, -308, 13);
      });
};

const greatHall: Paint = (brush, color) => {
  const { context } = brush;
  land.placed(context, MIDDLE, BACK, 2, () => {
    wood.storey(context, 0, 0, 230, 50, { bays: 7, door: true });
    wood.storey(context, 0, -62, 140, 34, { bays: 5 });
    // Both roofs are painted after both storeys, so they cover the walls where they overlap.
    wood.eaves(brush, 0, -46, 300, 26, color, 0.6);
    wood.eaves(brush, 0, -92, 204, 36, color);
  });
};

/**
 * Two dragons that come down from the sky for a pearl. Their heads are where no part of the screen covers the painting.
 */
const dragons: Paint = ({ context }) => {
  // The glow, the dragons and the pearl are all placed from this point, so it can be moved without
  // pulling them apart.
  const pearl = { x: MIDDLE, y: 478 };
  land.wash(context, [pearl.x, pearl.y], [230, 130], '#ffe0a0', 0.8);
  for (const side of SIDES) {
    // The tilt is the same for both dragons; the mirroring in the call below turns it the other
    // way on the right. The left dragon keeps the painter's default colour.
    const descending = () => {
      context.rotate(1);
      paintDragon(context, side < 0 ? undefined : '#c04838');
    };
    land.placed(context, pearl.x + side * 204, pearl.y - 80, 0.66, descending, -side);
  }
  // Painted after the dragons so that nothing covers it. The gradient's centre is shifted up and
  // left, which puts the highlight there.
  fillShape(
    context,
    disc(pearl.x, pearl.y, 19),
    radial(context, pearl.x - 6, pearl.y - 6, 25, ['#ffffff', '#ffd870', '#d88820']),
  );
  strokeShape(context, disc(pearl.x, pearl.y, 19), '#5a2a10', 2);
};

/**
 * The keys are the values that Stage.backdrop accepts. The chosen key is also the seed of the
 * landscape, so renaming one affects more than the lookup.
 */
const BACKDROPS = { drumTower, swordGate, greatHall, dragons };

export interface Stage {
  mood: land.MoodName;
  color: string;
  stone: string;
  backdrop: keyof typeof BACKDROPS;
}

/**
 * A whole screen: a paved ring between flags, in front of the ladder's own backdrop. A shorter screen shows its middle.
 */
export const stage = ({ mood, color, stone, backdrop }: Stage) =>
  land.landscape({ width: WIDTH, height: HEIGHT, mood, seed: backdrop, horizon: 0.38, density: 1.25 }, (brush) => {
    const { context } = brush;
    floor(context, stone, color);
    // The scale of 2 stretches a railing of 360 over the full width of 720. It comes before the
    // backdrop, which then stands in front of it.
    land.placed(context, MIDDLE, BACK, 2, () => wood.railing(context, 0, 0, MIDDLE, wood.paints.vermilion, 14));
    keyFret(context, 0, BACK + 2, WIDTH, 14, withAlpha(darken(color, 0.2), 0.6));
    BACKDROPS[backdrop](brush, color);
    for (const side of SIDES)
      land.placed(context, MIDDLE + side * 348, BACK + 30, 1.1, () => warFlag(context, color, TRIM), -side);
  });

/**
 * Bare scenery with no ring, flags or backdrop, at the same size as the ladders' screens.
 */
export const hubScene = () =>
  land.landscape({ width: WIDTH, height: HEIGHT, mood: 'dusk', seed: 'cross-server', horizon: 0.44, density: 1.25 });

/** The badge that all divisions of a family share: a shield between flags. The higher the family, the more flags. */
export const badge = (family: number, color: string, emblem: string, size: number) =>
  draw(
    240,
    240,
    (context) => {
      // Gives one flag a side for families 1 and 2, two for 3 to 5, and three for 6 and 7. All
      // coordinates here are in a box of 240, which the last argument of draw scales to the wanted
      // size.
      const flags = Math.ceil(family / 2.5);
      // Just the two highest families get this star. It is painted first because it shines out
      // from behind the flags and the shield.
      if (family > 5) fillShape(context, starShape(120, 118, 118, 80, 16), withAlpha(lighten(color, 0.4), 0.7));
      // Counts down so that the rearmost flag is painted first. A higher number means a smaller,
      // darker flag that leans further: scale 0.66, 0.58 and 0.5, with tilts of 0.06, 0.42 and
      // 0.78 radians.
      for (let flag = flags; flag > 0; flag--)
        for (const side of SIDES) {
          const paint = () => {
            context.rotate(0.36 * flag - 0.3);
            warFlag(context, darken(color, 0.1 * flag), TRIM);
          };
          land.placed(context, 120 + side * 34, 138 + 16 * flag, 0.74 - 0.08 * flag, paint, side);
        }
      const shield = outline('M120 56Q146 74 178 72V140Q176 192 120 222Q64 192 62 140V72Q94 74 120 56Z');
      lacquer(context, shield, 56, 222, darken(color, 0.25));
      // Clipped to the shield, since the wash would otherwise spill over the flags. The gold edge
      // follows and covers the seam.
      inside(context, shield, () => land.wash(context, [120, 130], [60, 66], lighten(color, 0.5), 0.7));
      goldEdge(context, shield, 56, 222, 6);
      glyph(context, emblem, 120, 134, 88, lighten(color, 0.65));
      for (const side of SIDES) stud(context, 120 + side * 56, 74, 7);
    },
    size / 240,
  );
