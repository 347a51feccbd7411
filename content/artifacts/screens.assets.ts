/**
 * The backgrounds of the artifact screens: a terrace above the clouds, and the night sky where artifacts are sought.
 */
import { SEARCH_SCENE, TERRACE } from '#artifacts/GAConst';
import { type Context, isolated, linear, radial } from '#content/art/canvas';
import { icon } from '#content/art/icon';
import * as land from '#content/art/landscape/index';
import { cloud, EDGE, goldEdge, keyFret, lacquer } from '#content/art/ornament';
import { palette, withAlpha } from '#content/art/palette';
import { disc, fillShape, inside, mirrored, outline, strokeShape } from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import { DENSITY, picture } from '#content/theme/picture';
import { sourceOf } from '#heroes/roster/sheets';

const SIZE = { width: 720, height: 1376, density: 1.25 };

function seaOfClouds(brush: land.Brush, top: number): void {
  // Running 80 past the lower edge keeps the bottom covered: from 700 the last row is at 1372.
  // Rows are 96 apart and the mist is 200 tall, so each row veils the one behind it.
  for (let y = top; y < SIZE.height + 80; y += 96) {
    land.mist(brush, { x: 0, y: y - 60, width: SIZE.width, height: 200 }, 0.75);
    land.cloud(brush, brush.random.between(0, 720), y, brush.random.between(180, 300));
  }
}

const terrace = () =>
  land.landscape({ ...SIZE, mood: 'lamplight', seed: 'relics', horizon: 0.5 }, (brush) => {
    const { context } = brush;
    // The first alpha is 0, so the haze has no visible upper edge where its shape begins at y =
    // 560.
    const haze = [0, 0.95, 1, 1].map((alpha) => withAlpha('#f6dfa6', alpha));
    fillShape(context, outline('M0 560H720V1376H0Z'), linear(context, 0, 560, 0, 1100, haze));
    for (const [x, y, height] of [
      [30, 1000, 330],
      [700, 1180, 380],
      [90, 1400, 280],
    ] as const) {
      // The mountains come after the haze and before the clouds, which then hide their feet.
      land.mountain(brush, { x, y, width: 300, height, distance: 0.4 });
    }
    seaOfClouds(brush, 700);
    // Pales the hills, so that the figures stand out in front of them.
    land.wash(context, [360, 470], [620, 460], '#fbe9b6', 0.7);
  });

/** The geomancer's compass, with the eight trigrams round its needle. */
function compass(context: Context, radius: number): void {
  lacquer(context, disc(0, 0, radius), -radius, radius, '#27356a');
  // The three rings bound the bands that the signs below are placed in: characters between 0.8 and
  // 1, trigrams between 0.56 and 0.8.
  for (const share of [1, 0.8, 0.56])
    goldEdge(context, disc(0, 0, radius * share), -radius, radius, share === 1 ? 7 : 2.5);
  for (const [index, branch] of [...'子丑寅卯辰巳午未申酉戌亥'].entries())
    isolated(context, () => {
      // Twelve signs at 30 degrees each, the first at the top. `isolated` keeps one turn from
      // adding to the next.
      context.rotate((index * Math.PI) / 6);
      lettering(context, branch, 0, -radius * 0.895, { size: radius * 0.14 });
    });
  // The three bits of the number choose the lines, counted from the centre outwards, with a set
  // bit giving a solid line. Number 3 has its two inner lines solid and its outer line broken.
  for (let trigram = 0; trigram < 8; trigram++)
    isolated(context, () => {
      context.rotate((trigram * Math.PI) / 4);
      for (const line of [0, 1, 2]) {
        const y = -radius * (0.62 + line * 0.06);
        const half = radius * 0.12;
        const data = (trigram >> line) & 1 ? `M${-half} ${y}H${half}` : `M${-half} ${y}H-4M4 ${y}H${half}`;
        strokeShape(context, outline(data), palette.gold, radius * 0.028);
      }
    });
  fillShape(
    context,
    disc(0, 0, radius * 0.54),
    radial(context, 0, 0, radius * 0.54, ['#fff6d4', '#f0c878', '#b87838']),
  );
  // This turn of about 29 degrees is not isolated and stays on the context, so the needle must
  // come after the rings and signs. The round cap that follows looks the same at any angle.
  context.rotate(0.5);
  for (const [end, color] of [
    [-1, '#c9301f'],
    [1, '#27356a'],
  ] as const) {
    // `end` is the direction: -1 makes the red half point up before the turn, and 1 makes the blue
    // half point down. Both share a base 22 wide at the centre, which the cap then covers.
    const needle = outline(`M-11 0L0 ${end * radius * 0.48}L11 0Z`);
    fillShape(context, needle, color);
    strokeShape(context, needle, EDGE, 1.5);
  }
  lacquer(context, disc(0, 0, 10), -10, 10, palette.gold);
}

