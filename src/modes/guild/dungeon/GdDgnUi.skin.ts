/*
 * Describes the layout of the guild dungeon screen as data: the chapters on top, the boss with its
 * rewards and side buttons in the middle, then the tries and the inspiration, and the damage
 * ranking at the bottom. It holds no behaviour; the code that uses the skin fills the named parts
 * and switches them on.
 */
import { HeroFigure } from '#heroes/widgets/HeroFigure';
import { RewardRow } from '#items/widgets/RewardRow';
import { EmptyList } from '#kit/log/EmptyList';
import { TriesPlate } from '#kit/tries/TriesPlate';
import {
  bar,
  button,
  column,
  defineSkin,
  group,
  iconButton,
  label,
  panel,
  roundButton,
  row,
  screenFrame,
  scrollList,
  spacer,
  strip,
  tag,
  text,
  widget,
} from '#ui';
import { DUNGEON_SCENE, sourceOf } from '../paintings';
import { GdDgnItem, GdDgnRankRdr } from './dungeonRows';

/**
 * Sweep and attack start disabled, and the health bar and the mark of a beaten boss start hidden,
 * so nothing is offered or claimed before the state is known. Bar and mark share the same place at
 * the bottom centre, so only one of them should be visible at a time. `EmptyList` is given through
 * a function because its constructor needs a text, whereas the other widgets are passed as plain
 * classes.
 */
export const skin = defineSkin(
  'guild/GuildDungeonSkin',
  screenFrame(
    {
      title: '军团副本',
      ground: sourceOf(DUNGEON_SCENE),
      gap: 6,
      footer: row(
        { width: '100%', gap: 8 },
        roundButton('ruleBtn', 'help'),
        spacer(),
        button('sweepBtn', '扫荡', { enabled: false }),
        button('attackBtn', '挑战', { tone: 'primary', enabled: false, isFinal: true }),
      ),
    },
    scrollList('chapters', GdDgnItem, { direction: 'horizontal', width: '100%', height: 128 }),
    group(
      { width: '100%', height: '100%' },
      widget('boss', HeroFigure, { centerX: 0, bottom: 40, scale: 1.6 }),
      panel(
        { tone: 'shade', left: 0, top: 8, padding: 8, gap: 2 },
        text('挑战奖励', { style: 'lightSmall' }),
        widget('hurtRewards', RewardRow, { slotScale: 0.66 }),
        text('击败奖励', { style: 'lightSmall' }),
        widget('killRewards', RewardRow, { slotScale: 0.6, gap: 2 }),
      ),
      column(
        { right: 0, top: 8, gap: 6, align: 'end' },
        iconButton('rankBtn', 'jt_icon_award', '排名奖励'),
        iconButton('inspireBtn', 'jt_icon_inspire', '鼓舞'),
        iconButton('rallyBtn', 'jt_icon_rally', '集结'),
      ),
      bar('hpBar', { tone: 'red', width: 440, centerX: 0, bottom: 0, visible: false }),
      group('killedGroup', { centerX: 0, bottom: 0, visible: false }, tag('', '首领已被击败')),
    ),
    row(
      { width: '100%', gap: 8 },
      widget('tries', TriesPlate),
      strip(
        'inspireGroup',
        { width: '100%', padding: [6, 12] },
        column(
          { gap: 2 },
          label('inspireLab', { style: 'outlinedSmall', anchorCenter: true }),
          label('rallyLab', { style: 'outlinedSmall', visible: false }),
        ),
      ),
    ),
    panel(
      { width: '100%', height: 270, padding: 10 },
      scrollList('ranks', GdDgnRankRdr, { width: '100%', height: '100%' }),
      widget('empty', () => new EmptyList('暂无排名'), { scale: 0.85 }),
    ),
  ),
);
