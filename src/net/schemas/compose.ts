import { defineTopic } from '../schema';

/** Composing items. */
export const compose = defineTopic({
  send: {
    17050: { id: 'int16', num: 'int16', bind: 'int8' },
    17052: { type: 'int8' },
    17053: { type: 'int8' },
    17054: { aim_bid: 'int32', cost_items: [{ item_id: 'int32' }] },
  },
  receive: {},
});
