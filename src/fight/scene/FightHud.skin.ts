/*
 * Lays out the controls and captions that `FightHud` drives: a top bar for both sides, the running
 * total, the speed and pass buttons, and the words shown for a moment. `FightHud` reaches the
 * named parts through `parts` and builds some names from `left` or `right`, so a renamed part must
 * change there too. Parts with `visible: false` stay hidden until that class shows them.
 */
import { bitmapLabel, defineSkin, group, image, label, picture, pressable, row, tiles } from '#ui';

/**
 * `nonematrix` is also the picture that `FightHud` puts back when a side has no halo. `place` is
 * spread last, so it can override the size and top.
 */
const haloSign = <Button extends string, Sign extends string>(button: Button, sign: Sign, place: object) =>
  pressable(button, { size: 90, top: 11, ...place }, image(sign, 'nonematrix', { size: 72, center: true }));

/**
 * At 152 from the centre, a width of 200 spans 52 to 252, which keeps the two names apart.
 */
const sideName = { style: 'newfontStyle1', fontSize: 24, top: 22, width: 200, align: 'center', maxLines: 1 } as const;

/**
 * The first pictures of `speedStep` and `passIcon` match the starting state of `FightHud`: speed
 * 1, and skip rather than leave.
 */
export const skin = defineSkin(
  'fight/FightHudSkin',
  group(
    { width: 720, height: 180, centerX: 0, top: 0 },
    picture('fightbg1', { touchable: false }),
    haloSign('leftSignBtn', 'leftSign', { left: 11 }),
    haloSign('rightSignBtn', 'rightSign', { right: 11 }),
    label('leftName', { ...sideName, centerX: -152 }),
    label('rightName', { ...sideName, centerX: 152 }),
    tiles('leftArtifacts', { left: 115, top: 76, columns: 3, gap: 5 }),
    tiles('rightArtifacts', { right: 115, top: 76, columns: 3, gap: 5 }),
    row(
      { centerX: 0, top: 116, minWidth: 200, height: 40, padding: [0, 32, 2], justify: 'center' },
      picture('fightroundbg', { fill: true }),
      label('roundText', { style: 'newfontStyle2' }),
    ),
  ),
  row(
    'total',
    {
      centerX: 0,
      centerY: 400,
      minWidth: 340,
      height: 64,
      padding: [0, 56],
      gap: 28,
      justify: 'center',
      visible: false,
    },
    picture('ui_strip_dark', { fill: true }),
    image('totalCaption'),
    // When the total damage or healing pops up, it grows to the right, away from its caption.
    bitmapLabel('totalLabel', 'fightnum1_fnt', { anchorY: 21 }),
  ),
  pressable(
    'speedBtn',
    { left: 24, bottom: 144, width: 136, height: 72 },
    picture('zz_icon_sudubg', { center: true }),
    image('speedStep', 'zz_icon_sudu1', { right: 14, centerY: 0 }),
  ),
  label('speedTip', { style: 'newfontStyle52', centerX: 0, bottom: 164, visible: false }),
  pressable(
    'passBtn',
    { right: 32, bottom: 136, size: 96 },
    image('passIcon', 'y_yh_tb2', { center: true }),
    image('passLock', 'ui_lock', { right: 0, top: 0, scale: 0.8, visible: false }),
  ),
  image('spinner', 'sys_pic_loading', { center: true, anchorCenter: true, visible: false }),
  image('startWord', 'fight_start', { centerX: 0, centerY: -8, anchorCenter: true, visible: false }),
  image('skillName', { anchorCenter: true, visible: false }),
);
