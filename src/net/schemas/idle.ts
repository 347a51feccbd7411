import { defineTopic } from '../schema';

/** The idle campaign. */
export const idle = defineTopic({
  send: {
    14101: {},
    14102: {},
    14103: {},
    14104: { id: 'int16' },
    14105: {},
    14108: { chapter_id: 'uint16' },
    14109: {},
    14120: {},
    14122: { id: 'int32' },
  },
  receive: {},
});
