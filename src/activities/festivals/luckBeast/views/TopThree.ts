/*
 * Draws the small ranking panel on the luck beast page from the summary that arrives with event
 * e75. Switching tabs redraws from the stored summary without a new request, and the board getter
 * alone picks the ranking to show. The page reads that getter too, to open the matching rewards.
 */
import { RoleCtrl, ViewMgr, Widget } from '#framework';
import { nameText } from '#kit/player/looks';
import type { RecvRecord } from '#net/protocol';
import { defineSkin, label, picture, pressable, row, spacer, tabStrip, text } from '#ui';
import { rkType } from '../PropitiousActivityConst';
import { PropitiousActivityCtrl } from '../PropitiousActivityCtrl';

const PLACES = [1, 2, 3] as const;
/**
 * Kept in the order of the tabs, since the selected index picks the type: 0 for guilds, 1 for
 * players.
 */
const CROSS_TYPES = [rkType.type2, rkType.type3];

/**
 * The rank stays a literal type, so the part names nameLab1 to nameLab3 are known to the type
 * checker.
 */
const place = <Rank extends number>(rank: Rank) =>
  row(
    { width: '100%', height: 32, gap: 6 },
    picture(`sys_icon_pm0${rank}`, { size: 30 }),
    label(`nameLab${rank}`, { style: 'lightSmall', width: '100%', maxLines: 1 }),
    label(`scoreLab${rank}`, { style: 'lightAccent', fontSize: 20 }),
  );

const skin = defineSkin(
  'propitiousActivity/TopThreeSkin',
  { layout: 'column', width: 316, padding: [10, 14, 4], gap: 2, visible: false },
  picture('ui_panel_shade', { fill: true }),
  tabStrip('cp0', ['军团', '个人'], { tabWidth: 136 }),
  place(1),
  place(2),
  place(3),
  row(
    { width: '100%' },
    label('myScoreLab', { style: 'lightSmall' }),
    spacer(),
    pressable(
      'lookLab',
      { width: 128, height: 48 },
      text('点击查看详情', { style: 'lightGood', fontSize: 20, center: true }),
    ),
  ),
);

/**
 * Shows the first three places of a ranking, and the score of the player or the player's guild. If the activity runs
 * across servers, tabs switch between the rankings of guilds and players.
 */
export class TopThree extends Widget.of(skin) {
  private readonly ctrl = PropitiousActivityCtrl.gInst();
  private summary: RecvRecord<19175> | undefined;

  constructor() {
    super();
    this.parts.cp0.selectedIndex = 0;
    this.parts.cp0.on('change', this.draw, this);
    this.tap(this.parts.lookLab, this.look);
    this.aDEvtLit(this.ctrl, 'e75', (summary) => {
      this.summary = summary;
      this.draw();
    });
  }

  /** The ranking that is being shown. */
  get board() {
    const type = this.summary?.kf_statues ? CROSS_TYPES[this.parts.cp0.selectedIndex] : rkType.type1;
    return this.summary?.rank_list.find(({ rank_type }) => rank_type === type);
  }

  private draw(): void {
    const { board, parts } = this;
    // Hides the whole panel if the summary lacks the chosen ranking.
    this.visible = board !== undefined;
    if (!board) return;
    const isLocal = board.rank_type === rkType.type1;
    parts.cp0.visible = !isLocal;
    parts.myScoreLab.text = `${board.rank_type === rkType.type2 ? '军团' : '我的'}积分 ${board.my_value.dataNum}`;
    for (const rank of PLACES) {
      const holder = board.rank_data.find((each) => each.rank === rank);
      parts[`nameLab${rank}`].text = holder ? nameText(holder, isLocal ? undefined : 'bracket') : '虚位以待';
      // Only the local ranking shows a score for each place. Across servers the label is left
      // blank, as it is for a place that nobody holds.
      const hasScore = holder !== undefined && isLocal;
      parts[`scoreLab${rank}`].text = hasScore ? String(holder.score.dataNum) : '';
    }
  }

  private look(): void {
    // Details need a guild for each ranking, even for those of single players. A missing role
    // counts as having no guild.
    if (!RoleCtrl.gInst().getRoleInfo()?.guild_id.dataNum) ViewMgr.gInst().showTips('请先加入军团');
    else if (this.board) this.ctrl.openRkView(this.board.rank_type);
  }
}
