/*
 * Shows the tomb's ranking: the constructor subscribes to the controller's rank event, and each
 * adventure record redraws both the listed rows and the player's own line.
 */
import { ownPlayer } from '#kit/rank/RankEntry';
import { RankBoardView } from '#kit/rank/RankList';
import { RankType } from '#ranks/RankConst';
import { AdvCtrl } from '../AdvCtrl';

const depth = (layer: number, explored: number) => ({ value: `${layer}层`, detail: `探索度：${explored}` });

/** The ranking of the tomb. */
export class AdvRankUi extends RankBoardView {
  constructor() {
    super('皇陵排行榜');
    this.aDEvtLit(AdvCtrl.gInst(), 'RANK_EVT', ({ type, list, self_rank, self_val1, self_val2 }) => {
      // The same event can carry other rankings, which must not overwrite this board.
      if (type !== RankType.adventure) return;
      this.board.show({
        lines: list.map((row) => ({ rank: row.rank, player: row, ...depth(row.val1.dataNum, row.val2) })),
        own: { rank: self_rank, player: ownPlayer(), ...depth(self_val1.dataNum, self_val2) },
      });
    });
  }
}
