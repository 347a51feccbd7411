/** The pictures of the victory, defeat and statistics views. */
import { linear } from '#content/art/canvas';
import { icon } from '#content/art/icon';
import { goldLeaf, keyFret } from '#content/art/ornament';
import { darken, palette, realmColors, withAlpha } from '#content/art/palette';
import { fillShape, notched, rounded, strokeShape } from '#content/art/shapes';
import { lettering, wordArt } from '#content/art/wordArt';
import { family, picture, sliced } from '#content/theme/picture';
import { warFlag } from './warFlag';

/** Two flags that lean out to the right from behind a banner. */
const flags = ([color, trim, droop]: readonly [string, string, number]) =>
  picture(300, 270, (context) => {
    // The pair is painted back to front: the first flag leans further and is darkened by 0.25, and
    // the second is drawn over it without darkening.
    for (const [x, angle, shade] of [[86, 0.72, 0.25] as const, [34, 0.2, 0] as const]) {
      context.save();
      // A flag stands on its own origin, so this puts the foot of the pole at y 262, 8 above the
      // lower edge. The rotation must come after it, so that each flag swings about its foot and
      // not about the corner of the picture.
      context.translate(x, 262);
      // With a droop of 0.05 the two flags lean 0.77 and 0.25 radians.
      context.rotate(angle + droop);
      context.scale(1.16, 1.16);
      warFlag(context, darken(color, shade), trim);
      context.restore();
    }
  });

/** A band across the screen between two fret borders. */
const band = ([color, line]: readonly [string, string]) =>
  sliced(720, 120, 0, 44, (context) => {
    // The colour is densest in the middle, at 0.96, and thins out to 0.8 at both ends.
    const shades = [0.8, 0.94, 0.96, 0.94, 0.8].map((alpha) => withAlpha(color, alpha));
    fillShape(context, rounded(0, 4, 720, 112, 0), linear(context, 0, 0, 720, 0, shades));
    for (const y of [3, 114]) fillShape(context, rounded(0, y, 720, 3, 0), line);
    for (const y of [13, 95]) keyFret(context, 0, y, 720, 12, withAlpha(line, 0.4));
  });

const shortcut = ([name, color]: readonly [string, string]) => icon(name, { medallion: color, size: 96 });

/**
 * The builders run on each call, not when the module loads.
 */
export const resultPictures = () => ({
  zz_pic_sl1: wordArt('胜利', { size: 132 }),
  zz_pic_sl4: wordArt('失败', { size: 124, tone: 'silver' }),
  ...family('', { zz_pic_sl3: ['#c42e20', '#f0c860', 0], zz_pic_sl5: ['#566070', '#9aa4b0', 0.05] } as const, flags),
  ...family('', { sys_bg_jsdi: ['#3a130c', palette.gold], sys_bg_jsdi2: ['#1a1e26', '#8a96a6'] } as const, band),
  fight_hurt: wordArt('造成伤害', { size: 40, tone: 'orange' }),
  fight_fallen: picture(64, 40, (context) => {
    const seal = notched(2, 4, 60, 32, 4);
    fillShape(context, seal, withAlpha('#7a1712', 0.92));
    // The gold runs from 4 to 36, the upper and lower edges of the seal (4 + 32), so these numbers
    // must follow any change to its box.
    strokeShape(context, seal, goldLeaf(context, 4, 36), 1.5);
    lettering(context, '阵亡', 32, 20, { size: 22, face: 'heavy', tone: 'silver' });
  }),
  ...family(
    'fight_way_',
    {
      recruit: ['drum', palette.lacquer],
      train: ['sword-brandish', realmColors.wei],
      forge: ['flat-hammer', '#6a4428'],
      formation: ['yin-yang', '#2f8068'],
    } as const,
    shortcut,
  ),
});
