import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { RankRwBand } from '#kit/rank/bands';
import type { PointsWare } from '../pointsShop';
import type { Devotion } from './PropitiousActivityConst';

const TABLE = 'activity_luck_beast_data_json';

export interface BeastActivityRow {
  unique_id: number;
  copper_upper: number;
  sliver_upper: number;
  /** What one devotion scores, by its type. */
  scores: Record<number, number>;
  /** 1 when guilds and players are ranked across servers. */
  is_cross: number;
  desc: string;
}

interface BeastLevelRow {
  unique_id: number;
  lev: number;
  /** The experience that leads to the next level; 0 at the last. */
  contribution: number;
  award: ConfigReward[];
}

interface BeastRankRewardRow {
  unique_id: number;
  /** An `rkType`. */
  type: number;
  lower: number;
  upper: number;
  award: ConfigReward[];
}

/** By `unique_id`. */
export const beastActivities = defineRows<BeastActivityRow>(TABLE, '1');
export const beastLevels = defineRows<BeastLevelRow>(TABLE, '2');
export const beastRankRewards = defineRows<BeastRankRewardRow>(TABLE, '5');
/** By `shop_id`. */
export const beastWares = defineRows<PointsWare>(TABLE, '6');

/** From level 0, which has no award. */
export const levelsOf = (uniqueId: number) => beastLevels.rows().filter(({ unique_id }) => unique_id === uniqueId);

export const bandsOf = (uniqueId: number, rankType: number) =>
  beastRankRewards
    .rows()
    .filter(({ unique_id, type }) => unique_id === uniqueId && type === rankType)
    .map(({ lower, upper, award }) => ({ rank1: lower, rank2: upper, rwDtLs: award }) satisfies RankRwBand);

/** How many more of an item one player may devote. */
export const devotionsLeft = (
  { limit, count }: Devotion,
  row: BeastActivityRow,
  done: Record<NonNullable<Devotion['count']>, number>,
): number => (limit ? row[limit] - done[count] : Number.POSITIVE_INFINITY);
