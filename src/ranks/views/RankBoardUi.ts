import { ownPlayer } from '#kit/rank/RankEntry';
import { RankBoardView } from '#kit/rank/RankList';
import { BOARD_TEXTS } from '../boardTexts';
import type { RankBoard } from '../RankConst';
import { RankCtrl } from '../RankCtrl';

/**
 * The window with a complete ranking of this server, whose texts come from `BOARD_TEXTS`. Its after-open hook requests
 * the data.
 */
class RankBoardUi extends RankBoardView {
  constructor(type: number) {
    const texts = BOARD_TEXTS[type];
    super(texts?.title ?? '');
    this.board.hasFirstPlace = Boolean(texts?.first);
    // The reply may be for another ranking: other screens request some too, and the server sends some unasked.
    this.aDEvtLit(RankCtrl.gInst(), 'RANK_EVT1', (board) => {
      if (board.type === type) this.fill(board);
    });
  }

  private fill(board: RankBoard): void {
    const texts = BOARD_TEXTS[board.type];
    if (!texts) return;
    const top = board.list.find(({ rank }) => rank === 1);
    this.parts.titleLabel.text = texts.title;
    this.board.show({
      lines: board.list.map((row) => ({ rank: row.rank, player: row, ...texts.row(row) })),
      first: top && texts.first && { rank: 1, player: top, ...texts.first(top) },
      own: { rank: board.self_rank, player: ownPlayer(), ...texts.own(board) },
    });
  }
}

export const boardView = (type: number): (new () => RankBoardView) =>
  class extends RankBoardUi {
    constructor() {
      super(type);
    }
  };

/** The ranking of the tower, or of the current four-kingdom road. */
export class RankRunningManViewUi extends RankBoardUi {
  constructor() {
    super(RankCtrl.gInst().floorsType);
  }

  protected override onDestroy(): void {
    RankCtrl.gInst().onTowerViewClosed();
  }
}
