/*
 * Lays out the year beast's screen from two blocks: a stage for the beast, its skills and the side
 * buttons, and a dark panel for buffs, score box and tries. There is no behaviour here. The view
 * that uses the skin reaches the pieces by the names given here, so a name can only change in both
 * places at once.
 */
import { TriesPlate } from '#kit/tries/TriesPlate';
import {
  bar,
  button,
  column,
  defineSkin,
  group,
  iconButton,
  image,
  label,
  list,
  panel,
  pressable,
  redDot,
  repeat,
  roundButton,
  row,
  screenFrame,
  spacer,
  widget,
} from '#ui';
import { festivalArt } from '../../MidAutumnActivityConst';
import { ActBsSkRd } from './ActBsSkRd';
import { RtSkill } from './RtSkill';

/**
 * The `figure` group has no size and is just the point to which the view adds the beast's
 * animation. The view looks up the `skill` cells by place, from 1 to 4, so their number should
 * change together with its list.
 */
const stage = group(
  { width: '100%', height: '100%' },
  group('figure', { centerX: -10, bottom: 12, size: 0 }),
  roundButton('helpBtn', 'help', { left: 8, top: 4 }),
  panel(
    { tone: 'shade', centerX: 0, top: 4, padding: [6, 24], gap: 2 },
    label('timeLab', { style: 'light' }),
    row({ gap: 24 }, label('scoreLab', { style: 'lightAccent' }), label('difficultyLab', { style: 'lightAccent' })),
  ),
  column(
    { left: 4, top: 72, gap: -20 },
    repeat('skill', 4, (name) => widget(name, RtSkill, { scale: 0.8 })),
  ),
  column(
    { right: 8, top: 4, gap: 0 },
    iconButton('rankBtn', festivalArt('rank'), '排行榜'),
    iconButton('rankAwardBtn', festivalArt('rankAward'), '排行奖励'),
  ),
);

/**
 * `boxGroup` names the whole row, because the view hides label, bar and button together when there
 * is no next box. `boxImg` is anchored at its centre so that its wobble turns it about its middle.
 */
const counter = panel(
  { tone: 'dark', width: '100%', padding: [14, 20], gap: 4 },
  row(
    { width: '100%', gap: 4 },
    label('buffLab', { style: 'lightStrong' }),
    spacer(),
    label('baseLab', { style: 'light' }),
    label('bonusLab', { style: 'lightGood' }),
  ),
  list('slots', ActBsSkRd, { direction: 'horizontal', gap: 0 }),
  row(
    'boxGroup',
    { width: '100%', gap: 12 },
    column(
      { width: '100%', gap: 4 },
      row(
        { width: '100%' },
        label('boxLab', { style: 'lightAccent' }),
        spacer(),
        label('progressLab', { style: 'lightSmall' }),
      ),
      bar('boxBar', { width: '100%', bare: true }),
    ),
    pressable(
      'boxBtn',
      { size: 80 },
      image('boxImg', { size: 80, center: true, anchorCenter: true }),
      redDot('boxRed'),
    ),
  ),
  row(
    { width: '100%' },
    widget('tries', TriesPlate),
    spacer(),
    button('fightBtn', '挑战', { tone: 'primary', size: 'large' }),
  ),
);

export const skin = defineSkin(
  'actboss/ActBsUiSk',
  screenFrame({ title: '年兽来袭', ground: festivalArt('yearBeast') }, stage, counter),
);
