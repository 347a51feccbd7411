/*
 * Lays out the draw page: a background that has no picture yet, an area for the prizes, and a
 * panel below it with the boxes, the balance and the two draw buttons. `DrawPage` finds the named
 * parts through `this.parts`, sets the picture once in its constructor and fills in the texts at
 * each refresh.
 */
import { ItemCost } from '#items/widgets/ItemCost';
import { column, defineSkin, group, label, picture, roundButton, row, scene, spacer, widget } from '#ui';
import { MilestoneBar } from '../claim/MilestoneBar';
import { DrawButton } from './DrawButton';

/**
 * `maskGroup` comes last so that it covers the buttons too while `celebrate` makes it visible.
 * `pityGroup` lies over the showcase but takes no touches. `stageGroup` stays hidden until a state
 * has `boxes`.
 */
export const skin = defineSkin(
  'kit/DrawPageSkin',
  scene('scene', '', { fill: true, solid: true }),
  column(
    'room',
    { fill: true, gap: 0 },
    group(
      { width: '100%', height: '100%' },
      group('showcase', { fill: true }),
      column('links', { right: 8, top: 8, gap: 0 }),
      roundButton('tipsBtn', 'help', { left: 12, top: 12 }),
      label('timeLab', { style: 'outlined', centerX: 0, top: 24 }),
      column(
        'pityGroup',
        { centerX: 0, bottom: 8, padding: [6, 48], touchable: false },
        picture('ui_strip_dark', { fill: true }),
        label('numLab', { style: 'light', align: 'center' }),
      ),
      group('effectGroup', { center: true, size: 0 }),
    ),
    column(
      { width: '100%', padding: [16, 24, 14], gap: 4 },
      picture('ui_panel_dark', { fill: true }),
      row(
        'stageGroup',
        { width: '100%', gap: 8, visible: false },
        label('stageLab', { style: 'lightAccent', align: 'center', width: 96 }),
        widget('stageBar', MilestoneBar, { width: '100%', showsItems: true }),
      ),
      row(
        { width: '100%', height: 52, gap: 4 },
        widget('tickets', ItemCost, { mode: 'owned' }),
        roundButton('addBtn', 'add', { scale: 0.8 }),
        spacer(),
        column(
          { align: 'end', gap: 0 },
          label('goldLab', { style: 'lightSmall' }),
          label('capLab', { style: 'lightSmall' }),
        ),
      ),
      row({ gap: 40 }, widget('once', DrawButton), widget('ten', DrawButton)),
    ),
  ),
  group('maskGroup', { fill: true, solid: true, visible: false }),
);
