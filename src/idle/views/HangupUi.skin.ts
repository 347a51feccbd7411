/*
 * Lays out the campaign's idle screen in two groups, one hung below the main top bar and one set
 * above the main bottom bar. The helpers `face` and `entry` give the round icons a common look.
 * The quoted names are the handles by which the code reaches the parts, so a changed name must be
 * changed there too. Parts with `visible: false` stay hidden until code shows them.
 */
import {
  bar,
  button,
  column,
  defineSkin,
  fragment,
  group,
  iconButton,
  image,
  label,
  MAIN_BOTTOM_HEIGHT,
  MAIN_TOP_HEIGHT,
  picture,
  pressable,
  redDot,
  row,
  strip,
  text,
  widget,
} from '#ui';
import { GoalEntry } from './GoalEntry';
import { IdleChest } from './IdleChest';
import { RateRow } from './RateRow';

/**
 * The buttons for the challenge and for the next chapter lie in one box of this size, so one can
 * take the other's place.
 */
const CHALLENGE_SIZE = { width: 280, height: 88 };

/**
 * The icon takes 84 of the 100 in height, which leaves 16 below it for the caption.
 */
const ENTRY_SIZE = { width: 96, height: 100 };

const face = (icon: string, caption: string) =>
  fragment(
    picture(icon, { centerX: 0, top: 0, size: 84 }),
    text(caption, { style: 'newfontStyle1', centerX: 0, bottom: 0 }),
  );

/** An icon with a red dot. */
const entry = <Name extends string, Dot extends string>(name: Name, dot: Dot, icon: string, caption: string) =>
  pressable(name, ENTRY_SIZE, face(icon, caption), redDot(dot, { right: 2, top: 2 }));

/**
 * Ring and icon share a centre: the ring spans 2 to 94 across, the icon 4 to 92, and both have
 * their middle at 48.
 */
const travel = group(
  'travelGroup',
  { width: 96, height: 112, anchorCenter: true, solid: true },
  picture('zz_btn_travel', { centerX: 0, top: 2, size: 88 }),
  image('travelRing', 'zz_travel_ring', { x: 2, y: 0, size: 92 }),
  label('travelValue', { style: 'newfontStyle4', centerX: 0, top: 64 }),
  text('游历', { style: 'newfontStyle1', centerX: 0, bottom: 0 }),
  redDot('travelRed', { right: 2, top: 2 }),
);

/**
 * The note `cp11` is set 96 from the right in a group 96 wide, so it ends where the award button
 * begins.
 */
const upGroup = group(
  'upGroup',
  { left: 0, right: 0, top: MAIN_TOP_HEIGHT },
  strip(
    { centerX: 0, top: 6, minWidth: 520, touchable: false },
    label('chapterName', { style: 'outlinedGold', fontSize: 26 }),
  ),
  bar('chapterProgress', { centerX: 0, top: 54, width: 420, height: 26, tone: 'green', touchable: false }),
  row(
    'txtGroup',
    { centerX: 0, top: 88, height: 34, padding: [0, 20], visible: false, touchable: false },
    picture('ui_panel_shade', { fill: true }),
    text('攻城略地，升级更快', { style: 'outlinedSmall' }),
  ),
  widget('cp0', GoalEntry, { x: 12, y: 104, visible: false }),
  column(
    'guideGroup',
    { right: 16, top: 68, gap: 10 },
    travel,
    group(
      'awardGroup',
      { width: 96 },
      entry('bossAwardBtn', 'bossRedpoint', 'zz_btn_award', '通关奖励'),
      row(
        'cp11',
        { right: 96, top: 28, height: 34, padding: [0, 12], visible: false, touchable: false },
        picture('ui_panel_shade', { fill: true }),
        label('cp10', { style: 'outlinedSmall' }),
      ),
    ),
    entry('achieveActBtn', 'achieveActRed', 'zz_btn_tasks', '任务'),
    pressable('rankBtn', ENTRY_SIZE, face('zz_btn_rank', '排行')),
    iconButton('shiBtn', 'zz_btn_world', '世界等级'),
  ),
);

/**
 * `gainHgRect` is an empty area that takes the taps on the chest. The bar and the time above it
 * are not touchable, so they don't block it. The label's middle is at 350 / 2 - 41 = 134, which is
 * also the middle of the bar, 120 + 28 / 2.
 */
const downGroup = group(
  'downGroup',
  { left: 0, right: 0, bottom: MAIN_BOTTOM_HEIGHT, height: 350 },
  picture('zz_stage_front', { left: 0, right: 0, bottom: 0, height: 240 }),
  widget('chest', IdleChest, { centerX: 0, top: 118 }),
  group('gainHgRect', { centerX: 0, top: 8, width: 240, height: 140, solid: true }),
  bar('timeProgram', { centerX: 0, top: 120, width: 150, height: 28, bare: true, touchable: false }),
  label('hgTimeLabel', { style: 'outlinedSmall', centerX: 0, centerY: -41, touchable: false }),
  label('stageName', { style: 'newfontStyle77', left: 52, top: 148 }),
  text('点击宝箱领取', { style: 'newfontStyle17', right: 52, top: 148 }),
  widget('rates', RateRow, { centerX: 0, top: 178 }),
  row(
    { left: 0, right: 0, top: 226, justify: 'center', gap: 64 },
    entry('quickBtn', 'quickRedpoint', 'zz_btn_quick', '快速作战'),
    group(
      CHALLENGE_SIZE,
      button('challengeBtn', '攻击城池', { tone: 'primary', size: 'large' }),
      button('chapterBtn', '前往下一回', { tone: 'danger', size: 'large', visible: false }),
      group('chanllageEftGroup', { center: true, size: 0, touchable: false }),
      redDot('chanllageRed'),
    ),
    iconButton('hgChapterBtn', 'zz_btn_chapters', '章回'),
  ),
);

export const skin = defineSkin('hangup/HangupUiSkin', upGroup, downGroup);
