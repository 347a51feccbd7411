/*
 * Draws the small pictures that surround an item, such as its shade, badges, tips title and jade
 * setting, and packs them into one sheet. The painters run only when the sheet's job calls
 * `pictures`. Two effects in a shared lamp colour are declared beside that job, not in the sheet.
 */
import { linear, radial } from '#content/art/canvas';
import { effect, flash, runningFrame, shockwave, sparks } from '#content/art/effect/index';
import { QUALITY_COLORS } from '#content/art/icon';
import { cloud, goldEdge, keyFret } from '#content/art/ornament';
import { darken, lighten, palette, withAlpha } from '#content/art/palette';
import { disc, fillShape, inside, mirrored, outline, rounded, strokeShape } from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import { DENSITY, picture, sliced } from '#content/theme/picture';

const LAMP = '#ffd870';

/** The background of the title in an item's tips: a band in the colour of the item's quality, with clouds. */
const tipsTitle = (color: string) =>
  picture(560, 124, (context, width, height) => {
    const band = rounded(0, 0, width, height, 10);
    // The tint is strongest at the left, at 0.6, and has nearly faded at the right, at 0.08.
    fillShape(
      context,
      band,
      linear(context, 0, 0, width, 0, [withAlpha(color, 0.6), withAlpha(color, 0.22), withAlpha(color, 0.08)]),
    );
    // Clipping to the band keeps the clouds from spilling past its rounded corners.
    inside(context, band, () => {
      context.globalAlpha = 0.3;
      cloud(context, 470, 92, 170, { fill: darken(color, 0.3), line: color });
      cloud(context, 370, 26, -100, { fill: darken(color, 0.3), line: color });
    });
  });

/** The lacquer band across the screen on which rewards appear. */
const rewardBand = () =>
  sliced(720, 160, 8, 72, (context, width, height) => {
    fillShape(
      context,
      rounded(0, 0, width, height, 0),
      linear(context, 0, 0, width, 0, ['#200b08', '#3c140e', '#4a1c10', '#3c140e', '#200b08']),
    );
    // With a height of 160, the frets cover y from 6 to 22 and from 138 to 154, so both stay 6
    // from their edge.
    for (const y of [6, height - 22]) keyFret(context, 0, y, width, 16, withAlpha(palette.gold, 0.45));
    for (const y of [1.5, height - 1.5]) strokeShape(context, outline(`M0 ${y}H${width}`), palette.gold, 3);
    // This comes after the frets and lines, so that it dims the clouds alone.
    context.globalAlpha = 0.25;
    mirrored(context, width, () => cloud(context, 50, height - 44, 100, { fill: '#4a1c10', line: palette.gold }));
  });

const jadeSetting = (color: string) =>
  picture(100, 100, (context) => {
    // The centre of the glow lies 4 above that of the disc, so the stone looks lit from above.
    const face = disc(50, 50, 46);
    fillShape(context, face, radial(context, 50, 46, 50, [lighten(color, 0.3), color, darken(color, 0.55)]));
    goldEdge(context, face, 0, 100, 4);
  });

/**
 * Both sets at the end skip the first quality colour. In the settings a brown replaces it, so
 * colour 1 goes to `sys_icon_ysbg2`. In the titles, colour 1 goes to `bb_bg_tips2l`; there are six
 * suffixes, so a seventh colour would need another.
 */
const pictures = () => ({
  item_shade: picture(96, 96, (context) => fillShape(context, rounded(0, 0, 96, 96, 8), withAlpha(palette.ink, 0.55))),
  item_fragment: picture(30, 30, (context) => {
    const shard = outline('M5 5Q16 1 26 8L22 13L26 17L19 20L20 27Q6 22 5 5Z');
    // The fill covers the inner half of this stroke, which leaves an outline 2 wide.
    strokeShape(context, shard, palette.ink, 4);
    fillShape(context, shard, linear(context, 5, 3, 24, 27, ['#f0fff8', '#58c0a0']));
    strokeShape(context, outline('M10 9L16 13L14 18'), '#2a7058', 1.5);
  }),
  item_add: picture(48, 48, (context) => {
    const plus = outline('M24 8V40M8 24H40');
    // The lighter stroke on top leaves a dark rim of (13 - 8) / 2 = 2.5.
    strokeShape(context, plus, '#1c3a1c', 13);
    strokeShape(context, plus, '#8be070', 8);
  }),
  item_claimed: picture(92, 92, (context) => {
    // With the origin in the middle, the ribbon, its border and its text tilt together by about 17
    // degrees, with the right end up.
    context.translate(46, 46);
    context.rotate(-0.3);
    fillShape(context, rounded(-42, -17, 84, 34, 4), '#a82820');
    strokeShape(context, rounded(-39, -14, 78, 28, 3), '#ffe9a8', 1.5);
    lettering(context, '已领取', 0, 0, { size: 23 });
  }),
  item_head_ground: picture(100, 100, (context) =>
    fillShape(context, disc(50, 50, 43), radial(context, 50, 44, 50, ['#f8e8c0', '#b88848'])),
  ),
  item_head_ring: picture(100, 100, (context) => {
    // The stroke covers radii 41 to 49, enough to hide the rim of `item_head_ground`, whose radius
    // is 43.
    strokeShape(context, disc(50, 50, 45), palette.lacquer, 8);
    goldEdge(context, disc(50, 50, 43), 0, 100, 3.5);
  }),
  item_reward_band: rewardBand(),
  ...Object.fromEntries(
    ['#5c4c3e', ...QUALITY_COLORS.slice(1)].map((color, index) => [`sys_icon_ysbg${index + 1}`, jadeSetting(color)]),
  ),
  ...Object.fromEntries(
    QUALITY_COLORS.slice(1).map((color, index) => [
      `bb_bg_tips${['2l', '5l', '4z', '3h', '1h', '6j'][index]}`,
      tipsTitle(color),
    ]),
  ),
});

export default [
  job('item widgets', null, (out) =>
    out.sheet('assets/ui/items/widgets', pictures(), { group: 'base', density: DENSITY }),
  ),
  effect(1000017, [runningFrame(LAMP, 96, 96)], { frames: 16 }),
  effect(1000083, [flash(LAMP, 90), shockwave(LAMP, 84), sparks(LAMP, 100)], { frames: 9 }),
];
