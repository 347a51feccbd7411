import { defineTopic } from '../schema';
import { signedResult } from './shared';

/** The tutorial and the city. */
export const hub = defineTopic({
  send: {
    11201: {},
    11202: { id: 'int32' },
    11203: {},
    11204: { type: 'int16' },
  },
  receive: {
    11201: { id: 'int32' },
    11202: { ...signedResult, id: 'int32' },
    11203: { type_list: [{ type: 'int16', msg: 'string' }] },
  },
});
