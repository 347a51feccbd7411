import { ViewUiBase, Widget } from '#framework';
import { defineSkin, dialog, emptyNote, group, scrollList, widget } from '#ui';
import { FirstPlace } from './FirstPlace';
import { ownLine, RankItem, type RankLine } from './RankEntry';

export interface RankLines {
  /** The lines of the ranking, in any order. */
  lines: readonly RankLine[];
  /** The line for the panel of the first place, if its texts differ from those in `lines`. */
  first?: RankLine;
  /** The player's own line. Without it, none is shown. */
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

/**
 * A complete ranking for a page or a window: a panel for the first place, a list of the others, and the player's own
 * line. It is at least 552 pixels wide.
 */
export class RankList extends Widget.of(listSkin) {
  readonly first = this.parts.first;

  /** If false, the first place is in the list with all others, and has no panel. */
  set hasFirstPlace(isShown: boolean) {
    this.first.visible = isShown;
  }

  /** Shows a ranking, in place of the one before. */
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

/**
 * The base class for a window with a single ranking. The subclass listens for the data and passes it to
 * `this.board.show`.
 */
export class RankBoardView extends ViewUiBase.of(skin) {
  protected readonly board = this.parts.board;

  constructor(title: string) {
    super();
    this.popup({ tween: this.parts.group, close: this.parts.closeBtn });
    this.parts.titleLabel.text = title;
  }
}
