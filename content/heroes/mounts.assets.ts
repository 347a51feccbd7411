/*
 * Draws the pictures for the stable and the wardrobe, two skin frames and an empty horse slot, and
 * packs them into one sheet. Each picture is drawn at the density that the sheet is told, so both
 * read the same constant.
 */
import { draw } from '#content/art/canvas';
import { fretCorner, goldEdge, parchment } from '#content/art/ornament';
import { palette } from '#content/art/palette';
import { Carver } from '#content/art/puppet/Carver';
import { carveHorse } from '#content/art/puppet/horse';
import { mirrored, rounded, strokeShape } from '#content/art/shapes';
import { job } from '#content/build/assets';

const DENSITY = 2;

/** The card of a skin: a frame around the picture, and a slip of paper below. */
const skinFrame = (color: string, isOrnate: boolean) =>
  draw(
    180,
    272,
    (context) => {
      // The slip goes down first, so that the frame's border and gold edge lie over its rim.
      parchment(context, rounded(6, 228, 168, 38, 0), 10);
      strokeShape(context, rounded(5, 5, 170, 262, 6), color, 9);
      goldEdge(context, rounded(9, 9, 162, 219, 2), 0, 272, 2);
      if (isOrnate) mirrored(context, 180, () => fretCorner(context, 3, 3, 36));
    },
    DENSITY,
  );

/** The shadow of a horse, for an empty slot. */
const emptyStall = () =>
  draw(
    176,
    152,
    (context) => {
      const carver = new Carver(context);
      carver.at({ x: 88, y: 148, scale: 0.52 }, () =>
        carveHorse(carver, { hide: 'hide', mane: 'hide', cloth: 'hide', harness: 'hide', pattern: 'coins' }),
      );
      // From here on, paint lands only where the horse has already been drawn. The fill thus turns
      // it into a flat brown silhouette, whatever its own colours were.
      context.globalCompositeOperation = 'source-in';
      context.fillStyle = 'rgba(110,70,30,0.24)';
      context.fillRect(0, 0, 176, 152);
    },
    DENSITY,
  );

export default [
  job('stable and wardrobe', undefined, (out) => {
    const pictures = {
      sys_bg_wujiangpf1: skinFrame('#5a3a22', false),
      sys_bg_wujiangpf2: skinFrame(palette.lacquer, true),
      zm_pic_kong: emptyStall(),
    };
    out.sheet('assets/ui/mounts', pictures, { group: 'later', density: DENSITY });
  }),
];
