/*
 * Lays out the team arena's main screen for two tabs that share one frame. Rank, points and the
 * row of links stand on both; the countdown, chests and opponents belong to the first tab, the
 * rewards and the podium to the second. The view switches between them through the state names
 * given here, and it binds the parts by their names, some of which (`tokens`, `addBtn`,
 * `recordRed`) come from the shared pieces.
 */
import { RewardRow } from '#items/widgets/RewardRow';
import { MilestoneBar } from '#kit/claim/MilestoneBar';
import { OpponentCard } from '#kit/opponent/OpponentCard';
import { PlayerPodium } from '#kit/player/PlayerPodium';
import {
  button,
  column,
  defineSkin,
  label,
  panel,
  repeat,
  roundButton,
  row,
  screenFrame,
  spacer,
  tabStrip,
  widget,
} from '#ui';
import { Scene, sourceOf } from '../../paintings';
import { dottedLink, link, tokenPlate } from '../../views/pieces';

/**
 * Spread into a part's options to tie it to one state. The view sets `currentState` to the same
 * word, so both spellings have to agree.
 */
const ARENA = { only: ['arena'] };
const TOP = { only: ['top'] };

export const skin = defineSkin(
  'dzrarena/DzrSysSk',
  screenFrame(
    {
      title: '龙战于野',
      ground: sourceOf(Scene.teams),
      footer: row(
        { width: '100%' },
        tabStrip('tabs', ['竞技', '三甲'], { kind: 'strip' }),
        spacer(),
        roundButton('ruleBtn', 'help'),
      ),
    },
    panel(
      { tone: 'shade', width: '100%', padding: [10, 16], gap: 4 },
      row({ gap: 40 }, label('rankLab', { style: 'lightAccent' }), label('pointLab', { style: 'lightAccent' })),
      label('timeLab', ARENA),
      label('', '当前排名可获得以下赛季结算奖励：', { style: 'lightSmall', ...TOP }),
      widget('rewards', RewardRow, { slotScale: 0.7, ...TOP }),
      label('noRewardLab', '上榜后可得', { style: 'lightNote', visible: false }),
    ),
    row(
      { width: '100%', gap: 12, ...ARENA },
      label('chestLab', { style: 'outlined' }),
      widget('chests', MilestoneBar, { width: '100%' }),
    ),
    spacer(),
    column(
      { gap: 16, ...ARENA },
      row(
        { gap: 12, align: 'start' },
        repeat('card', 3, (name) => widget(name, OpponentCard)),
      ),
      row({ gap: 40 }, tokenPlate(), button('freshBtn', '换一批', { size: 'small' })),
    ),
    widget('podium', PlayerPodium, { server: 'bracket', ...TOP }),
    spacer(),
    row(
      { gap: 28 },
      link('defendBtn', 'team', '防守阵容'),
      dottedLink('recordBtn', 'log', '战斗记录', 'recordRed'),
      link('awardBtn', 'award', '排行奖励'),
      link('shopBtn', 'shop', '商店'),
      link('rankBtn', 'rank', '排行榜'),
    ),
  ),
);
