/*
 * Fills the team arena's ranking whenever the controller sends E2: the received rows become lines,
 * and the own row is built from the board's separate `my_` figures.
 */
import { ownPlayer } from '#kit/rank/RankEntry';
import { RankBoardView } from '#kit/rank/RankList';
import { rankText } from '../../LadderConst';
import { DzrCtrl } from '../DzrCtrl';

/**
 * Shared by the lines and the own row, so that points and power read alike in both.
 */
const values = (point: number, power: number) => ({ value: `积分：${point}`, detail: `战力：${power}` });

/** The ranking of the team arena. */
export class DzrRank extends RankBoardView {
  constructor() {
    super('龙战排行榜');
    this.aDEvtLit(DzrCtrl.gInst(), 'E2', (board) =>
      this.board.show({
        lines: board.rank_list.map((row) => ({
          rank: row.rank,
          player: row,
          server: 'bracket',
          note: `公会：${row.guild_name || '暂无'}`,
          hidesTitle: true,
          ...values(row.point, row.fc),
        })),
        own: {
          rank: board.my_rank,
          player: ownPlayer(),
          note: `历史最高排名：${rankText(board.my_max_rank)}`,
          ...values(board.my_point, board.my_fc),
        },
      }),
    );
  }
}
