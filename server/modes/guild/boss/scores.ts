// Keeps the scores of the day's guild boss: its phases, everybody's points, and the plunders.

import { assign } from '#engine/assign';
import { BOSS_TRIES, RaidLog } from '#modes/guild/GuildConst';
import { plunderOf, totalOf } from '#modes/guild/guildRules';
import { bossRules } from '#modes/guild/tables';
import {
  DAY,
  definePeriod,
  defineState,
  defineWorldState,
  HOUR,
  type Profile,
  timeInto,
  timeOn,
  type World,
} from '#server/core';
import { ranked } from '#server/ranks/ranked';
import { onlinePlayers } from '#server/social/contacts';
import { type Guild, guildOf, guilds, isSimulated, profilesOf } from '../guilds';
import { grouped } from '../ranking';
import { allGuilds, damageOf } from '../simulatedGuilds';

export const PHASES = { dawn: 0, challenge: timeInto(0, 8), snatch: timeInto(0, 14), over: timeInto(0, 20) };
export const bossDays = definePeriod({ days: 1, phases: PHASES });

const DAMAGE_PER_POINT = 100;
const RAID_PAUSE = 1200;
/** Out of this many plunders by simulated players, one is aimed at a real player. */
const RAIDS_ON_REAL = 8;
const NEWS_KEPT = 20;
const LOG_SECONDS = 3 * DAY;

const newDay = () => ({
  day: 0,
  /** By real player: the points for fighting the boss. Those of simulated players are computed. */
  boss: {} as Record<number, number>,
  /** By player: the points won or lost by plundering. */
  snatch: {} as Record<number, number>,
  /** By real player: the guild that the player last fought for today. */
  served: {} as Record<number, number>,
  /** By guild that was dissolved today: the score that it had. */
  fallen: {} as Record<number, number>,
  blows: [] as { name: string; damage: number }[],
  raids: [] as { result: number; name: string; name2: string; score: number }[],
  simulatedRaids: 0,
});

export const bossDay = defineWorldState('guild.boss', newDay);

export const raidLog = defineState('guild.boss.log', () => ({
  lines: [] as { log_type: number; name: string; vip: number; score: number; time: number }[],
}));

export function dayOfBoss(world: World) {
  return bossDay.of(world).day === world.today ? bossDay.of(world) : assign(bossDay.reset(world), { day: world.today });
}

export function bossUnit(world: World): number {
  const units = bossRules.row(1)?.units ?? [];
  return units[world.today % units.length] ?? 0;
}

const scoreFor = (damage: number): number => Math.ceil(damage / DAMAGE_PER_POINT);

/**
 * The damage of each fight that a simulated player has had with the boss so far today. Some simulated players fight as
 * soon as the phase begins.
 */
export function simulatedBlows(world: World, profile: Profile): number[] {
  const dice = world.diceFor(`boss ${profile.rid} ${world.today}`);
  const comes = timeOn(world.now, Math.max(PHASES.challenge, dice.between(PHASES.challenge - HOUR, PHASES.snatch)));
  return comes > world.now ? [] : Array.from({ length: BOSS_TRIES }, () => damageOf(profile, dice.next()));
}

export interface Scorer {
  profile: Profile;
  /** The player's present guild. Absent for real players who are no longer in one. */
  guild?: Guild;
  /** The guild that gets the points: the one that the player last fought for today, or else the present one. */
  serves: number;
  boss_score: number;
  snatch_score: number;
  score: number;
}

type GuildScorer = Scorer & { guild: Guild };

const hasGuild = <Entry extends Scorer>(entry: Entry): entry is Entry & GuildScorer => entry.guild !== undefined;

/** Everybody with a score, the best first. */
export function scorersOf(world: World): (Scorer & { rank: number })[] {
  const { boss, snatch, served } = dayOfBoss(world);
  const scorerOf = (profile: Profile, guild?: Guild): Scorer => {
    const boss_score = isSimulated(world, profile.rid)
      ? scoreFor(totalOf(simulatedBlows(world, profile)))
      : (boss[profile.rid] ?? 0);
    const snatch_score = snatch[profile.rid] ?? 0;
    const serves = served[profile.rid] ?? guild?.id ?? 0;
    return { profile, guild, serves, boss_score, snatch_score, score: boss_score + snatch_score };
  };
  const members = allGuilds(world).flatMap((guild) =>
    profilesOf(world, guild).map((profile) => scorerOf(profile, guild)),
  );
  const others = world.allPlayers().filter((player) => !guildOf(player));
  return ranked([...members, ...others.map(({ role }) => scorerOf(role))], ({ score }) => score);
}

