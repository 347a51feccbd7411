/** The cities, flags and marks that stand on the map. */
import { draw, linear } from '#content/art/canvas';
import * as land from '#content/art/landscape/index';
import { EDGE, goldEdge, lacquer, stud } from '#content/art/ornament';
import { darken, lighten, palette } from '#content/art/palette';
import { disc, fillShape, outline, strokeShape } from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import * as wood from '#content/hub/town/carpentry';
import { camp } from '#content/idle/landmarks';

/**
 * The pictures here share this density, and the sheet in siege.assets.ts is packed with the same
 * value of 2.
 */
const DENSITY = 2;

/** The walls by city type, from the capital down. */
const WALLS = [
  { width: 210, height: 50, stone: '#b8452e', roof: wood.tiles.gold, storeys: 2 },
  { width: 180, height: 44, stone: '#a9a08a', roof: wood.tiles.blue, storeys: 2 },
  { width: 156, height: 40, stone: '#a9a08a', roof: wood.tiles.jade, storeys: 1 },
  { width: 124, height: 34, stone: '#b89868', roof: wood.tiles.slate, storeys: 1 },
];

/**
 * Works from an origin at the middle of the wall's foot, with y negative upwards. Later strokes
 * cover earlier ones: the shadow comes first, then the towers on top of the wall, then the masonry
 * and battlements that hide the towers' feet, and the gate last.
 */
function walledTown(brush: land.Brush, { width, height, stone, roof, storeys }: (typeof WALLS)[number]): void {
  const { context } = brush;
  const tower = (x: number, floor: number, size: number, levels: number) => {
    for (let level = 0; level < levels; level++) {
      // Each level is narrower by 0.24 of the size and stands 0.42 of it higher. The capital's
      // main tower has a size of 210 * 0.4 = 84, so its second storey is about 64 wide and starts
      // about 35 above the first.
      const span = size * (1 - 0.24 * level);
      const foot = floor - level * size * 0.42;
      wood.storey(context, x, foot, span, size * 0.3, { bays: 3 });
      // The eaves start at 0.27 of the size, a little below the storey's height of 0.3, so that no
      // gap shows between wall and roof.
      wood.eaves(brush, x, foot - size * 0.27, span * 1.45, size * 0.2, roof);
    }
  };
  land.wash(context, [0, -4], [width * 0.6, 16], palette.ink, 0.5);
  tower(0, -height, width * 0.4, storeys);
  // Only the smallest wall, 124 wide, falls below the limit. It gets two pennants, where the wider
  // ones get side towers.
  if (width > 130) for (const side of [-1, 1]) tower(side * width * 0.39, -height, width * 0.16, 1);
  else for (const side of [-1, 1]) wood.pennant(context, side * width * 0.4, -height, 40, '#e8c060', side);
  wood.masonry(brush, 0, 0, width, height, stone, 5);
  wood.battlements(context, 0, -height, width - 10, stone, 9);
  const top = height * 0.8;
  // The curve's control points lie above the arch that it draws. With a height of 50, `top` is 40,
  // the sides end at -27, the control points sit at -43 and the crown comes to -39. The gold line
  // between the door leaves then stops at -38, just inside.
  wood.inked(context, `M-13 0V${13 - top}C-13 ${-top - 3} 13 ${-top - 3} 13 ${13 - top}V0Z`, '#4a1610');
  wood.line(context, `M0 0V${2 - top}`, palette.gold);
}

/** A city, 240 x 180. It stands 12 above the lower edge. Types without walls are camps. */
export const city = (type: number) =>
  draw(
    240,
    180,
    (context) => {
      const brush = land.makeBrush(context, wood.townMood, `city ${type}`);
      // Types count from 1 and the list from 0. Type 0 looks up index -1, finds nothing and so
      // becomes a camp, as does a type above 4.
      const walls = WALLS[type - 1];
      if (walls) land.placed(context, 120, 168, 1, () => walledTown(brush, walls));
      else land.placed(context, 120, 116, 0.5, () => camp(brush, [0, 0], { color: '#e8b040', sign: '帅' }));
    },
    DENSITY,
  );

/** A hanging banner with one Chinese character, 56 x 72. */
export const flag = (color: string, sign: string) =>
  draw(
    56,
    72,
    (context) => {
      // The cloth runs from y 8 to 69, and the gradient and the gold edge are given the same span.
      // If the outline changes, those numbers must follow.
      const cloth = outline('M6 8H50V56L28 69L6 56Z');
      fillShape(context, cloth, linear(context, 0, 8, 0, 69, [lighten(color, 0.15), color, darken(color, 0.3)]));
      goldEdge(context, cloth, 8, 69, 2);
      // The rod is drawn after the cloth to cover its upper edge. It is 52 wide against the
      // cloth's 44, which leaves room for a stud at each end.
      wood.block(context, 28, 10, 52, 5, wood.paints.timber);
      for (const x of [4, 52]) stud(context, x, 7.5, 3.5);
      lettering(context, sign, 28, 35, { size: 34, tone: 'silver' });
    },
    DENSITY,
  );

/** A city on the small map, 48 x 48, in the colour of the realm that holds it. */
export const town = (color: string) =>
  draw(
    48,
    48,
    (context) => {
      const keep = outline('M5 42L7 22H13V26H17V19H10L24 6L38 19H31V26H35V22H41L43 42Z');
      // The pale line must come first. The fill then covers its inner half, and the outer 3 remain
      // as a halo that sets the town off from the map.
      strokeShape(context, keep, '#fff4d8', 6);
      fillShape(context, keep, linear(context, 0, 6, 0, 42, [lighten(color, 0.25), color, darken(color, 0.2)]));
      strokeShape(context, keep, EDGE, 1.6);
      fillShape(context, outline('M19 42V35C19 28 29 28 29 35V42Z'), EDGE);
    },
    DENSITY,
  );

/** One Chinese character on a lacquer disc. */
export const seal = (sign: string, color: string, size: number) =>
  draw(
    size,
    size,
    (context) => {
      // The 2.5 taken off the radius keeps the gold edge inside the picture. A seal of size 28 has
      // a disc of radius 11.5 and a character of about 18.5.
      const shape = disc(size / 2, size / 2, size / 2 - 2.5);
      lacquer(context, shape, 0, size, color);
      goldEdge(context, shape, 0, size, 1.5);
      lettering(context, sign, size / 2, size / 2, { size: size * 0.66 });
    },
    DENSITY,
  );

/** The leader's mark, 56 x 68: a command pennant that points at a city. */
export const mark = () =>
  draw(
    56,
    68,
    (context) => {
      // The tip lies at x 28, the middle of the picture, and 3 above its lower edge. Whoever
      // places the mark over a city relies on that spot.
      const cloth = outline('M8 4H48L52 40L28 65L4 40Z');
      lacquer(context, cloth, 4, 65, '#d02818');
      goldEdge(context, cloth, 4, 65, 3);
      lettering(context, '令', 28, 29, { size: 36 });
    },
    DENSITY,
  );
