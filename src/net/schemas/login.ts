import { defineTopic } from '../schema';

/** Login, heartbeat and the server clock. */
export const login = defineTopic({
  send: {
    /** Logs an account in; the reply lists its roles. */
    10000: {
      account: 'string',
      tstamp: 'int32',
      ticket: 'string',
      pf: 'string',
      zoneid: 'int32',
      channel_reg: 'string',
      dispense: 'string',
      device_id: 'string',
      device_type: 'int8',
      sign: 'string',
      cli_ver: 'string',
    },
    /** Creates a role. */
    10004: {
      realm: 'int8',
      career: 'int8',
      sex: 'int8',
      name: 'string',
      reg_pf: 'string',
      zone_id: 'int32',
      sdkuid: 'string',
    },
    /** Enters the game with a role. */
    10006: { rid: 'int64', time: 'int32', ticket: 'string', currentpf: 'string' },
    /** Enters the game again after the connection was lost. */
    10007: { rid: 'int64', time: 'int32', ticket: 'string', currentpf: 'string' },
    /** The heartbeat; the reply brings the server's time. */
    10010: {},
    /** Asks for the server's time and when it opened. */
    10012: {},
  },
  receive: {
    10000: {
      code: 'int8',
      msg: 'string',
      roles: [{ rid: 'int64', name: 'string', career: 'int8', sex: 'int8', lev: 'int32', reg_time: 'int32' }],
      version: 'string',
    },
    10004: {
      code: 'int8',
      id: 'int64',
      msg: 'string',
      name: 'string',
      pf: 'string',
      zone_id: 'int32',
      sex: 'int8',
      lev: 'int16',
      vip_lev: 'int32',
      gold: 'int32',
      time: 'int32',
    },
    10006: { code: 'int8', msg: 'string', timestamp: 'int32', world_lev: 'int16' },
    10007: { code: 'int8', msg: 'string', timestamp: 'int32', world_lev: 'int16' },
    10010: { now: 'int32' },
    10012: { now: 'int32', open_time: 'int32' },
  },
});

/** Messages that neither the client nor the local server uses. */
export const loginUnused = defineTopic({
  send: {
    10002: {},
    10008: { name: 'string' },
    10013: {},
    10014: { platform: 'string' },
  },
  receive: {
    10002: { role_list: [{ role_id: 'int64', role_name: 'string', career: 'int8', sex: 'int8', lev: 'int32' }] },
    10008: { res: 'int8' },
    10014: { version: 'string' },
    10015: { version: 'string', msg: 'string' },
    10098: { number: 'int64' },
    10099: { msq: 'string' },
  },
});
