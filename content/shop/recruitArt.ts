/** The pictures of the inn and of the recruiting animation. */
import { type Context, draw, linear, radial } from '#content/art/canvas';
import { glint, light } from '#content/art/effect/strokes';
import { glyph, medallion } from '#content/art/icon';
import * as land from '#content/art/landscape/index';
import * as ornament from '#content/art/ornament';
import { darken, lighten, palette, withAlpha } from '#content/art/palette';
import type { Recipe } from '#content/art/puppet/recipe';
import {
  disc,
  dropShadow,
  fillShape,
  inCorners,
  innerShadow,
  inside,
  mirrored,
  outline,
  rounded,
  starShape,
  strokeShape,
} from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import { buildingPainters } from '#content/hub/town/buildings';
import * as wood from '#content/hub/town/carpentry';
import { EFuncType } from '#hub/city/NCityConst';
import { figure } from './figures';

/**
 * Shared with `recruit.assets.ts`, which draws the hostess with it and passes it to the sheet, so
 * the pictures and the sheet change together. The two backgrounds are drawn without it.
 */
export const DENSITY = 1.5;
/** The size of a background, tall enough for the longest screen. A shorter screen shows its middle. */
const WHOLE = { x: 0, y: 0, width: 720, height: 1600 };
/**
 * Spread into the calls for ridges and hills, so that they run from one edge of the background to
 * the other.
 */
const ACROSS = { left: 0, right: WHOLE.width };
const LAMP = '#ffd070';

/**
 * Only the listed colours differ from the town's mood. The rest carry over, so a change to
 * `townMood` also reaches this picture and the night one.
 */
const dusk: land.Mood = { ...wood.townMood, skyTop: '#33456e', haze: '#f7bc7c', peak: '#2a4478', slope: '#3a6c78' };
/**
 * `starTerrace` also reads two of these colours directly: `haze` ends the gradient of its sky, and
 * `sun` fills the disc of its moon.
 */
const night: land.Mood = {
  ...wood.townMood,
  skyTop: '#0a1030',
  haze: '#44548c',
  sun: '#fff0c0',
  peak: '#121c44',
  slope: '#1c3458',
  foot: '#34487c',
  ink: '#0a0c1c',
  leaf: '#143440',
};

/**
 * Paints a floor from `top` down to the bottom of the background, in perspective. The rows start
 * 14 deep and each is 1.16 times as deep as the one before, so the first lines lie at `top`, `top`
 * + 14 and about `top` + 30.
 */
function paving(context: Context, top: number, colors: string[]): void {
  fillShape(context, rounded(0, top, 720, WHOLE.height - top, 0), linear(context, 0, top, 0, WHOLE.height, colors));
  const joint = withAlpha(palette.ink, 0.3);
  let depth = 14;
  let row = 0;
  // `y` has to advance by the old depth before the depth grows. The joints of a row are drawn one
  // depth long, so they end exactly on the line of the next row.
  for (let y = top; y < WHOLE.height; y += depth, depth *= 1.16, row++) {
    wood.line(context, `M0 ${y}H720`, joint, 1.5);
    // Odd rows start at -11.5 instead of -12, which shifts their joints by half a stone. Stone 0
    // is upright at x 360, and the others lean outwards by 0.45 of the depth per stone. That is
    // close to 3 × 0.16 = 0.48, the amount by which the joints of the next row spread, so the
    // lines seem to run to one distant point. Change the three factors together. Twelve stones to
    // a side reach past both edges even in the narrowest row, where they are 42 wide.
    for (let stone = -12 + (row % 2) / 2; stone < 12; stone++)
      wood.line(context, `M${360 + stone * depth * 3} ${y}l${stone * depth * 0.45} ${depth}`, joint, 1.5);
  }
}

/** The inn at dusk. Its street is visible below the banners. */
export const innYard = () =>
  draw(WHOLE.width, WHOLE.height, (context) => {
    const brush = land.makeBrush(context, dusk, 'inn');
    // The ground line: the sky ends here, and the hills, the tree and the inn stand on it. The
    // paving starts 14 higher and is painted after the hills, so it covers their lower edge.
    const floor = 610;
    land.sky(brush, { ...WHOLE, height: floor });
    land.sun(brush, 130, 390, 96);
    land.farRidge(brush, { ...ACROSS, y: floor - 20, height: 220 });
    land.range(brush, { ...ACROSS, y: floor, height: 190, distance: 0.45 });
    land.cloud(brush, 560, 200, 170);
    land.birds(brush, 250, 300);
    paving(context, floor - 14, ['#c8945c', '#8a5c40', '#74503a', '#5c3c2c']);
    land.blossomTree(brush, 690, floor, 250);
    land.placed(context, 456, floor, 1.62, () => buildingPainters[EFuncType.recruit](brush));
    land.placed(context, 0, 0, 2, () => wood.festoon(context, [-10, 122], [370, 112], 9, 22));
    // The grain and the glow of the lamps come last because they lie over the whole scene.
    land.grain(brush, WHOLE);
    land.lampGlow(brush, WHOLE, 0.5, 0.3);
  });

