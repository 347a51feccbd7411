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
  /** The points for one offering, by the offering's type. */
  scores: Record<number, number>;
  /** 1 if guilds and players are ranked across servers. */
  is_cross: number;
  desc: string;
}

interface BeastLevelRow {
  unique_id: number;
  lev: number;
  /** The experience that the beast needs for the next level, or 0 at the highest level. */
  contribution: number;
  award: ConfigReward[];
}

interface BeastRankRewardRow {
  unique_id: number;
  /** The ranking that the reward is for, as an `rkType`. */
  type: number;
  lower: number;
  upper: number;
  award: ConfigReward[];
}

/** Each run of the luck beast activity, keyed by `unique_id`. */
export const beastActivities = defineRows<BeastActivityRow>(TABLE, '1');
export const beastLevels = defineRows<BeastLevelRow>(TABLE, '2');
export const beastRankRewards = defineRows<BeastRankRewardRow>(TABLE, '5');
/** The items in the luck beast's shop, keyed by `shop_id`. */
export const beastWares = defineRows<PointsWare>(TABLE, '6');

/** The levels that the luck beast can reach in one run of the activity. The first is level 0, which has no reward. */
export const levelsOf = (uniqueId: number) => beastLevels.rows().filter(({ unique_id }) => unique_id === uniqueId);

export const bandsOf = (uniqueId: number, rankType: number) =>
  beastRankRewards
    .rows()
    .filter(({ unique_id, type }) => unique_id === uniqueId && type === rankType)
    .map(({ lower, upper, award }) => ({ rank1: lower, rank2: upper, rwDtLs: award }) satisfies RankRwBand);

/** How many more offerings of a kind the player may give. */
export const devotionsLeft = (
  { limit, count }: Devotion,
  row: BeastActivityRow,
  done: Record<NonNullable<Devotion['count']>, number>,
): number => (limit ? row[limit] - done[count] : Number.POSITIVE_INFINITY);
