/** The backgrounds and pictures of the trials. */
import { type Context, draw, linear, radial } from '#content/art/canvas';
import { glyph } from '#content/art/icon';
import * as land from '#content/art/landscape/index';
import { fretCorner, goldEdge, keyFret, lacquer, stud } from '#content/art/ornament';
import { darken, lighten, palette, withAlpha } from '#content/art/palette';
import type { Recipe } from '#content/art/puppet/recipe';
import { cartouche, disc, fillShape, inCorners, inside, outline, rounded, strokeShape } from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import { warFlag } from '#content/fight/warFlag';
import * as wood from '#content/hub/town/carpentry';
import { figure } from '#content/shop/figures';

const DENSITY = 1.5;
const SIDES = [-1, 1];
const LAMP = '#fff0c0';

/** What makes one place look different from another. */
export interface Look {
  name: string;
  mood: land.MoodName;
  color: string;
  puppets: readonly Recipe[];
}

/** The background of a whole screen. A shorter screen shows its middle. */
export const backdrop = (
  mood: land.MoodName,
  seed: string,
  front: 'water' | 'field',
  more?: (brush: land.Brush) => void,
) => land.landscape({ width: 720, height: 1376, mood, seed, horizon: 0.44, front, density: 1.25 }, more);

/** A landscape in a gold frame. `more` paints in front of it. */
function framed(
  width: number,
  height: number,
  { name, mood }: Look,
  horizon: number,
  more: (brush: land.Brush) => void,
) {
  const scenery = land.landscape({ width, height, mood, seed: name, horizon, front: 'field', density: DENSITY });
  const frame = rounded(2, 2, width - 4, height - 4, 12);
  const paint = (context: Context) => {
    inside(context, frame, () => {
      context.drawImage(scenery, 0, 0, width, height);
      more(land.makeBrush(context, mood, name));
    });
    goldEdge(context, frame, 0, height, 3);
    inCorners(context, width, height, () => fretCorner(context, 8, 8, 20));
  };
  return draw(width, height, paint, DENSITY);
}

/**
 * The banner above a list, with room for words on the left and the guards on the right. With an emblem it also has the
 * place's name.
 */
export const banner = (look: Look, emblem?: string) =>
  framed(672, 240, look, 0.72, ({ context }) => {
    const veil = [0.9, 0.78, 0.3, 0, 0].map((alpha) => withAlpha(darken(look.color, 0.4), alpha));
    fillShape(context, rounded(0, 0, 672, 240, 0), linear(context, 0, 0, 672, 0, veil));
    land.wash(context, [500, 150], [200, 130], LAMP, 0.75);
    for (const [index, recipe] of look.puppets.entries()) figure(context, recipe, 574 - index * 118, 232, 186, -1);
    if (!emblem) return;
    lettering(context, look.name, 158, 78, { size: 62 });
    glyph(context, emblem, 322, 184, 84, '#f6c850');
  });

/** A tall card with the realm's champion. The name stands above him, two characters to a row. */
export const roadCard = (look: Look) =>
  framed(162, 480, look, 0.62, ({ context }) => {
    const veil = [0.95, 0.75, 0, 0, 0, 0.95].map((alpha) => withAlpha(darken(look.color, 0.3), alpha));
    land.wash(context, [81, 310], [100, 130], LAMP, 0.8);
    for (const recipe of look.puppets.slice(0, 1)) figure(context, recipe, 70, 404, 184);
    fillShape(context, rounded(0, 0, 162, 480, 0), linear(context, 0, 0, 0, 480, veil));
    for (const [index, word] of [...look.name].entries())
      lettering(context, word, 50 + (index % 2) * 62, 66 + (index >> 1) * 62, { size: 58 });
  });

/** A moon gate with its keeper inside, and its name on a board. */
export function moonGate({ name, mood, color, puppets }: Look) {
  const scenery = land.landscape({
    width: 320,
    height: 330,
    mood,
    seed: name,
    horizon: 0.66,
    front: 'field',
    density: DENSITY,
  });
  const paint = (context: Context) => {
    const ring = disc(160, 160, 154);
    const opening = disc(160, 160, 134);
    lacquer(context, ring, 6, 314, darken(color, 0.15));
    goldEdge(context, ring, 6, 314, 3);
    inside(context, opening, () => {
      context.drawImage(scenery, 0, 0, 320, 330);
      land.wash(context, [160, 180], [110, 120], LAMP, 0.85);
      for (const recipe of puppets.slice(0, 1)) figure(context, recipe, 150, 278, 216);
    });
    goldEdge(context, opening, 26, 294, 3);
    for (let turn = 0; turn < 16; turn++)
      stud(context, 160 + Math.cos((turn * Math.PI) / 8) * 144, 160 + Math.sin((turn * Math.PI) / 8) * 144, 4);
    const board = cartouche(48, 270, 224, 56);
    lacquer(context, board, 270, 326, darken(color, 0.35));
    goldEdge(context, board, 270, 326, 3);
    lettering(context, name, 160, 297, { size: 40 });
  };
  return draw(320, 330, paint, DENSITY);
}

