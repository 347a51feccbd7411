// How far each guild has fed its luck beast.

import { levelsOf } from '#activities/festivals/luckBeast/tables';
import { totalOf } from '#modes/guild/guildRules';
import type { Run } from '#server/calendar/runs';
import type { World } from '#server/core';
import { capacityOf, type Guild, guilds, leaderOf } from '#server/modes/guild/guilds';
import { LISTED, ranked } from '#server/modes/guild/ranking';
import { allGuilds } from '#server/modes/guild/simulatedGuilds';
import { defineRunScores, defineRunTotals } from './runScores';

const FIRST_LEVEL = 30;

export const devotionScores = defineRunScores('luckBeast.scores', ({ lev }, luck) =>
  lev < FIRST_LEVEL ? 0 : (200 + 8 * lev) * luck ** 2,
);

/** What real players have given, by guild. It stays with the guild when they leave. */
export const gifts = defineRunTotals('luckBeast.guilds');

function scorer(world: World, run: Run): (guild: Guild) => number {
  const given = gifts.of(world, run);
  const simulated = devotionScores.simulated(world, run);
  return ({ id, members }) => (given[id] ?? 0) + totalOf(members.map((member) => simulated.get(member.id) ?? 0));
}

/** The level of a guild's beast, and its experience within that level. */
export function beastOf(world: World, run: Run, guildId: number): { beast_lev: number; beast_exp: number } {
  const guild = guilds.find(world, guildId);
  const beast = { beast_lev: 0, beast_exp: guild ? scorer(world, run)(guild) : 0 };
  for (const { contribution } of levelsOf(run.unique_id)) {
    if (contribution === 0 || beast.beast_exp < contribution) break;
    beast.beast_exp -= contribution;
    beast.beast_lev++;
  }
  return beast;
}

export function guildRanks(world: World, run: Run, ownId: number) {
  const scoreOf = scorer(world, run);
  const entries = allGuilds(world).map((guild) => ({ guild, score: scoreOf(guild) }));
  const standings = ranked(entries, ({ score }) => score);
  const own = standings.find(({ guild }) => guild.id === ownId);
  const guild_list = standings.slice(0, LISTED).map(({ guild, rank, score }) => {
    const { rid = 0, name = '', zone_id = 0, looks = [] } = world.profile(leaderOf(guild)) ?? {};
    return {
      rank,
      role_id: rid,
      zone_id,
      leader_name: name,
      leader_looks: looks,
      guild_name: guild.name,
      guild_lev: guild.lev,
      guild_score: score,
      member_num: guild.members.length,
      all_member_num: capacityOf(guild),
    };
  });
  return { my_guild_rank: own?.rank ?? 0, my_guild_score: own?.score ?? 0, guild_list };
}
