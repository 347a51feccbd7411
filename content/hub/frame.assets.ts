/** The bars of the main frame, and the round buttons that float over the city. */
import { type Context, isolated, linear } from '#content/art/canvas';
import { at, effect, embers, glow, type Layer, swirl } from '#content/art/effect/index';
import { glyph, icon, medallion } from '#content/art/icon';
import { wash } from '#content/art/landscape/index';
import { cloud, EDGE, goldEdge, goldLeaf, keyFret, lacquer, parchment, rays, stud } from '#content/art/ornament';
import { palette, withAlpha } from '#content/art/palette';
import { cartouche, fillShape, innerShadow, rounded, strokeShape } from '#content/art/shapes';
import { lettering, wordArt } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import { family, picture, sliced } from '#content/theme/picture';
import { activityButtons } from './activityIcons.data';

/**
 * Shared by the still picture of the drum and the beating one, which keeps them the same size.
 */
const DRUM = 132;
const PALE_GOLD = ['#ffeeb0', '#e2b04e'] as const;

/**
 * The dark edge shows one unit above and below the gold. A line at 81 with a thickness of 1.5
 * covers 80 to 83.5 in all.
 */
function goldLine(context: Context, y: number, thickness: number): void {
  context.fillStyle = EDGE;
  context.fillRect(0, y - 1, 720, thickness + 2);
  context.fillStyle = goldLeaf(context, y, y + thickness);
  context.fillRect(0, y, 720, thickness);
}

function topBar(context: Context): void {
  // The lacquer reaches 10 units past the picture on every side, so its outer edges are cut off.
  lacquer(context, rounded(-10, -10, 740, 116, 0), 0, 96, '#6e1814');
  const faint = { fill: withAlpha('#a8382a', 0.3), line: withAlpha('#3a0c0a', 0.4) };
  // Clouds stand at 130, 260, 390, 520 and 650. Those at multiples of 260 sit high and have a
  // negative size, the others sit low, so the row alternates.
  for (let x = 130; x < 720; x += 130) cloud(context, x, x % 260 ? 66 : 22, x % 260 ? 90 : -90, faint);
  // A dark groove from 83 to 93. The two gold lines are painted afterwards and frame it from above
  // and below.
  fillShape(context, rounded(96, 83, 630, 10, 0), '#1c0c08');
  goldLine(context, 81, 1.5);
  goldLine(context, 93, 2.5);
}

function bottomBar(context: Context): void {
  lacquer(context, rounded(-10, -10, 740, 148, 0), 0, 128, '#5c1512');
  fillShape(context, rounded(0, 0, 720, 17, 0), '#260c0a');
  // The fret fills 5 to 14 of the dark strip, which leaves room for the gold lines along the
  // strip's edges.
  keyFret(context, 0, 5, 720, 9, withAlpha(palette.gold, 0.65));
  goldLine(context, 1, 2);
  goldLine(context, 17, 2);
  // Two dividers on each side leave the middle free. Each is centred on its x and fades to nothing
  // at both ends.
  for (const x of [98, 194, 524, 620]) {
    const gold = [0, 0.5, 0].map((alpha) => withAlpha(palette.gold, alpha));
    fillShape(context, rounded(x - 0.6, 24, 1.2, 100, 0), linear(context, 0, 24, 0, 124, gold));
  }
  wash(context, [357, 70], [110, 80], '#140404', 0.7);
  // The side also sets the sign of the cloud's size, so the pair differs in direction as well as
  // in place.
  for (const side of [-1, 1]) cloud(context, 357 + side * 56, 118, side * 40);
}

/** The campaign's button: a war drum with crossed blades. A `swing` of up to 1 makes the blades larger. */
function warDrum(context: Context, swing = 0): void {
  const middle = DRUM / 2;
  medallion(context, DRUM, '#c0301e');
  // The rays start 8 above the middle, close to the blades, because the caption takes up the lower
  // part.
  rays(context, middle, middle - 8, 50, '#ffe9a8', 0.55);
  for (let nail = 0; nail < 16; nail++) {
    // Sixteen nails, 22.5 degrees apart, on a circle of radius 57 inside the drum's 66.
    const angle = (nail * Math.PI) / 8;
    stud(context, middle + Math.cos(angle) * 57, middle + Math.sin(angle) * 57, 2.4);
  }
  glyph(context, 'crossed-sabres', middle, middle - 10, 72 + swing * 8, ['#ffffff', '#c4ccd6']);
  lettering(context, '征战', middle, 102, { size: 40 });
}

