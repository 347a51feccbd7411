import { SIMULATED_GUILDS } from '#content/modes/guild/guilds.data';
import { assign } from '#engine/assign';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { FLAG_COUNT, JoinType, Positions } from '#modes/guild/GuildConst';
import { chapters } from '#modes/guild/tables';
import { defineWorldState, type Profile, type World } from '#server/core';
import { playersOf } from '#server/social/contacts';
import { addGuild, admit, type Guild, guilds, memberOf, powerOf } from './guilds';

/** One in this many simulated players joins no guild at first, so that it can apply to those of real players. */
const FREE_EVERY = 4;
const MOST_MEMBERS = 16;
const POSTS = [Positions.Leader, Positions.ScoutLeader, Positions.Elder, Positions.Elder];
/** The average damage in a fight with a guild boss, for each point of the line-up's power. */
const DAMAGE_PER_POWER = 3;

/** The damage that a simulated player does in a fight with a guild boss. `luck` lies between 0 and 1. */
export const damageOf = ({ fc }: Pick<Profile, 'fc'>, luck: number): number =>
  Math.round(fc * DAMAGE_PER_POWER * (0.7 + 0.6 * luck));

const founding = defineWorldState('guilds.simulated', () => ({ done: false }));

function found(world: World): void {
  const dice = world.diceFor('guilds');
  const joiners = world.simulated.filter(({ lev }, index) => lev >= EFunOpenLevel.guild && index % FREE_EVERY > 0);
  const share = joiners.length / SIMULATED_GUILDS.length;
  for (const [index, [name, board, approves]] of SIMULATED_GUILDS.entries()) {
    const band = joiners.slice(Math.round(index * share), Math.round((index + 1) * share)).slice(-MOST_MEMBERS);
    const [weakest] = band;
    if (!weakest) continue;
    const guild = addGuild(world, name, {
      board,
      flag_id: 1 + (index % FLAG_COUNT),
      lev: 1 + index,
      create_time: world.openTime,
      join_type: approves ? JoinType.approval : JoinType.open,
      join_lev: Math.max(1, Math.min(60, Math.floor(weakest.lev / 20) * 10)),
    });
    for (const [place, player] of playersOf(world, band.map(({ rid }) => rid).reverse()).entries()) {
      admit(player, guild, POSTS[place]);
      assign(memberOf(guild, player.id), {
        enter_time: world.openTime,
        value: player.role.lev * dice.int(20, 60),
      });
    }
    // Let the guild start at a boss that takes it several days.
    const daily = 2 * damageOf({ fc: powerOf(world, guild) }, 0.5);
    guild.dungeon.chapter = chapters.rows().find(({ hp }) => hp > 2 * daily)?.id ?? 1;
  }
}

/** Every guild. The first call founds the simulated ones. */
export function allGuilds(world: World): Guild[] {
  if (!founding.of(world).done) {
    founding.of(world).done = true;
    found(world);
  }
  return guilds.all(world);
}
