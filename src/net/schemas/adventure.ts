import { defineTopic } from '../schema';

/** The jade mine, dice travel, hero dispatch and treasure hunts. */
export const adventure = defineTopic({
  send: {
    20101: {},
    20102: { shovel_id: 'uint32', id: 'uint8' },
    20103: { id: 'uint8' },
    20104: { id: 'uint8' },
    20105: {},
    20106: {},
    20110: {},
    20112: { count: 'int16' },
    20501: {},
    20502: {},
    20503: {},
    30201: {},
    30202: { id: 'uint16', hero_id_list: [{ id: 'uint32' }] },
    30203: { id: 'uint16' },
    30204: {},
    30205: {},
    30601: {},
    30602: { type: 'int8', num_type: 'int8' },
    30603: { luck_id: 'int32' },
    30604: { type: 'int32' },
  },
  receive: {},
});
