import { HOUR } from '#engine/time/units';

export const LUCK_BEAST = 2201;
/**
 * The id of the activity that follows the luck beast's run on the calendar, as long as the luck beast's shop is still
 * open.
 */
export const LUCK_BEAST_SHOP = 2301;

/** The luck beast's rankings: of this server's players, of all guilds, and of the players of all servers. */
export const rkType = { type1: 1, type2: 2, type3: 3 } as const;

/** The hours of the day at which the lucky bags open. */
export const OPENING_HOURS = [9, 15, 20];
/** How long a lucky bag stays open. */
export const OPEN_SECONDS = 3 * HOUR;
export const BagStatus = { waiting: 0, open: 1, grabbed: 2 } as const;

/**
 * The offerings for the luck beast, in the page's order. `limit` is the field of `BeastActivityRow` that limits them,
 * and `count` is the field of the state that says how many the player has given.
 */
export const DEVOTIONS = [
  { type: 3, base_id: 1000490, limit: 'copper_upper', count: 'devote_copper_num' },
  { type: 2, base_id: 1000500, limit: 'sliver_upper', count: 'devote_silver_num' },
  { type: 1, base_id: 1000510, limit: undefined, count: undefined },
] as const;

export type Devotion = (typeof DEVOTIONS)[number];

export const LUCK_BEAST_MODEL = 'hero/luckBeast';
export const RANK_REWARD_TEXT = 8932;
