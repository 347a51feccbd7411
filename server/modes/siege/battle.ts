// The battle of a day. All its fights are computed when it begins, but players only see each one when its time has
// come.

import { ERoundFightType } from '#fight/FightConst';
import { CityType, REALMS } from '#modes/siege/SiegeConst';
import { type CityRow, cities } from '#modes/siege/tables';
import { defineWorldState, type Profile, type World } from '#server/core';
import { pinOnly, pinRecord } from '#server/fight/records';
import { holdFight } from '#server/fight/runFight';
import type { Aftermath, Side } from '#server/fight/simulator/simulate';
import { withWounds, woundsAfter } from '#server/fight/wounds';
import { lineUpOf, powerOf, sideOf } from '#server/formation/lineUps';
import { holderOf, type Posting, postings } from './campaign';
import { guardsSide } from './guards';
import type { Round } from './schedule';

const PINS = 'siege';
const FIGHT_SECONDS = 120;
const GUARD_ROUNDS = 8;

/** A team as it was at the start of the battle. */
export interface Team extends Pick<Profile, 'rid' | 'name' | 'zone_id' | 'looks' | 'fc'> {
  realm: number;
  heroes: { id: number; pos: number; base_id: number; lev: number; star: number; wake_lev: number }[];
}

/** What a team did in a fight. `team` is its index in the front's `teams`. */
export interface Feat {
  team: number;
  won: boolean;
  dmg: number;
  kills: number;
  record_id: number;
}

/**
 * A fight between two teams or, in the capital, of one team of each realm against the guards. The pairs of a whole wave
 * are fixed when the wave begins.
 */
export interface Fight {
  sequence: number;
  wave: number;
  feats: Feat[];
}

/** A series of fights between two realms. In the capital, all realms take part in the same sequence. */
export interface Sequence {
  sides: { realm: number; teams: number }[];
  winner: number;
}

/** The battle for one city. Its fights take place one after another from `start` on, each `pace` seconds long. */
export interface Front {
  start: number;
  pace: number;
  teams: Team[];
  sequences: Sequence[];
  fights: Fight[];
}

/** The latest battle, by city id. */
export const battle = defineWorldState('siege.battle', () => ({ fronts: {} as Record<number, Front | undefined> }));

export const winnerOf = ({ sequences }: Front): number => sequences.at(-1)?.winner ?? 0;

/** A team during the battle. `side` includes its wounds. */
interface Unit {
  index: number;
  team: Team;
  side: Side;
}

/** Lets two sides fight. The record is kept until the next battle. */
type Clash = (attacker: Side, defender: Side, maxRounds?: number) => ReturnType<typeof holdFight>;

function muster(world: World, { profile, realm, type }: Posting): Omit<Unit, 'index'> | undefined {
  const player = world.player(profile.rid);
  if (!player) return undefined;
  const { members } = lineUpOf(player, type);
  const { rid, name, zone_id, looks } = profile;
  const heroes = members.map(({ pos, hero: { id, base_id, lev, star, wakeLev } }) => ({
    id,
    pos,
    base_id,
    lev,
    star,
    wake_lev: wakeLev,
  }));
  const team = { rid, name, zone_id, looks: structuredClone(looks), realm, fc: powerOf(player, members), heroes };
  return { team, side: sideOf(player, members) };
}

const featOf = (unit: Unit, own: Aftermath, foe: Aftermath, won: boolean, record_id: number): Feat => ({
  team: unit.index,
  won,
  record_id,
  dmg: own.damage,
  kills: foe.heroes.filter(({ hp }) => hp <= 0).length,
});

/** A list with the realm of an army and the number of its teams. Empty if the army has no teams. */
function sideCount(army: readonly Unit[]) {
  const [first] = army;
  return first ? [{ realm: first.team.realm, teams: army.length }] : [];
}

/**
 * Lets two armies fight, wave after wave, until one has no teams left. Winners keep their wounds. Returns the surviving
 * teams.
 */
