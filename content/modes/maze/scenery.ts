/** The backgrounds and props of the maze and the eight-gate array. */
import { type Context, draw, linear, radial } from '#content/art/canvas';
import { glyph, medallion } from '#content/art/icon';
import * as land from '#content/art/landscape/index';
import { cloud, fretCorner, goldEdge, lacquer } from '#content/art/ornament';
import { darken, lighten, withAlpha } from '#content/art/palette';
import { disc, fillShape, inCorners, inside, outline, rounded, strokeShape } from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import * as wood from '#content/hub/town/carpentry';

/** The ground of the whole path: a river that winds down from the mountains between woods. */
export const valley = (mood: land.MoodName) =>
  draw(720, 2200, (context) => {
    const brush = land.makeBrush(context, mood, 'changban');
    const whole = { x: 0, y: 0, width: 720, height: 2200 };
    land.meadow(brush, whole);
    land.river(
      brush,
      Array.from({ length: 9 }, (_, at) => [360 + (at % 2 ? 170 : -170), 200 + at * 270] as const),
      120,
    );
    land.skyline(brush, { ...whole, height: 260 });
    for (let y = 420; y < 2300; y += 300)
      for (const x of [24, 696]) {
        land.grove(brush, x, y + (x > 336 ? 150 : 0), 130, 3);
        land.rocks(brush, x, y + (x > 336 ? 0 : 150), 70);
      }
    for (let y = 300; y < 2200; y += 380) land.mist(brush, { ...whole, y, height: 110 }, 0.35);
    land.grain(brush, whole);
  });

/** The mist that hides the path ahead. The game stretches it to the size of the map. It thins out at its lower edge. */
export const mist = () =>
  draw(168, 550, (context) => {
    const shades = [...Array<number>(15).fill(0.6), 0].map((alpha) => withAlpha('#eef2ea', alpha));
    fillShape(context, rounded(0, 0, 168, 550, 0), linear(context, 0, 0, 0, 550, shades));
    for (let at = 0; at < 28; at++) land.wash(context, [(at * 67) % 168, 20 + at * 18], [56, 12], '#ffffff', 0.5);
  });

/** A stepping stone. */
export const stone = (color: string) =>
  draw(
    200,
    130,
    (context) => {
      const top = outline('M14 66L56 30H144L186 66L144 102H56Z');
      land.wash(context, [100, 104], [104, 26], '#101810', 0.5);
      wood.inked(context, 'M14 66v16l42 36h88l42-36V66L144 102H56Z', darken(color, 0.45), 1.5);
      fillShape(context, top, radial(context, 100, 64, 96, [lighten(color, 0.5), color]));
      strokeShape(context, top, darken(color, 0.6), 2);
      strokeShape(context, outline('M30 66L62 38H138L170 66L138 94H62Z'), withAlpha(darken(color, 0.5), 0.4), 1.5);
    },
    1.5,
  );

/** A gate of honour: two posts, a name board and a tiled roof. */
export function archway(brush: land.Brush, x: number, floor: number, size: number): void {
  const { context } = brush;
  for (const side of [-1, 1]) {
    wood.block(context, x + side * size * 0.33, floor, size * 0.1, size * 0.7, wood.paints.vermilion);
    wood.block(context, x + side * size * 0.33, floor, size * 0.18, size * 0.1, wood.paints.marble);
  }
  wood.block(context, x, floor - size * 0.38, size * 0.74, size * 0.07, wood.paints.vermilion);
  wood.block(context, x, floor - size * 0.47, size * 0.84, size * 0.13, '#1f6a72');
  wood.block(context, x, floor - size * 0.43, size * 0.26, size * 0.2, '#d9b45b');
  wood.eaves(brush, x, floor - size * 0.64, size * 1.08, size * 0.24, wood.tiles.jade, 0.5);
}

/** The archway as a picture, alone or on a disc. */
export const gate = (size: number, disc?: string) =>
  draw(
    size,
    size,
    (context) => {
      if (disc) medallion(context, size, disc);
      archway(
        land.makeBrush(context, 'summer', 'gate'),
        size / 2,
        size * (disc ? 0.76 : 0.94),
        size * (disc ? 0.6 : 0.86),
      );
    },
    1.5,
  );

/** A misty view in a gold frame. `more` paints into its bright middle. */
export function vista(width: number, height: number, mood: land.MoodName, more: (brush: land.Brush) => void) {
  const view = land.landscape(
    { width, height, mood, seed: 'mist', horizon: 0.7, front: 'field', density: 1.5 },
    (brush) => {
      land.wash(brush.context, [width / 2, height * 0.6], [width * 0.5, height * 0.6], '#fff4d0', 0.8);
      more(brush);
    },
  );
  const frame = rounded(2, 2, width - 4, height - 4, 10);
  const paint = (context: Context) => {
    inside(context, frame, () => context.drawImage(view, 0, 0, width, height));
    goldEdge(context, frame, 0, height, 3);
    inCorners(context, width, height, () => fretCorner(context, 8, 8, 20));
  };
  return draw(width, height, paint, 1.5);
}

/** The eight-gate array by night: a ring of trigrams, surrounded by the names of the gates. */
export const array = () =>
  land.landscape(
    { width: 720, height: 1376, mood: 'night', seed: 'gates', horizon: 0.3, front: 'field', density: 1.25 },
    ({ context }) => {
      land.wash(context, [360, 740], [520, 520], '#70c8e0', 0.45);
      fillShape(context, disc(360, 740, 352), withAlpha('#10203c', 0.6));
      for (const radius of [352, 296, 200]) goldEdge(context, disc(360, 740, radius), 380, 1100, 3);
      for (const [at, gate] of [...'休生伤杜景死惊开'].entries())
        land.placed(context, 360, 740, 1, () => {
          context.rotate((at * Math.PI) / 4);
          lettering(context, gate, 0, -324, { size: 42 });
          for (const bar of [0, 1, 2])
            wood.line(
              context,
              (at >> bar) & 1 ? `M-48 ${bar * 22 - 270}h96` : `M-48 ${bar * 22 - 270}h40m16 0h40`,
              '#d9b45b',
              12,
            );
        });
      glyph(context, 'yin-yang', 360, 740, 300, '#90b8c8');
      for (const x of [70, 650]) cloud(context, x, 1030, 120, { fill: '#90b8c8' });
    },
  );

/** A cell of the grid, face down or face up. */
export const tablet = (color: string, isFaceDown: boolean) =>
  draw(
    132,
    116,
    (context) => {
      const face = rounded(3, 3, 126, 110, 12);
      lacquer(context, face, 3, 113, color);
      goldEdge(context, face, 3, 113, 2);
      inCorners(context, 132, 116, () => fretCorner(context, 11, 11, 14));
      context.globalAlpha = 0.6;
      if (isFaceDown) glyph(context, 'yin-yang', 66, 58, 60, lighten(color, 0.45));
    },
    1.5,
  );
