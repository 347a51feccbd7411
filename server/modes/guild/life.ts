// What simulated players do in and about a guild. It is worked out when a real player who could notice is there.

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
    /** A simulated member does its part of a day, which may be an earlier one. `luck` lies between 0 and 1. */
    guildVisit: [guild: Guild, visit: { isToday: boolean; luck: number }];
  }
}

/** A member's hour is drawn from these. Those before 0 come at midnight, so a guild is never found idle. */
const VISIT_HOURS = [-8, 20] as const;
const MISSED_DAYS = 7;
const CALLER_PAUSE = 600;
const MOST_WAITING = 5;
/** The seats that simulated players leave to real ones. */
const SEATS_KEPT = 4;
const NEAREST_CALLERS = 8;
/** How long a simulated leader takes to approve. */
export const APPROVAL_SECONDS = 30;
const LOOK_PAUSE = 10;

const lookedAt = defineState('guild.lookedAt', () => ({ time: 0 }));

/** Lets the members whose hour has come do their part. A rally brings all who have not been there today. */
export function holdVisits(world: World, guild: Guild, isRally = false): void {
  const { today, now } = world;
  const members = guild.members.filter(({ id }) => isSimulated(world, id));
  let hasAnyCome = false;
  // Day by day: the first member's week must not come before everybody else's first day.
  for (let day = today - MISSED_DAYS; day <= today; day++) {
    for (const member of members) {
      const { visited = today - 1 } = member;
      // One who has come on a later day did so before the clock was put back.
      if (day <= (visited > today ? today - 1 : visited)) continue;
      const dice = world.diceFor(`guild visit ${member.id} ${day}`);
      const hour = dice.between(...VISIT_HOURS);
      if (day === today && !isRally && timeOn(now, hour * HOUR) > now) continue;
      member.visited = day;
      hasAnyCome = true;
      world.player(member.id)?.emit('guildVisit', guild, { isToday: day === today, luck: dice.next() });
    }
  }
  // Once for all: many come at midnight.
  if (hasAnyCome) tellOfHelp(world, guild);
}

/** Free players of about the leader's level knock, one by one, at a guild that a real player leads. */
function bringCallers(world: World, guild: Guild): void {
  guild.nextCaller = world.endOfWait(guild.nextCaller, CALLER_PAUSE);
  if (guild.nextCaller <= world.now && !isSimulated(world, leaderOf(guild))) letCallersIn(world, guild);
}

/** A call for recruits is answered at once, also in a guild that nobody knocks at otherwise. Tells whether anybody came. */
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

    // Some members come at midnight. They have been there when the player's page asks for the new day.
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
