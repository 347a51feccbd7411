import { defineTopic } from '../schema';
import { look, origin, result } from './shared';

const details = {
  name: 'string',
  online: 'uint8',
  sex: 'uint8',
  classes: 'uint8',
  lev: 'uint16',
  fc: 'uint32',
  total_fc: 'uint32',
  face: 'uint32',
  glamor: 'uint32',
  signature: 'string',
  city: 'string',
  online_time: 'uint32',
  guild: 'string',
  looks: [look],
  offline_push: 'uint8',
  tx_figure: 'uint32',
} as const;

const friend = {
  id: 'int64',
  ...origin,
  type: 'uint8',
  intimacy: 'uint32',
  ...details,
  energy_give_status: 'uint8',
  energy_accept_status: 'uint8',
} as const;

const applicant = {
  id: 'int64',
  ...origin,
  name: 'string',
  sex: 'uint8',
  classes: 'uint8',
  lev: 'uint16',
  fc: 'uint32',
  total_fc: 'uint32',
  face: 'uint32',
  tx_figure: 'uint32',
  online: 'uint8',
  online_time: 'uint32',
  guild: 'string',
  looks: [look],
} as const;

/** Friends, the black list and sparring. */
export const friends = defineTopic({
  send: {
    /** Asks for the player's signature and followers. */
    11800: {},
    /** Asks for the friends and the black list. */
    11801: {},
    /** Friends have been added, changed or removed. Only the server sends this. */
    11802: {},
    /** Changes the signature. */
    11803: { signature: 'string' },
    /** Asks a role to become a friend. */
    11804: { id: 'int64', ...origin },
    /** Accepts or refuses a friend request. */
    11805: { flag: 'uint8', name: 'string', id: 'int64', ...origin },
    /** Puts a role on the black list. */
    11806: { id: 'int64', ...origin },
    /** Ends a friendship, or takes a role off the black list. */
    11807: { id: 'int64', ...origin },
    /** Searches for a role by its name. */
    11808: { name: 'string' },
    /** Somebody wants to become a friend. Only the server sends this. */
    11809: {},
    /** Asks for roles that might become friends. */
    11810: { type: 'int8' },
    /** Asks for the friend requests that the player has received. */
    11811: {},
    /** Gives friends the day's gift. */
    11812: { ids: [{ id: 'int64' }] },
    /** Takes the gifts of friends. */
    11813: { ids: [{ id: 'int64' }] },
    /** Fights a friendly match against a role. */
    14030: { id: 'int64' },
  },
  receive: {
    11800: { signature: 'string', fans: 'uint16', glamor: 'uint32', offline_push: 'uint8', max_num: 'uint16' },
    11801: { list: [friend], energy_give_count: 'uint8', energy_accept_count: 'uint8' },
    11802: { type: 'uint8', attrs: [friend] },
    11803: { result: 'uint8', msg: 'string' },
    11804: { res: 'uint8', code: 'int32', id: 'int64' },
    11805: {},
    11806: { flag: 'uint8' },
    11807: { flag: 'uint8', msg: 'string' },
    11808: {
      id: 'int64',
      ...origin,
      name: 'string',
      sex: 'uint8',
      classes: 'uint8',
      lev: 'uint16',
      fc: 'uint32',
      guild: 'string',
      online: 'uint8',
      looks: [look],
    },
    11809: applicant,
    11810: {
      type: 'int8',
      attrs: [{ id: 'int64', ...origin, ...details }],
    },
    11811: { friend_request: [applicant] },
    11812: { res: 'int8', code: 'int32', ids: [{ id: 'int64' }], energy_give_count: 'uint8' },
    11813: { res: 'int8', code: 'int32', ids: [{ id: 'int64' }], energy_accept_count: 'uint8' },
    /** A friend has given a gift. */
    11814: { id: 'int64' },
    /** Why a request about friends was refused. */
    11899: { code: 'int32' },
    14030: { ...result, record_id: 'int64' },
  },
});