/** The terrace under the stars, where the drum calls the generals. */
export const starTerrace = () =>
  draw(WHOLE.width, WHOLE.height, (context) => {
    const brush = land.makeBrush(context, night, 'terrace');
    const floor = 1170;
    fillShape(context, rounded(0, 0, 720, floor, 0), linear(context, 0, 0, 0, 980, ['#070a20', '#18245a', night.haze]));
    // The stars stay above y 820, higher than the feet of the hills. Each ninth one, 17 of the
    // 150, may grow to size 7, while the others stop at 3.
    for (let star = 0; star < 150; star++) {
      const x = brush.random.between(0, 720);
      const y = brush.random.between(0, 820);
      glint(context, x, y, brush.random.between(1, star % 9 ? 3 : 7), '#ffe9a8');
    }
    // Three stars of the handle come first, then the four of the bowl. The order matters because
    // the line below joins them one after another.
    const dipper = [
      [96, 300],
      [180, 282],
      [236, 322],
      [304, 366],
      [318, 440],
      [424, 452],
      [448, 372],
    ] as const;
    // Joining the pairs turns each into text such as `96,300`, which is valid in a path. The last
    // step goes back to the fourth star, 304 366, and so closes the bowl without closing the
    // handle.
    wood.line(context, `M${dipper.join('L')}L304 366`, withAlpha(LAMP, 0.35), 1.5);
    for (const [x, y] of dipper) glint(context, x, y, 11, LAMP);
    // The halo lies under the moon's disc, and the cloud is painted after both so that it drifts
    // across the moon.
    light(context, 590, 300, 150, '#8ca0e0', 0.5);
    fillShape(context, disc(590, 300, 52), night.sun);
    ornament.cloud(context, 610, 346, -130, { fill: '#5c6ca8', line: '#c8d0f0' });
    land.farRidge(brush, { ...ACROSS, y: 1000, height: 300 });
    land.range(brush, { ...ACROSS, y: 1100, height: 290, distance: 0.3 });
    land.mist(brush, { ...WHOLE, y: 1020, height: 140 });
    paving(context, floor - 50, ['#6a5a6c', '#30242c', '#140e12']);
    light(context, 360, 1090, 380, '#ff9838', 0.4);
    // The parts go from back to front: the railing, the stone base, the stairs, and then the
    // pennants and fires on both sides. Each fire's light is painted before its tripod, which
    // therefore stands out against it.
    land.placed(context, 360, floor + 110, 3, () => {
      wood.railing(context, 0, -44, 250, wood.paints.vermilion, 15);
      wood.masonry(brush, 0, 0, 260, 30, '#867868');
      wood.stairs(context, 0, 0, 76, 30, wood.paints.vermilion);
      for (const side of [-1, 1]) {
        wood.pennant(context, side * 112, -30, 112, '#c8301f', -side);
        light(context, side * 72, -66, 34, '#ff9838');
        wood.tripod(context, side * 72, -30, 28);
      }
    });
    land.grain(brush, WHOLE, 0.7);
  });

/** A war drum on a stand, seen from the front. The middle of the picture is the middle of its skin. */
export const warDrum = () =>
  draw(
    300,
    300,
    (context) => {
      // The legs come before the drum so that its shell hides their upper ends. One leg is
      // described, and the mirroring across the width of 300 supplies the other.
      mirrored(context, 300, () => {
        wood.inked(context, 'M70 200L36 292H60L100 216z', '#5a2414', 2);
        ornament.cloud(context, 54, 270, -76);
      });
      const shell = disc(150, 150, 122);
      const face = disc(150, 150, 96);
      ornament.lacquer(context, shell, 28, 272, '#b02418');
      ornament.goldEdge(context, shell, 28, 272, 4);
      // The 24 nails sit 15 degrees apart. Their radius of 109 is halfway between the skin's edge
      // at 96 and the shell's at 122.
      for (let nail = 0; nail < 24; nail++) {
        const angle = (nail * Math.PI) / 12;
        ornament.stud(context, 150 + Math.cos(angle) * 109, 150 + Math.sin(angle) * 109, 5);
      }
      ornament.parchment(context, face, 36, '#f8dca0');
      ornament.goldEdge(context, face, 54, 246, 3);
      strokeShape(context, disc(150, 150, 78), withAlpha(palette.lacquer, 0.6), 3);
      lettering(context, '将', 150, 148, { size: 116, tone: 'red' });
    },
    DENSITY,
  );

export const skyLantern = () =>
  draw(
    130,
    130,
    (context) => {
      const paper = outline('M50 98C44 76 36 52 42 38Q65 20 88 38C94 52 86 76 80 98Q65 104 50 98z');
      light(context, 65, 68, 62, '#ff9030', 0.7);
      // The paper is palest at the bottom, next to the flame, and reddest at the top. The ribs and
      // the outline come afterwards, or this fill would hide them.
      fillShape(context, paper, linear(context, 0, 28, 0, 100, ['#d8401c', '#ff9838', '#fff0b0']));
      strokeShape(context, outline('M57 100Q50 56 56 31M73 100Q80 56 74 31'), withAlpha('#8c2808', 0.4), 1);
      strokeShape(context, paper, '#8c2808', 1.2);
      glint(context, 65, 96, 10, LAMP);
    },
    DENSITY,
  );

