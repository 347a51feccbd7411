import { defineTopic } from '../schema';
import { activityHeader, goods, hero, levelledPass, look, passMark, passTask, place, result } from './shared';

const city = {
  city_id: 'int16',
  realm: 'uint8',
  war_rest_time: 'uint32',
  is_flag: 'uint8',
  role_num: 'uint16',
  city_status_lists: [{ city_status: 'uint8' }],
} as const;

const leader = { is_leader: 'uint8', leader_name: 'string', leader_zid: 'int16' } as const;
const threshold = { min_lev: 'int16', min_fc: 'int64' } as const;
const named = { zone_id: 'int16', name: 'string', realm: 'uint8' } as const;
const ownName = { my_zone_id: 'int16', my_name: 'string' } as const;
const ownRank = { my_rank: 'uint16', my_realm: 'uint8' } as const;
const ownDamage = { city_id: 'int16', ...ownRank, my_dmg: 'int64', my_role_num: 'uint16' } as const;

/** A fight of the siege. `is_win` is 1 for the winner, -1 for the loser and 0 until the fight is decided. */
const fight = { id: 'int64', role_list: [{ ...named, looks: [look], is_win: 'int8' }] } as const;

const lineUp = {
  hero_list: [{ id: 'int32', base_id: 'int32', lev: 'int16', star: 'uint8', wake_lev: 'uint8' }],
  pos_list: [place],
} as const;

const progress = { id: 'int32', progress: 'uint32', status: 'uint8' } as const;

