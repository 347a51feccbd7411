/*
 * Draws the pictures of the idle screen and its windows and hands them to the build in two jobs.
 * The painters use fixed coordinates that fit the sizes given to `picture` in the jobs, so a
 * painter and its size must change together. Inside a painter the order of calls is the order of
 * layers: faces first, then decoration, then rims and gold edges. The quick scene also reuses the
 * camp and the treasure layers, which are scaled or moved into place.
 */
import { type Context, draw, linear, radial } from '#content/art/canvas';
import { icon } from '#content/art/icon';
import { landscape, wash } from '#content/art/landscape/index';
import { cloud, fretCorner, goldEdge, keyFret, lacquer, rays } from '#content/art/ornament';
import { palette, withAlpha } from '#content/art/palette';
import { disc, fillShape, inCorners, inside, mirrored, outline, rounded, strokeShape } from '#content/art/shapes';
import { font } from '#content/art/typefaces';
import { wordArt } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import { picture } from '#content/theme/picture';
import { assign } from '#engine/assign';
import type { Box } from '#engine/formats';
import { SeededRandom } from '#framework/util/SeededRandom';
import { camp } from './landmarks';
import { chest, heap } from './treasure';

const PALE_GOLD = ['#ffeeb0', '#e2b04e'] as const;

const entry = (name: string, medallion: string) => icon(name, { color: PALE_GOLD, medallion, size: 88 });

/** The lacquered front of the stage, with the ledge on which the chest stands. */
function stageFront(context: Context): void {
  // The top edge runs at y 30 and rises to 6 between x 200 and 520, which forms the ledge. The
  // sides and the bottom lie outside the 720 by 240 picture, so no edge shows there.
  const board = outline('M-4 30H150Q186 30 200 6H520Q534 30 570 30H724V250H-4z');
  lacquer(context, board, 0, 240, '#5c1512');
  const faint = { fill: withAlpha('#a8382a', 0.3), line: withAlpha('#3a0c0a', 0.4) };
  // Only the left half is described, and the width of 720 sets the axis of the mirror. The fret
  // from 206 to 282 therefore appears again from 438 to 514, and the middle of the ledge stays
  // plain.
  mirrored(context, 720, () => {
    cloud(context, 40, 190, 110, faint);
    cloud(context, 200, 216, -90, faint);
    keyFret(context, 206, 13, 76, 8, withAlpha(palette.gold, 0.6));
  });
  wash(context, [360, 150], [240, 80], '#ff9a40', 0.22);
  goldEdge(context, board, 0, 34, 4);
}

/** A round, lamp-lit screen behind a puppet. */
function goalScreen(context: Context): void {
  const face = disc(72, 74, 68);
  fillShape(context, face, radial(context, 72, 66, 76, ['#fff6d0', '#f6d88c', '#dc9c48']));
  // The rays are confined to the disc, and the rim is stroked afterwards to cover their ends.
  inside(context, face, () => rays(context, 72, 74, 70, '#ffffff', 0.5));
  // Half of the 7 wide line lies outside the radius of 68, so the rim reaches 71.5 from the centre
  // at 72 and just fits the width of 144.
  strokeShape(context, face, palette.lacquer, 7);
  goldEdge(context, face, 0, 144, 2);
  mirrored(context, 144, () => cloud(context, 26, 128, 44));
}

function bubble(context: Context): void {
  // The tail lies between x 18 and 34, and the corners curve within 10 of the sides. The grid box
  // at 40, 20 in the job avoids both, so stretching there does not distort them.
  const shape = outline('M11 1H53Q63 1 63 11V33Q63 43 53 43H34L18 56L20 43H11Q1 43 1 33V11Q1 1 11 1z');
  fillShape(context, shape, '#fbf1d6');
  strokeShape(context, shape, '#6a4420', 1.8);
}

function chapterFrame(context: Context): void {
  // Both ends of the gradient have the same colour and differ in opacity alone. The band darkens
  // towards the bottom, and the area above it stays transparent.
  fillShape(context, rounded(8, 200, 656, 104, 0), linear(context, 0, 200, 0, 304, ['#1d161300', '#1d1613a0']));
  const rim = rounded(6, 6, 660, 300, 6);
  strokeShape(context, rim, palette.lacquer, 10);
  goldEdge(context, rim, 0, 312, 2.5);
  inCorners(context, 672, 312, () => fretCorner(context, 2, 2, 28));
}

