/*
 * Lays out the guide's overlay in three layers: the shades around the hole, the pointers (bubble
 * and finger), and the skip button on top. `GuideUi` positions them at run time. The pointer layer
 * takes no taps itself, since it lies over the target.
 */
import { column, defineSkin, group, image, label, picture, pressable, rect, repeat, text } from '#ui';

/**
 * `GuideUi` also places the bubble by this size. For a hole at y 500, an upright bubble goes to
 * 500 - 170 + 8 = 338; above y 170 there is no room, so it goes below the hole.
 */
export const BUBBLE = { width: 360, height: 170 } as const;
/**
 * The skip button's usual place. `GuideUi` moves it below a hole that comes near.
 */
export const SKIP_TOP = 300;

export const skin = defineSkin(
  'guide/GuideUiSkin',
  // The overlay is dark except for a hole at the target: four dark rectangles surround the hole, and `maskImg` rounds
  // its corners.
  group(
    'rectGroup',
    { fill: true },
    repeat('shade', 4, (name) => rect(name, { color: 0x000000, solid: true })),
    image('maskImg', 'xs_hole', { touchable: false }),
  ),
  group(
    'group',
    { fill: true, touchable: false },
    group('effectGroup'),
    group(
      'txtGroup',
      { ...BUBBLE, x: 180, y: 400 },
      column(
        'txtLabelGroup',
        { y: 38, width: BUBBLE.width, height: 96, padding: [0, 20, 0, 96], justify: 'center' },
        picture('xs_bubble', { fill: true }),
        picture('xs_face', { left: 8, centerY: 0 }),
        label('descLabel', { style: 'body', width: '100%' }),
      ),
      image('arrowImg', 'xs_arrow', { anchorCenter: true, x: BUBBLE.width - 40, y: 143 }),
    ),
    image('mouseImg', 'xs_finger', { anchorX: 14, anchorY: -12 }),
  ),
  pressable(
    'nextStepBtn',
    { right: 24, top: SKIP_TOP, width: 168, height: 64, visible: false },
    picture('ui_button_secondary', { fill: true }),
    text('跳过引导', { style: 'buttonLight', fontSize: 22, centerX: 0, centerY: -2 }),
  ),
);
