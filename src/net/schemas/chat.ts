import { defineTopic } from '../schema';
import { bagItem, exAttr, look, origin, result, signedResult } from './shared';

/** A line of a chat channel, with its speaker. */
const line = {
  ...origin,
  name: 'string',
  sex: 'uint8',
  classes: 'uint8',
  lev: 'uint16',
  msg: 'string',
  guild_name: 'string',
  vip_lev: 'int8',
  looks: [look],
  city: 'string',
} as const;

/** A whisper: a line for a single player, `t_id`. */
const whisper = {
  t_id: 'int64',
  t_platform: 'string',
  t_zone_id: 'uint32',
  rid: 'int64',
  ...origin,
  name: 'string',
  face: 'uint32',
  sex: 'uint8',
  lev: 'uint16',
  classes: 'uint8',
  guild: 'string',
  msg: 'string',
  looks: [look],
} as const;

/** A red packet. `mark` is its sender's greeting. */
const packet = { id: 'int64', type: 'int8', send_id: 'int64', send_name: 'string', mark: 'string' } as const;

/** What one player has grabbed from a red packet: `cash` of the currency `item_bid`. */
const grab = {
  role_id: 'int64',
  name: 'string',
  item_bid: 'int32',
  cash: 'uint32',
  get_time: 'uint32',
  looks: [look],
} as const;

/** Chat and red packets. */
export const chat = defineTopic({
  send: {
    /** Writes a line in a chat channel, for everybody in it to read. */
    10400: { channel: 'uint8', msg: 'string' },
    /** Sends a whisper. */
    10402: { id: 'int64', ...origin, msg: 'string' },
    /** Shares one of the player's heroes in the chat. */
    10411: { hero_id: 'uint32', sign: 'int8' },
    /** Asks for the latest lines of all channels, and for the whispers. */
    10413: {},
    /** Ends the private chat with a role. */
    10414: { rid: 'int64', channel: 'uint8' },
    /** Asks for the worn items that the player can show in the chat. */
    10415: {},
    /**
     * Stores an item that the player wants to show in the chat. The reply contains the number by which others can ask
     * for it.
     */
    10416: { hero_id: 'uint32', group: 'uint8', id: 'int32' },
    /** Asks for an item that somebody has shown in the chat. */
    10417: { ...origin, query_id: 'uint32' },
    /** Asks for what a role has said lately, to report that role. */
    10418: { id: 'int64' },
    /** Asks what is left in a red packet, and who has grabbed how much. */
    31700: { id: 'int64' },
    /** Asks for the red packets, and how many can still be grabbed. */
    31701: {},
    /** Grabs a red packet. */
    31702: { id: 'int64', type: 'int8' },
    /** Sends a red packet from the bag. */
    31704: { item_id: 'int32', mark: 'string' },
    /** Asks who had the most luck with red packets. */
    31705: {},
  },
  receive: {
    10400: { channel: 'uint8', rid: 'int64', ...line },
    10402: whisper,
    /** A notice, for the notice bar or the chat. */
    10410: { type: 'uint8', msg: 'string', limit: [{ type: 'uint8', value: 'uint32' }] },
    10411: { ...result, hero_id: 'uint32', id: 'uint32', sign: 'int8' },
    /** Everything that a role has said disappears from the chat. */
    10412: { rid: 'int64' },
    10413: {
      arr1: [{ channel: 'uint8', rid: 'int64', sendtime: 'uint32', ...line }],
      arr2: [{ sendtime: 'uint32', ...whisper, is_offline: 'int8' }],
    },
    10415: { eqm_list: [{ hero_id: 'int32', base_id: 'int32', group: 'uint8', id: 'int32', exattr: [exAttr] }] },
    10416: { ...result, base_id: 'int32', ...origin, id: 'int32', cache_id: 'uint32' },
    10417: { ...signedResult, group: 'uint8', id: 'int32', base_id: 'int32', exattr: [exAttr] },
    10418: { id: 'int64', chat_log_list: [{ channel: 'int8', content: 'string' }] },
    /** Why a chat request was refused. */
    10499: { code: 'int32' },
    31700: {
      ...packet,
      looks: [look],
      total_num: 'uint16',
      left_num: 'uint16',
      get_list: [{ ...grab, item_type: 'uint8' }],
    },
    31701: {
      remain_num_list: [{ item_type: 'uint8', remain_num: 'uint8' }],
      list: [{ ...packet, status: 'uint8', item_type: 'uint8' }],
    },
    31702: { ...result, id: 'int64' },
    31704: result,
    31705: { luck_list: [{ ...grab, role_lev: 'uint16' }] },
  },
});

/** Messages that neither the client nor the local server uses. */
export const chatUnused = defineTopic({
  send: {
    10403: { channel: 'uint8', voice: 'byte', time: 'uint8', text: 'string', id: 'uint32' },
    10404: { ...origin, id: 'uint32' },
    10405: {},
    10406: { type: 'uint8', base_id: 'uint32' },
    10407: { ...origin, query_id: 'uint32' },
    10409: { ...origin, query_id: 'uint32' },
    31703: {},
  },
  receive: {
    10403: {
      channel: 'uint8',
      rid: 'int64',
      ...origin,
      name: 'string',
      sex: 'uint8',
      classes: 'uint8',
      lev: 'uint16',
      special: [{ type: 'uint8', val: 'uint32' }],
      id: 'uint32',
      time: 'uint8',
      text: 'string',
    },
    10404: { ...origin, id: 'uint32', chat_voice: [{ voice: 'byte' }] },
    10405: { ...origin, id: 'uint32' },
    10406: { flag: 'uint8', type: 'uint8', base_id: 'uint32', id: 'uint32' },
    10407: { ...origin, query_id: 'uint32', item: [bagItem] },
    10409: { ...origin, query_id: 'uint32', item: [bagItem] },
  },
});
