/*
 * Turns each 'ranking' event of the cross-server controller into the lines of the board, plus a
 * separate line for the player. That line takes its rank from the same list but its power from the
 * local role info.
 */
import { RoleCtrl } from '#framework';
import { ownPlayer } from '#kit/rank/RankEntry';
import { RankBoardView } from '#kit/rank/RankList';
import { WarlordsKfCtrl } from '../WarlordsKfCtrl';
import { isOwn } from './texts';

/** The ranking of the cross-server tournament. */
export class RankWarlordsKfUi extends RankBoardView {
  constructor() {
    super('跨服逐鹿排行榜');
    this.board.hasFirstPlace = false;
    // A player who is not in the list gets rank 0.
    this.aDEvtLit(WarlordsKfCtrl.gInst(), 'ranking', (list) =>
      this.board.show({
        lines: list.map((player) => ({
          rank: player.pos,
          player,
          note: `【S${player.zone_id}】`,
          value: `积分：${player.point}`,
          detail: `战力：${player.fc}`,
        })),
        own: {
          rank: list.find(({ role_id }) => isOwn(role_id))?.pos ?? 0,
          player: ownPlayer(),
          value: '',
          detail: `战力：${RoleCtrl.gInst().getRoleInfo()?.fc ?? 0}`,
        },
      }),
    );
  }
}