export const siege = defineTopic({
  send: {
    /** Asks for the state of the siege's reward pass. */
    31881: {},
    /** Asks for the levels and tasks of the siege's reward pass. */
    31882: {},
    /** Buys levels of the siege's pass. */
    31886: { num: 'uint16' },
    /** The client never sends this. */
    31887: {},
    /** The client never sends this. */
    31888: {},
    /** Claims the reward for a level of the siege's pass. */
    31889: { lev: 'int16' },
    /** Claims the reward for a weekly task of the siege's pass. */
    31890: { id: 'int32' },
    /** Claims the reward for a monthly task of the siege's pass. */
    31891: { id: 'int32' },
    /** Claims the reward for a daily task of the siege's pass. */
    31892: { id: 'int32' },
    /** Asks for the state of the siege: its phase, the cities and the leader's orders. */
    31901: { type: 'int8' },
    /** Asks for the owner and the state of a city in the siege. */
    31902: { city_id: 'int16', cli_flag: 'int16' },
    /** Asks for the fights over a city. */
    31903: { city_id: 'int16', combat_seq: 'int32' },
    /** Asks for the ranking of realms by their damage in a city. */
    31904: { city_id: 'int16' },
    /** Asks for the ranking of players by their damage in a city. */
    31905: { city_id: 'int16' },
    /** Asks for the line-ups of one fight over a city. */
    31906: { city_id: 'int16', id: 'int64' },
    /** Asks for a player's fights over a city, or for everybody in one fight against its guards. */
    31907: { city_id: 'int16', id: 'int64', type: 'int8' },
    /** Asks for the siege's ranking of realms. */
    31908: {},
    /** Asks for the siege's ranking by damage. */
    31909: {},
    /** Asks for the siege's ranking by kills. */
    31910: {},
    /** Saves the siege's teams. */
    31911: { list: [{ type: 'int8', pos_list: [place], city_id: 'int16' }] },
    /** Asks for the siege's teams. */
    31912: {},
    /** Asks for the cities to which one of the siege's teams can go. */
    31913: { city_id: 'int16', type: 'int8' },
    /** Sends one of the siege's teams to a city. */
    31914: { city_id: 'int16', type: 'int8' },
    /** Asks which players of the same realm have teams in a city. */
    31916: { city_id: 'int16' },
    /** Asks for the level and power that the realm's leader demands of the siege's teams. */
    31917: {},
    /** Changes the level and power that the realm's leader demands of the siege's teams. */
    31918: { min_lev: 'int16', min_fc: 'int64' },
    /** Marks a city for all players of the realm to see, or removes the mark. */
    31919: { city_id: 'int16', flag: 'int8' },
    /** Changes the notice of the realm's leader in the siege. */
    31921: { annoucement: 'string' },
    /** Asks for the guards of a capital. */
    31923: { city_id: 'int16' },
    /** Asks for the player's teams that could go to a city. */
    31925: { city_id: 'int16' },
    /** Asks for the siege event's tasks and boxes. */
    19410: { activity_id: 'int32' },
    /** Claims the reward for a task of the siege event. */
    19412: { id: 'int32' },
    /** Claims a box of the siege event. */
    19413: { reward_num: 'uint16' },
  },
  receive: {
    19410: {
      ...activityHeader,
      task_list: [{ ...progress, name: 'string', link: 'int32', max_progress: 'uint32', award: [goods] }],
      finish_num: 'uint16',
      finish_num_max: 'uint16',
      progress_list: [{ num: 'uint16', status: 'uint8', award: [goods] }],
    },
    /** A task of the siege event has progressed. */
    19411: progress,
    19412: result,
    19413: result,
    31881: { ...levelledPass, daily_end_time: 'uint32' },
    31882: {
      id: 'int32',
      status: 'uint8',
      lev: 'int16',
      is_adv: 'uint8',
      lev_award: [passMark],
      daily_tasks: [passTask],
      week_tasks: [passTask],
      month_tasks: [passTask],
    },
    /** The list of rewards that the player has claimed from the siege's pass has changed. */
    31883: { lev_award: [passMark] },
    /** Weekly tasks of the siege's pass have progressed. */
    31884: { week_tasks: [passTask] },
    /** Monthly tasks of the siege's pass have progressed. */
    31885: { month_tasks: [passTask] },
    31886: result,
    31887: result,
    31888: result,
    31889: result,
    31890: result,
    31891: result,
    31892: result,
    /** Daily tasks of the siege's pass have progressed. */
    31893: { daily_tasks: [passTask] },
    31901: {
      battle_s_time: 'uint32',
      my_realm: 'uint8',
      open_time: 'uint32',
      end_time: 'uint32',
      status: 'uint8',
      can_see: 'uint8',
      is_embattle: 'uint8',
      annoucement: 'string',
      ...leader,
      city_list: [city],
      emb_city_lists: [{ city_id: 'int16' }],
    },
    31902: {
      city_id: 'int16',
      occupation_type: 'uint8',
      realm: 'uint8',
      is_flag: 'uint8',
      base_id: 'int32',
      city_status: 'uint8',
    },
    31903: {
      city_id: 'int16',
      total_combat_seq: 'int8',
      combat_seq: 'int8',
      win_realm: 'uint8',
      realm_num_list: [{ realm: 'uint8', remain_teams: 'uint16', all_teams: 'uint16' }],
      combating_list: [fight],
      not_combattle_list: [fight],
      combat_list: [fight],
    },
    31904: { ...ownDamage, realm_list: [{ rank: 'uint16', realm: 'uint8', dmg: 'int64', role_num: 'uint16' }] },
    31905: { ...ownDamage, ...ownName, role_list: [{ ...named, rank: 'uint16', dmg: 'int64', role_id: 'int64' }] },
    31906: { record_id: 'int64', id: 'int64', role_list: [{ ...named, ...lineUp, fc: 'int64', is_win: 'int8' }] },
    31907: { role_list: [{ ...named, ...lineUp, fc: 'int64', dmg: 'int64', record_id: 'int64' }] },
    31908: {
      rank_list: [{ rank: 'uint16', realm: 'uint8', occupy_num: 'uint16', score: 'uint32', today_add: 'uint32' }],
      ...ownRank,
      my_occupy_num: 'uint16',
      my_score: 'uint32',
      my_today_add: 'uint32',
    },
    31909: { rank_list: [{ ...named, rank: 'uint16', dmg: 'int64' }], ...ownRank, ...ownName, my_dmg: 'int64' },
    31910: {
      rank_list: [{ ...named, rank: 'uint16', kill_num: 'uint32' }],
      ...ownRank,
      ...ownName,
      my_kill_num: 'uint32',
    },
    31911: result,
    31912: {
      embattle_list: [
        { type: 'int8', hero_list: [hero], pos_list: [place], city_id: 'int16', fc: 'uint32', unlock_lev: 'int16' },
      ],
    },
    31913: {
      type: 'int8',
      can_see: 'uint8',
      embattle_city_list: [{ city_id: 'int16', is_flag: 'uint8', emb_num: 'uint16' }],
    },
    31914: { ...result, city_id: 'int16', type: 'int8' },
    31916: {
      city_id: 'int16',
      can_see: 'uint8',
      role_list: [{ id: 'int64', fc: 'uint32', zone_id: 'int16', name: 'string', looks: [look] }],
      ...threshold,
    },
    31917: threshold,
    31918: result,
    31919: { city_id: 'int16', flag: 'int8' },
    /** The realm has a new leader for the siege. */
    31920: leader,
    31921: { ...result, annoucement: 'string' },
    /** Cities of the siege have changed. */
    31922: { city_list: [city] },
    31923: { city_id: 'int16', ...lineUp },
    /** A notice about something that has just happened in the siege. */
    31924: { notice_msg: 'string' },
    31925: { city_emb_lists: [{ type: 'int8', fc: 'int64', city_id: 'int16' }] },
    /** The siege's phase has changed. */
    31926: { status: 'uint8' },
    /** The player can now change the siege's teams, or can no longer do so. */
    31927: { is_embattle: 'uint8' },
  },
});

/** Messages that neither the client nor the local server uses. */
export const siegeUnused = defineTopic({
  send: {
    31851: { is_join: 'int8' },
    31853: {},
    31854: { city_id: 'int16', cli_flag: 'int16' },
    31855: { city_id: 'int16' },
    31856: { id: 'int32', city_id: 'int16', buy_num: 'int16' },
    31858: { city_id: 'int16' },
    31859: { city_id: 'int16' },
    31860: { log_type: 'int8' },
    31861: {},
    31862: {},
    31863: {},
    31864: {},
    31869: {},
  },
  receive: {},
});
