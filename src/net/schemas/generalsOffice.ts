import { defineTopic } from '../schema';
import { result } from './shared';

/** One of the player's heroes, and the `base_id` of the hero that it can be swapped for. */
const roll = { id: 'int32', base_id: 'int32' } as const;

/** The general's office. */
export const generalsOffice = defineTopic({
  send: {
    /** Summons a hero of a realm. */
    30301: { realm_id: 'uint8' },
    /** Asks for the swap about which the player has not decided yet. */
    30302: {},
    /** Draws at random what a hero can be swapped for. The player then accepts or declines. */
    30303: { id: 'int32' },
    /** Accepts the swap that was drawn for a hero. */
    30304: { id: 'int32' },
    /** Declines the swap that was drawn for a hero. */
    30305: { id: 'int32' },
  },
  receive: {
    30301: result,
    30302: { ...result, change_list: [roll] },
    30303: { ...result, ...roll },
    30304: { ...result, id: 'int32' },
    30305: { ...result, id: 'int32' },
  },
});
