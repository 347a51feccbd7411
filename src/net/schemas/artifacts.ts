import { defineTopic } from '../schema';
import { result } from './shared';

/** Today's free searches, when they come back, and the searches that gold may still pay for. */
const searches = { left_free_times: 'uint8', next_free_time: 'uint32', left_buy_times: 'uint8' } as const;

/** Divine artifacts. */
export const artifacts = defineTopic({
  send: {
    /** The artifacts that are deployed. */
    31301: {},
    /** The handbook's pairs. */
    31302: {},
    /** Raises an artifact's level. */
    31303: { id: 'int32', to_lev: 'int16' },
    /** Gives an artifact a star. */
    31304: { id: 'int32' },
    /** Resolves artifacts. */
    31305: { list: [{ id: 'int32' }] },
    /** Has an artifact reborn. */
    31306: { id: 'int32' },
    /** Deploys an artifact. */
    31307: { id: 'int32', pos: 'int32' },
    /** Activates a pair of the handbook. */
    31308: { id: 'int32' },
    /** Withdraws an artifact. */
    31309: { id: 'int32' },
    /** Transforms an artifact. */
    31310: { id: 'int32' },
    /** Makes an artifact a position's assist. */
    31311: { pos: 'int32', id: 'int32' },
    /** Removes a position's assist. */
    31312: { pos: 'int32', type: 'int8' },
    /** The artifact search. */
    31401: {},
    /** Searches. */
    31402: { type: 'uint8', times: 'uint8' },
  },
  receive: {
    /** `help_id` is the position's assist, or 0. */
    31301: { list: [{ pos: 'uint8', id: 'int32', help_id: 'int32' }] },
    /** Each artifact of a pair is its base id once it has been owned, and else 0. */
    31302: { handbook_list: [{ handbood_id: 'int32', status: 'uint8', god_animal_1: 'int32', god_animal_2: 'int32' }] },
    /** `lev` is the request's `to_lev`: 0 after a single step. */
    31303: { ...result, id: 'int32', lev: 'int16' },
    /** `lev` is the new star. */
    31304: { ...result, id: 'int32', lev: 'int16' },
    31305: result,
    31306: result,
    31307: result,
    31308: result,
    31309: result,
    31310: { ...result, id: 'int32' },
    /** The `id` of these two is the artifact that is, or was, assisted. */
    31311: { ...result, id: 'int32' },
    31312: { ...result, type: 'int8', id: 'int32' },
    /** `active` is 1 with the search privilege. */
    31401: { ...searches, active: 'uint8' },
    31402: { ...result, ...searches, item_list: [{ base_id: 'int32', num: 'int32' }] },
  },
});
