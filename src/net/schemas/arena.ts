import { defineTopic } from '../schema';

/** The local arena and the cross-server ring. */
export const arena = defineTopic({
  send: {
    14201: {},
    14202: { order: 'int8', id: 'int64' },
    14203: {},
    14205: { num: 'int16' },
    14208: {},
    14211: {},
    14212: { index: 'int64', id: 'int64' },
    14213: {},
    14215: {},
    14216: {},
    14217: { type: 'int8' },
    14218: { index: 'int64', rank: 'int16', id: 'int64' },
    14220: { id: 'int64' },
    14221: {},
    14222: {},
    14224: {},
  },
  receive: {},
});
