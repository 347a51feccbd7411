/** The bars above the fighters, and the controls around the fight. */
import { type Context, draw, isolated, linear, radial } from '#content/art/canvas';
import { glyph, medallion } from '#content/art/icon';
import { cloud, EDGE, goldEdge, keyFret, lacquer, stud } from '#content/art/ornament';
import { darken, lighten, palette, realmColors, withAlpha } from '#content/art/palette';
import { cartouche, disc, dropShadow, fillShape, mirrored, outline, rounded, strokeShape } from '#content/art/shapes';
import { lettering, wordArt } from '#content/art/wordArt';
import { family, picture, sliced } from '#content/theme/picture';

/**
 * Also fills the thin strip zz_name_nlg, so that strip has the same colour as the plate behind the
 * rage slots.
 */
const NIGHT = '#2a1610';

const bar = (color: string) =>
  sliced(8, 8, 1, 0, (context) => {
    // Runs from light at the top to dark at the bottom. The shades don't vary sideways, so the bar
    // can be stretched in width without showing it.
    const shades = [lighten(color, 0.55), color, darken(color, 0.2)];
    fillShape(context, rounded(0, 0, 8, 8, 0), linear(context, 0, 0, 0, 8, shades));
  });

/** The plate above a fighter: the level disc, and beside it the slots for the health bar and, below, the rage bar. */
const plate = () =>
  picture(118, 26, (context) => {
    const slots = rounded(26, 4, 89.5, 18.5, 3);
    // The edge comes before the fill here, so the fill covers whatever the edge paints inside the
    // shape.
    goldEdge(context, slots, 4, 22, 1.4);
    fillShape(context, slots, NIGHT);
    fillShape(context, rounded(34, 6, 79, 8, 1), '#120906');
    // Each slot is 17.5 wide and starts 19 after the last, which leaves gaps of 1.5. The fourth
    // ends at 110, within the plate's 115.5.
    for (let pip = 0; pip < 4; pip++) fillShape(context, rounded(35.5 + pip * 19, 16, 17.5, 5, 1), '#54402c');
    // Drawn last because it overlaps the plate: it ends at 32.5, while the plate begins at 26. The
    // health slot starts at 34, just clear of it.
    const badge = rounded(1.5, 2, 31, 22, 8);
    lacquer(context, badge, 2, 24, '#6a1a14');
    goldEdge(context, badge, 2, 24, 1.2);
  });

function nameBoard(context: Context, color: string): void {
  // The calls below repeat the board's top, 12, and its bottom, 12 + 52 = 64. If the board moves,
  // those numbers must move with it.
  const board = cartouche(70, 12, 260, 52, 22);
  dropShadow(context, board, 5);
  lacquer(context, board, 12, 64, color);
  goldEdge(context, board, 12, 64, 2.5);
}

/** A beam with a name board for each side, and crossed swords in the middle. */
const topBar = () =>
  picture(720, 180, (context) => {
    const shade = [withAlpha('#140a07', 0.85), withAlpha('#140a07', 0.4), withAlpha('#140a07', 0)];
    // The shade reaches zero at 150, exactly where the shape ends, so no lower edge shows.
    fillShape(context, rounded(0, 0, 720, 150, 0), linear(context, 0, 0, 0, 150, shade));
    // Starts outside the picture and is wider than it, so only the bottom edge, at -8 + 46 = 38,
    // is visible.
    const beam = rounded(-8, -8, 736, 46, 0);
    lacquer(context, beam, 0, 38, '#4a1510');
    keyFret(context, 0, 12, 720, 14, withAlpha(palette.gold, 0.5));
    goldEdge(context, beam, 30, 40, 2);
    nameBoard(context, palette.lacquer);
    isolated(context, () => {
      // Flips x to 720 - x, so the board from 70 to 330 lands at 390 to 650. The flip has to stay
      // inside isolated, since what follows uses plain coordinates.
      context.transform(-1, 0, 0, 1, 720, 0);
      nameBoard(context, darken(realmColors.wei, 0.25));
    });
    mirrored(context, 720, () => cloud(context, 306, 84, -76));
    isolated(context, () => {
      // Puts the middle of the 96 wide medallion at 360, 54, where the swords are drawn. It covers
      // 18 units of each board's inner end, so it must come after them.
      context.translate(312, 6);
      medallion(context, 96, NIGHT);
    });
    glyph(context, 'crossed-swords', 360, 54, 60);
  });

const roundBoard = () =>
  sliced(96, 40, 28, 0, (context) => {
    const board = cartouche(2, 3, 92, 34, 16);
    fillShape(context, board, withAlpha(NIGHT, 0.9));
    goldEdge(context, board, 3, 37, 1.6);
  });

