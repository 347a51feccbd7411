/*
 * Draws the pictures of the formation screen: the drill ground, a sheet of parts such as the dais,
 * the beam and the pennants, and an icon for each halo. The drill ground hands `camp` to the
 * landscape painter, which calls it with a brush. The halo icons are driven by `haloKinds`, and
 * the icon for having no halo comes from the same painter with an empty word and mix.
 */
import { type Context, draw, isolated, linear, radial } from '#content/art/canvas';
import { glyph, icon } from '#content/art/icon';
import { type Brush, landscape, roof, wash } from '#content/art/landscape/index';
import { cloud, EDGE, goldEdge, keyFret, lacquer, rays } from '#content/art/ornament';
import { darken, lighten, palette, realmColors, withAlpha } from '#content/art/palette';
import { cartouche, disc, fillShape, inside, outline, rounded, strokeShape } from '#content/art/shapes';
import { font } from '#content/art/typefaces';
import { lettering, wordArt } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import type { Box } from '#engine/formats';
import { haloIconPath } from '#formation/halo';
import { DRILL_GROUND } from '#formation/sheets';
import { haloKinds } from './halos.data';
import { trigramRing } from './trigrams';

const _TURN = Math.PI * 2;
const sharp = (width: number, height: number, paint: (context: Context) => void) => draw(width, height, paint, 2);

/**
 * Here y is the foot of the pole and everything else scales with the height. A height of 170 gives
 * a cloth 51 wide and letters of about 36.
 */
function banner(context: Context, x: number, y: number, height: number, color: string, word: string): void {
  const top = y - height;
  const size = height * 0.3;
  fillShape(context, rounded(x - 1.5, top - 12, 3, height + 12, 1), '#4a2c17');
  fillShape(context, outline(`M${x - 4} ${top - 10}L${x} ${top - 24}L${x + 4} ${top - 10}Z`), palette.gold);
  const cloth = outline(
    `M${x + 2} ${top}q${size / 2} -6 ${size} 2q-5 ${size * 0.7} 3 ${size * 1.5}l${-size * 0.5} -9l${-size * 0.5 - 3} 7Z`,
  );
  fillShape(context, cloth, linear(context, x, top, x + size, top + size, [lighten(color, 0.15), darken(color, 0.2)]));
  strokeShape(context, cloth, lighten(palette.gold, 0.2), 2);
  lettering(context, word, x + 2 + size / 2, top + size * 0.66, { size: size * 0.7, tone: 'gold' });
}

/**
 * All parts follow from the width, with the foot at y. A width of 84 gives walls about 22 high and
 * a peak about 50 above the ground.
 */
function tent({ context }: Brush, x: number, y: number, width: number): void {
  const half = width / 2;
  const wall = width * 0.26;
  const peak = width * 0.6;
  const side = outline(`M${x - half * 0.88} ${y}v${-wall}h${width * 0.88}v${wall}Z`);
  const top = outline(
    `M${x - half} ${y - wall}Q${x - half * 0.3} ${y - wall * 1.3} ${x} ${y - peak}Q${x + half * 0.3} ${y - wall * 1.3} ${x + half} ${y - wall}Z`,
  );
  for (const [shape, color] of [
    [side, '#eadcb8'],
    [top, '#f7eed4'],
  ] as const) {
    fillShape(context, shape, color);
    strokeShape(context, shape, '#5a4026', 1.2);
  }
  // The red strip covers the seam where the roof meets the walls, so it has to follow both.
  fillShape(context, rounded(x - half, y - wall - 2, width, 5, 2), palette.lacquer);
  fillShape(context, outline(`M${x - half * 0.24} ${y}L${x} ${y - wall + 2}L${x + half * 0.24} ${y}Z`), '#4a2c17');
}

/** A camp's palisade, with its gate in the middle. */
function palisade(brush: Brush, y: number): void {
  const { context, random } = brush;
  for (let x = 0; x < 720; x += 8) {
    // Leaves out the stakes from x 440 to 504 to open the gate. The last stakes on either side, at
    // 432 and 512, stand next to the posts at 434 and 504, so the gap, posts, lintel and roof must
    // be moved together.
    if (Math.abs(x - 470) < 36) continue;
    const stake = outline(`M${x} ${y}v${-random.between(19, 24)}l3.5 -6l3.5 6V${y}Z`);
    fillShape(context, stake, random.pick(['#a9793f', '#9a6a36', '#b78a4c']));
    strokeShape(context, stake, '#5a3a1c', 0.8);
  }
  for (const x of [434, 504]) fillShape(context, rounded(x, y - 58, 7, 58, 1), palette.lacquer);
  fillShape(context, rounded(430, y - 54, 85, 8, 1), darken(palette.lacquer, 0.2));
  roof(brush, { x: 472, y: y - 54, width: 122, height: 26 });
}

