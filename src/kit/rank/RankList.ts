import { ViewUiBase, Widget } from '#framework';
import { defineSkin, dialog, emptyNote, group, scrollList, widget } from '#ui';
import { FirstPlace } from './FirstPlace';
import { ownLine, RankItem, type RankLine } from './RankEntry';

export interface RankLines {
  /** In any order. */
  lines: readonly RankLine[];
  /** The first place as its panel words it; the line of rank 1 when absent. */
  first?: RankLine;
  /** Absent leaves the own line empty. */
  own?: RankLine;
}

const listSkin = defineSkin(
  'kit/RankListSkin',
  { layout: 'column', width: '100%', height: '100%', gap: 8 },
  widget('first', FirstPlace),
  group(
    { width: '100%', height: '100%' },
    scrollList('list', RankItem, { fill: true, gap: 4 }),
    emptyNote('empty', '暂无排名'),
  ),
  ownLine('own'),
);

/** A whole board for a page or a window, at least 552 wide: the first place, the others, and the own line. */
export class RankList extends Widget.of(listSkin) {
  readonly first = this.parts.first;

  /** False lists the first place like any other. */
  set hasFirstPlace(isShown: boolean) {
    this.first.visible = isShown;
  }

  /** Replaces all that it shows. */
  show({ lines, first = lines.find(({ rank }) => rank === 1), own }: RankLines): void {
    const { list, empty } = this.parts;
    const listed = lines.filter(({ rank }) => rank !== 1 || !this.first.visible).sort((a, b) => a.rank - b.rank);
    if (this.first.visible) this.first.show(first);
    list.items = listed;
    empty.visible = listed.length === 0;
    this.parts.own.visible = Boolean(own);
    if (own) this.parts.own.show(own);
  }
}

export const BOARD_WINDOW = { name: 'group', width: 672, height: 1080, padding: [76, 44, 40] } as const;

const skin = defineSkin('kit/RankBoardSkin', dialog(BOARD_WINDOW, widget('board', RankList)));

/** The base of a window that is one board. The subclass listens for its data and calls `this.board.show`. */
export class RankBoardView extends ViewUiBase.of(skin) {
  protected readonly board = this.parts.board;

  constructor(title: string) {
    super();
    this.popup({ tween: this.parts.group, close: this.parts.closeBtn });
    this.parts.titleLabel.text = title;
  }
}
