import { defineTopic } from '../schema';

/** Fight records. */
export const fight = defineTopic({
  send: {
    14009: { record_id: 'int64' },
    14013: { record_id: 'int64' },
    14047: { record_id: 'int64', type: 'uint8' },
  },
  receive: {},
});
