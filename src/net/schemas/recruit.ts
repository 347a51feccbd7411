import { defineTopic } from '../schema';

/** Hero recruiting. */
export const recruit = defineTopic({
  send: {
    30401: {},
    30402: { type: 'uint8', times: 'uint8' },
  },
  receive: {},
});
