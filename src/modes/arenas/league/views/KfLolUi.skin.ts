/*
 * Lays out the league's main screen, from the season panel at the top through badge, figure and
 * reward panel to the match buttons and links. It holds no behaviour: KfLolUi finds the parts by
 * the names given here and fills, hides and wires them. Several parts take turns. `closedGroup`
 * sits where `progress` does and starts hidden, and `otherTabBtn` stands in for `matchGroup` on
 * the tab that the player can't play.
 */
import { RewardRow } from '#items/widgets/RewardRow';
import { PlayerFigure } from '#kit/player/PlayerFigure';
import { TriesPlate } from '#kit/tries/TriesPlate';
import {
  button,
  column,
  defineSkin,
  group,
  label,
  panel,
  redDot,
  roundButton,
  row,
  scene,
  screenFrame,
  spacer,
  strip,
  tabStrip,
  widget,
} from '#ui';
import { link } from '../../views/pieces';
import { DivisionBadge } from './DivisionBadge';
import { DivisionProgress } from './DivisionProgress';

/**
 * Keeps the links 48 from the left edge, matching the 48 that `passGroup` keeps from the right.
 */
const leftColumn = { left: 48, top: 0, gap: 8 };

/**
 * A function, because the ground depends on the scene in use when the screen opens. KfLolUi takes
 * its type from the return value, so renaming a part here also changes what that class may access.
 * Red dots share a group with their buttons where both must hide together, as in `matchGroup` and
 * `passGroup`.
 */
export const skinOf = (ground: string) =>
  defineSkin(
    'kflol/KfLolUiSk',
    screenFrame(
      {
        ground: scene('groundImg', ground),
        footer: row(
          { width: '100%' },
          tabStrip('tabs', ['常规赛', '王者赛'], { kind: 'strip' }),
          spacer(),
          roundButton('ruleBtn', 'help'),
        ),
      },
      panel(
        { tone: 'shade', width: '100%', padding: [8, 16], gap: 2 },
        label('seasonLab', { style: 'light' }),
        label('phaseLab', { style: 'lightSmall' }),
      ),
      spacer(),
      group(
        { width: '100%', height: 330 },
        widget('badge', DivisionBadge, { shines: true, centerX: 0, top: 0 }),
        widget('progress', DivisionProgress, { centerX: 0, bottom: 0 }),
        strip(
          'closedGroup',
          { centerX: 0, bottom: 0, visible: false },
          label('closedLab', { style: 'outlined', align: 'center' }),
        ),
        column(leftColumn, link('seasonBtn', 'top', '赛季传奇'), link('shopBtn', 'shop', '商店')),
        group('passGroup', { right: 48, top: 0 }, link('gzlBtn', 'pass', '段位战令'), redDot('passRed')),
      ),
      group('ring', { width: '100%', height: '100%' }, widget('figure', PlayerFigure, { centerX: 0, bottom: 24 })),
      panel(
        'nextGroup',
        { tone: 'shade', width: '100%', height: 168, padding: [8, 20], gap: 4, justify: 'center', keepSpace: true },
        row({ width: '100%' }, label('rankLab', { style: 'light' }), spacer(), label('nextLab', { style: 'light' })),
        label('rewardLab', { style: 'lightSmall' }),
        row(
          'rewardGroup',
          { width: '100%' },
          widget('rewards', RewardRow),
          spacer(),
          group(button('claimBtn', '领取', { tone: 'primary', size: 'small' }), redDot('claimRed')),
        ),
      ),
      row(
        { gap: 24 },
        widget('tries', TriesPlate),
        group('matchGroup', button('matchBtn', '前往匹配', { tone: 'primary' }), redDot('freeRed')),
        button('otherTabBtn', ''),
      ),
      row(
        { gap: 40 },
        link('battleBtn', 'team', '阵容'),
        link('zhanjiBtn', 'stats', '战绩'),
        link('logBtn', 'log', '挑战记录'),
        link('rewardBtn', 'award', '段位奖励'),
      ),
    ),
  );