function passedStamp(context: Context): void {
  // Moves the origin to the centre of the 140 square, so the tilt turns the rings and the text
  // together around that point.
  context.translate(70, 70);
  context.rotate(-0.22);
  fillShape(context, disc(0, 0, 62), withAlpha('#fbf1d6', 0.85));
  strokeShape(context, disc(0, 0, 60), '#c0281e', 6);
  strokeShape(context, disc(0, 0, 51), '#c0281e', 2);
  assign(context, {
    font: font(46, 'brush'),
    textAlign: 'center',
    textBaseline: 'middle',
    fillStyle: '#c0281e',
  });
  context.fillText('通关', 0, 2);
}

function quickScene() {
  const width = 552;
  const height = 260;
  return landscape(
    { width, height, mood: 'lamplight', seed: 'quick idle', horizon: 0.6, front: 'field', density: 2 },
    (brush) => {
      const { context } = brush;
      context.save();
      // Shrinks the camp along with its position: the point 200, 340 lands at 120, 204 in the
      // picture.
      context.scale(0.6, 0.6);
      camp(brush, [200, 340], { color: '#d8503c', sign: '汉' });
      context.restore();
      context.save();
      // Heap and chest stand on the origin, so the origin is moved to where they belong. The chest
      // comes second and covers the coins behind it.
      context.translate(380, 244);
      // The constant 1 holds the lid fully open. Each layer gets a new generator with the same
      // seed, so the coins lie the same way in every build.
      for (const layer of [heap(250, 50, 6), chest(() => 1)]) layer.paint(context, 0, new SeededRandom(1));
      context.restore();
      // Drawn after the restore, because the frame is measured from the picture's own corner.
      goldEdge(context, rounded(2, 2, width - 4, height - 4, 4), 0, height);
    },
  );
}

/**
 * The colour fills three of the four gradient stops, so the white shine is limited to the top of
 * the bar.
 */
const lifeFill = (color: string) =>
  picture(8, 8, (context) => {
    const fill = rounded(0, 0, 8, 8, 2);
    fillShape(context, fill, linear(context, 0, 0, 0, 8, ['#ffffff', color, color, color]));
    strokeShape(context, fill, palette.ink, 1);
  });

/**
 * The canvas is half as high as it is wide. For a width of 64 it is 64 by 32, and the shadow has
 * radii of 32 and 12.8, which leaves a little room above and below.
 */
const shadow = (width: number) =>
  draw(width, width / 2, (context) => wash(context, [width / 2, width / 4], [width / 2, width / 5], palette.ink, 0.42));

export default [
  job('idle screen', null, (out) => {
    const pictures = {
      zz_stage_front: picture(720, 240, stageFront),
      zz_goal_screen: picture(144, 152, goalScreen),
      zz_bg_qipao: { canvas: picture(64, 58, bubble), grid: [40, 20, 2, 2] satisfies Box },
      zz_btn_travel: entry('mountain-road', '#2c6a58'),
      zz_btn_award: entry('open-treasure-chest', palette.lacquer),
      zz_btn_tasks: entry('tied-scroll', '#35588a'),
      zz_btn_rank: entry('vertical-banner', '#6a3f8f'),
      zz_btn_world: entry('yin-yang', '#35588a'),
      zz_btn_quick: entry('drum', '#2c6a58'),
      zz_btn_chapters: entry('scroll-unfurled', '#35588a'),
      zz_travel_ring: picture(92, 92, (context) => strokeShape(context, disc(46, 46, 41), '#6cf0a8', 6)),
      xuetiao_di: picture(10, 10, (context) => fillShape(context, rounded(0, 0, 10, 10, 3), palette.ink)),
      hongse_xue: lifeFill('#b8281e'),
      lvsexue: lifeFill('#48b848'),
      zc11: picture(1, 8, (context) => fillShape(context, rounded(0, 0, 1, 8, 0), withAlpha(palette.ink, 0.6))),
    };
    out.sheet('assets/ui/hangup', pictures, { density: 2, group: 'base' });
    out.image('assets/unpack/ui/mcshadow1.png', shadow(64));
    out.image('assets/unpack/ui/mcshadow2.png', shadow(36));
    out.image('assets/icon/stageAwd/title/zz_artf_hero.png', wordArt('名将来投', { size: 28 }));
    out.image('assets/icon/stageAwd/title/zz_artf_gift.png', wordArt('通关豪礼', { size: 28 }));
  }),
  job('idle windows', null, (out) => {
    const pictures = {
      zz_chapter_frame: picture(672, 312, chapterFrame),
      zz_stamp_passed: picture(140, 140, passedStamp),
      zz_quick_scene: quickScene(),
    };
    out.sheet('assets/ui/newhangup', pictures, { density: 2 });
    out.image(
      'assets/ui/hangup/chapterbg.jpg',
      landscape({ width: 720, height: 1280, mood: 'night', seed: 'chapters' }),
    );
  }),
];
