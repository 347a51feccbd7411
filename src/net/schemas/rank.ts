import { defineTopic } from '../schema';
import { look, result } from './shared';

/** One row of a ranking. What the values mean depends on the ranking: see `docs/ranks.md`. */
const rankRow = {
  rank: 'int16',
  role_id: 'int64',
  name: 'string',
  lev: 'int16',
  vip: 'int8',
  looks: [look],
  val1: 'int64',
  val2: 'uint32',
  val3: 'uint32',
  val4: 'uint32',
  desc: 'string',
  zone_id: 'int32',
  extra: [{ extra1: 'int32', extra2: 'int32', extra3: 'int32', extra4: 'int32' }],
} as const;

/** Rankings. */
export const rank = defineTopic({
  send: {
    /** Asks for a ranking. */
    15001: { type: 'int16', page: 'int8', num: 'int16' },
    /** Worships the first place of a ranking. */
    15006: { type: 'int16' },
  },
  receive: {
    15001: {
      type: 'int16',
      /** The player's rank, or 0 without one. */
      self_rank: 'int16',
      self_val1: 'int64',
      self_val2: 'uint32',
      desc: 'string',
      is_worship: 'int8',
      list: [rankRow],
    },
    15006: { ...result, type: 'int16' },
    /** Somebody has worshipped the player. */
    15007: { from_name: 'string' },
  },
});

/** Messages that neither the client nor the local server uses. */
export const rankUnused = defineTopic({
  send: {
    15005: {},
  },
  receive: {},
});
