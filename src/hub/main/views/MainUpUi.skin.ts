import { EFunOpenLevel } from '#framework';
import { HeadSlot } from '#items/widgets/HeadSlot';
import {
  bitmapLabel,
  defineSkin,
  group,
  image,
  label,
  MAIN_BOTTOM_HEIGHT,
  MAIN_TOP_HEIGHT,
  picture,
  pressable,
  redDot,
  repeat,
  row,
  type TextStyleName,
  text,
  widget,
} from '#ui';
import { CurrencyGroup } from './CurrencyGroup';
import { Marquee } from './Marquee';

export const EXP_BAR_WIDTH = 623;
/** The campaign stage that unlocks the VIP screen. */
export const VIP_STAGE = 3;

/** The scale of the player's portrait. At full size, the portrait's border would stick out of the screen. */
const HEAD_SCALE = 0.84;

const TAB_WIDTH = 96;
/**
 * The left edge of each button in the bottom bar, by main screen. The last one, the campaign's, is in the middle and
 * larger.
 */
const TAB_LEFT = [2, 98, 194, 428, 524, 620, 291] as const;
const tabLeft = (index: number) => TAB_LEFT[index] ?? 0;

/** A button of the bottom bar. The button of the open screen is selected, which lights it up. */
const tab = <Name extends string>(
  name: Name,
  x: number,
  icon: string,
  caption: string,
  style: TextStyleName = 'lightHeading',
) =>
  pressable(
    name,
    { x, y: 8, width: TAB_WIDTH, height: 120 },
    picture('main_tab_lit', { centerX: 0, bottom: 0, only: ['selected'] }),
    picture(icon, { centerX: 0, top: 10, when: { selected: { top: 2 } } }),
    text(caption, {
      style,
      fontSize: 28,
      centerX: 0,
      bottom: 6,
      when: { selected: { color: 0xffffff } },
    }),
  );

const lockLabel = <Name extends string>(name: Name, index: number, caption: string) =>
  row(
    name,
    { x: tabLeft(index), y: 60, width: TAB_WIDTH, height: 26, justify: 'center', touchable: false },
    picture('ui_panel_shade', { fill: true }),
    text(caption, { style: 'outlinedSmall' }),
  );

const topBar = group(
  'mainUpGroup',
  { left: 0, right: 0, top: 0, height: MAIN_TOP_HEIGHT, solid: true },
  picture('main_top', { fill: true }),
  image('expImg', 'main_exp', { x: 97, y: 84, height: 8 }),
  widget('head', HeadSlot, { x: 49, y: 51, scale: HEAD_SCALE, anchorCenter: true }),
  row(
    { x: 14, y: 70, width: 72, height: 24, justify: 'center', touchable: false },
    picture('main_level', { fill: true }),
    label('levLabel', { style: 'outlinedSmall' }),
  ),
  redDot('headRedImg', { right: undefined, left: 72, top: 2 }),
  row(
    { x: 100, y: 7, width: 240, height: 36, padding: [0, 10], gap: 5 },
    picture('main_name_plate', { fill: true }),
    image('officeImg', { size: 28 }),
    label('nameLabel', { width: '100%', maxLines: 1 }),
  ),
  row(
    { x: 102, y: 46, width: 238, height: 34, gap: 6 },
    picture('main_power'),
    label('fightLabel', { style: 'outlinedGold', fontSize: 22, width: '100%' }),
    row({ gap: -2 }, picture('main_vip'), bitmapLabel('vipLv', 'vipnum3_fnt', { scale: 0.9 })),
  ),
  widget('currencyGroup1', CurrencyGroup, { x: 438, y: 43, anchorCenter: true }),
  widget('currencyGroup2', CurrencyGroup, { x: 624, y: 43, anchorCenter: true }),
);

const bottomBar = group(
  'mainDownGroup',
  { left: 0, right: 0, bottom: 0, height: MAIN_BOTTOM_HEIGHT, solid: true },
  picture('main_bottom', { fill: true }),
  group(
    'emptyBtn1',
    { x: tabLeft(0), width: TAB_WIDTH, height: 128, solid: true },
    tab('funcBtn1', 0, 'main_tab_city', '主城'),
  ),
  tab('funcBtn2', tabLeft(1), 'main_tab_hero', '武将'),
  tab('funcBtn3', tabLeft(2), 'main_tab_bag', '背包'),
  tab('funcBtn4', tabLeft(3), 'main_tab_lilian', '历练'),
  tab('funcBtn5', tabLeft(4), 'main_tab_guild', '军团'),
  // This caption uses another font, since Latin letters are hard to read in the brush font.
  tab('funcBtn6', tabLeft(5), 'main_tab_vip', 'VIP', 'outlinedGold'),
  pressable('funcBtn7', { x: tabLeft(6), y: -3, size: 132 }, picture('main_tab_fight')),
  group('fightEffect', { x: 357, y: 129, touchable: false }),
  lockLabel('openLevLab4', 3, `${EFunOpenLevel.lilian}级解锁`),
  lockLabel('openLevLab5', 4, `${EFunOpenLevel.guild}级解锁`),
  lockLabel('openLevLab6', 5, `主线${VIP_STAGE}关`),
  repeat('funcRed', 7, (name, index) =>
    image(name, 'ui_red_dot', { x: tabLeft(index) + (index === 6 ? 96 : 68), y: 12, visible: false, touchable: false }),
  ),
);

export const skin = defineSkin(
  'main/MainUpUiSkin',
  topBar,
  bottomBar,
  row(
    'txtGroup',
    { left: 340, bottom: MAIN_BOTTOM_HEIGHT + 96, padding: [12, 24, 16], visible: false, touchable: false },
    picture('ui_bubble', { fill: true }),
    text('继续征战，解锁更多玩法！', { style: 'body' }),
  ),
  widget('noticeGroup', Marquee, { left: 120, right: 0, top: MAIN_TOP_HEIGHT - 16 }),
);
