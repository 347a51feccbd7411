import { defineTopic } from '../schema';
import { result } from './shared';

const grown = { ...result, hero_id: 'int32' } as const;

/** Equipment, divine weapons and treasures. */
export const equipment = defineTopic({
  send: {
    /** Puts a piece of equipment on. */
    20010: { hero_id: 'int32', item_id: 'int32' },
    /** Takes a piece of equipment off. */
    20011: { hero_id: 'int32', eqm_id: 'int32' },
    /** Puts a divine weapon on. */
    20020: { hero_id: 'int32', item_id: 'int32' },
    /** Takes a divine weapon off. */
    20021: { hero_id: 'int32', pos: 'int32' },
    /** Strengthens a divine weapon. */
    20022: { hero_id: 'int32', pos: 'int32' },
    /** Breaks divine weapons up into materials. */
    20023: { list: [{ id: 'int32', num: 'int16' }] },
    /** Puts a treasure on. */
    20040: { hero_id: 'int32', item_id: 'int32' },
    /** Takes a treasure off. */
    20041: { hero_id: 'int32', pos: 'int32' },
    /** Strengthens a worn treasure. */
    20042: { hero_id: 'int32', pos: 'int32', up_num: 'int16' },
    /** Refines a worn treasure. */
    20043: { hero_id: 'int32', pos: 'int32' },
    /** Breaks treasures up into materials. */
    20044: { list: [{ id: 'int32', num: 'int16' }] },
    /** Raises a worn treasure's destiny. */
    20065: { hero_id: 'int32', pos: 'int32', up_num: 'int16' },
  },
  receive: {
    20010: result,
    20011: result,
    20020: result,
    20021: result,
    20022: grown,
    20023: result,
    20040: result,
    20041: result,
    20042: grown,
    20043: grown,
    20044: result,
    20065: grown,
    /**
     * A destiny attribute of the treasures has become active. `sum_pass_fb` is how many floors of the four-kingdom road
     * have been passed.
     */
    20066: { sum_pass_fb: 'uint32' },
  },
});
