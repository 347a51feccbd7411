/*
 * Shows the two cross-server rankings in one shared window: the first place on top, the other
 * places in a list, and the player's own line below. What differs between the heroes and the
 * artifacts is passed in as a `CrossBoard`, which travels with each row so that the row can format
 * its values and pick its showcase entries. Data arrives through `RANK_EVT1`, and the tick box
 * that hides the player's showcase is written and read as a setting.
 */
import { AlertCtrl, ruleTexts, ViewMgr, ViewUiBase, VRdBase } from '#framework';
import { FirstPlace } from '#kit/rank/FirstPlace';
import { ENTRY_PADDING, ownLine, ownPlayer, RankEntry, type RankLine } from '#kit/rank/RankEntry';
import { BOARD_WINDOW } from '#kit/rank/RankList';
import type { int64 } from '#net/protocol';
import { SettingCtrl } from '#settings/SettingCtrl';
import {
  card,
  checkBox,
  column,
  defineSkin,
  dialog,
  group,
  type RowClass,
  roundButton,
  row,
  scrollList,
  spacer,
  widget,
} from '#ui';
import { artifactStarSummary, heroClassLabel } from '../crossValues';
import {
  CROSS_BOARD_SIZE,
  type CrossType,
  HIDDEN,
  hideKey,
  type RankBoard,
  type RankExtra,
  type RankRow,
  RankType,
} from '../RankConst';
import { RankCtrl } from '../RankCtrl';
import { RankGodAnimalSlotItem, RankHeroHeadItem, Showcase } from './showcase';

/** The differences between the two cross-server rankings. */
interface CrossBoard {
  type: CrossType;
  title: string;
  /**
   * Formats the two values of a rank. It serves the rows, the first place and the player's own
   * `self_val1` and `self_val2` alike.
   */
  valueText(val1: int64, val2: number): string;
  entry: RowClass<RankExtra>;
  /**
   * A function, so the texts are put together when the player taps the help button.
   */
  rules(): { title: string; desc: string }[];
}

/**
 * Each key becomes the heading of a section. The sections appear in the order written here,
 * because `Object.entries` keeps the insertion order of such keys.
 */
const HERO_RULES = {
  基础规则: [
    `1.榜单人数：${CROSS_BOARD_SIZE}人`,
    '2.上榜条件：拥有至少1个十星武将',
    '3.展示武将：展示玩家所拥有的全部十星武将',
    '4.更新时间：每30分钟到1小时更新1次排行榜状态',
  ],
  排名规则: [
    '1.优先根据武将的最高觉醒阶排名',
    '2.再从高到低比较各阶、十星、九星武将数量',
    '3.若九星武将数量相等，根据进榜先后顺序排名',
  ],
  称号发放: ['1.发放时间：每天0点', '2.发放方式：直接激活'],
};

/**
 * Leaves out `value`, since a row in the list shows its value as a note while the first place
 * shows it as the value.
 */
const lineOf = (row: RankRow): Omit<RankLine, 'value'> => ({ rank: row.rank, player: row, server: 'suffix' });

const rowSkin = defineSkin(
  'rank/RankCrossItemSkin',
  card({ padding: ENTRY_PADDING }, column({ width: '100%' }, widget('entry', RankEntry), widget('showcase', Showcase))),
);

class RankCrossItem extends VRdBase.of(rowSkin)<{ row: RankRow; board: CrossBoard }> {
  protected override dataChanged({ row, board }: this['data']): void {
    this.parts.entry.show({ ...lineOf(row), note: board.valueText(row.val1, row.val2), value: '' });
    this.parts.showcase.show(row, board.entry);
  }
}

const skin = defineSkin(
  'rank/RankCrossViewSkin',
  dialog(
    { ...BOARD_WINDOW, height: 1120, gap: 6 },
    widget('first', FirstPlace),
    widget('showcase', Showcase),
    group('content', { width: '100%', height: '100%' }, scrollList('list', RankCrossItem, { fill: true, gap: 4 })),
    ownLine('own'),
    row({ width: '100%' }, checkBox('hideBox', '隐藏我的展示'), spacer(), roundButton('ruleBtn', 'help')),
  ),
);

class RankCrossViewUi extends ViewUiBase.of(skin) {
  constructor(private readonly board: CrossBoard) {
    super();
    const { group, closeBtn, titleLabel, ruleBtn, hideBox } = this.parts;
    this.popup({ tween: group, close: closeBtn });
    titleLabel.text = board.title;
    this.tap(ruleBtn, () => AlertCtrl.gInst().opETdescUi(board.rules()));
    // Ticking confirms with a tip, while clearing the box is silent. Clearing stores an empty
    // text, which differs from `HIDDEN` and so counts as shown.
    hideBox.on('change', () => {
      if (hideBox.selected) ViewMgr.gInst().showTips('隐藏成功');
      RankCtrl.gInst().changeCheck(board.type, hideBox.selected ? HIDDEN : '');
    });
    // Replies for other rankings raise the same event, so without this check they would overwrite
    // the window.
    this.aDEvtLit(RankCtrl.gInst(), 'RANK_EVT1', (reply) => {
      if (reply.type === board.type) this.fill(reply);
    });
  }

  override onShow(): void {
    super.onShow();
    // Read at each showing, so that the box matches the stored setting of this ranking.
    this.parts.hideBox.selected = SettingCtrl.gInst().getSysSetValue(hideKey(this.board.type)) === HIDDEN;
  }

  /**
   * Without a row of rank 1, `top` is undefined: the first place and its showcase are given
   * nothing to show, and the list keeps every row.
   */
  private fill({ list, self_rank, self_val1, self_val2 }: RankBoard): void {
    const { parts, board } = this;
    const top = list.find(({ rank }) => rank === 1);
    parts.first.show(
      top && { ...lineOf(top), value: board.valueText(top.val1, top.val2), detail: `战力：${top.val4}` },
    );
    parts.showcase.show(top, board.entry);
    // `filter` makes a new array, so `sort` doesn't reorder the list inside the reply, which other
    // listeners receive too. The ranks 3, 1, 2 give rank 1 on top and the rows 2, 3 below.
    parts.list.items = list
      .filter((row) => row !== top)
      .sort((a, b) => a.rank - b.rank)
      .map((row) => ({ row, board }));
    parts.own.visible = true;
    const note = board.valueText(self_val1, self_val2);
    parts.own.show({ rank: self_rank, player: ownPlayer(), server: 'suffix', hidesTitle: true, note, value: '' });
  }
}

export class RankCrossHeroViewUi extends RankCrossViewUi {
  constructor() {
    super({
      type: RankType.kfHeroTop,
      title: '跨服武将榜',
      valueText: heroClassLabel,
      entry: RankHeroHeadItem,
      // Joins the lines of a section into one description, so a section of four rules becomes one
      // text with three line breaks.
      rules: () => Object.entries(HERO_RULES).map(([title, lines]) => ({ title, desc: lines.join('\n') })),
    });
  }
}

/** The cross-server ranking of artifacts. */
export class RankCrossGodAnimalViewUi extends RankCrossViewUi {
  constructor() {
    super({
      type: RankType.kfGodAnimal,
      title: '跨服神器榜',
      valueText: artifactStarSummary,
      entry: RankGodAnimalSlotItem,
      rules: () => ruleTexts(10312, 3),
    });
  }
}
