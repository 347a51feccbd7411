import { defineTopic } from '../schema';
import { result } from './shared';

/** Today's free searches, the time of the next free one, and the searches that can still be bought with gold. */
const searches = { left_free_times: 'uint8', next_free_time: 'uint32', left_buy_times: 'uint8' } as const;

/** Divine artifacts. */
export const artifacts = defineTopic({
  send: {
    /** Asks for the artifacts that are deployed. */
    31301: {},
    /** Asks for the artifact pairs of the handbook. */
    31302: {},
    /** Raises an artifact's level. */
    31303: { id: 'int32', to_lev: 'int16' },
    /** Gives an artifact a star. */
    31304: { id: 'int32' },
    /** Breaks artifacts up into materials. */
    31305: { list: [{ id: 'int32' }] },
    /** Has an artifact reborn, which gives back what its upgrades have cost. */
    31306: { id: 'int32' },
    /** Deploys an artifact. */
    31307: { id: 'int32', pos: 'int32' },
    /** Activates a pair of the handbook. */
    31308: { id: 'int32' },
    /** Withdraws an artifact. */
    31309: { id: 'int32' },
    /** Transforms an artifact. */
    31310: { id: 'int32' },
    /** Gives the artifact at a position another artifact to assist it. */
    31311: { pos: 'int32', id: 'int32' },
    /** Removes the assisting artifact from a position. */
    31312: { pos: 'int32', type: 'int8' },
    /** Asks for the state of the artifact search. */
    31401: {},
    /** Searches for artifacts. */
    31402: { type: 'uint8', times: 'uint8' },
  },
  receive: {
    /** `help_id` is the artifact that assists at that position, or 0. */
    31301: { list: [{ pos: 'uint8', id: 'int32', help_id: 'int32' }] },
    /**
     * `god_animal_1` and `god_animal_2` are the base ids of the pair; 0 for an artifact that the player has never
     * owned.
     */
    31302: { handbook_list: [{ handbood_id: 'int32', status: 'uint8', god_animal_1: 'int32', god_animal_2: 'int32' }] },
    /** `lev` repeats the request's `to_lev`, which is 0 when the artifact rises by a single level. */
    31303: { ...result, id: 'int32', lev: 'int16' },
    /** `lev` is the artifact's new number of stars. */
    31304: { ...result, id: 'int32', lev: 'int16' },
    31305: result,
    31306: result,
    31307: result,
    31308: result,
    31309: result,
    31310: { ...result, id: 'int32' },
    /** `id` is the artifact that now has another one to assist it. */
    31311: { ...result, id: 'int32' },
    /** `id` is the artifact that no longer has another one to assist it. */
    31312: { ...result, type: 'int8', id: 'int32' },
    /** `active` is 1 while the player has the search privilege. */
    31401: { ...searches, active: 'uint8' },
    31402: { ...result, ...searches, item_list: [{ base_id: 'int32', num: 'int32' }] },
  },
});