const nightSky = () =>
  land.landscape({ ...SIZE, mood: 'night', seed: 'search', horizon: 0.8, glow: 0.4 }, (brush) => {
    const { context, random } = brush;
    for (let star = 0; star < 130; star++) {
      const size = random.between(0.6, 2);
      // Stars are kept to the upper 620 of the picture's 1376.
      land.dab(context, random.between(0, 720), random.between(0, 620), size, size, '#fff1c6');
    }
    land.wash(context, [360, 600], [430, 430], '#ffd890', 0.55);
  });

/** A jade stand that floats on a cloud. */
const pedestal = () =>
  picture(220, 84, (context) => {
    const drum = outline('M34 20V38C34 60 186 60 186 38V20Z');
    lacquer(context, drum, 20, 56, '#2f8068');
    inside(context, drum, () => keyFret(context, 30, 36, 160, 12, palette.gold));
    strokeShape(context, drum, EDGE, 1.5);
    // The lid is centred on y = 20, where the drum's straight upper edge lies, so painting it
    // afterwards hides that edge.
    const top = outline('M34 20C34 -2 186 -2 186 20C186 42 34 42 34 20Z');
    fillShape(context, top, linear(context, 0, 4, 0, 38, ['#fff6dc', '#cfe4c4']));
    goldEdge(context, top, 0, 40, 3);
    // The side clouds are drawn first, so the middle one overlaps them.
    mirrored(context, 220, () => cloud(context, 56, 58, -96));
    cloud(context, 112, 66, 80);
  });

const entry = (glyph: string, medallion: string) => icon(glyph, { medallion, size: 84 });

export default [
  job('artifacts/sheet', null, (out) => {
    const pictures = {
      ss_pic_tai: pedestal(),
      ss_pic_luopan: picture(300, 300, (context) => {
        // The compass is drawn around (0, 0). Its radius of 143 in a half width of 150 leaves 7
        // for the gold edge.
        context.translate(150, 150);
        compass(context, 143);
      }),
      ss_btn_wdsq: entry('relic-blade', '#8c1f1a'),
      ss_btn_tj: entry('open-book', '#2f8068'),
      ss_btn_jc: entry('upgrade', '#b8681f'),
      ss_btn_hs: entry('fire-bowl', '#7a4fa3'),
      ss_btn_sx: entry('star-formation', '#3848a0'),
      ss_btn_sd: entry('shop', '#2f8068'),
      ss_btn_cs: entry('cycle', '#3848a0'),
      ss_btn_gh: entry('back-forth', '#2f8068'),
      ss_btn_xx: entry('hand', '#8c1f1a'),
      ss_icon_sqtq1: icon('stamper', { medallion: '#585858', color: '#c8c8c8', size: 84 }),
      ss_icon_sqtq2: entry('stamper', '#b8301f'),
    };
    out.sheet('assets/ui/godAnimal', pictures, { density: DENSITY });
  }),
  job('artifacts/terrace', sourceOf(TERRACE), (out, path) => out.image(path, terrace())),
  job('artifacts/night', sourceOf(SEARCH_SCENE), (out, path) => out.image(path, nightSky())),
];