function camp(brush: Brush): void {
  const { context } = brush;
  wash(context, [360, 390], [470, 210], '#fbe7b2', 0.95);
  for (const [x, width] of [
    [96, 84],
    [196, 64],
    [596, 72],
    [676, 84],
  ] as const)
    tent(brush, x, 196, width);
  // Comes after the tents, whose feet at y 196 it partly hides, since the palisade stands nearer
  // at 208.
  palisade(brush, 208);
  // The flattening and the rotations of the ring must stay in here, or the words and banners below
  // would be squashed as well.
  isolated(context, () => {
    context.translate(360, 384);
    context.scale(1, 0.42);
    trigramRing(context, 340, withAlpha('#9a6428', 0.26));
  });
  context.font = font(30, 'brush');
  context.fillStyle = withAlpha(palette.lacquer, 0.7);
  context.fillText('前排', 468, 496);
  context.fillText('后排', 180, 496);
  banner(context, 22, 290, 170, realmColors.wu, '帅');
  banner(context, 140, 214, 104, realmColors.wei, '令');
  banner(context, 530, 212, 104, realmColors.shu, '令');
}

const dais = () =>
  sharp(132, 66, (context) => {
    // Lets `paint` draw a plain circle of radius 62 around the origin, then flattens it to 0.42 of
    // its height and scales it to the given radius. The strokes and trigrams are flattened with
    // it.
    const oval = (y: number, radius: number, paint: () => void) =>
      isolated(context, () => {
        context.translate(66, y);
        context.scale(radius / 62, (0.42 * radius) / 62);
        paint();
      });
    // The shadow is the largest part: 66 ± 64 across and a lower edge of about 39 + 27 = 66, which
    // just fits the picture of 132 by 66.
    oval(39, 64, () => fillShape(context, disc(0, 0, 62), withAlpha(EDGE, 0.3)));
    // Two darker discs, 8 and 5 below the top one, show as the thickness of the dais.
    for (const y of [36, 33]) oval(y, 62, () => fillShape(context, disc(0, 0, 62), darken(palette.lacquer, 0.25)));
    oval(28, 62, () => {
      fillShape(context, disc(0, 0, 62), radial(context, 0, 0, 62, ['#f6dc9a', '#e0ae5c', '#b9772e']));
      strokeShape(context, disc(0, 0, 61), palette.lacquer, 4);
      trigramRing(context, 56, withAlpha(palette.lacquer, 0.7));
    });
  });

const beam = () =>
  sharp(150, 170, (context) => {
    const shaft = outline('M4 0H146L140 132A65 28 0 0 1 10 132Z');
    // The last two digits of each colour are its alpha, so the light is clear at the top and
    // almost solid at the foot.
    fillShape(context, shaft, linear(context, 0, 0, 0, 160, ['#fff2a800', '#ffe98a66', '#fff6c8ee']));
    strokeShape(context, outline('M140 132A65 30 0 1 1 10 132A65 30 0 1 1 140 132'), '#fffbe0', 5);
  });

const pennant = (color: string) =>
  sharp(76, 88, (context) => {
    const cloth = outline('M6 4H70V64L38 84L6 64Z');
    lacquer(context, cloth, 4, 84, color);
    goldEdge(context, cloth, 4, 84, 2);
    // The rod is painted last to cover the upper edge of the cloth.
    fillShape(context, rounded(0, 1, 76, 8, 4), palette.gold);
  });

/** The lacquer rail between the formation's field and the paper page below it. */
const beamRail = () =>
  sharp(720, 20, (context) => {
    // The rail sticks out by 4 on either side, so its short ends fall outside the picture and only
    // the long edges show gilding.
    const rail = rounded(-4, 2, 728, 16, 0);
    lacquer(context, rail, 2, 18);
    keyFret(context, 0, 6, 720, 8, withAlpha(palette.gold, 0.8));
    goldEdge(context, rail, 2, 18, 2);
  });