/**
 * The layer's origin is the middle of the drum's bottom edge: the drum reaches half its width to
 * either side, its full height upwards and nothing below.
 */
const beatingDrum: Layer = {
  reach: [DRUM / 2, DRUM, DRUM / 2, 0],
  paint: (context, time) =>
    isolated(context, () => {
      // `warDrum` draws from its upper left corner, so this shift brings its bottom middle to the
      // layer's origin.
      context.translate(-DRUM / 2, -DRUM);
      // As the time runs from 0 to 1, the swing rises from 0 to 1 and falls back. The blades grow
      // from 72 to 80 and return, so the loop closes without a jump.
      warDrum(context, Math.sin(time * Math.PI));
    }),
};

/**
 * These are added to the sheet after `main_tab_lit` and `main_tab_fight`, so a key named `lit` or
 * `fight` would replace that picture.
 */
const tabGlyphs = {
  city: 'pagoda',
  hero: 'lamellar',
  bag: 'swap-bag',
  lilian: 'mountain-road',
  guild: 'flying-flag',
  vip: 'tiger-head',
};

const TEAL = '#27504e';
const RED = '#a82820';

const cityIcons: Record<string, [glyph: string, color: string]> = {
  act1: ['teapot', TEAL],
  act2: ['dove', TEAL],
  act3: ['vertical-banner', TEAL],
  act4: ['scroll-unfurled', TEAL],
  act5: ['rally-the-troops', TEAL],
  act6: ['relic-blade', TEAL],
  act7: ['theater-curtains', TEAL],
  act8: ['sea-dragon', TEAL],
  act9: ['handheld-fan', TEAL],
  survey: ['scroll-quill', TEAL],
  scsm: ['wooden-sign', TEAL],
  notice: ['gong', TEAL],
  more: ['folded-paper', TEAL],
  jtz: ['flying-flag', RED],
  kfjtz: ['flying-flag', '#6c3a8c'],
};

/**
 * City icons and activity buttons both come from here, at the same 80 units as the `main_medal`
 * placeholder, so nothing changes size when a picture arrives.
 */
const entryIcon = (name: string, color: string) => icon(name, { medallion: color, color: PALE_GOLD, size: 80 });

function redPacket(context: Context): void {
  // Moves the origin to the middle of the 80 by 80 picture, so the packet tilts by about 9 degrees
  // around its own centre.
  context.translate(40, 40);
  context.rotate(0.16);
  const packet = rounded(-25, -33, 50, 66, 6);
  lacquer(context, packet, -33, 33, '#dc3020');
  goldEdge(context, packet, -33, 33, 1.6);
  context.beginPath();
  context.moveTo(-25, -20);
  context.quadraticCurveTo(0, -2, 25, -20);
  context.stroke();
  // The flap's curve runs from -20 towards a control point at -2, so its lowest point is -11,
  // exactly where the stud sits.
  stud(context, 0, -11, 6);
  lettering(context, '福', 0, 13, { size: 30 });
}

/**
 * A function, so nothing is painted until the job asks for the sheet.
 */
