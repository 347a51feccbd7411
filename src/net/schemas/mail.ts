import { defineTopic } from '../schema';

/** Mail. */
export const mail = defineTopic({
  send: {
    16000: {},
    16001: { ids: [{ id: 'int64' }] },
    16002: { ids: [{ id: 'int64' }] },
    16004: { id: 'int64' },
    16007: {},
  },
  receive: {},
});
