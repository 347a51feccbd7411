import { defineTopic } from '../schema';
import { result } from './shared';

/** Composing items. */
export const compose = defineTopic({
  send: {
    /** Composes items by a recipe. */
    17050: { id: 'int16', num: 'int16', bind: 'int8' },
    /** Asks what the player would get by composing all equipment for a slot. */
    17052: { type: 'int8' },
    /** Composes all the player's equipment for a slot, such as all weapons. */
    17053: { type: 'int8' },
    /** Composes a silk bag from the chosen materials. */
    17054: { aim_bid: 'int32', cost_items: [{ item_id: 'int32' }] },
  },
  receive: {
    17050: { res: 'uint8', err_code: 'int32' },
    17052: { type: 'int8', coin: 'uint32', list: [{ base_id: 'int32', num: 'int32' }] },
    17053: result,
    17054: result,
  },
});
