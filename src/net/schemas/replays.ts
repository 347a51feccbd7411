import { defineTopic } from '../schema';
import { result } from './shared';

const fighter = {
  role_id_1: 'int64',
  name_1: 'string',
  zone_id_1: 'uint32',
  lev_1: 'uint16',
  fc_1: 'uint32',
  /** The fighter's rank, or 0 without one. For a warlords tournament, the round. */
  rank_1: 'uint32',
  /** The fighter's division in the league. */
  dan: 'uint16',
  hero_list_1: [{ pos: 'uint8', base_id: 'int32', star: 'uint8', lev: 'int16', wake_lev: 'uint8' }],
  ga_list_1: [{ pos: 'uint8', base_id: 'int32', change_status: 'uint8' }],
} as const;

const listedFight = {
  record_id: 'int64',
  /** The category of the fight: an `EMchType`. */
  type: 'uint8',
  /** For a league match, 1 means the regular season. */
  combat_type: 'uint8',
  time: 'uint32',
  round_now: 'uint8',
  max_round: 'uint8',
  /** Which fighter won, 1 or 2. */
  result: 'uint8',
  play_num: 'uint32',
  share_num: 'uint32',
  like_num: 'uint32',
  had_liked: 'uint8',
  had_stored: 'uint8',
  fighter_list: [fighter],
} as const;

/** The reply to a request about a recorded fight. `id` is the list in which the fight was shown. */
const aboutRecord = { ...result, id: 'int16', record_id: 'int64' } as const;

/** The replay hall. */
export const replays = defineTopic({
  send: {
    /** Asks for one of the lists of fights in the replay hall. */
    14040: { id: 'int16' },
    /** Likes a recorded fight. */
    14041: { id: 'int16', record_id: 'int64' },
    /** Puts a recorded fight on the player's own list, or takes it off. */
    14042: { id: 'int16', type: 'int8', record_id: 'int64' },
    /** Shares a recorded fight. */
    14043: { id: 'int16', record_id: 'int64' },
    /** Asks for a fight of the replay hall. It arrives as 14002. */
    14044: { id: 'int16', record_id: 'int64' },
    /** Asks to play the recorded fight to which a chat line links. */
    14045: { record_id: 'int64' },
    /** Asks how many likes the player has left today. */
    14046: {},
  },
  receive: {
    14040: { ...result, id: 'int16', record_list: [listedFight] },
    14041: { ...aboutRecord, new_like_num: 'uint32' },
    14042: { ...aboutRecord, type: 'int8' },
    14043: { ...aboutRecord, share_num: 'uint32' },
    /** `share_num` is how often the fight has been played. */
    14044: { ...aboutRecord, share_num: 'uint32' },
    /** `like_num` is how many likes the player has left today. */
    14046: { ...result, like_num: 'uint8' },
  },
});
