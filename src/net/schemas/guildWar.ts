import { defineTopic } from '../schema';
import { place } from './shared';

/** How a request went: `code` 0 is a refusal and `msg` says why. */
const coded = { code: 'int8', msg: 'string' } as const;
const ranked = { rank_lev: 'uint16', damage: 'int64', zone_id: 'uint16' } as const;
const guildLine = { ...ranked, guild_id: 'int64', guild_name: 'string', guild_members_num: 'uint16' } as const;
const roleLine = { ...ranked, role_id: 'int64', role_name: 'string', vip: 'uint8' } as const;
const ownGuild = { my_rank: 'uint16', my_gmb_num: 'uint16', my_gdamage: 'int64', my_zone_id: 'uint16' } as const;
const ownRole = { my_rank: 'uint16', my_damage: 'int64', my_zone_id: 'uint16' } as const;
const openedBox = { pos: 'int16', role_id: 'int64', role_name: 'string', award_id: 'uint16' } as const;

export const guildWar = defineTopic({
  send: {
    /** Asks for the state of the guild war: its hours and the player's tries. */
    18125: {},
    /** Asks which guild holds each city in the guild war. */
    18126: {},
    /** Asks for the ranking of guilds in a city of the guild war. */
    18127: { city_id: 'int8' },
    /** Asks for the ranking of players in a city of the guild war. */
    18128: { city_id: 'int8' },
    /** Asks for the war's ranking of guilds. */
    18129: {},
    /** Asks for the war's ranking of players. */
    18130: {},
    /** Asks for the boxes of spoils. */
    18131: {},
    /** Opens a box of spoils. */
    18132: { pos: 'int16' },
    /** Attacks a city in the guild war. */
    18133: { city_id: 'int8' },
    /** Asks whether boxes of spoils are waiting, and whether the player may fight. */
    18134: {},
    /** Asks for the servers that take part in the war. */
    18135: {},
  },
  receive: {
    18125: {
      ...coded,
      is_cls: 'uint8',
      status: 'uint8',
      challenge_stime: 'uint32',
      challenge_etime: 'uint32',
      box_etime: 'uint32',
      challenge_times: 'uint8',
    },
    18126: {
      ...coded,
      city_occupy: [
        { city_id: 'int8', guild_id: 'int64', guild_name: 'string', combat_id: 'uint32', zone_id: 'uint16' },
      ],
    },
    18127: { ...coded, city_id: 'int8', ...ownGuild, city_guild_rank: [guildLine] },
    18128: { ...coded, city_id: 'int8', ...ownRole, city_role_rank: [roleLine] },
    18129: { ...coded, ...ownGuild, my_city_num: 'uint8', guild_rank: [{ ...guildLine, occupy_cities: 'uint8' }] },
    18130: { ...coded, ...ownRole, role_rank: [roleLine] },
    18131: { ...coded, all_num: 'uint16', type: 'uint8', award_list: [openedBox] },
    18132: { ...coded, ...openedBox },
    18133: { ...coded, damage: 'int64' },
    18134: { has_box: 'uint8', is_before: 'uint8' },
    18135: { my_zone_id: 'uint16', zone_list: [{ zone_id: 'uint16' }] },
  },
});

/** Messages that neither the client nor the local server uses. */
export const guildWarUnused = defineTopic({
  send: {
    18101: {},
    18102: {},
    18103: {},
    18104: { line_id: 'uint8' },
    18105: {},
    18106: {},
    18107: {},
    18110: {},
    18111: { list: [{ type: 'int8', pos_list: [place], line_id: 'uint8' }] },
    18112: { role_id: 'int64', type: 'uint8', old_line_id: 'uint8', new_line_id: 'uint16' },
    18115: {},
    18116: { id: 'int8' },
    18118: { id: 'int64' },
    18119: {},
    18120: {},
    18121: { board: 'string' },
  },
  receive: {},
});
