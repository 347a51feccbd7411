import { HOUR } from '#engine/time/units';

export const LUCK_BEAST = 2201;
/** Listed while only the beast's shop is left. */
export const LUCK_BEAST_SHOP = 2301;

/** The ranks: of this server's players, of all guilds, and of all players. */
export const rkType = { type1: 1, type2: 2, type3: 3 } as const;

/** When the lucky bags open, and for how long. */
export const OPENING_HOURS = [9, 15, 20];
export const OPEN_SECONDS = 3 * HOUR;
export const BagStatus = { waiting: 0, open: 1, grabbed: 2 } as const;

/** What can be devoted, in the page's order. The first two have a limit in the activity's row, and a count in the state. */
export const DEVOTIONS = [
  { type: 3, base_id: 1000490, limit: 'copper_upper', count: 'devote_copper_num' },
  { type: 2, base_id: 1000500, limit: 'sliver_upper', count: 'devote_silver_num' },
  { type: 1, base_id: 1000510, limit: undefined, count: undefined },
] as const;

export type Devotion = (typeof DEVOTIONS)[number];

export const LUCK_BEAST_MODEL = 'hero/luckBeast';
export const RANK_REWARD_TEXT = 8932;
