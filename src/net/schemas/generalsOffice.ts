import { defineTopic } from '../schema';
import { result } from './shared';

/** A hero of the player, and the kind of hero that a swap offers for it. */
const roll = { id: 'int32', base_id: 'int32' } as const;

/** The general's office. */
export const generalsOffice = defineTopic({
  send: {
    /** Summons a hero of a realm. */
    30301: { realm_id: 'uint8' },
    /** Asks for the rolled kind that the player has neither kept nor dropped yet. */
    30302: {},
    /** Rolls another kind for a hero. */
    30303: { id: 'int32' },
    /** Keeps the kind that was rolled for a hero. */
    30304: { id: 'int32' },
    /** Drops the kind that was rolled for a hero. */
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
