import { defineTopic } from '../schema';
import { hero, place, result } from './shared';

export const formation = defineTopic({
  send: {
    /** Saves a formation. */
    14010: { type: 'uint8', sign: 'uint8', list: [place] },
    /** The saved formation of a mode. */
    14012: { type: 'uint8', sign: 'uint8' },
    /** The saved teams of the league. */
    14310: {},
    /** Saves the league's teams. */
    14311: { list: [{ type: 'int8', pos_list: [place] }] },
    /** The hero cards. */
    14327: { type: 'uint8' },
    /** Puts a copy of a hero on a card. */
    14328: { id: 'int16', copy_id: 'int32' },
    /** Wipes a hero card. */
    14329: { id: 'int16' },
    /** Saves a formation with hero cards. */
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

/** What the client and the local server leave alone. */
export const formationUnused = defineTopic({
  send: {
    14011: {},
    14330: { id: 'int16' },
  },
  receive: {},
});
