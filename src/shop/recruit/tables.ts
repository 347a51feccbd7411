import { defineRows } from '#framework/config/ConfigTable';

/** What one kind of recruit draws from. The server rolls by these odds and the description shows them. */
export interface RecruitPool {
  type: number;
  name: string;
  /** `weight` is in ten-thousandths; the heroes of a line are equally likely. */
  odds: { star: number; weight: number; heroes: number[] }[];
  /** Seconds between free draws; 0 for none. */
  free_time: number;
  /** Recruit points for each draw. */
  score: number;
  /** The hero of a player's very first draw; 0 leaves it to the odds. */
  first: number;
  /** At most so many draws pass without a hero of the first line; 0 for no such promise. */
  guarantee: number;
}

export const recruitPools = defineRows<RecruitPool>('shop_data_json', 'recruit');
