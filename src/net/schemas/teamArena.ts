import { defineTopic } from '../schema';
import { amount, contender, duelists, heroCell, loggedFights, pointChanges } from './ladders';
import { look, place, result } from './shared';

const opponent = { ...contender, index: 'int8', is_robot: 'int8', point: 'int32' } as const;
const postedTeam = { fc: 'uint32', type: 'int8', is_hide: 'int8', s_hero_list: [heroCell] } as const;

/** The three-team arena. */
export const teamArena = defineTopic({
  send: {
    /** Asks for the state of the three-team arena: opponents, points and chests. */
    31801: {},
    /** Fights an opponent of the three-team arena. */
    31802: { order: 'int8', id: 'int64' },
    /** Asks for other opponents in the three-team arena. They arrive as 31805. */
    31804: {},
    /** Claims the three-team arena's chest for `num` challenges. */
    31806: { num: 'int16' },
    /** Tells the server that the player has read the log of the three-team arena. */
    31808: {},
    /** Asks for the log of the three-team arena. */
    31809: {},
    /** Asks for the fights of a logged challenge. */
    31810: { id: 'int64' },
    /** Asks for the top three of the three-team arena. */
    31811: {},
    /** Worships one of the top three of the three-team arena. */
    31812: { rank: 'int16', id: 'int64' },
    /** Asks for the ranking of the three-team arena. */
    31813: {},
    /** Asks for the player's saved teams, either for attack or for defence. */
    31814: { type: 'int8' },
    /** Saves the player's teams for attack or for defence, and which of them are hidden. */
    31815: { type: 'int8', list: [{ type: 'int8', pos_list: [place], is_hide: 'int8' }] },
    /** Swaps two of the player's teams in the three-team arena. */
    31817: { type1: 'int8', type2: 'int8' },
    /** Asks for the teams that would meet in a challenge. */
    31819: { order: 'int8', id: 'int64' },
    /** Asks for the player's teams as other players see them. */
    31820: { type: 'int8' },
  },
  receive: {
    31801: {
      log_read_st: 'int8',
      point: 'int32',
      history_top_pos: 'int16',
      my_rank_lev: 'int16',
      status: 'int8',
      open_time: 'uint32',
      end_time: 'uint32',
      total_num: 'int16',
      target_awards: [{ num: 'int16', status: 'int8' }],
      enemy_list: [opponent],
    },
    31802: result,
    /** The result of a challenge in the three-team arena. */
    31803: {
      ...duelists,
      ...pointChanges,
      award: [amount],
      combat_list: [
        {
          result: 'int8',
          record_id: 'int64',
          index: 'int8',
          fighter_list: [{ group_1: 'int8', name_1: 'string', hero_list_1: [heroCell] }],
        },
      ],
      all_result: 'int8',
    },
    31804: result,
    /** The new opponents that 31804 has asked for. */
    31805: { enemy_list: [opponent] },
    31806: { ...result, num: 'int16', status: 'int8' },
    /** Somebody has attacked the player in the three-team arena. */
    31807: result,
    31809: {
      list: [
        {
          time: 'uint32',
          id: 'int64',
          result: 'int8',
          role_list: [{ ...contender, point: 'int32', result: 'int8', change_point: 'int16' }],
        },
      ],
    },
    31810: loggedFights,
    31811: { top_rank_list: [{ ...contender, index: 'int8', rank: 'int16', thumb_num: 'int32', is_thumb: 'int8' }] },
    31812: { ...result, rank: 'int16' },
    31813: {
      ...result,
      my_rank: 'int16',
      my_max_rank: 'int16',
      my_fc: 'uint32',
      my_name: 'string',
      my_point: 'int32',
      my_lev: 'int16',
      my_looks: [look],
      rank_list: [{ ...contender, rank: 'int16', point: 'int32' }],
    },
    31814: { list: [{ type: 'int8', pos_list: [place] }] },
    31815: { ...result, type: 'int8' },
    /** The number of today's challenges has changed. */
    31816: { total_num: 'int16' },
    31817: result,
    31819: {
      id: 'int64',
      order: 'int8',
      combat_list: [{ ...contender, role_id: 'int64', is_atk: 'int8', point: 'int32', embattle_list: [postedTeam] }],
    },
    31820: { type: 'int8', embattle_list: [postedTeam] },
    /** The player's points and rank have changed. */
    31821: { point: 'int32', my_rank_lev: 'int16' },
  },
});
