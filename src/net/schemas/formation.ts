import { defineTopic } from '../schema';
import { hero, place, result } from './shared';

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
  receive: {
    14010: result,
    14012: {
      ...result,
      type: 'uint8',
      sign: 'uint8',
      pos_list: [place],
      /** The heroes that have fought, in the modes where wounds last, and what they have left of `FULL_HEALTH`. */
      hp_list: [{ rid: 'int64', id: 'int32', hp: 'uint32' }],
      /** The maze rentals or hero cards that are placed. */
      assist_list: [{ ...hero, pos: 'int8', card_id: 'int16' }],
    },
    14310: { list: [{ type: 'int8', pos_list: [place] }] },
    14311: result,
    14327: { list: [{ id: 'int16', hero_id: 'int32', pos: 'int8' }] },
    14328: result,
    14329: { ...result, id: 'int16' },
    14331: result,
  },
});
