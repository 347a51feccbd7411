import { defineTopic } from '../schema';

/** Equipment, divine weapons and treasures. */
export const equipment = defineTopic({
  send: {
    20010: { hero_id: 'int32', item_id: 'int32' },
    20011: { hero_id: 'int32', eqm_id: 'int32' },
    20020: { hero_id: 'int32', item_id: 'int32' },
    20021: { hero_id: 'int32', pos: 'int32' },
    20022: { hero_id: 'int32', pos: 'int32' },
    20023: { list: [{ id: 'int32', num: 'int16' }] },
    20040: { hero_id: 'int32', item_id: 'int32' },
    20041: { hero_id: 'int32', pos: 'int32' },
    20042: { hero_id: 'int32', pos: 'int32', up_num: 'int16' },
    20043: { hero_id: 'int32', pos: 'int32' },
    20044: { list: [{ id: 'int32', num: 'int16' }] },
  },
  receive: {},
});
