/*
 * Lays out the arena screen from top to bottom: the player's standing and rewards, the chests,
 * three opponents and a row of links, with tokens and refresh in the footer. It holds no
 * behaviour; the view class fills the named parts and ties actions to them.
 */
import { HeadSlot } from '#items/widgets/HeadSlot';
import { MilestoneBar } from '#kit/claim/MilestoneBar';
import { OpponentCard } from '#kit/opponent/OpponentCard';
import { button, column, defineSkin, label, panel, repeat, roundButton, row, screenFrame, spacer, widget } from '#ui';
import { Scene, sourceOf } from '../../paintings';
import { dottedLink, link, tokenPlate } from '../../views/pieces';

/**
 * The names are a contract with the view and the tests. Some parts are named by helpers: `tokens`
 * and `addBtn` come with `tokenPlate`, and `recordRed` is the dot of the log link. `repeat` gives
 * the view a `card` array, while the tests reach the cards as `card1` to `card3`. The head is made
 * by a function because its constructor takes an argument.
 */
export const skin = defineSkin(
  'arena/AnUiSk',
  screenFrame(
    {
      title: '竞技场·擂台',
      ground: sourceOf(Scene.arena),
      footer: row(
        { width: '100%', gap: 12 },
        tokenPlate(),
        spacer(),
        button('freshBtn', '换一批'),
        roundButton('describeBtn', 'help'),
      ),
    },
    panel(
      { tone: 'shade', width: '100%', height: 156, padding: [10, 16], gap: 2, align: 'start' },
      row(
        { width: '100%', gap: 12 },
        widget('head', () => new HeadSlot(true), { scale: 0.8 }),
        column(
          { width: '100%', align: 'start', gap: 4 },
          label('roleName', { style: 'lightStrong' }),
          label('selfFight', { style: 'lightSmall' }),
        ),
        column(
          { align: 'end', gap: 4 },
          row({ gap: 20 }, label('curQueue', { style: 'lightAccent' }), label('curPoint', { style: 'lightAccent' })),
          label('remainTime', { style: 'lightSmall' }),
        ),
      ),
      label('dailyAward', { style: 'lightSmall', width: '100%', maxLines: 1 }),
      label('queueAward', { style: 'lightSmall', width: '100%', maxLines: 1 }),
    ),
    row(
      { width: '100%', gap: 4 },
      label('chanllageTime', { style: 'outlinedSmall', align: 'center', width: 60 }),
      widget('chests', MilestoneBar, { width: '100%' }),
    ),
    spacer(),
    row(
      'infoGroup',
      { gap: 12, align: 'start' },
      repeat('card', 3, (name) => widget(name, OpponentCard)),
    ),
    spacer(),
    row(
      { gap: 28 },
      link('queueBtn', 'rank', '排行榜'),
      link('awardBtn', 'award', '奖励预览'),
      link('shopBtn', 'shop', '商店'),
      dottedLink('recordBtn', 'log', '战斗记录', 'recordRed'),
      link('defendBtn', 'team', '防守阵容'),
    ),
  ),
);
