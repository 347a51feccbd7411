import { defineTopic } from '../schema';
import { look, result } from './shared';

/** What the values mean differs by board: see `docs/ranks.md`. */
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
    /** A ranking. */
    15001: { type: 'int16', page: 'int8', num: 'int16' },
    /** Worships a ranking's first place. */
    15006: { type: 'int16' },
  },
  receive: {
    15001: {
      type: 'int16',
      /** 0 when not ranked. */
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

/** What the client and the local server leave alone. */
export const rankUnused = defineTopic({
  send: {
    15005: {},
  },
  receive: {},
});
