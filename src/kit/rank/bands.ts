import type { Goods } from '#items/bag/BackpackConst';

/** A range of ranks, including both ends, and what each player in it gets. */
export interface RankRwBand {
  rank1: number;
  rank2: number;
  rwDtLs: readonly Goods[];
}

/** The contents of the popup that lists the rewards of a ranking. */
export interface RankRwInfo {
  title: string;
  /** Says when and how the rewards are given out. */
  descTxt: string;
  /** The caption of the column with the ranks; "排名" by default. */
  rTt?: string;
  /** The player's own rank; 0 if not ranked. */
  rank: number;
  rwLs: readonly RankRwBand[];
  /** The rewards for the player's own rank. */
  myLt: readonly Goods[];
}

export const rewardsOfRank = (bands: readonly RankRwBand[], rank: number): Goods[] =>
  bands.flatMap(({ rank1, rank2, rwDtLs }) => (rank > 0 && rank1 <= rank && rank <= rank2 ? rwDtLs : []));

/** Completes the contents of the reward popup: adds the title, and the rewards for the player's own rank. */
export const rankRewards = (
  info: Pick<RankRwInfo, 'descTxt' | 'rank' | 'rwLs'> & Partial<Pick<RankRwInfo, 'title' | 'rTt'>>,
): RankRwInfo => ({ title: '排行奖励', ...info, myLt: rewardsOfRank(info.rwLs, info.rank) });
