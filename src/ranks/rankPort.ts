import type { RankBoard } from './RankConst';

/**
 * What the rankings need from the trials feature, whose module provides these functions. Other features only listen to
 * `RANK_EVT1`.
 */
export const rankPort = {
  /** The realm of the four-kingdom road that the player opened last; 0 for the tower. */
  roadType: (): number => 0,
  /** Receives the ranking that `getEndlessTriaRankDataList` has requested. */
  endlessTop(_board: RankBoard): void {},
  /** Receives the ranking that `getFairylandRankDataList` has requested. */
  fairylandTop(_board: RankBoard): void {},
};
