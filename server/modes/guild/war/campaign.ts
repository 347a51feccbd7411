// One guild war: when it takes place, how much damage everybody has done, and who holds the cities.

import { assign } from '#engine/assign';
import { WAR_CLOSES, WAR_FIRST_DAY, WAR_OPENS } from '#modes/guild/GuildConst';
import { totalOf } from '#modes/guild/guildRules';
import { warCities, warRules } from '#modes/guild/tables';
import { definePeriod, defineWorldState, midnightOf, timeInto, type World } from '#server/core';
import { ranked } from '#server/ranks/ranked';
import { type Guild, guilds, isSimulated, profilesOf } from '../guilds';
import { grouped } from '../ranking';
import { allGuilds, damageOf } from '../simulatedGuilds';

/** How likely a simulated member is to attack the city that its guild has chosen, rather than a random one. */
const DISCIPLINE = 0.7;
/**
 * An attack on a city does this many times the damage of an attack on a single boss, because six defenders have more
 * life to lose.
 */
const AGAINST_SIX = 1.6;

/** The days of the wars in each week. Friday's war is the cross-server one. */
export const warWeeks = definePeriod({
  days: 7,
  phases: {
    rest: 0,
    monday: timeInto(0, WAR_OPENS),
    afterMonday: timeInto(0, WAR_CLOSES),
    wednesday: timeInto(2, WAR_OPENS),
    afterWednesday: timeInto(2, WAR_CLOSES),
    friday: timeInto(4, WAR_OPENS),
    afterFriday: timeInto(4, WAR_CLOSES),
  },
});

export interface War {
  start: number;
  end: number;
  isCross: boolean;
}

/** The war that is on at `time`, if any. There is none before the server's third day. */
export function warAt(world: World, time = world.now): War | undefined {
  const { phase, phaseStart: start, phaseEnd: end } = warWeeks.at(world, time);
  const isWarDay = phase === 'monday' || phase === 'wednesday' || phase === 'friday';
  return isWarDay && start >= midnightOf(world.openTime, WAR_FIRST_DAY - 1)
    ? { start, end, isCross: phase === 'friday' }
    : undefined;
}

/** The next war that begins after `time`. */
export function warAfter(world: World, time = world.now): War {
  const next = Math.max(warWeeks.at(world, time).phaseEnd, world.openTime);
  return warAt(world, next) ?? warAfter(world, next);
}

export interface Hit {
  id: number;
  guild: number;
  city: number;
  damage: number;
}

export interface Spoils {
  type: number;
  /** The players who may open one box each: those who fought for the guild, and its members since before the war. */
  heirs: number[];
  opened: { pos: number; role_id: number; award_id: number }[];
}

const latest = defineWorldState('guild.war', () => ({
  war: { start: 0, end: 0, isCross: false } as War,
  /**
   * The saved attacks. During a war, these are the attacks of real players, and those that simulated players made for a
   * guild before it was dissolved. All others are computed when needed. When the war is settled, this list is replaced
   * by all attacks that count, so it has none for dissolved guilds.
   */
  hits: [] as Hit[],
  isSettled: false,
  /** The boxes that each guild has won, by guild id. */
  spoils: {} as Record<number, Spoils>,
}));

/** The state of the war that is on. Between wars, that of the last one. */
export function campaignOf(world: World, war = warAt(world)) {
  const campaign = latest.of(world);
  if (!war || war.start === campaign.war.start) return campaign;
  // A new war has begun: drop the state of the last one.
  return assign(latest.reset(world), { war });
}

export const triesPerWar = (): number => warRules.value?.role_times.value ?? 0;

function simulatedHits(world: World, { start, end }: War, from = allGuilds(world)): Hit[] {
  const cities = warCities.rows().map(({ id }) => id);
  return from.flatMap((guild) => {
    const goal = world.diceFor(`war ${start} ${guild.id}`).pick(cities);
    return profilesOf(world, guild).flatMap((profile) => {
      if (!isSimulated(world, profile.rid)) return [];
      const dice = world.diceFor(`war ${start} ${profile.rid}`);
      // Each simulated member attacks at a random time. A time before the start lets some attack as soon as the war
      // begins.
      if (start + dice.between(-0.1, 1) * (end - start) > world.now) return [];
      return Array.from({ length: triesPerWar() }, () => ({
        id: profile.rid,
        guild: guild.id,
        city: dice.chance(DISCIPLINE) ? goal : dice.pick(cities),
        damage: Math.round(AGAINST_SIX * damageOf(profile, dice.next())),
      }));
    });
  });
}

/** All attacks that count so far. Those for dissolved guilds don't, except for the guild `fallen`. */
export function hitsOf(world: World, fallen = 0): Hit[] {
  const { war, hits, isSettled } = campaignOf(world);
  const all = isSettled || war.start === 0 ? hits : [...hits, ...simulatedHits(world, war)];
  return all.filter(({ guild }) => guild === fallen || guilds.find(world, guild));
}

/** Saves the attacks that a guild's simulated members have made so far. Call this before the guild is dissolved. */
export function keepHits(world: World, guild: Guild): void {
  const { war, hits, isSettled } = campaignOf(world);
  if (!isSettled && war.start > 0) hits.push(...simulatedHits(world, war, [guild]));
}

/** Adds up the damage by player or by guild, and counts who took part. */
const sumsOf = (hits: readonly Hit[], by: 'id' | 'guild') =>
  grouped(hits, (hit) => hit[by]).map(([id, own]) => ({
    id,
    damage: totalOf(own.map(({ damage }) => damage)),
    fighters: new Set(own.map((hit) => hit.id)).size,
  }));

export const ranksOf = (hits: readonly Hit[], by: 'id' | 'guild') => ranked(sumsOf(hits, by), ({ damage }) => damage);

export const inCity = (hits: readonly Hit[], id: number): Hit[] => hits.filter(({ city }) => city === id);

/** The guild that has done the most damage to a city, or 0. */
export const holderOf = (hits: readonly Hit[], city: number): number =>
  ranksOf(inCity(hits, city), 'guild')[0]?.id ?? 0;

/** Ranks the guilds by the number of cities that they hold, then by damage. */
export function guildRanksOf(hits: readonly Hit[]) {
  const holders = warCities.rows().map(({ id }) => holderOf(hits, id));
  const lines = sumsOf(hits, 'guild').map((line) => ({
    ...line,
    cities: holders.filter((id) => id === line.id).length,
  }));
  return ranked(lines, ({ cities, damage }) => [cities, damage]);
}
