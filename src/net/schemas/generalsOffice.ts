import { defineTopic } from '../schema';

/** The general's office. */
export const generalsOffice = defineTopic({
  send: {
    30301: { realm_id: 'uint8' },
    30302: {},
    30303: { id: 'int32' },
    30304: { id: 'int32' },
    30305: { id: 'int32' },
  },
  receive: {},
});
