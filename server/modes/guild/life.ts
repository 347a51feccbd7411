// What simulated players do in and around guilds. It is only computed when a real player could notice.

import { WELCOMES } from '#content/modes/guild/guilds.data';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { defineFeature, defineState, HOUR, type Player, timeOn, type World } from '#server/core';
import { say } from '#server/social/rooms';
import { ChatChannel } from '#social/chat/MsgEumn';
import { admit, capacityOf, type Guild, guildOf, guilds, isSimulated, leaderOf } from './guilds';
import { tellOfHelp } from './help';
import { knock } from './membership';

declare module '../../core/feature' {
  interface Hooks {
    /**
     * A simulated member makes its daily visit: do what members do in your feature. The visit may belong to an earlier
     * day. `luck` lies between 0 and 1.
     */
    guildVisit: [guild: Guild, visit: { isToday: boolean; luck: number }];
  }
}

/**
 * Simulated members make their daily visit at a random hour between these. A negative hour means midnight, so some
 * simulated members have already made their visit when the day begins.
 */
const VISIT_HOURS = [-8, 20] as const;
const MISSED_DAYS = 7;
const CALLER_PAUSE = 600;
const MOST_WAITING = 5;
/** How many places in a guild simulated players leave free for real ones. */
const SEATS_KEPT = 4;
const NEAREST_CALLERS = 8;
/** How long a simulated leader takes to approve an application. */
export const APPROVAL_SECONDS = 30;
const LOOK_PAUSE = 10;

const lookedAt = defineState('guild.lookedAt', () => ({ time: 0 }));

/**
 * Lets simulated members make the daily visits that are due. With `isRally`, all simulated members who have not made
 * today's visit yet make it at once.
 */
export function holdVisits(world: World, guild: Guild, isRally = false): void {
  const { today, now } = world;
  const members = guild.members.filter(({ id }) => isSimulated(world, id));
  let hasAnyCome = false;
  // Go day by day: otherwise the first member would make a week's visits before anybody else made one.
  for (let day = today - MISSED_DAYS; day <= today; day++) {
    for (const member of members) {
      const { visited = today - 1 } = member;
      // If the last visit lies in the future, the clock has been put back since. Treat it as yesterday's.
      if (day <= (visited > today ? today - 1 : visited)) continue;
      const dice = world.diceFor(`guild visit ${member.id} ${day}`);
      const hour = dice.between(...VISIT_HOURS);
      if (day === today && !isRally && timeOn(now, hour * HOUR) > now) continue;
      member.visited = day;
      hasAnyCome = true;
      world.player(member.id)?.emit('guildVisit', guild, { isToday: day === today, luck: dice.next() });
    }
  }
  // Tell the guild only once, as many visits take place together at midnight.
  if (hasAnyCome) tellOfHelp(world, guild);
}

/**
 * Lets simulated players without a guild ask to join this one, if a real player leads it. They come one by one, and
 * have about the leader's level.
 */
function bringCallers(world: World, guild: Guild): void {
  guild.nextCaller = world.endOfWait(guild.nextCaller, CALLER_PAUSE);
  if (guild.nextCaller <= world.now && !isSimulated(world, leaderOf(guild))) letCallersIn(world, guild);
}

/**
 * Lets simulated players apply at once, because an officer has called for new members. They then apply even to a guild
 * with a simulated leader, which they never do by themselves. Returns whether anybody applied.
 */
export function answerCall(world: World, guild: Guild): boolean {
  guild.nextCaller = isSimulated(world, leaderOf(guild)) ? world.now : Math.min(guild.nextCaller, world.now);
  return letCallersIn(world, guild);
}

function letCallersIn(world: World, guild: Guild): boolean {
  const level = world.profile(leaderOf(guild))?.lev ?? 0;
  const taken = new Set(
    guilds.all(world).flatMap(({ members, applicants }) => [...members, ...applicants].map(({ id }) => id)),
  );
  const free = world.simulated
    .filter(({ rid, lev }) => !taken.has(rid) && lev >= Math.max(EFunOpenLevel.guild, guild.join_lev))
    .sort((a, b) => Math.abs(a.lev - level) - Math.abs(b.lev - level));
  let hasAnyCome = false;
  const hasRoom = () => guild.applicants.length < MOST_WAITING && guild.members.length < capacityOf(guild) - SEATS_KEPT;
  for (; guild.nextCaller <= world.now && free.length > 0 && hasRoom(); guild.nextCaller += CALLER_PAUSE) {
    const place = world.diceFor(`guild caller ${guild.nextCaller}`).int(0, Math.min(free.length, NEAREST_CALLERS) - 1);
    const caller = world.player(free.splice(place, 1)[0]?.rid ?? 0);
    if (!caller) continue;
    knock(caller, guild);
    hasAnyCome = true;
  }
  // If the guild had no room for an applicant, don't make up for it later: the next one comes after a normal pause.
  if (guild.nextCaller <= world.now) guild.nextCaller = world.now + CALLER_PAUSE;
  return hasAnyCome;
}

function hearApplications(player: Player): void {
  const { world } = player;
  const willing = guilds
    .all(world)
    .find(
      (guild) =>
        guild.applicants.some(({ id, time }) => id === player.id && Math.abs(world.now - time) >= APPROVAL_SECONDS) &&
        isSimulated(world, leaderOf(guild)) &&
        guild.members.length < capacityOf(guild),
    );
  if (willing) admit(player, willing);
}

function look(player: Player): void {
  const { world, role } = player;
  if (role.lev < EFunOpenLevel.guild || Math.abs(world.now - lookedAt.of(player).time) < LOOK_PAUSE) return;
  lookedAt.of(player).time = world.now;
  const guild = guildOf(player);
  if (guild) {
    bringCallers(world, guild);
    holdVisits(world, guild);
  } else hearApplications(player);
}

export const guildLife = defineFeature({
  name: 'guild.life',

  on: {
    entered: look,
    heartbeat: look,

    // Some simulated members visit at midnight. Let them do so now, before the player's page asks for the new day's
    // state.
    newDay(player) {
      const guild = guildOf(player);
      if (guild) holdVisits(player.world, guild);
    },

    guildChanged(player) {
      const { world } = player;
      const guild = guildOf(player);
      if (!guild) return;
      holdVisits(world, guild);
      const leader = world.player(leaderOf(guild));
      if (leader?.simulated) say(leader, ChatChannel.Guild, world.diceFor(`welcome ${player.id}`).pick(WELCOMES));
    },
  },
});
