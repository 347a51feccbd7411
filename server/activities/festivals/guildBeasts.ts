// Computes how much each guild has fed its luck beast.

import { levelsOf } from '#activities/festivals/luckBeast/tables';
import { totalOf } from '#modes/guild/guildRules';
import type { Run } from '#server/calendar/runs';
import type { World } from '#server/core';
import { capacityOf, guilds, leaderOf, type Member } from '#server/modes/guild/guilds';
import { LISTED } from '#server/modes/guild/ranking';
import { allGuilds } from '#server/modes/guild/simulatedGuilds';
import { ranked } from '#server/ranks/ranked';
import { defineRunScores, defineRunTotals } from './runScores';

const FIRST_LEVEL = 30;
/** The guild id under which players without a guild are counted. Their gifts feed no beast. */
const NO_GUILD = 0;

export const devotionScores = defineRunScores('luckBeast.scores', ({ lev }, luck) =>
  lev < FIRST_LEVEL ? 0 : (200 + 8 * lev) * luck ** 2,
);

/**
 * By guild: the gifts that its beast keeps even if the givers leave. These are all gifts of real players, and those of
 * simulated players who have left the guild.
 */
export const gifts = defineRunTotals('luckBeast.guilds');

/**
 * By simulated player: the part of its gifts that is already in `gifts`. The rest counts for the player's present
 * guild.
 */
const kept = defineRunTotals('luckBeast.kept');

function scorer(world: World, run: Run): (guildId: number) => number {
  const ofGuilds = gifts.of(world, run);
  const ofPlayers = kept.of(world, run);
  const simulated = devotionScores.simulated(world, run);
  const stillWith = ({ id }: Pick<Member, 'id'>) => (simulated.get(id) ?? 0) - (ofPlayers[id] ?? 0);
  return (id) => (ofGuilds[id] ?? 0) + totalOf((guilds.find(world, id)?.members ?? []).map(stillWith));
}

/** Adds what these simulated players have given so far to `gifts`, so that it stays with their guilds' beasts. */
export function keepGifts(world: World, run: Run, members: readonly { id: number; guildId: number }[]): void {
  const simulated = devotionScores.simulated(world, run);
  for (const { id, guildId } of members) {
    const amount = (simulated.get(id) ?? 0) - (kept.of(world, run)[id] ?? 0);
    gifts.add(world, run, guildId, amount);
    kept.add(world, run, id, amount);
  }
}

/**
 * Gives every simulated player's gifts to its present guild for good. Call this when the activity is over: from then on,
 * joining or leaving a guild changes no beast.
 */
export function closeBeasts(world: World, run: Run): void {
  const members = allGuilds(world).flatMap((guild) => guild.members.map(({ id }) => ({ id, guildId: guild.id })));
  const others = world.simulated.map(({ rid }) => ({ id: rid, guildId: NO_GUILD }));
  keepGifts(world, run, [...members, ...others]);
}

/** The level of a guild's beast, and its experience within that level. */
export function beastOf(world: World, run: Run, guildId: number): { beast_lev: number; beast_exp: number } {
  const beast = { beast_lev: 0, beast_exp: guildId ? scorer(world, run)(guildId) : 0 };
  for (const { contribution } of levelsOf(run.unique_id)) {
    if (contribution === 0 || beast.beast_exp < contribution) break;
    beast.beast_exp -= contribution;
    beast.beast_lev++;
  }
  return beast;
}

export function guildRanks(world: World, run: Run, ownId: number) {
  const scoreOf = scorer(world, run);
  const entries = allGuilds(world).map((guild) => ({ guild, score: scoreOf(guild.id) }));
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
