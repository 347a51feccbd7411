import { defineTopic } from '../schema';
import { place, result } from './shared';

/** The three-team arena. */
export const teamArena = defineTopic({
  send: {
    31801: {},
    31802: { order: 'int8', id: 'int64' },
    31804: {},
    31806: { num: 'int16' },
    31808: {},
    31809: {},
    31810: { id: 'int64' },
    31811: {},
    31812: { rank: 'int16', id: 'int64' },
    31813: {},
    31814: { type: 'int8' },
    31815: { type: 'int8', list: [{ type: 'int8', pos_list: [place], is_hide: 'int8' }] },
    31817: { type1: 'int8', type2: 'int8' },
    31819: { order: 'int8', id: 'int64' },
    31820: { type: 'int8' },
  },
  receive: {
    31814: { list: [{ type: 'int8', pos_list: [place] }] },
    31815: { ...result, type: 'int8' },
  },
});