const passButton = ([sign, caption]: readonly [string, string]) =>
  picture(92, 96, (context) => {
    isolated(context, () => {
      // Centres the 84 wide medallion in the 92 wide picture, at 46, which the sign and the
      // caption use as well.
      context.translate(4, 0);
      medallion(context, 84, palette.lacquer);
    });
    glyph(context, sign, 46, 38, 46);
    lettering(context, caption, 46, 79, { size: 26, face: 'heavy' });
  });

const speedButton = () =>
  picture(136, 60, (context) => {
    const board = cartouche(3, 5, 130, 48, 18);
    dropShadow(context, board, 4);
    lacquer(context, board, 5, 53, '#2f8068');
    goldEdge(context, board, 5, 53, 2.4);
    // An arrow is 18 wide, so the second one starts at the tip of the first.
    for (const x of [28, 46]) {
      const arrow = outline(`M${x} 17l18 12l-18 12z`);
      // Stroked before the fill, which then hides the inner half of the line.
      strokeShape(context, arrow, EDGE, 3);
      fillShape(context, arrow, linear(context, 0, 17, 0, 41, ['#fffbe0', '#f0b640']));
    }
  });

/** The lamplight on the screen behind a puppet. */
const lamp = () =>
  draw(128, 128, (context) => {
    // Stops from the centre outwards: the first two are pale, the others amber. The last is fully
    // clear, so the disc has no visible rim.
    const shades = [0.92, 0.84, 0.56, 0.2, 0].map((alpha, ring) => withAlpha(ring < 2 ? '#ffe9b4' : '#f4a848', alpha));
    fillShape(context, disc(64, 64, 64), radial(context, 64, 64, 64, shades));
  });

/** The pictures that a fight shows as soon as it opens. They load before the city appears. */
export const scenePictures = () => ({
  zz_name_bg: plate(),
  ...family('', { zz_name_xue1: '#3cb458', zz_name_xue2: '#f0482c', zz_yujia: '#bfe6ff' }, bar),
  zz_name_nl: picture(19, 5, (context) => {
    // As wide as the step between the plate's rage slots, 19, with a fill of 17.5 like theirs.
    // Pieces laid side by side therefore keep the same gaps of 1.5.
    fillShape(context, rounded(0.5, 0, 17.5, 5, 1), linear(context, 0, 0, 0, 5, ['#fff4b0', '#ffb020']));
  }),
  zz_name_nlg: picture(1.5, 5, (context) => fillShape(context, rounded(0, 0, 1.5, 5, 0), NIGHT)),
  huihe: picture(20, 24, (context) => glyph(context, 'flame', 10, 12, 20, ['#ffd040', '#f05a1c'])),
  bonesshadow: picture(132, 40, (context) => {
    // Squashes the circle of radius 66 into an ellipse 132 by 40. This must precede the fill, so
    // that the gradient is squashed along with the shape.
    context.scale(1, 40 / 132);
    const shades = [0.5, 0.42, 0.2, 0].map((alpha) => withAlpha('#2a1408', alpha));
    fillShape(context, disc(66, 66, 66), radial(context, 66, 66, 66, shades));
  }),
  fight_lamp: lamp(),
  battlebg: draw(36, 64, (context) => {
    // The farthest corner is about 38.5 from the centre, so the radius of 40 covers the whole
    // picture.
    fillShape(context, rounded(0, 0, 36, 64, 0), radial(context, 18, 34, 40, ['#fbe9b6', '#e8c27c', '#8a5426']));
  }),
});

/**
 * These names share one sheet with the floating words and the result pictures, and are spread
 * first. A later picture of the same name would replace one from here without an error.
 */
export const fightControls = () => ({
  fightbg1: topBar(),
  fightroundbg: roundBoard(),
  ...family(
    '',
    { y_yh_tb2: ['fast-forward-button', '跳过'], zz_icon_tuichu: ['return-arrow', '退出'] } as const,
    passButton,
  ),
  zz_icon_sudubg: speedButton(),
  ...family('zz_icon_sudu', { 1: 'x1', 2: 'x2', 3: 'x3' }, (text) => wordArt(text, { size: 32, face: 'heavy' })),
  txt_zongshanghai: wordArt('总伤害', { size: 40, tone: 'orange' }),
  txt_zongzhiliao: wordArt('总治疗', { size: 40, tone: 'green' }),
  fight_start: picture(340, 190, (context) => {
    lettering(context, '开战', 170, 92, { size: 150 });
    for (const x of [12, 328]) stud(context, x, 100, 5);
  }),
});
