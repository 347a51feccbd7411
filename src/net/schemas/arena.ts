import { defineTopic } from '../schema';
import { amount, contender, duelists, pointChanges } from './ladders';
import { hero, look, place, result } from './shared';

const opponent = { ...contender, order: 'int8', point: 'int32' } as const;
const challenger = { ...contender, index: 'int64', rank: 'int16', is_robot: 'int8' } as const;

/** The local arena and the cross-server ring. */
export const arena = defineTopic({
  send: {
    /** Asks for the state of the local arena: opponents, points, chests and log. */
    14201: {},
    /** Fights an opponent of the local arena. */
    14202: { order: 'int8', id: 'int64' },
    /** Asks for other opponents in the arena. They arrive as 14204. */
    14203: {},
    /** Claims the local arena's chest for `num` challenges. */
    14205: { num: 'int16' },
    /** Tells the server that the player has read the arena's log. */
    14208: {},
    /** Asks for the state of the cross-server ring: the player's rank and tries. */
    14211: {},
    /** Fights a challenger in the cross-server ring. */
    14212: { index: 'int64', id: 'int64' },
    /** Asks for other challengers in the cross-server ring. They arrive as 14214. */
    14213: {},
    /** Asks for the ranking of the cross-server ring. */
    14215: {},
    /** Asks for the top three of the cross-server ring. */
    14216: {},
    /** Asks for the fight records of the cross-server ring: the player's own, or the best. */
    14217: { type: 'int8' },
    /** Likes one of the top three of the cross-server ring. */
    14218: { index: 'int64', rank: 'int16', id: 'int64' },
    /** Asks for the line-up of a challenger in the cross-server ring. */
    14220: { id: 'int64' },
    /** Buys a try at the cross-server ring. */
    14221: {},
    /** Uses up all the remaining tries at the cross-server ring at once. */
    14222: {},
    /** Tells the server that the player has read the records of the cross-server ring. */
    14224: {},
  },
  receive: {
    14201: {
      enemy_list: [opponent],
      total_count: 'int16',
      point: 'int32',
      pos: 'int16',
      end_time: 'uint32',
      target_awards: [{ num: 'int16', status: 'int8' }],
      log_list: [{ record_id: 'int64', time: 'uint32', result: 'int8', ...duelists, ...pointChanges }],
      free_count: 'int8',
      log_read_st: 'int8',
    },
    14202: result,
    /** The new opponents that 14203 has asked for. */
    14204: { enemy_list: [opponent] },
    14205: { ...result, num: 'int16', status: 'int8' },
    /** The result of a challenge in the local arena. */
    14206: { ...duelists, ...pointChanges, award: [amount] },
    /** Somebody has attacked the player in the local arena. */
    14207: result,
    14211: {
      ...result,
      my_rank_lev: 'int16',
      remain_count: 'int16',
      remain_buy_count: 'int16',
      next_time: 'uint32',
      end_time: 'uint32',
      can_challenge: 'int8',
    },
    14212: result,
    14213: result,
    /** The new challengers that 14213 has asked for. */
    14214: { ...result, enemy_list: [challenger] },
    14215: {
      ...result,
      my_rank: 'int16',
      my_max_rank: 'int16',
      my_fc: 'uint32',
      my_name: 'string',
      my_guild_name: 'string',
      my_lev: 'int16',
      my_looks: [look],
      rank_list: [challenger],
    },
    14216: { ...result, top_rank_list: [{ ...challenger, thumb_num: 'int32', is_thumb: 'int8' }] },
    14217: {
      ...result,
      type: 'int8',
      my_list: [
        {
          record_id: 'int64',
          time: 'uint32',
          is_atk_win: 'int8',
          atk_name: 'string',
          atk_rank: 'int16',
          atk_zone_id: 'int32',
          atk_id: 'int64',
          atk_looks: [look],
          def_name: 'string',
          def_rank: 'int16',
          def_zone_id: 'int32',
          def_id: 'int64',
          def_looks: [look],
        },
      ],
    },
    14218: { ...result, rank: 'int16' },
    /** The result of a fight in the cross-server ring. */
    14219: {
      ...result,
      ...duelists,
      s_rank: 'int16',
      s_rank_change: 'int16',
      t_rank: 'int16',
      t_rank_change: 'int16',
      award: [amount],
    },
    14220: {
      ...result,
      rid: 'int64',
      zone_id: 'int32',
      name: 'string',
      lev: 'int16',
      fc: 'uint32',
      guild_name: 'string',
      looks: [look],
      pos_list: [place],
      hero_list: [hero],
      rank: 'int16',
      is_robot: 'int8',
      guild_skill_list: [{ career: 'int8', lev: 'int16' }],
      ga_list: [{ base_id: 'int32', lev: 'int16', star: 'int8' }],
    },
    14221: result,
    14222: result,
    /** Somebody has attacked the player in the cross-server ring. */
    14223: result,
    /** The player's rank or challengers in the cross-server ring have changed. */
    14225: result,
  },
});
