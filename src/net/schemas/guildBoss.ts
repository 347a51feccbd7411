import { defineTopic } from '../schema';
import { hero, place, result } from './shared';

const scorer = { name: 'string', nth: 'uint16', vip_lev: 'uint8', boss_score: 'int64', snatch_score: 'int64' } as const;
const ownScore = { self_nth: 'uint16', self_boss_score: 'int64', self_snatch_score: 'int64' } as const;
const raid = { result: 'uint8', name: 'string', name2: 'string', score: 'int64' } as const;
const blow = { name: 'string', damage: 'int64' } as const;

export const guildBoss = defineTopic({
  send: {
    /** Asks for the state of the guild boss: its hours and the player's tries. */
    31201: {},
    /** Asks for the ranking of guilds at the guild boss. */
    31202: {},
    /** Asks for the ranking of the guild's members at the guild boss. */
    31203: {},
    /** Attacks the guild boss. */
    31204: {},
    /** Asks whom the player can plunder at the guild boss. */
    31205: {},
    /** Plunders a rival at the guild boss. */
    31206: { id: 'int64' },
    /** Asks for the guild boss's strength and the guild's rank, for the list of rank rewards. */
    31207: {},
    /** Asks for the player's rank at the guild boss, for the list of rank rewards. */
    31208: {},
    /** Asks who has plundered whom at the guild boss so far. */
    31210: {},
    /** Asks for the attacks on the guild boss so far. */
    31211: {},
    /** Asks who has plundered the player at the guild boss. */
    31213: {},
  },
  receive: {
    31201: {
      figure_id: 'uint32',
      challenge_stime: 'uint32',
      challenge_etime: 'uint32',
      snatch_stime: 'uint32',
      snatch_etime: 'uint32',
      boss_times: 'uint8',
      snatch_times: 'uint8',
      next_boss_time: 'uint32',
      next_snatch_time: 'uint32',
    },
    31202: {
      rank_list: [{ name: 'string', num: 'uint16', nth: 'uint16', score: 'int64' }],
      self_guild_nth: 'uint16',
      self_guild_score: 'int64',
      num: 'uint16',
      name: 'string',
    },
    31203: { rank_list: [scorer], ...ownScore },
    31204: { ...result, damage: 'int64', get_boss_score: 'int64' },
    31205: {
      snatch_list: [
        { ...scorer, id: 'int64', fc: 'uint32', guild_name: 'string', pos_list: [place], hero_list: [hero] },
      ],
      ...ownScore,
    },
    31206: { ...result, get_snatch_score: 'int64' },
    31207: { world_lv: 'uint16', unit_id: 'uint32', self_guild_nth: 'uint16' },
    31208: { self_nth: 'uint16' },
    /** Somebody has just plundered a rival at the guild boss. */
    31209: raid,
    31210: { list: [raid] },
    31211: { list: [blow] },
    /** Somebody has just attacked the guild boss. */
    31212: blow,
    31213: {
      log_list: [
        {
          month: 'uint8',
          day: 'uint8',
          day_log_list: [{ log_type: 'uint8', name: 'string', vip: 'uint8', score: 'int64', time: 'uint32' }],
        },
      ],
    },
  },
});
