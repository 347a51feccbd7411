/*
 * Draws the banner of one ranking in the main window and lets the player open that ranking or
 * worship its first place. The constructor fixes what depends on the type: height, background,
 * button names and how the name is shown. The rest is filled in when `RANK_EVT1` brings a reply
 * for this type. Until then, the head, the texts and the worship button stay hidden.
 */
import { Widget } from '#framework';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { PlayerFigure } from '#kit/player/PlayerFigure';
import { PlayerName } from '#kit/player/PlayerName';
import { button, column, defineSkin, group, image, label, redDot, tag, widget } from '#ui';
import { artifactStarSummary, heroClassLabel } from '../crossValues';
import { CROSS_BOARDS, PANEL_SIZE, type RankRow, RankType } from '../RankConst';
import { RankCtrl } from '../RankCtrl';

const floorsPassed = ({ val1 }: RankRow) => `通关层数：${val1}`;

/**
 * Builds the line below the name. Types without an entry get an empty text. For artifacts, the
 * break goes after the second run of three spaces and only if more text follows: `a   b   c` is
 * split before `c`, while `a   b` stays on one line.
 */
const PROGRESS: Record<number, (row: RankRow) => string> = {
  [RankType.campagin]: ({ desc }) => desc,
  [RankType.runningMan]: floorsPassed,
  [RankType.endlessTrial]: floorsPassed,
  [RankType.guild]: ({ val1 }) => `总战力：${val1}`,
  [RankType.fc]: ({ val1 }) => `战力：${val1}`,
  [RankType.kfHeroTop]: ({ val1, val2 }) => heroClassLabel(val1, val2),
  // The text has up to three counts of artifacts. Put the third one on the next line, or it would reach the button.
  [RankType.kfGodAnimal]: ({ val1, val2 }) => artifactStarSummary(val1, val2).replace(/^(.+? {3}.+? {3})(?=.)/, '$1\n'),
};

const { width, height, crossHeight } = PANEL_SIZE;

const skin = defineSkin(
  'rank/RankPanelSkin',
  { width, height },
  image('rankGroup', { fill: true }),
  widget('figure', PlayerFigure, { centerX: 0, bottom: height + 4, scale: 1.15, touchable: false }),
  group(
    { left: 0, right: 0, bottom: 0, height },
    widget('head', HeadSlot, { left: 126, centerY: 0, scale: 0.9, visible: false }),
    column(
      'infoGroup',
      { left: 232, width: 204, centerY: 0, gap: 4, align: 'start', touchable: false, visible: false },
      widget('name', PlayerName, { showsTitle: false, nameWidth: 168 }),
      label('progress', { style: 'small', width: '100%' }),
    ),
    label('emptyLab', '虚位以待', { style: 'heading', left: 226, centerY: 0, touchable: false, visible: false }),
  ),
  button('woshipBtn', '膜拜', { tone: 'primary', size: 'small', right: 14, bottom: 42, visible: false }),
  redDot('woshipRed', { right: 10, top: undefined, bottom: 80 }),
  group('woshipImg', { right: 16, bottom: 52, touchable: false, visible: false }, tag('', '已膜拜', { tone: 'green' })),
);

/** The banner of a ranking in the main window, with its first place. A tap opens the ranking. */
export class RankPanel extends Widget.of(skin) {
  private readonly ctrl = RankCtrl.gInst();
  /**
   * Cross-server panels are taller and also show the figure of the first player above the banner.
   */
  private readonly isCross: boolean;

  /**
   * `number` is the panel's position on its tab. It becomes part of the names by which the tutorial finds the buttons.
   */
  constructor(
    private readonly type: number,
    number: number,
  ) {
    super();
    const { rankGroup, woshipBtn, name } = this.parts;
    this.isCross = CROSS_BOARDS.some((each) => each === type);
    if (this.isCross) this.height = crossHeight;
    name.server = this.isCross ? 'suffix' : undefined;
    // For the guild ranking, the name is that of a guild and not of a player, so it gets no badge.
    name.showsBadge = type !== RankType.guild;
    // The picture is chosen by the ranking's type, so a new type needs a background of that name.
    rankGroup.source = `rank_bg_${type}`;
    rankGroup.name = `${this.isCross ? 'crossRank' : 'rank'}Group${number}`;
    woshipBtn.name = `woshipBtn${number}`;
    this.addVTapLit(rankGroup, () => this.ctrl.showRankView(type));
    this.tap(woshipBtn, () => this.ctrl.send15006(type));
    // The main window requests just the first line of a ranking, but a longer reply works as well,
    // since only the first row is used. An empty list gives undefined.
    this.aDEvtLit(this.ctrl, 'RANK_EVT1', (board) => {
      if (board.type === type) this.fill(board.list[0]);
    });
  }

  /**
   * Leads to one of three states: no first place, a first place that can be worshipped, or one
   * that already has been.
   */
  private fill(first: RankRow | undefined): void {
    const { parts, type } = this;
    const mayWorship = this.ctrl.model.getRedStatus(type);
    parts.head.updateData(first);
    parts.figure.show(this.isCross ? first : undefined);
    parts.infoGroup.visible = Boolean(first);
    parts.emptyLab.visible = !first;
    // The button and its dot appear together, and the label for a finished worship takes their
    // place.
    parts.woshipBtn.visible = parts.woshipRed.visible = mayWorship;
    parts.woshipImg.visible = Boolean(first) && !mayWorship;
    // The old name and progress may stay in place here, because `infoGroup` is already hidden.
    if (!first) return;
    // A guild's row carries the guild's name in `desc`.
    parts.name.show(type === RankType.guild ? { name: first.desc } : first);
    parts.progress.text = PROGRESS[type]?.(first) ?? '';
  }
}