/** One storey of the tower, 672 x 360. Its guard stands in the middle, in front of the lit paper window. */
export const towerStorey = () =>
  draw(
    672,
    360,
    (context) => {
      const brush = land.makeBrush(context, wood.townMood, 'storey');
      wood.block(context, 336, 340, 560, 340, darken(wood.paints.timber, 0.25));
      for (const side of SIDES)
        land.placed(context, 336 + side * 205, 336, 2, () => wood.storey(context, 0, 0, 70, 130, { bays: 2 }));
      fillShape(
        context,
        rounded(204, 70, 264, 268, 0),
        radial(context, 336, 220, 210, ['#fff8dc', '#fbdf9a', '#e0a050']),
      );
      keyFret(context, 208, 80, 256, 18, withAlpha(palette.lacquer, 0.6));
      for (const x of [56, 200, 472, 616]) wood.block(context, x, 340, 20, 290, wood.paints.vermilion);
      wood.block(context, 336, 360, 640, 26, wood.paints.marble);
      keyFret(context, 24, 340, 624, 14, withAlpha(palette.lacquer, 0.7));
      land.placed(context, 336, 66, 2, () => wood.eaves(brush, 0, 0, 326, 30, wood.tiles.jade, 0.84));
      for (const x of [226, 446]) land.placed(context, x, 72, 2, () => wood.lantern(context, 0, 0));
    },
    DENSITY,
  );

/** A wall with a lit gate. The middle of its foot is at the origin. */
function gateWall(brush: land.Brush, width: number, height: number, stone: string, color: string): void {
  const { context } = brush;
  land.placed(context, 0, 0, 2, () => {
    wood.masonry(brush, 0, 0, width / 2, height / 2, stone, 4);
    wood.battlements(context, 0, -height / 2, width / 2 - 8, stone);
  });
  const arch = outline(`M-122 0V${130 - height}C-122 ${-height - 14} 122 ${-height - 14} 122 ${130 - height}V0Z`);
  fillShape(context, arch, radial(context, 0, -110, 190, ['#fff8dc', '#fbdf9a', '#d89048']));
  strokeShape(context, arch, darken(color, 0.2), 14);
  goldEdge(context, arch, -height, 0, 3);
}

/** One pass on a realm's road, 672 x 360. */
export const roadPass = ({ name, mood, color }: Look, stone: string) =>
  draw(
    672,
    360,
    (context) => {
      const brush = land.makeBrush(context, mood, name);
      for (const side of SIDES)
        for (const across of [170, 270])
          land.placed(context, 336 + side * across, 120, 0.55, () => warFlag(context, color, '#f0d080'), side);
      land.placed(context, 336, 338, 1, () => gateWall(brush, 640, 270, stone, color));
      land.placed(context, 336, 58, 2, () => wood.eaves(brush, 0, 0, 150, 22, lighten(color, 0.05)));
      wood.block(context, 336, 360, 668, 24, darken(brush.mood.ground, 0.15));
      for (const x of [20, 120, 560, 650]) land.grass(brush, x, 342, 26);
    },
    DENSITY,
  );

/** The gate of Jingzhou by firelight, with its defender in the middle and enemies on both sides. */
export const siegeScene = ([defender, ...foes]: readonly Recipe[]) =>
  backdrop('fire', 'jingzhou', 'field', (brush) => {
    const { context } = brush;
    land.placed(context, 360, 530, 1.7, () => {
      wood.storey(context, 0, 0, 150, 50, { bays: 5, door: true });
      wood.eaves(brush, 0, -46, 220, 34, wood.tiles.slate);
    });
    for (const side of SIDES)
      land.placed(context, 360 + side * 230, 540, 0.7, () => warFlag(context, '#3f8f4f', '#f0d080'), side);
    land.placed(context, 360, 780, 1, () => gateWall(brush, 760, 250, '#9a7058', palette.lacquer));
    land.wash(context, [360, 770], [420, 170], '#ffd890', 0.7);
    if (defender) figure(context, defender, 350, 800, 230);
    for (const [index, foe] of foes.entries()) figure(context, foe, index ? 610 : 110, 804, 190, index ? -1 : 1);
  });

/** A field with a row of flags in front. */
export const campground = ({ mood, flags }: { mood: land.MoodName; flags: readonly string[] }) =>
  backdrop(mood, 'campground', 'field', ({ context }) => {
    for (const [index, color] of flags.entries())
      land.placed(context, 70 + (index * 688) / flags.length, 1346, 1, () => warFlag(context, color, '#f0d080'));
  });

/** The seal behind a difficulty's name. */
export const difficultySeal = () =>
  draw(
    112,
    112,
    (context) => {
      lacquer(context, disc(56, 54, 50), 4, 104, '#3a2620');
      goldEdge(context, disc(56, 54, 50), 4, 104, 3);
      strokeShape(context, disc(56, 54, 43), withAlpha(palette.gold, 0.4), 1);
    },
    2,
  );

export const passedStamp = () =>
  draw(
    140,
    100,
    (context) => {
      context.translate(70, 50);
      context.rotate(-0.2);
      const shape = rounded(-60, -28, 120, 56, 8);
      lacquer(context, shape, -28, 28);
      goldEdge(context, shape, -28, 28, 2);
      lettering(context, '已通关', 0, 0, { size: 34 });
    },
    2,
  );
