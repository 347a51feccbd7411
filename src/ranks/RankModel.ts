import { ModelBase } from '#framework';
import { CROSS_BOARDS, canWorship, HOME_BOARDS, type RankBoard } from './RankConst';

export interface RankEvents {
  /** A ranking has arrived, or the player has worshipped its first place. */
  RANK_EVT1: [board: RankBoard];
}

export class RankModel extends ModelBase<RankEvents> {
  /** The last reply for each ranking, which may have any page and number of rows. */
  readonly rankDataDic = new Map<number, RankBoard>();

  getRankDataByType(type: number): RankBoard | undefined {
    return this.rankDataDic.get(type);
  }

  /** Whether the player can still worship the first place of this ranking, or without `type` that of any ranking. */
  getRedStatus(type = 0): boolean {
    if (type === 0) return this.getThisServerRed() || this.getCrossServerRed();
    const board = this.rankDataDic.get(type);
    return canWorship(type) && board?.is_worship === 0 && board.list.length > 0;
  }

  getThisServerRed(): boolean {
    return HOME_BOARDS.some((type) => this.getRedStatus(type));
  }

  getCrossServerRed(): boolean {
    return CROSS_BOARDS.some((type) => this.getRedStatus(type));
  }
}