function fightSequence(front: Front, clash: Clash, attackers: Unit[], defenders: Unit[]): Unit[] {
  const sequence = front.sequences.length + 1;
  const sides = [attackers, defenders].flatMap(sideCount);
  const beaten = new Set<Unit>();
  const standing = (army: Unit[]) => army.filter((unit) => !beaten.has(unit));
  for (let wave = 1; standing(attackers).length > 0 && standing(defenders).length > 0; wave++) {
    const foes = standing(defenders);
    for (const [index, unit] of standing(attackers).entries()) {
      const foe = foes[index];
      if (!foe) break;
      const { won, attacker, defender, recordId } = clash(unit.side, foe.side);
      const feats = [featOf(unit, attacker, defender, won, recordId), featOf(foe, defender, attacker, !won, recordId)];
      front.fights.push({ sequence, wave, feats });
      const victor = won ? unit : foe;
      victor.side = withWounds(victor.side, woundsAfter([], won ? attacker : defender));
      beaten.add(won ? foe : unit);
    }
  }
  const survivors = standing([...attackers, ...defenders]);
  front.sequences.push({ sides, winner: survivors[0]?.team.realm ?? 0 });
  return survivors;
}

/**
 * Fights for an ordinary city. First the two largest attacking armies meet. The winner then fights the city's holder
 * or, if nobody holds it, the third attacker.
 */
function fightForCity(front: Front, clash: Clash, armies: Unit[][], holder: number): void {
  const isHolder = (army: Unit[]) => army[0]?.team.realm === holder;
  const [first = [], second, third] = armies.filter((army) => !isHolder(army)).sort((a, b) => b.length - a.length);
  const last = armies.find(isHolder) ?? third;
  const survivors = fightSequence(front, clash, first, second ?? last ?? []);
  if (second && last) fightSequence(front, clash, survivors, last);
}

/** Fights for the capital. Each team fights the guards once, and the realm that does the most damage takes the city. */
function fightForCapital(front: Front, clash: Clash, armies: Unit[][]): void {
  const guards = guardsSide();
  const feats = armies.map((army) =>
    army.map((unit) => {
      const { won, attacker, defender, recordId } = clash(unit.side, guards, GUARD_ROUNDS);
      return featOf(unit, attacker, defender, won, recordId);
    }),
  );
  for (let turn = 0; feats.some((list) => list[turn]); turn++)
    front.fights.push({ sequence: 1, wave: 1, feats: feats.flatMap((list) => list[turn] ?? []) });
  const totals = feats.map((list) => list.reduce((sum, { dmg }) => sum + dmg, 0));
  const winner = armies[totals.indexOf(Math.max(...totals))]?.[0]?.team.realm ?? 0;
  front.sequences.push({ sides: armies.flatMap(sideCount), winner });
}

function fightFront(world: World, round: Round, city: CityRow, posted: Posting[]): Front {
  const units = posted
    .flatMap((posting) => muster(world, posting) ?? [])
    .sort((a, b) => a.team.fc - b.team.fc)
    .map((unit, index) => ({ ...unit, index }));
  const armies = REALMS.map((realm) => units.filter(({ team }) => team.realm === realm)).filter((army) => army[0]);
  const front: Front = { start: round.start, pace: 0, teams: units.map(({ team }) => team), sequences: [], fights: [] };
  let count = 0;
  const clash: Clash = (attacker, defender, maxRounds) => {
    const topic = `siege ${round.number} ${city.id} ${count++}`;
    const result = holdFight(world, { type: ERoundFightType.siege, attacker, defender, maxRounds, topic });
    pinRecord(world, PINS, result.recordId);
    return result;
  };
  if (city.city_type === CityType.capital) fightForCapital(front, clash, armies);
  else fightForCity(front, clash, armies, holderOf(world, city));
  front.pace = Math.min(FIGHT_SECONDS, (round.end - round.start) / Math.max(1, front.fights.length));
  return front;
}

/** Computes the day's battle for every city that is under attack. */
export function fightBattle(world: World, round: Round): void {
  pinOnly(world, PINS, []);
  const { fronts } = battle.reset(world);
  const all = postings(world, round);
  for (const city of cities.rows()) {
    const posted = all.filter((posting) => posting.city === city.id);
    if (posted.some(({ realm }) => realm !== holderOf(world, city)))
      fronts[city.id] = fightFront(world, round, city, posted);
  }
}
