import { defineTopic } from '../schema';
import { place } from './shared';

/** Formations. */
export const formation = defineTopic({
  send: {
    14010: { type: 'uint8', sign: 'uint8', list: [place] },
    14011: {},
    14012: { type: 'uint8', sign: 'uint8' },
    14310: {},
    14311: { list: [{ type: 'int8', pos_list: [place] }] },
    14327: { type: 'uint8' },
    14328: { id: 'int16', copy_id: 'int32' },
    14329: { id: 'int16' },
    14330: { id: 'int16' },
    14331: { type: 'uint8', sign: 'uint8', list: [place] },
  },
  receive: {},
});