export function guildRanksOf(world: World, scorers: readonly Scorer[]) {
  const lines = grouped(scorers, ({ serves }) => serves).flatMap(([id, members]) => {
    const guild = guilds.find(world, id);
    return guild
      ? { id, name: guild.name, num: members.length, score: totalOf(members.map(({ score }) => score)) }
      : [];
  });
  return ranked(lines, ({ score }) => score);
}

/**
 * The rank by which everybody who fought for a guild is paid. A dissolved guild gets the rank that it would have had,
 * but does not move other guilds down.
 */
export function placeOf(world: World, ranks: ReturnType<typeof guildRanksOf>, id: number): number {
  const lost = dayOfBoss(world).fallen[id];
  if (lost === undefined) return ranks.find((line) => line.id === id)?.rank ?? 0;
  return 1 + ranks.filter(({ score }) => score > lost).length;
}

/** The members of other guilds, those whose power is closest to `fc` first. */
export const rivalsOf = <Rival extends Scorer>(scorers: readonly Rival[], guildId: number, fc: number) =>
  scorers
    .filter(hasGuild)
    .filter(({ guild }) => guild.id !== guildId)
    .sort((a, b) => Math.abs(a.profile.fc - fc) - Math.abs(b.profile.fc - fc));

const membersOnline = (world: World) => onlinePlayers(world).filter(({ role }) => role.guild_id);

/** Records a real player's fight with the boss and announces it. Returns the points for it. */
export function noteBlow(world: World, { rid, name }: Profile, damage: number): number {
  const day = dayOfBoss(world);
  day.boss[rid] = (day.boss[rid] ?? 0) + scoreFor(damage);
  day.blows = [...day.blows, { name, damage }].slice(-NEWS_KEPT);
  for (const member of membersOnline(world)) member.send(31212, { name, damage });
  return scoreFor(damage);
}

/** Moves the plundered points from the target to the raider and announces it. Returns the number of points. */
export function noteRaid(world: World, raider: Profile, target: Scorer, won: boolean, time = world.now): number {
  const day = dayOfBoss(world);
  const score = won ? plunderOf(target.score) : 0;
  const book = (own: Profile, other: Profile, gain: number, log_type: number) => {
    day.snatch[own.rid] = (day.snatch[own.rid] ?? 0) + gain;
    const player = !isSimulated(world, own.rid) && world.player(own.rid);
    if (!player) return;
    const log = raidLog.of(player);
    const kept = log.lines.filter((line) => line.time > time - LOG_SECONDS);
    log.lines = [{ log_type, name: other.name, vip: other.vip_lev, score, time }, ...kept].slice(0, NEWS_KEPT * 2);
  };
  book(raider, target.profile, score, won ? RaidLog.took : RaidLog.failed);
  book(target.profile, raider, -score, won ? RaidLog.robbed : RaidLog.held);
  const raid = { result: Number(won), name: raider.name, name2: target.profile.name, score };
  day.raids = [...day.raids, raid].slice(-NEWS_KEPT);
  for (const member of membersOnline(world)) member.send(31209, raid);
  return score;
}

/** Carries out the plunders by simulated players that are due. There is no fight: power and luck decide who wins. */
export function holdRaids(world: World): void {
  const day = dayOfBoss(world);
  const timeOf = (turn: number) => timeOn(world.now, PHASES.snatch + turn * RAID_PAUSE);
  while (timeOf(day.simulatedRaids) <= Math.min(world.now, timeOn(world.now, PHASES.over) - 1)) {
    const turn = day.simulatedRaids++;
    const dice = world.diceFor(`raid ${world.today} ${turn}`);
    const scorers = scorersOf(world).filter(hasGuild);
    const isOnReal = turn % RAIDS_ON_REAL === RAIDS_ON_REAL - 1;
    const targets = scorers.filter(({ profile }) => isSimulated(world, profile.rid) !== isOnReal);
    if (targets.length === 0) continue;
    const target = dice.pick(targets);
    const raider = rivalsOf(scorers, target.guild.id, target.profile.fc).find(({ profile }) =>
      isSimulated(world, profile.rid),
    );
    if (raider)
      noteRaid(
        world,
        raider.profile,
        target,
        raider.profile.fc * dice.between(0.7, 1.3) > target.profile.fc,
        timeOf(turn),
      );
  }
}