/** A white glow, which the game tints. */
export const omen = () =>
  draw(300, 300, (context) => {
    // The last step has to be fully transparent. The disc touches the borders of the picture, so
    // anything left there would show as a hard circle.
    const fading = [0.8, 0.35, 0.1, 0].map((alpha) => withAlpha('#ffffff', alpha));
    fillShape(context, disc(150, 150, 150), radial(context, 150, 150, 150, fading));
    ornament.rays(context, 150, 150, 150, '#ffffff', 0.35);
  });

export const cardBack = () =>
  draw(
    150,
    200,
    (context) => {
      const card = rounded(3, 3, 144, 194, 8);
      ornament.lacquer(context, card, 3, 197);
      ornament.goldEdge(context, card, 3, 197, 4);
      inCorners(context, 150, 200, () => ornament.fretCorner(context, 12, 12, 26));
      fillShape(context, starShape(75, 100, 54, 45, 12), ornament.goldLeaf(context, 46, 154));
      // The dark disc covers the middle of the gold star, which leaves its rim as a frame for the
      // lettering.
      fillShape(context, disc(75, 100, 40), darken(palette.lacquer, 0.4));
      lettering(context, '将', 75, 99, { size: 58 });
    },
    DENSITY,
  );

export const pointSeal = () =>
  draw(
    92,
    92,
    (context) => {
      medallion(context, 92, palette.lacquer);
      glyph(context, 'gong', 46, 40, 54);
      lettering(context, '积分', 46, 73, { size: 28 });
    },
    DENSITY,
  );

export interface BannerLook {
  /**
   * Also the seed of the landscape behind the puppets, so a new title can change that scenery as
   * well as the lettering.
   */
  title: string;
  color: string;
  mood: land.MoodName;
  /** The puppets from back to front: recipe, x position, height, and the direction in which they face. */
  troupe: [recipe: Recipe, x: number, height: number, facing: number][];
}

/** A hanging banner with puppets on a lit screen, and room for the buttons below. */
export const banner = ({ title, color, mood, troupe }: BannerLook) =>
  draw(
    232,
    640,
    (context) => {
      const cloth = outline('M10 14H222V606L116 632L10 606z');
      const screen = outline('M22 336V130Q22 84 70 84H162Q210 84 210 130V336z');
      dropShadow(context, cloth, 8);
      fillShape(context, cloth, linear(context, 0, 0, 0, 640, [color, darken(color, 0.3), darken(color, 0.6)]));
      inside(context, cloth, () => {
        const look = { line: withAlpha(palette.gold, 0.16), fill: withAlpha(palette.gold, 0.05) };
        // Even rows have three clouds and odd rows two, 112 apart. The odd ones are shifted by 56,
        // so they fall into the gaps. The cloth clips those that hang over its edge.
        for (let row = 0; row < 11; row++)
          for (const x of row % 2 ? [60, 172] : [4, 116, 228]) ornament.cloud(context, x, 36 + row * 58, 58, look);
        innerShadow(context, cloth, palette.ink, 18, 0.5);
      });
      ornament.goldEdge(context, cloth, 14, 632, 3);
      inside(context, screen, () => {
        // The landscape is made at density 2, so the size is given again here to fit it into the
        // 188 by 252 units of the screen.
        context.drawImage(land.landscape({ width: 188, height: 252, mood, seed: title, density: 2 }), 22, 84, 188, 252);
        land.wash(context, [116, 230], [120, 150], lighten(LAMP, 0.6), 0.8);
        // The feet are placed at 112 plus the height, so puppets of different heights all have
        // their heads near y 112. One of 280 has its feet at 392, below the screen's edge at 336,
        // and the clipping cuts it off there.
        for (const [recipe, x, height, facing] of troupe) figure(context, recipe, x, 112 + height, height, facing);
        // This shade darkens the lowest 50 units of the screen, over the puppets, and softens the
        // place where they are cut off.
        const foot = [0, 0.75, 0.85].map((alpha) => withAlpha(palette.ink, alpha));
        fillShape(context, rounded(22, 286, 188, 50, 0), linear(context, 0, 286, 0, 336, foot));
      });
      ornament.goldEdge(context, screen, 84, 336, 3);
      lettering(context, title, 116, 51, { size: 44 });
      // The rod spans y 4 to 19 and is painted after the cloth, so it hides the cloth's upper edge
      // at 14.
      const rod = rounded(4, 4, 224, 15, 7);
      ornament.lacquer(context, rod, 4, 19, '#4a2412');
      ornament.goldEdge(context, rod, 4, 19, 1.5);
      mirrored(context, 232, () => ornament.stud(context, 9, 11, 8));
      ornament.stud(context, 116, 630, 7);
    },
    DENSITY,
  );
