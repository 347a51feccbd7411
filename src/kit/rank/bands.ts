import type { Goods } from '#items/bag/BackpackConst';

/** An inclusive range of ranks, and the rewards of each. */
export interface RankRwBand {
  rank1: number;
  rank2: number;
  rwDtLs: readonly Goods[];
}

/** What the rank-reward popup shows. */
export interface RankRwInfo {
  title: string;
  /** When and how the rewards are paid. */
  descTxt: string;
  /** The title of the rank column; "排名" when empty. */
  rTt?: string;
  /** The player's own; 0 for not ranked. */
  rank: number;
  rwLs: readonly RankRwBand[];
  /** The rewards of the own band. */
  myLt: readonly Goods[];
}

export const rewardsOfRank = (bands: readonly RankRwBand[], rank: number): Goods[] =>
  bands.flatMap(({ rank1, rank2, rwDtLs }) => (rank > 0 && rank1 <= rank && rank <= rank2 ? rwDtLs : []));

/** The popup's input for a feature's bands. */
export const rankRewards = (
  info: Pick<RankRwInfo, 'descTxt' | 'rank' | 'rwLs'> & Partial<Pick<RankRwInfo, 'title' | 'rTt'>>,
): RankRwInfo => ({ title: '排行奖励', ...info, myLt: rewardsOfRank(info.rwLs, info.rank) });
