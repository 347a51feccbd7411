import { defineTopic } from '../schema';

/** Messages that neither the client nor the local server uses. */
export const teamsUnused = defineTopic({
  send: {
    15401: {},
    15402: { target: 'int16', min_lv: 'int16', max_lv: 'int16' },
    15403: { role_id: 'int64' },
    15404: { team_id: 'int32', rid: 'int64', res: 'int8' },
    15406: { team_id: 'int32' },
    15407: { role_id: 'int64', res: 'int8' },
    15408: {},
    15409: { role_id: 'int64' },
    15410: { role_id: 'int64' },
    15412: {},
    15414: {},
    15415: { type: 'int8' },
    15416: {},
    15417: { role_id: 'int64' },
    15418: { role_id: 'int64', type: 'int8' },
    15419: { target: 'int16', min_lv: 'int16', max_lv: 'int16' },
    15420: { target: 'int16' },
    15421: {},
    15422: {},
    15426: { status: 'int8' },
    15430: { target: 'int8' },
    15431: {},
    15432: {},
  },
  receive: {},
});
