/*
 * Lays out the luck beast page, with the beast, the ranking and the buttons on a stage and the
 * offerings in a panel below it. There is no logic here: the page class finds the parts by name,
 * fills them and decides which are visible.
 */
import { chestPicture } from '#kit/claim/chests';
import {
  bar,
  button,
  column,
  defineSkin,
  group,
  iconButton,
  image,
  label,
  picture,
  pressable,
  redDot,
  repeat,
  roundButton,
  row,
  scene,
  spacer,
  text,
  widget,
} from '#ui';
import { festivalArt } from '../../MidAutumnActivityConst';
import { DEVOTIONS } from '../PropitiousActivityConst';
import { DevotionItem } from './DevotionItem';
import { TopThree } from './TopThree';

/**
 * The groups feet and boxEffect have no size because they are only anchor points, to which the
 * page adds the beast's skeleton and the chest's effect. The feet are at y 280, the bottom edge of
 * the model group, which is 280 high, so the beast stands on that edge.
 */
const stage = group(
  { width: '100%', height: '100%' },
  group(
    'modelGroup',
    { width: 360, height: 280, centerX: -16, bottom: 20, solid: true },
    group('feet', { x: 170, y: 280, size: 0 }),
  ),
  roundButton('tipsBtn', 'help', { left: 8, top: 4 }),
  label('timeLab', { style: 'outlined', left: 84, top: 22 }),
  widget('topThree', TopThree, { left: 8, top: 72 }),
  column(
    { right: 8, top: 8, gap: 0 },
    iconButton('loginAwardBtn', festivalArt('signInIcon'), '登录奖励'),
    iconButton('shopBtn', festivalArt('shop'), '瑞兽商店'),
    iconButton('rankAwardBtn', festivalArt('rankAward'), '排行奖励'),
    iconButton('activityBtn', festivalArt('luckyBagIcon'), '抢福袋'),
    label('activityTimeLab', { style: 'outlinedSmall' }),
  ),
  pressable(
    'boxBtn',
    { left: 44, bottom: 4, width: 96, height: 108 },
    image('boxImg', chestPicture(2, false), { size: 84, centerX: 0 }),
    group('boxEffect', { x: 48, y: 42, size: 0 }),
    text('等级奖励', { style: 'outlinedSmall', centerX: 0, bottom: 0 }),
    redDot('redImg'),
  ),
);

/**
 * Shows either infoGroup or joinGroup, and both start hidden until the page knows whether the
 * player has a guild. The repeat makes one offering button for each entry of DEVOTIONS, so a new
 * entry there also adds a button here.
 */
const counter = column(
  { width: '100%', padding: [16, 28], gap: 6 },
  picture('ui_panel_dark', { fill: true }),
  // The beast stands on top of the panel. So the panel has its full height before the reply, and without a guild.
  column(
    'infoGroup',
    { width: '100%', gap: 8, visible: false, keepSpace: true },
    row(
      { width: '100%' },
      label('nameLab', { style: 'lightStrong' }),
      spacer(),
      label('levelLab', { style: 'lightAccent' }),
    ),
    bar('levProgress', { width: '100%' }),
    row(
      { gap: 24, padding: [8, 0, 0] },
      repeat('itemGroup', DEVOTIONS.length, (name, index) =>
        widget(name, () => new DevotionItem(DEVOTIONS[index] ?? DEVOTIONS[0])),
      ),
    ),
  ),
  column(
    'joinGroup',
    { gap: 12, centerX: 0, top: 64, visible: false },
    text('瑞兽由军团共同供奉', { style: 'light' }),
    button('joinLab', '加入军团', { tone: 'primary' }),
  ),
  row(
    { width: '100%', gap: 4 },
    label('tishiLab', '点击香炉供奉，长按可连续供奉', { style: 'lightNote' }),
    spacer(),
    picture(festivalArt('beastPoints'), { size: 36 }),
    label('assetLab', { style: 'lightAccent' }),
  ),
);

export const skin = defineSkin(
  'propitiousActivity/PropitiousActivityPageSkin1',
  scene('bgImg', festivalArt('luckBeast'), { fill: true, solid: true }),
  column({ fill: true, gap: 0 }, stage, counter),
);
