import { defineTopic } from '../schema';
import { amount, contender, loggedFights, team } from './ladders';
import { result } from './shared';

/** A player in the league. `level` is the division. */
const entrant = { ...contender, level: 'uint8' } as const;
/** The fights of a promotion series: 1 won, 0 lost, 2 still to come. */
const series = [{ res: 'int8' }] as const;
const winMark = { win_num: 'int16', is_reward: 'uint8', is_adv_reward: 'uint8' } as const;

const statistics = {
  level: 'uint8',
  max_level: 'uint8',
  point: 'int32',
  max_point: 'int32',
  regular_win: 'int32',
  regular_fail: 'int32',
  king_win: 'int32',
  king_fail: 'int32',
  max_dmg: 'int64',
  max_win_streak: 'int32',
} as const;

/** The cross-server division league. */
export const league = defineTopic({
  send: {
    /** Asks for the state of the league: season, division, tries and rewards. */
    14301: { sys_type: 'int8' },
    /** Searches for an opponent in the league. */
    14302: { type: 'int8', is_skip: 'int8', sys_type: 'int8' },
    /** Asks for the line-ups of a league match. */
    14303: { sys_type: 'int8' },
    /** Chooses whether fights in the league are skipped. */
    14304: { is_skip: 'int8', sys_type: 'int8' },
    /** Asks for the logged matches of the league: the player's own, or the best. */
    14307: { type: 'int8', sys_type: 'int8' },
    /** Asks for the fights of a logged league match. */
    14308: { type: 'int8', id: 'int64', sys_type: 'int8' },
    /** Claims the reward for first reaching a division. */
    14312: { level: 'uint8', sys_type: 'int8' },
    /** Buys one more match in the league. */
    14313: { sys_type: 'int8' },
    /** Asks for the player's statistics over all seasons of the league. */
    14314: { sys_type: 'int8' },
    /** Asks for the player's statistics in one season of the league. */
    14315: { season_id: 'uint16', sys_type: 'int8' },
    /** Asks for the zones of a league season. */
    14316: { season_id: 'uint16' },
    /** Asks for the legends of a zone in a league season. */
    14317: { season_id: 'uint16', area_id: 'uint16' },
    /**
     * Asks for a fight of the match that the player has just played, in the league or the three-team arena. The fight
     * arrives as 14002.
     */
    14318: { record_id: 'int64' },
    /** Begins a league match without waiting for its countdown. */
    14319: { sys_type: 'int8' },
    /** Asks whether the mirror league is open. */
    14326: {},
    /** Asks for the state of the league's reward pass. */
    19158: {},
    /** Claims a reward of the league's pass. */
    19160: { win_num: 'int16' },
  },
  receive: {
    14301: {
      sys_type: 'int8',
      match_status: 'int8',
      level: 'uint8',
      max_level: 'uint8',
      level_exp: 'int32',
      cache_exp: 'int32',
      rank: 'int16',
      season_id: 'uint16',
      season_start_time: 'uint32',
      season_end_time: 'uint32',
      area_id: 'uint16',
      left_count: 'int8',
      free_count: 'int8',
      left_buy_count: 'int8',
      today_buy_count: 'int8',
      adv_res_list: series,
      level_rewards: [{ level: 'uint8' }],
    },
    14302: result,
    14303: {
      sys_type: 'int8',
      type: 'int8',
      field_end_time: 'uint32',
      is_skip: 'int8',
      role_list: [{ ...entrant, ga_list: [{ base_id: 'int32', change_status: 'int8' }], embattle_list: [team] }],
    },
    14304: { ...result, is_skip: 'int8' },
    /** The result of a league match. */
    14306: {
      match_type: 'int8',
      result: 'int8',
      old_level: 'uint8',
      new_level: 'uint8',
      old_exp: 'int32',
      new_exp: 'int32',
      new_cache_exp: 'int32',
      old_point: 'int32',
      new_point: 'int32',
      sys_type: 'int8',
      award: [amount],
      adv_res_list: series,
      record_ids: [{ id: 'int64' }],
    },
    14307: {
      type: 'int8',
      list: [{ id: 'int64', time: 'uint32', role_list: [{ ...entrant, rank: 'int16', result: 'int8' }] }],
    },
    14308: loggedFights,
    /** The search for an opponent in the league has found somebody, or has ended. */
    14309: { sys_type: 'int8', match_status: 'int8' },
    14312: result,
    14313: result,
    14314: statistics,
    14315: { season_id: 'uint16', ...statistics },
    14316: { season_id: 'uint16', max_area_id: 'uint16' },
    14317: { season_id: 'uint16', area_id: 'uint16', rank_list: [entrant] },
    14318: { ...result, record_id: 'int64' },
    14319: result,
    14326: { status: 'int8', end_time: 'uint32' },
    19158: {
      id: 'int32',
      end_time: 'uint32',
      status: 'uint8',
      win_num: 'int16',
      is_adv: 'uint8',
      win_num_award: [winMark],
    },
    /** The list of rewards that the player has claimed from the league's pass has changed. */
    19159: { lev_award: [winMark] },
    19160: result,
    /** The player has reached the level at which the league's pass opens. A red dot then shows. */
    19161: result,
  },
});
