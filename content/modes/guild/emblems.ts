/** The guild's small pictures. */
import { draw, linear } from '#content/art/canvas';
import { placed } from '#content/art/landscape/index';
import { cloud, goldEdge, keyFret, lacquer, stud } from '#content/art/ornament';
import { darken, lighten, palette, withAlpha } from '#content/art/palette';
import { cartouche, disc, dropShadow, fillShape, outline, rounded, strokeShape } from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import { casket } from '#content/items/objects';
import { DENSITY } from './buildings';

/** A swallow-tailed flag on a crossbar, with room for two Chinese characters. */
export const flag = (color: string) =>
  draw(
    76,
    104,
    (context) => {
      // The two tails reach down to 100 and the notch between them rises to 86. The cloth hangs
      // from 9, just under the top of the crossbar.
      const cloth = outline('M12 9H64V100L38 86L12 100Z');
      dropShadow(context, cloth, 3);
      fillShape(
        context,
        cloth,
        linear(context, 12, 0, 64, 0, [darken(color, 0.25), lighten(color, 0.1), color, darken(color, 0.3)]),
      );
      keyFret(context, 16, 13, 44, 7, withAlpha(palette.gold, 0.8));
      goldEdge(context, cloth, 9, 100, 2.5);
      // Painted after the cloth and its gold edge, so the bar covers the line where the cloth
      // begins.
      const crossbar = rounded(5, 4, 66, 6, 3);
      lacquer(context, crossbar, 4, 10, '#7a4524');
      for (const x of [6, 70]) stud(context, x, 7, 5);
    },
    DENSITY,
  );

export const postBadge = (name: string, color: string) =>
  draw(
    84,
    32,
    (context) => {
      const board = cartouche(1, 2, 82, 28);
      lacquer(context, board, 2, 30, color);
      goldEdge(context, board, 2, 30, 1.5);
      lettering(context, name, 42, 16, { size: 19, face: 'heavy', tone: 'silver' });
    },
    DENSITY,
  );

/** The ring on which a career's six skills are placed. */
export const skillWheel = () =>
  draw(
    400,
    400,
    (context) => {
      lacquer(context, disc(200, 200, 186), 14, 386, '#4a2a22');
      // All three rings pass the top and bottom of the outermost one, so their gold is shaded as a
      // single piece.
      for (const radius of [186, 150, 84]) goldEdge(context, disc(200, 200, radius), 14, 386, 3);
      for (let turn = 0; turn < 6; turn++) {
        // The angle is counted from straight down, and the half step keeps the top and bottom
        // free. The first place is at 30 degrees, which puts its cloud near (259, 302).
        const across = Math.sin(((turn + 0.5) * Math.PI) / 3);
        const down = Math.cos(((turn + 0.5) * Math.PI) / 3);
        cloud(context, 200 + 118 * across, 200 + 118 * down, 40, {
          line: withAlpha(palette.gold, 0.8),
          fill: withAlpha(palette.gold, 0.25),
        });
        // The studs sit at 168, midway between the rings of 150 and 186, in line with the clouds
        // in the band further in.
        stud(context, 200 + 168 * across, 200 + 168 * down, 6);
      }
      strokeShape(context, disc(200, 200, 76), withAlpha(palette.gold, 0.4), 1);
    },
    DENSITY,
  );

/**
 * The casket is drawn for a box of 100, so a size of 50 scales it by half. The scaling starts from
 * the top left corner, which keeps it inside the canvas at any size.
 */
export const chest = (color: string, size: number) =>
  draw(size, size, (context) => placed(context, 0, 0, size / 100, () => casket(color)(context)), DENSITY);
