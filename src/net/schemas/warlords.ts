import { defineTopic } from '../schema';
import { look, place, result } from './shared';

const player = { name: 'string', zone_id: 'uint32', lev: 'uint16', looks: [look] } as const;

const hero = {
  id: 'int32',
  base_id: 'int32',
  lev: 'int16',
  star: 'uint8',
  skin_id: 'int8',
  wake_lev: 'uint8',
} as const;

/** One side of a match, or of one game in it. `win` is how many games the side has won in the match. */
const side = {
  role_id: 'int64',
  ...player,
  fc: 'uint32',
  result: 'uint8',
  win: 'uint8',
  pos_list: [place],
  hero_list: [hero],
} as const;

const start = { start_time: 'uint32' } as const;

const state = {
  status: 'uint8',
  stage: 'uint8',
  trial_loop: 'uint8',
  battle_status: 'uint8',
  battle_loop: 'uint8',
  battle_status_end_time: 'uint32',
  /** `start_time` is when the latest tournament began, and `end_time` when the next one begins. */
  ...start,
  end_time: 'uint32',
} as const;

const ownMatch = { is_join: 'uint8', record_id: 'int64', list: [side] } as const;
const guess = { record_id: 'int64', guess_tar_id: 'int64', guess_coin: 'uint32', list: [side] } as const;

const seat = { stage: 'uint8', zone: 'uint8', zone_s: 'uint8', group: 'uint8', c_group: 'uint8' } as const;
const bracket = { list: [{ id: 'int64', ...player, ...seat, result: 'uint8', win: 'uint8' }] } as const;
const bet = { ...result, id: 'int64', guess_coin: 'uint32' } as const;

const topList = {
  rank: 'uint16',
  max_rank: 'uint16',
  /** How often the player has been worshipped. */
  worship: 'uint32',
  is_recent_record: 'uint8',
  top_list: [{ pos: 'uint8', role_id: 'int64', ...player, worship: 'uint32', is_worship: 'uint8' }],
} as const;

const worship = { ...result, pos: 'int8' } as const;
const games = { his_list: [{ loop: 'uint8', record_id: 'int64', role_list: [side] }] } as const;
const latest = { rank: 'uint16', join: 'uint8', win: 'uint8' } as const;
const ended = { top_list: [{ pos: 'uint8', role_id: 'int64', ...player }] } as const;

// biome-ignore format: a line for each side
const pastBet = {
  id1: 'int64', zone_id1: 'uint32', name1: 'string', looks1: [look], guess_coin1: 'uint32', res1: 'uint8',
  id2: 'int64', zone_id2: 'uint32', name2: 'string', looks2: [look], guess_coin2: 'uint32', res2: 'uint8',
  old_coin: 'uint32', new_coin: 'uint32', result: 'uint8', time: 'uint32',
} as const;

/** The warlords tournaments. */
export const warlords = defineTopic({
  send: {
    /** Asks for the stage and hours of the local tournament. */
    14241: {},
    /** Asks for the player's match in the local tournament. */
    14242: {},
    /** Asks for the local match on which the player can bet. */
    14243: {},
    /** Asks for the bracket of the local tournament. */
    14244: {},
    /** Bets on a fighter of the local tournament. */
    14245: { id: 'int64', num: 'int32' },
    /** Asks for the top places of the local tournament. */
    14246: {},
    /** Worships one of the top places of the local tournament. */
    14247: { pos: 'int8' },
    /** Asks for the games of a local match. */
    14248: { stage: 'int8', role_id: 'int64' },
    /** Asks for the player's result in the last local tournament. */
    14249: {},
    /** Changes the order of the player's heroes in the local tournament. */
    14253: { list: [place] },
    /** Asks for the player's bets on the local tournament. */
    14254: {},
    /** Asks for the stage and hours of the cross-server tournament. */
    14271: {},
    /** Asks for the player's match in the cross-server tournament. */
    14272: {},
    /** Asks for the cross-server match on which the player can bet. */
    14273: {},
    /** Asks for the bracket of the cross-server tournament. */
    14274: {},
    /** Bets on a fighter of the cross-server tournament. */
    14275: { id: 'int64', num: 'int32' },
    /** Asks for the top places of the cross-server tournament. */
    14276: {},
    /** Worships one of the top places of the cross-server tournament. */
    14277: { pos: 'int8' },
    /** Asks for the games of a cross-server match. */
    14278: { stage: 'int8', role_id: 'int64' },
    /** Asks for the player's result in the last cross-server tournament. */
    14279: {},
    /** The cross-server tournament has ended, with these top three. Only the server sends this. */
    14281: {},
    /** Changes the order of the player's heroes in the cross-server tournament. */
    14283: { list: [place] },
    /** Asks for the ranking of the last cross-server tournament. */
    14288: {},
    /** Asks to play a stored fight of the cross-server tournament. */
    14292: { record_id: 'int64' },
    /** Asks for the player's bets on the cross-server tournament. */
    14294: {},
  },
  receive: {
    /** The local tournament has begun. */
    14240: start,
    14241: state,
    14242: ownMatch,
    14243: guess,
    14244: bracket,
    14245: bet,
    14246: topList,
    14247: worship,
    14248: games,
    14249: latest,
    /** The players in the local match to bet on have changed. */
    14250: { list: [side] },
    /** The local tournament has ended, with these top three. */
    14251: ended,
    /** The player's coins for bets on the local tournament have changed. */
    14252: { coin: 'uint32' },
    14253: { msg: 'string' },
    14254: { list: [pastBet] },
    /** The cross-server tournament has begun. */
    14270: start,
    14271: state,
    14272: ownMatch,
    14273: guess,
    14274: bracket,
    14275: bet,
    14276: topList,
    14277: worship,
    14278: games,
    14279: latest,
    /** The players in the cross-server match to bet on have changed. */
    14280: { list: [side] },
    14281: ended,
    /** The player's coins for bets on the cross-server tournament have changed. */
    14282: { coin: 'uint32' },
    14283: { msg: 'string' },
    14288: { list: [{ pos: 'uint16', role_id: 'int64', ...player, point: 'uint32', fc: 'uint32' }] },
    14292: result,
    14294: { list: [pastBet] },
  },
});

/** Messages that neither the client nor the local server uses. */
export const warlordsUnused = defineTopic({
  send: {
    14285: {},
    14286: {},
    14287: {},
    14289: { role_id: 'int64' },
    14290: { zone_aid: 'int32' },
    14291: { zone_aid: 'int32' },
    14293: {},
  },
  receive: {},
});
