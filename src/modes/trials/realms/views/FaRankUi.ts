/*
 * Keeps the board in step with `RANK_EVT1`, whose rows are shown by their `val1` and whose own
 * rank and value fill the player's line.
 */
import { ownPlayer } from '#kit/rank/RankEntry';
import { RankBoardView } from '#kit/rank/RankList';
import { RankType } from '#ranks/RankConst';
import { RankCtrl } from '#ranks/RankCtrl';

/** The weekly ranking of the secret realms. */
export class FaRankUi extends RankBoardView {
  constructor() {
    super('秘境排行榜');
    this.aDEvtLit(RankCtrl.gInst(), 'RANK_EVT1', ({ type, list, self_rank, self_val1 }) => {
      // The event is shared by ranking types, and another one must not overwrite this board.
      if (type !== RankType.fairyland) return;
      this.board.show({
        lines: list.map((row) => ({ rank: row.rank, player: row, caption: '积分', value: `${row.val1}` })),
        own: { rank: self_rank, player: ownPlayer(), caption: '积分', value: `${self_val1}` },
      });
    });
  }
}
