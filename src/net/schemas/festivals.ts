import { defineTopic } from '../schema';
import { activityHeader, goods, look, result } from './shared';

const task = { id: 'int32', value: 'int32', target_value: 'int32', status: 'int8' } as const;

const stages = { cur_stage: 'int32', stage_list: [{ stage: 'int32', status: 'int8', items: [goods] }] } as const;

const kitDraws = {
  left_free_times: 'int8',
  next_free_time: 'uint32',
  left_red_times: 'int16',
  left_orange_times: 'int16',
  item_list: [{ base_id: 'int32', num: 'uint32' }],
  ...stages,
} as const;

const sale = { ...result, shop_id: 'int32', num: 'int32' } as const;

const beast = {
  beast_lev: 'int32',
  beast_exp: 'int32',
  buy_list: [{ lev: 'int32', treasure_status: 'int8' }],
} as const;
const devotions = { devote_silver_num: 'int32', devote_copper_num: 'int32' } as const;
const bagTimes = { gift_next_time: 'uint32', gift_end_time: 'uint32' } as const;

const ranked = { rank: 'int32', name: 'string', zone_id: 'int32', score: 'int64' } as const;
const playerRanks = {
  my_rank: 'int32',
  my_score: 'int64',
  rank_list: [{ ...ranked, role_id: 'int64', lev: 'int16', looks: [look] }],
} as const;

/** The festival hubs' own activities, the luck beast and the year beast. */
export const festivals = defineTopic({
  send: {
    /** Asks for the state of the kit draw, in which the player draws silk bags. */
    19055: { activity_id: 'int32' },
    /** Draws silk bags in the kit draw. */
    19056: { times: 'uint8' },
    /** Claims a stage reward of the kit draw. */
    19057: { stage: 'int32' },
    /** Asks what the player has bought in the kit draw's shop. */
    19058: {},
    /** Buys goods in the kit draw's shop. */
    19059: { shop_id: 'int32', num: 'int32' },
    /** Asks for the luck beast, and for what the guild and the player have offered to it. */
    19060: {},
    /** Makes an offering to the luck beast. */
    19062: { type: 'int8', num: 'int8' },
    /** Asks for the lucky bag. */
    19063: {},
    /** Grabs the lucky bag. */
    19064: {},
    /** Claims the reward for a level of the luck beast. */
    19065: { lev: 'int32' },
    /** Asks for the goods in the luck beast's shop. */
    19066: { activity_id: 'int32' },
    /** Buys goods in the luck beast's shop. */
    19067: { shop_id: 'int32', num: 'int32' },
    /** Asks for the state of a festival's daily sign-in. */
    19145: { activity_id: 'int32' },
    /** Claims the reward for a day of a festival's sign-in. */
    19146: { day: 'int8' },
    /** Asks for a festival's tasks. */
    19155: { activity_id: 'int32' },
    /** Claims the reward for a task of a festival. */
    19156: { id: 'int32' },
    /** Asks for the top three of each ranking by offerings to the luck beast. */
    19175: {},
    /** Asks for a ranking of players by their offerings to the luck beast. */
    19176: { rank_type: 'int8' },
    /** Asks for the ranking of guilds by their offerings to the luck beast. */
    19177: { rank_type: 'int8' },
    /** Asks for the state of the year beast: the score, the tries and the buffs. */
    19201: {},
    /** Puts a buff into its slot for the fight with the year beast, or takes it out. */
    19202: { opera_type: 'int8', buff_id: 'int32' },
    /** Attacks the year beast. */
    19203: { buff_list: [{ id: 'int32' }] },
    /** Claims the next box of the year beast. */
    19205: {},
    /** Asks for the ranking of the year beast's hunters. */
    19206: {},
    /** Asks for the player's rank among the year beast's hunters, for the list of rank rewards. */
    19207: {},
    /** Buys a try at the year beast. */
    19208: {},
    /** Asks for a festival's target rewards. */
    19425: {},
    /** Claims a target reward of a festival. */
    19426: { id: 'int8' },
  },
  receive: {
    19055: { ...activityHeader, ...kitDraws, record_id: 'int64' },
    19056: { ...result, ...kitDraws },
    19057: { ...result, ...stages },
    19058: { buy_list: [{ shop_id: 'int32', num: 'int32' }] },
    19059: sale,
    19145: { ...activityHeader, day: 'int8', list: [{ day: 'int8', status: 'int8', items: [goods] }] },
    19146: { ...result, day: 'int8' },
    19155: { ...activityHeader, list: [{ ...task, end_time: 'uint32' }] },
    19156: { ...result, id: 'int32' },
    /** Tasks of a festival have progressed. */
    19157: { list: [task] },
    19425: {
      ...activityHeader,
      list: [
        {
          id: 'int8',
          desc: 'string',
          finish_times: 'int32',
          all_times: 'int32',
          had_reward_times: 'int8',
          items: [goods],
        },
      ],
    },
    19426: result,
    19060: {
      activity_id: 'int32',
      activity_status: 'int8',
      unique_id: 'int32',
      end_time: 'uint32',
      join_flag: 'int8',
      ...beast,
      ...devotions,
    },
    /** The luck beast has grown. */
    19061: beast,
    19062: { ...result, type: 'int8', score: 'int32', ...devotions },
    19063: { gift_status: 'int8', ...bagTimes },
    19064: { ...result, ...bagTimes },
    19065: { ...result, lev: 'int32' },
    19066: { id: 'int32', end_time: 'uint32', shop_list: [{ shop_id: 'int32', buy_num: 'int32' }] },
    19067: sale,
    19175: {
      kf_statues: 'int8',
      rank_list: [{ rank_type: 'int8', my_rank: 'int32', my_value: 'int64', rank_data: [ranked] }],
    },
    19176: playerRanks,
    19177: {
      my_guild_rank: 'int32',
      my_guild_score: 'int64',
      guild_list: [
        {
          rank: 'int32',
          role_id: 'int64',
          zone_id: 'int32',
          guild_name: 'string',
          guild_lev: 'int16',
          leader_name: 'string',
          member_num: 'int16',
          all_member_num: 'int16',
          guild_score: 'int64',
          leader_looks: [look],
        },
      ],
    },
    19201: {
      ...result,
      unique_id: 'int32',
      activity_status: 'int8',
      end_time: 'uint32',
      close_time: 'uint32',
      score: 'int32',
      difficulty_lev: 'int16',
      remain_enter_num: 'int16',
      remain_buy_num: 'int16',
      box_type: 'int16',
      buff_list: [{ id: 'int32' }],
    },
    19202: result,
    19203: result,
    /** The result of the fight with the year beast. */
    19204: {
      ...result,
      is_win: 'int8',
      difficulty_lev: 'int16',
      add_lev: 'int16',
      add_score: 'int32',
      unlock_buff_list: [{ id: 'int32' }],
    },
    19205: result,
    19206: { ...result, ...playerRanks },
    19207: { ...result, my_rank: 'int32' },
    19208: result,
  },
});
