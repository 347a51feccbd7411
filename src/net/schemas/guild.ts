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
    /** Asks for the player's guild. */
    18000: {},
    /** Asks for the members of the player's guild. */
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
    /** Applies for membership in a guild. */
    18004: { id: 'int64' },
    /** Leaves the guild. If the leader leaves, the guild is dissolved. */
    18005: {},
    /** Asks for the guilds that the player could join. */
    18006: {},
    /** Gives a guild member a post. */
    18008: { role_id: 'int64', post: 'uint8' },
    /** Dismisses a guild member. */
    18009: { role_id: 'int64' },
    /** Changes the guild's notice. */
    18012: { content: 'string' },
    /** Changes who may join the guild. */
    18013: { type: 'uint8', lev: 'uint16' },
    /** Asks for the applications for membership. */
    18014: {},
    /** Answers an application for membership. */
    18015: { role_id: 'int64', type: 'uint8' },
    /** Renames the guild. */
    18019: { name: 'string' },
    /** Posts the guild's invitation in the world channel. */
    18020: {},
    /** Makes another member the leader. */
    18021: { role_id: 'int64' },
    /** Asks for the player's activeness in the guild, and for what raises it. */
    18025: {},
    /** Raises the level of the player's activeness in the guild. */
    18026: {},
    /** Asks for the player's guild skills. */
    18030: {},
    /** Raises the next of the player's guild skills for a career. */
    18031: { career: 'uint8' },
    /** Resets the player's guild skills for a career. */
    18032: { career: 'uint8' },
    /** Asks for today's guild rites. */
    18035: {},
    /** Holds a guild rite. */
    18036: { type: 'uint8' },
    /** Claims the chest for `num` guild rites. */
    18037: { num: 'uint32' },
    /** Asks for the items that guild members have asked each other for. */
    18040: {},
    /** Asks the other guild members for an item. */
    18041: { pos: 'uint8', base_id: 'uint32' },
    /** Gives another member an item that this member has asked for. */
    18042: { id: 'int64', pos: 'uint8' },
    /** Takes the items that other guild members have given to the player. */
    18043: { pos: 'uint8' },
    /** Claims the final reward, once the guild has given the player all the items asked for. */
    18044: {},
    /** Reminds the guild of the items that the player has asked for. */
    18046: {},
    /** Asks which guild members have given items to each other. */
    18047: {},
    /** Writes a letter to all guild members. */
    18048: { title: 'string', content: 'string' },
    /** Asks for the guild dungeon's chapters. */
    18050: {},
    /** Asks for the boss of a chapter of the guild dungeon, and who has hurt it. */
    18051: { id: 'uint32' },
    /** Asks for the player's tries and inspirations in the guild dungeon. */
    18052: {},
    /** Attacks a boss of the guild dungeon. */
    18053: { id: 'uint32' },
    /** Repeats the player's best attack on a boss of the guild dungeon without a fight. */
    18054: { id: 'uint32' },
    /** Inspires the player's heroes for the guild dungeon. */
    18055: {},
    /** Calls the guild to fight against a boss of the guild dungeon. */
    18056: {},
    /** Buys a try in the guild dungeon. */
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
    /** Members have been added, changed or removed. */
    18010: { flag: 'uint8', members: [member] },
    18012: { ...result, content: 'string' },
    18013: { ...result, type: 'uint8', lev: 'uint16' },
    18014: { list: [{ ...person, time: 'uint32' }] },
    18015: result,
    18019: result,
    18020: result,
    18021: result,
    /** How often the guild has posted its invitation today. */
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
    /** The items that guild members have asked each other for have changed. */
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
    /** The player has repeated an attack on a boss of the guild dungeon. This has used up a try. */
    18058: { res: 'uint8' },
    /**
     * The player has fought a boss of the guild dungeon, or somebody has called the guild to one, so the tries may have
     * changed.
     */
    18059: { res: 'uint8' },
    /** A text about the guild, such as why a request was refused. */
    18099: { msg: 'string' },
  },
});

/** Messages that neither the client nor the local server uses. */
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
