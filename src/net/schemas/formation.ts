import { defineTopic } from '../schema';
import { hero, place, result } from './shared';

export const formation = defineTopic({
  send: {
    /** Saves a formation. */
    14010: { type: 'uint8', sign: 'uint8', list: [place] },
    /** Asks for the saved formation of a mode. */
    14012: { type: 'uint8', sign: 'uint8' },
    /** Asks for the saved teams of the league. */
    14310: {},
    /** Saves the league's teams. */
    14311: { list: [{ type: 'int8', pos_list: [place] }] },
    /** Asks for the hero cards. Each card can hold a copy of one of the player's heroes. */
    14327: { type: 'uint8' },
    /** Puts a copy of one of the player's heroes on a hero card. */
    14328: { id: 'int16', copy_id: 'int32' },
    /** Removes the hero from a hero card. */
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
      /**
       * The remaining health, out of `FULL_HEALTH`, of the heroes that have fought. Only for modes in which wounds
       * last.
       */
      hp_list: [{ rid: 'int64', id: 'int32', hp: 'uint32' }],
      /** The assist heroes in the line-up: rented ones in the maze, or hero cards. */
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

/** Messages that neither the client nor the local server uses. */
export const formationUnused = defineTopic({
  send: {
    14011: {},
    14330: { id: 'int16' },
  },
  receive: {},
});
