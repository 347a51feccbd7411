import { defineTopic } from '../schema';

/** Divine artifacts. */
export const artifacts = defineTopic({
  send: {
    31301: {},
    31302: {},
    31303: { id: 'int32', to_lev: 'int16' },
    31304: { id: 'int32' },
    31305: { list: [{ id: 'int32' }] },
    31306: { id: 'int32' },
    31307: { id: 'int32', pos: 'int32' },
    31308: { id: 'int32' },
    31309: { id: 'int32' },
    31310: { id: 'int32' },
    31311: { pos: 'int32', id: 'int32' },
    31312: { pos: 'int32', type: 'int8' },
    31401: {},
    31402: { type: 'uint8', times: 'uint8' },
  },
  receive: {},
});
