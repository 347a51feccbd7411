/*
 * Fills the shared ranking board each time SwdCtrl sends EVT2. The listed rows are passed on in
 * the order they arrive, and the player's own row is put together from the my_ fields beside the
 * list and ownPlayer().
 */
import { ownPlayer } from '#kit/rank/RankEntry';
import { RankBoardView } from '#kit/rank/RankList';
import { rankText } from '../../LadderConst';
import { SwdCtrl } from '../SwdCtrl';

/** The ranking of the ring. */
export class SwdRank extends RankBoardView {
  constructor() {
    super('剑门排行榜');
    this.aDEvtLit(SwdCtrl.gInst(), 'EVT2', ({ rank_list, my_rank, my_max_rank, my_fc }) =>
      this.board.show({
        lines: rank_list.map((row) => ({
          rank: row.rank,
          player: row,
          server: 'bracket',
          caption: '战力',
          value: `${row.fc}`,
        })),
        own: {
          rank: my_rank,
          player: ownPlayer(),
          note: `历史最高排名：${rankText(my_max_rank)}`,
          caption: '战力',
          value: `${my_fc}`,
        },
      }),
    );
  }
}
