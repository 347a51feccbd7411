import { defineTopic } from '../schema';

/** Welfare and the seven-day login. */
export const welfare = defineTopic({
  send: {
    30101: {},
    30102: {},
    30103: {},
    30104: {},
    30105: {},
    30107: { card_id: 'uint32' },
    30108: {},
    30110: {},
    30111: { ol_gift_id: 'uint32' },
    30112: {},
    30114: { fund_id: 'uint32' },
    30115: {},
    30116: {},
    30117: { gift_id: 'uint32' },
    30118: {},
    30119: { gift_id: 'uint32' },
    30801: {},
    30802: { day: 'uint8' },
    31001: {},
    31002: { gift_id: 'int32' },
    31005: { type: 'int8' },
    31006: { type: 'int8' },
    31007: { type: 'int8' },
  },
  receive: {},
});
