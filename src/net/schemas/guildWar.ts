import { defineTopic } from '../schema';
import { place } from './shared';

/** The guild war. */
export const guildWar = defineTopic({
  send: {
    18101: {},
    18102: {},
    18103: {},
    18104: { line_id: 'uint8' },
    18105: {},
    18106: {},
    18107: {},
    18110: {},
    18111: { list: [{ type: 'int8', pos_list: [place], line_id: 'uint8' }] },
    18112: { role_id: 'int64', type: 'uint8', old_line_id: 'uint8', new_line_id: 'uint16' },
    18115: {},
    18116: { id: 'int8' },
    18118: { id: 'int64' },
    18119: {},
    18120: {},
    18121: { board: 'string' },
    18125: {},
    18126: {},
    18127: { city_id: 'int8' },
    18128: { city_id: 'int8' },
    18129: {},
    18130: {},
    18131: {},
    18132: { pos: 'int16' },
    18133: { city_id: 'int8' },
    18134: {},
    18135: {},
  },
  receive: {},
});