function powerPlate() {
  const canvas = sharp(200, 64, (context) => {
    const board = cartouche(3, 5, 194, 54);
    lacquer(context, board, 5, 59);
    goldEdge(context, board, 5, 59);
  });
  // The box leaves margins of 50 at the sides (50 + 100 + 50 = 200) and 30 above and below (30 + 4
  // + 30 = 64). Keep it clear of the shaped ends if the board changes.
  return { canvas, grid: [50, 30, 100, 4] as Box };
}

/**
 * Chosen by position in a halo's `mix`, not by the id of a realm. A mix with a fourth entry would
 * need a fourth colour.
 */
const FLAG_COLORS = ['#ffd45a', '#8fe0ff', '#ff8a6a'];

/**
 * The icon of a halo, the bonus for a line-up's mix of realms: six command flags on an eight-sided tablet. Each realm
 * in `mix` has flags of its own colour; the other flags are dark.
 */
function haloIcon(word: string, mix: readonly number[], color: string) {
  // Turns the counts into one colour for each lit flag: [2, 2, 2] gives two of each colour, and
  // [3] gives three of the first. Places beyond the end of this list are the dark flags.
  const lit = mix.flatMap((count, realm) => Array<string>(count).fill(FLAG_COLORS[realm] ?? ''));
  const tablet = outline('M30 4H66L92 30V66L66 92H30L4 66V30Z');
  const flag = outline('M0 -62L17 -52Q9 -49 12 -45Q5 -43 7 -38L0 -36Z');
  return sharp(96, 96, (context) => {
    lacquer(context, tablet, 4, 92, darken(color, 0.2));
    // An empty word stands for no halo: the rays are faint, and a grey sign takes the place of the
    // lettering.
    inside(context, tablet, () => rays(context, 48, 70, 70, palette.gold, word ? 0.5 : 0.1));
    goldEdge(context, tablet, 4, 92);
    for (let place = 0; place < 6; place++) {
      isolated(context, () => {
        const cloth = lit[place] ?? darken(color, 0.55);
        context.translate(48, 74);
        // The flags fan out from one foot at 48, 74. The angles go from -0.775 for place 0 to
        // 0.575 for place 5, in steps of 0.27 radians.
        context.rotate((place - 2.5) * 0.27 - 0.1);
        fillShape(context, flag, linear(context, 0, -62, 12, -36, [lighten(cloth, 0.25), darken(cloth, 0.12)]));
        strokeShape(context, flag, EDGE, 1);
        fillShape(context, outline('M-1 0V-62L-2 -63L0 -69L2 -63L1 -62V0Z'), lit[place] ? '#f1e3c2' : '#8a7a5a');
      });
    }
    // The two clouds come after the flags to cover the point where the poles meet.
    cloud(context, 30, 76, -40);
    cloud(context, 66, 76, 40);
    if (word) lettering(context, word, 48, 64, { size: 40, tone: 'gold' });
    else glyph(context, 'yin-yang', 48, 66, 34, '#b8b0a0');
  });
}

export default [
  job('drill ground', DRILL_GROUND, (out, path) => {
    // The settings of the ground's size and horizon are tied to the fixed coordinates in `camp`,
    // which assume a picture 720 wide.
    const scene = { width: 720, height: 540, horizon: 0.34, density: 1.5 };
    out.image(
      `assets/ui/${path}`,
      landscape({ ...scene, mood: 'lamplight', seed: 'drill', front: 'field', glow: 0.4 }, camp),
    );
  }),
  job('formation sheet', 0, (out) =>
    out.sheet(
      'assets/ui/embattle',
      {
        bz_pic_tai: dais(),
        bz_pic_liang: beamRail(),
        bz_pic_guang: beam(),
        bz_bg_zhanli: powerPlate(),
        bz_art_zhanli: wordArt('战力', { size: 34, tone: 'gold' }),
        bz_icon_xiazhen: icon('barracks-tent', { size: 140, color: '#f1e3c2' }),
        kf_bg_zllv1: pennant('#b8392e'),
        kf_bg_zllv2: pennant('#4a4038'),
      },
      { density: 2 },
    ),
  ),
  // This picture is in the group `base` because fights show it, too.
  job('no halo', 0, (out) =>
    out.sheet('assets/ui/matrix', { nonematrix: haloIcon('', [], '#5a5048') }, { density: 2, group: 'base' }),
  ),
  ...haloKinds.map((halo) =>
    job(`halo ${halo.id}`, halo, (out, { id, word, mix, color }) =>
      out.image(`assets/icon/${haloIconPath(id)}`, haloIcon(word, mix, color)),
    ),
  ),
];
