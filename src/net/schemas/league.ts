import { defineTopic } from '../schema';

/** The cross-server division league. */
export const league = defineTopic({
  send: {
    14301: { sys_type: 'int8' },
    14302: { type: 'int8', is_skip: 'int8', sys_type: 'int8' },
    14303: { sys_type: 'int8' },
    14304: { is_skip: 'int8', sys_type: 'int8' },
    14307: { type: 'int8', sys_type: 'int8' },
    14308: { type: 'int8', id: 'int64', sys_type: 'int8' },
    14312: { level: 'uint8', sys_type: 'int8' },
    14313: { sys_type: 'int8' },
    14314: { sys_type: 'int8' },
    14315: { season_id: 'uint16', sys_type: 'int8' },
    14316: { season_id: 'uint16' },
    14317: { season_id: 'uint16', area_id: 'uint16' },
    14318: { record_id: 'int64' },
    14319: { sys_type: 'int8' },
    14326: {},
  },
  receive: {},
});
