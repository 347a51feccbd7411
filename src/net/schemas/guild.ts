import { defineTopic } from '../schema';
import { look, result } from './shared';

const summary = {
  guild_id: 'int64',
  name: 'string',
  lev: 'uint8',
  board: 'string',
  leader_name: 'string',
  leader_id: 'int64',
  leader_lev: 'uint16',
  mem_num: 'uint16',
  max_mem_num: 'uint16',
  join_type: 'uint8',
  join_lev: 'uint16',
  fc: 'uint32',
  flag_id: 'uint8',
  banner: 'string',
} as const;
const person = {
  role_id: 'int64',
  name: 'string',
  sex: 'uint8',
  career: 'uint8',
  lev: 'uint16',
  looks: [look],
} as const;
const member = {
  ...person,
  post: 'uint8',
  enter_time: 'uint32',
  last_login: 'uint32',
  status: 'uint8',
  value: 'uint32',
  daily_value: 'uint32',
  fc: 'uint32',
  active_lev: 'uint16',
} as const;
const plea = { pos: 'uint8', base_id: 'uint32', be_count: 'uint8', max_count: 'uint8', reward_count: 'uint8' } as const;
const aid = {
  time: 'uint32',
  role_name1: 'string',
  vip_lev: 'uint8',
  opera_type: 'uint8',
  base_id: 'uint32',
  num: 'uint16',
} as const;

