/*
 * Shows one of three rankings, or its rewards, as the two tab strips choose. `choose` switches the
 * page and asks the controller for the ranking; the reply comes back as that board's event, is
 * turned into `SiegeLine`s and ends in `draw`. The same reply fills both pages, because the reward
 * page needs the player's rank as well, while the reward bands come from `bandsOf`.
 */
import { convertNumber, ViewUiBase } from '#framework';
import { rewardsOfRank } from '#kit/rank/bands';
import { BOARD_WINDOW } from '#kit/rank/RankList';
import { RankMark } from '#kit/rank/RankMark';
import { RankRwItem, rewardStrip } from '#kit/rank/RankRwItem';
import {
  card,
  column,
  defineSkin,
  dialog,
  emptyNote,
  group,
  label,
  row,
  scrollList,
  tabStrip,
  text,
  widget,
} from '#ui';
import { SiegeBoard } from '../SiegeConst';
import { SiegeCtrl } from '../SiegeCtrl';
import { bandsOf } from '../siegeRules';
import { ownOf, playerLine, realmLine, type SiegeLine, SiegeLineCard, SiegeRItem } from './SiegeRItem';

/**
 * The order is that of the tabs, as `chosen` looks a board up by the tab's index. `titles` head
 * the name column and the value column.
 */
const BOARDS = [
  { board: SiegeBoard.realms, caption: '排行榜', titles: ['占领城池', '积分'] },
  { board: SiegeBoard.damage, caption: '伤害榜', titles: ['玩家姓名', '玩家伤害'] },
  { board: SiegeBoard.kills, caption: '杀敌榜', titles: ['玩家姓名', '杀敌数量'] },
];

const page = { width: '100%', height: '100%', gap: 8 } as const;

const skin = defineSkin(
  'siege/SiegeRUiSk',
  dialog(
    { ...BOARD_WINDOW, title: '排行榜', gap: 8 },
    tabStrip(
      'boardTabs',
      BOARDS.map(({ caption }) => caption),
    ),
    column(
      'rankPage',
      page,
      row(
        { width: '100%', padding: [0, 20], gap: 24 },
        text('排名', { style: 'note' }),
        text('阵营', { style: 'note', width: 90 }),
        label('nameTitle', { style: 'note', width: '100%' }),
        label('valueTitle', { style: 'note' }),
      ),
      group(
        { width: '100%', height: '100%' },
        scrollList('lines', SiegeRItem, { fill: true, gap: 2 }),
        emptyNote('empty', '暂无排名'),
      ),
      widget('ownLine', SiegeLineCard),
    ),
    column(
      'rewardPage',
      { ...page, visible: false },
      text('奖励在赛季结束时通过邮件发放', { style: 'note' }),
      scrollList('bands', RankRwItem, { ...page, gap: 4 }),
      card(
        { tone: 'lit', padding: [8, 16, 12], gap: 8 },
        column({ width: 136 }, widget('ownMark', RankMark), label('ownTip', { style: 'small', fontSize: 19 })),
        rewardStrip('ownRewards'),
      ),
    ),
    tabStrip('viewTabs', ['排名', '奖励']),
  ),
);

/** The season's three rankings (realms, damage and kills), each with its rewards. */
export class SiegeRUi extends ViewUiBase.of(skin) {
  private readonly ctrl = SiegeCtrl.gInst();

  constructor() {
    super();
    const { parts, ctrl } = this;
    this.popup({ tween: parts.group, close: parts.closeBtn });
    for (const tabs of [parts.boardTabs, parts.viewTabs]) tabs.on('change', this.choose, this);
    // Asks again when the siege's phase changes, so that an open window doesn't keep the ranking
    // of the phase before.
    this.aDEvtLit(ctrl, 'phase', this.choose);
    this.aDEvtLit(ctrl, 'realmBoard', (reply) => {
      const { my_rank: rank, my_realm: realm, my_occupy_num, my_score, my_today_add } = reply;
      // Gives the reply's `my_` fields the names that a listed line has, so that `realmLine` can
      // make both.
      const own = { rank, realm, occupy_num: my_occupy_num, score: my_score, today_add: my_today_add };
      this.draw(SiegeBoard.realms, reply.rank_list.map(realmLine), realmLine(own));
    });
    this.aDEvtLit(ctrl, 'damageBoard', (reply) => {
      const lines = reply.rank_list.map((line) => playerLine(line, convertNumber(line.dmg.dataNum, 1)));
      this.draw(SiegeBoard.damage, lines, playerLine(ownOf(reply), convertNumber(reply.my_dmg.dataNum, 1)));
    });
    this.aDEvtLit(ctrl, 'killBoard', (reply) => {
      const lines = reply.rank_list.map((line) => playerLine(line, String(line.kill_num)));
      this.draw(SiegeBoard.kills, lines, playerLine(ownOf(reply), String(reply.my_kill_num)));
    });
  }

  override onShow(): void {
    super.onShow();
    this.choose();
  }

  /**
   * This is `undefined` when the selected index matches no board, hence the checks in `choose` and
   * `draw`.
   */
  private get chosen() {
    return BOARDS[this.parts.boardTabs.selectedIndex];
  }

  /**
   * Serves both tab strips, the phase event and `onShow`, so it reads the state of the tabs
   * instead of taking an argument.
   */
  private choose(): void {
    const { rankPage, rewardPage, viewTabs } = this.parts;
    rankPage.visible = viewTabs.selectedIndex === 0;
    rewardPage.visible = !rankPage.visible;
    if (this.chosen) this.ctrl.askBoard(this.chosen.board);
  }

  private draw(board: number, lines: SiegeLine[], own: SiegeLine): void {
    const { parts, chosen } = this;
    // A reply can arrive after the player has moved to another tab. Without this check, kills
    // could appear under the titles of the damage ranking.
    if (board !== chosen?.board) return;
    const bands = bandsOf(board);
    const rewards = rewardsOfRank(bands, own.rank);
    const [nameTitle = '', valueTitle = ''] = chosen.titles;
    parts.nameTitle.text = nameTitle;
    parts.valueTitle.text = valueTitle;
    parts.lines.items = lines;
    parts.bands.items = bands;
    // Starts both lists at the top, since the rows may belong to another board than before.
    for (const each of [parts.lines, parts.bands]) each.scrollToIndex(0);
    parts.empty.visible = lines.length === 0;
    // The mark for the player's own line is set here, so the functions that make lines needn't
    // know whose line it is.
    parts.ownLine.show({ ...own, isOwn: true });
    parts.ownMark.show(own.rank);
    // A realm's reward goes only to members who have fought.
    const condition = board === SiegeBoard.realms ? '参战者可获得' : '保持排名可获得';
    // The list can be empty, and the tip then says that the rank earns nothing instead of naming a
    // condition.
    parts.ownTip.text = rewards.length > 0 ? condition : '无排名奖励';
    parts.ownRewards.show(rewards);
  }
}
