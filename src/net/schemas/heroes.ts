import { defineTopic } from '../schema';

/** The hero roster and hero growth. */
export const heroes = defineTopic({
  send: {
    20000: {},
    20001: { id: 'int32' },
    20004: { id: 'int32' },
    20005: { id: 'int32' },
    20006: { id: 'int32', loss_list: [{ ids: [{ id: 'int32' }], item_ids: [{ id: 'int32' }] }] },
    20007: {},
    20008: { id: 'int32', stage: 'uint8' },
    20009: { id: 'int32', star: 'uint8' },
    20012: { ids: [{ id: 'int32' }] },
    20013: {},
    20014: { hero_id: 'int32', status: 'int8' },
    20015: { id: 'int32', loss_list: [{ ids: [{ id: 'int32' }], item_ids: [{ id: 'int32' }] }] },
    20016: { id: 'int32' },
    20048: { id: 'int32', obj_base_id: 'int32', consume_list: [{ id: 'int32' }] },
    20063: {},
    20064: { id: 'int32' },
    20065: { hero_id: 'int32', pos: 'int32', up_num: 'int16' },
  },
  receive: {},
});