const pictures = () => ({
  main_top: picture(720, 96, topBar),
  main_bottom: picture(720, 128, bottomBar),
  main_exp: picture(8, 8, (context) =>
    fillShape(context, rounded(0, 0, 8, 8, 0), linear(context, 0, 0, 0, 8, ['#c8f5b0', '#58c07a', '#2a7a50'])),
  ),
  main_level: sliced(48, 24, 14, 8, (context) => {
    // The inset of 1.5 keeps the gold edge from being cut off at the picture's border.
    const plate = rounded(1.5, 1.5, 45, 21, 10);
    fillShape(context, plate, '#2a100c');
    goldEdge(context, plate, 0, 24, 1);
  }),
  main_name_plate: sliced(72, 36, 20, 0, (context) => {
    const plate = cartouche(2, 2, 68, 32, 9);
    parchment(context, plate, 8);
    goldEdge(context, plate, 0, 36, 1.5);
  }),
  main_purse: sliced(60, 40, 22, 0, (context) => {
    const well = rounded(1.5, 1.5, 57, 37, 18);
    fillShape(context, well, '#2a0e0b');
    innerShadow(context, well, '#000000', 6);
    strokeShape(context, well, withAlpha(palette.gold, 0.7), 1.5);
  }),
  main_power: wordArt('战力', { size: 24, tone: 'orange' }),
  main_vip: wordArt('V', { size: 22, face: 'heavy' }),
  main_gong: icon('gong', { size: 34 }),
  // The placeholder for a round button whose picture is still loading.
  main_medal: picture(80, 80, (context) => medallion(context, 80, TEAL)),
  main_tab_lit: picture(96, 110, (context) => {
    // Two soft glows, one rising from the bottom and one behind the tab's picture, with a gold bar
    // over them along the lower edge.
    wash(context, [48, 110], [48, 110], '#ff9a3c', 0.8);
    wash(context, [48, 40], [44, 40], '#ffe9a8', 0.6);
    fillShape(context, rounded(12, 106, 72, 4, 2), goldLeaf(context, 106, 110));
  }),
  main_tab_fight: picture(DRUM, DRUM, (context) => warDrum(context)),
  ...family('main_tab_', tabGlyphs, (name) => icon(name, { size: 72, color: PALE_GOLD })),
});

/** The badges in front of players' names: the VIP level from which each is worn, its glyph and its colour. */
const OFFICES = [
  [0, 'feather', '#8f8a80'],
  [2, 'tied-scroll', '#3f9450'],
  [4, 'stamper', '#3377c2'],
  [6, 'tiger-head', '#8c4cc0'],
  [8, 'spiked-dragon-head', '#e0801c'],
  [11, 'double-dragon', '#cc3028'],
] as const;

/**
 * The pictures are divided by when they are needed: the frame belongs to the base group, while
 * city icons have their own sheet and each activity button its own file. In the drum's effect the
 * layers go from back to front: glow, drum, embers.
 */
export default [
  job('main frame', null, (out) => out.sheet('assets/ui/main', pictures(), { density: 2, group: 'base' })),
  // These icons may load after the city, since a new player sees none of them.
  job('city icons', null, (out) => {
    const icons = family('zc_icon_', cityIcons, ([name, color]) => entryIcon(name, color));
    out.sheet('assets/ui/cityIcons', { ...icons, zc_icon_hb: picture(80, 80, redPacket) }, { density: 2 });
  }),
  job('activity buttons', activityButtons, (out, buttons) => {
    // The file takes the button's key as its name, and only the glyph and the colour are used from
    // its entry.
    for (const [name, [, shape, color]] of Object.entries(buttons)) {
      out.image(`assets/icon/activity/${name}.webp`, entryIcon(shape, color));
    }
  }),
  job('offices', null, (out) => {
    for (let level = 0; level <= 15; level++) {
      // Takes the last office whose level is not above this one, so OFFICES must stay in rising
      // order. Level 7 finds the entry from 6, and 11 to 15 share the last. Level 0 already
      // matches the first entry.
      const [, shape, color] = OFFICES.findLast(([from]) => level >= from) ?? OFFICES[0];
      out.image(`assets/icon/office/${level}.png`, icon(shape, { medallion: color, size: 56, density: 1 }));
    }
  }),
  effect(1000081, [at(0, -66, glow('#ff8a30', 74)), beatingDrum, at(0, -30, embers('#ffd070', 100, 96, 8))], {
    frames: 8,
    rate: 10,
  }),
  effect(1005001, [swirl('#ffe08a', 38, 2)], { frames: 10, rate: 14 }),
];
