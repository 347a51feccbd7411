/*
 * Paints a banner for each ranking in `BANNERS` and packs them into one sheet. A banner is built
 * up in layers: landscape, pale veil, silk flag with emblem and title, and a gold frame. Ordinary
 * and cross-server rankings share this code and differ in height, which also decides how much of
 * the landscape stays visible.
 */
import { type Context, draw, isolated, linear } from '#content/art/canvas';
import { glyph } from '#content/art/icon';
import * as land from '#content/art/landscape/index';
import { goldEdge, keyFret, lacquer } from '#content/art/ornament';
import { palette, withAlpha } from '#content/art/palette';
import { fillShape, inside, outline, rounded } from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import { PANEL_SIZE, RankType } from '#ranks/RankConst';

const SHARPNESS = 1.5;
const { width, height: BAND, crossHeight } = PANEL_SIZE;

type Banner = [title: string, emblem: string, silk: string, mood: land.MoodName];

/**
 * The keys become part of the picture names, as in `rank_bg_` followed by the type's number. A
 * ranking without an entry here gets no banner.
 */
const BANNERS: Record<number, Banner> = {
  [RankType.campagin]: ['征战榜', 'crossed-swords', '#a82820', 'autumn'],
  [RankType.runningMan]: ['斩将榜', 'pagoda', '#2f6a9c', 'spring'],
  [RankType.endlessTrial]: ['荆州榜', 'yin-yang', '#6a3f96', 'dusk'],
  [RankType.guild]: ['军团榜', 'flying-flag', '#2f8068', 'summer'],
  [RankType.fc]: ['战力榜', 'tiger-head', '#b8681c', 'desert'],
  [RankType.kfHeroTop]: ['名将榜', 'dragon-head', '#a82820', 'lamplight'],
  [RankType.kfGodAnimal]: ['神器榜', 'ancient-sword', '#2f6a9c', 'winter'],
};

/** The silk flag at the left end of the banner, with the emblem and the name of the ranking. */
function flag(context: Context, [title, emblem, silk]: Banner): void {
  const cloth = outline(`M0 0H104L120 ${BAND / 2}L104 ${BAND}H0Z`);
  lacquer(context, cloth, 0, BAND, silk);
  // The clip cuts the fret off where the flag's pointed end slants inwards.
  inside(context, cloth, () => keyFret(context, 4, BAND - 18, 108, 10, withAlpha(palette.gold, 0.7)));
  goldEdge(context, cloth, 0, BAND, 2.5);
  glyph(context, emblem, 56, 42, 56, palette.gold);
  lettering(context, title, 57, 96, { size: 32, tone: 'gold' });
}

/**
 * A ranking's banner: a landscape behind a veil, on which the first place is written. On the taller cross-server
 * banners, the veil only covers the foot.
 */
function banner(type: number, look: Banner) {
  // Compares the numbers of the types, so a new type numbered above `kfHeroTop` gets the tall
  // banner too.
  const height = type >= RankType.kfHeroTop ? crossHeight : BAND;
  // The height left above the veil. It is 0 on an ordinary banner, and the tests for `top > 0`
  // below tell the two kinds apart.
  const top = height - BAND;
  const scene = land.landscape({
    width,
    height: crossHeight,
    mood: look[3],
    seed: `rank ${type}`,
    horizon: 0.5,
    front: 'field',
    density: SHARPNESS,
  });
  const edge = rounded(2, 2, width - 4, height - 4, 12);
  const paint = (context: Context) => {
    inside(context, edge, () => {
      // The scene has the tall height in both cases. On a low banner it moves up by 60, so that
      // the clip shows a band from further down instead of just the sky.
      context.drawImage(scene, 0, top > 0 ? 0 : -60, width, crossHeight);
      if (top > 0) land.wash(context, [width / 2, top - 90], [170, 130], '#fff6d4', 0.7);
      isolated(context, () => {
        context.translate(0, top);
        // On a low banner the veil nearly vanishes at the right end to let the landscape through.
        // A tall one shows its landscape above the veil, which can stay dense.
        const veil = [0.5, 0.9, 0.94, 0.88, top > 0 ? 0.8 : 0.1].map((alpha) => withAlpha(palette.parchment, alpha));
        fillShape(context, rounded(0, 0, width, BAND, 0), linear(context, 40, 0, 540, 0, veil));
        if (top > 0) goldEdge(context, outline(`M0 0H${width}`), -4, 4, 3);
        flag(context, look);
      });
    });
    // Drawn outside the clip, which would otherwise cut away the outer half of the frame.
    goldEdge(context, edge, 0, height, 3);
  };
  return draw(width, height, paint, SHARPNESS);
}

export default [
  job('ranks/sheet', null, (out) => {
    // `Object.entries` turns the numeric keys into strings, so the type is converted back for the
    // comparison in `banner`.
    const pictures = Object.entries(BANNERS).map(([type, look]) => [`rank_bg_${type}`, banner(Number(type), look)]);
    out.sheet('assets/ui/rank', Object.fromEntries(pictures), { density: SHARPNESS });
  }),
];
