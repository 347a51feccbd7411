import { defineTopic } from '../schema';

/** Rankings. */
export const rank = defineTopic({
  send: {
    15001: { type: 'int16', page: 'int8', num: 'int16' },
    15005: {},
    15006: { type: 'int16' },
  },
  receive: {},
});
