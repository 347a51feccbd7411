import type { RankBoard } from './RankConst';

/** What the rankings need of the trials, whose module fills it. Any other feature listens to `RANK_EVT1`. */
export const rankPort = {
  /** The realm of the road screen opened last; 0 for the tower. */
  roadType: (): number => 0,
  /** The answers to `getEndlessTriaRankDataList` and `getFairylandRankDataList`. */
  endlessTop(_board: RankBoard): void {},
  fairylandTop(_board: RankBoard): void {},
};
