import { ModelBase } from '#framework';
import { CROSS_BOARDS, canWorship, HOME_BOARDS, type RankBoard } from './RankConst';

export interface RankEvents {
  /** A board of any type has arrived, or its first place has been worshipped. */
  RANK_EVT1: [board: RankBoard];
}

export class RankModel extends ModelBase<RankEvents> {
  /** The latest board of each type, whatever its page and size. */
  readonly rankDataDic = new Map<number, RankBoard>();

  getRankDataByType(type: number): RankBoard | undefined {
    return this.rankDataDic.get(type);
  }

  /** Whether the first place of that board, or without a type of any, can still be worshipped. */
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
