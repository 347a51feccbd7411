import { defineTopic } from '../schema';

/** The replay hall. */
export const replays = defineTopic({
  send: {
    14040: { id: 'int16' },
    14041: { id: 'int16', record_id: 'int64' },
    14042: { id: 'int16', type: 'int8', record_id: 'int64' },
    14043: { id: 'int16', record_id: 'int64' },
    14044: { id: 'int16', record_id: 'int64' },
    14045: { record_id: 'int64' },
    14046: {},
  },
  receive: {},
});