export const guild = defineTopic({
  send: {
    /** The own guild. */
    18000: {},
    /** Its members. */
    18001: {},
    /** Founds a guild. */
    18003: {
      name: 'string',
      board: 'string',
      join_type: 'uint8',
      need_lev: 'uint8',
      flag_id: 'uint8',
      banner: 'string',
    },
    /** Applies for membership. */
    18004: { id: 'int64' },
    /** Leaves the guild; its leader dissolves it. */
    18005: {},
    /** The guilds that one could join. */
    18006: {},
    /** Gives a member a post. */
    18008: { role_id: 'int64', post: 'uint8' },
    /** Dismisses a member. */
    18009: { role_id: 'int64' },
    /** Changes the guild's notice. */
    18012: { content: 'string' },
    /** Changes who may join. */
    18013: { type: 'uint8', lev: 'uint16' },
    /** The applications. */
    18014: {},
    /** Answers an application. */
    18015: { role_id: 'int64', type: 'uint8' },
    /** Renames the guild. */
    18019: { name: 'string' },
    /** Recruits in the world channel. */
    18020: {},
    /** Hands the leadership over. */
    18021: { role_id: 'int64' },
    /** The own activeness and what adds to it. */
    18025: {},
    /** Raises the own level of activeness. */
    18026: {},
    /** The guild's skills. */
    18030: {},
    /** Raises a skill. */
    18031: { career: 'uint8' },
    /** Resets the skills of a career. */
    18032: { career: 'uint8' },
    /** The day's rites. */
    18035: {},
    /** Holds a rite. */
    18036: { type: 'uint8' },
    /** Claims a chest for the guild's rites. */
    18037: { num: 'uint32' },
    /** The requests for help. */
    18040: {},
    /** Asks the guild for an item. */
    18041: { pos: 'uint8', base_id: 'uint32' },
    /** Helps a member. */
    18042: { id: 'int64', pos: 'uint8' },
    /** Takes what the members have given. */
    18043: { pos: 'uint8' },
    /** Claims the reward for having got everything. */
    18044: {},
    /** Reminds the guild of the own requests. */
    18046: {},
    /** Who has helped whom. */
    18047: {},
    /** Writes a letter to all members. */
    18048: { title: 'string', content: 'string' },
    /** The guild dungeon's chapters. */
    18050: {},
    /** A chapter's boss and who has hurt it. */
    18051: { id: 'uint32' },
    /** The own tries and the inspirations. */
    18052: {},
    /** Attacks the boss. */
    18053: { id: 'uint32' },
    /** Repeats the own best attack without a fight. */
    18054: { id: 'uint32' },
    /** Inspires the own heroes. */
    18055: {},
    /** Calls a rally against the boss. */
    18056: {},
    /** Buys a try. */
    18057: { type: 'uint8' },
  },
  receive: {
    18000: {
      ...summary,
      exp: 'uint32',
      create_time: 'uint32',
      post: 'uint8',
      recruit_count: 'uint16',
      mail_count: 'uint8',
    },
    18001: { members: [member] },
    18003: result,
    18004: result,
    18005: result,
    18006: { guild_list: [{ ...summary, in_apply: 'uint8' }] },
    18008: result,
    18009: result,
    /** Members are new, have changed or are gone. */
    18010: { flag: 'uint8', members: [member] },
    18012: { ...result, content: 'string' },
    18013: { ...result, type: 'uint8', lev: 'uint16' },
    18014: { list: [{ ...person, time: 'uint32' }] },
    18015: result,
    18019: result,
    18020: result,
    18021: result,
    /** How often the guild has recruited today. */
    18022: { count: 'uint16' },
    /** How many letters the guild has sent today. */
    18023: { count: 'uint8' },
    /** The guild's activeness has grown. */
    18024: { add_exp: 'uint32' },
    18025: {
      lev: 'uint16',
      exp: 'uint32',
      daily_exp: 'uint32',
      week_exp: 'uint32',
      events: [{ type: 'uint8', count: 'uint16' }],
    },
    18026: result,
    /** The guild's level has changed. */
    18027: { lev: 'uint8', exp: 'uint32' },
    18030: { reset_count: 'uint16', list: [{ career: 'uint8', pos_lev_list: [{ pos: 'uint8', lev: 'uint16' }] }] },
    18031: result,
    18032: result,
    18035: { fate_type: 'uint8', fate_num: 'uint32', raward_list: [{ num: 'uint32' }] },
    18036: result,
    18037: result,
    18040: {
      count: 'uint8',
      max_count: 'uint8',
      vip_count: 'uint8',
      max_vip_count: 'uint8',
      is_final_reward: 'uint8',
      my_list: [plea],
      list: [{ ...plea, id: 'int64', name: 'string' }],
    },
    18041: result,
    18042: result,
    18043: result,
    18044: result,
    /** The requests for help have changed. */
    18045: { time: 'uint32' },
    18046: result,
    18047: { my_list: [aid], other_list: [{ ...aid, role_name2: 'string', vip_lev2: 'uint8' }] },
    18048: result,
    18050: { cur_id: 'uint32', list: [{ id: 'uint32', is_fin: 'uint8' }] },
    18051: {
      id: 'uint32',
      hp: 'int64',
      hp_max: 'int64',
      is_fin: 'uint8',
      rank_list: [
        {
          role_id: 'int64',
          role_name: 'string',
          role_lev: 'uint16',
          role_vip: 'uint8',
          total_hurt: 'int64',
          role_looks: [look],
        },
      ],
    },
    18052: {
      fight_count: 'uint8',
      buy_count: 'uint8',
      max_count: 'uint8',
      next_mass_time: 'uint32',
      gw_count: 'uint8',
      gw_end_time: 'uint32',
      max_hurt: 'int64',
    },
    18053: { ...result, hurt: 'int64' },
    18055: result,
    18056: result,
    18057: { ...result, type: 'uint8' },
    /** An attack on the boss has been repeated: the tries have changed. */
    18058: { res: 'uint8' },
    /** Somebody has fought the boss or called a rally: the tries have changed. */
    18059: { res: 'uint8' },
    /** Why a request about the guild was refused. */
    18099: { msg: 'string' },
  },
});

/** What the client and the local server leave alone. */
export const guildUnused = defineTopic({
  send: {
    18002: { name: 'string' },
    18016: {},
    18017: {},
    18018: {},
    18028: { banner: 'string' },
    18029: { flag_id: 'string' },
  },
  receive: {},
});
