import { defineRows } from '#framework/config/ConfigTable';

/**
 * The heroes and odds of one kind of recruiting. The server uses them to draw heroes, and the window with the rules
 * shows them.
 */
export interface RecruitPool {
  type: number;
  name: string;
  /** The odds by number of stars, where `weight` is in ten-thousandths. All heroes of an entry are equally likely. */
  odds: { star: number; weight: number; heroes: number[] }[];
  /** The seconds between two free draws; 0 if there are none. */
  free_time: number;
  /** The recruiting points that each draw earns. */
  score: number;
  /** The hero that a player gets with the very first draw; 0 for a random one. */
  first: number;
  /**
   * The player gets a hero from the first entry of `odds` at least once in this many draws; 0 for no such guarantee.
   */
  guarantee: number;
}

export const recruitPools = defineRows<RecruitPool>('shop_data_json', 'recruit');
