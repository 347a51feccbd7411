// A day's battle. All of it is fought when it begins, and each fight is told from its own time on.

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

/** A team as it went into the battle. */
export interface Team extends Pick<Profile, 'rid' | 'name' | 'zone_id' | 'looks' | 'fc'> {
  realm: number;
  heroes: { id: number; pos: number; base_id: number; lev: number; star: number; wake_lev: number }[];
}

/** What one team did in a fight. `team` is an index of its front's teams. */
export interface Feat {
  team: number;
  won: boolean;
  dmg: number;
  kills: number;
  record_id: number;
}

/** A duel, or in the capital one team of each realm against the guards. The fights of a wave are paired together. */
export interface Fight {
  sequence: number;
  wave: number;
  feats: Feat[];
}

/** One realm against another, or all at once. */
export interface Sequence {
  sides: { realm: number; teams: number }[];
  winner: number;
}

/** The battle for one city. Its fights follow each other from `start`, each `pace` seconds long. */
export interface Front {
  start: number;
  pace: number;
  teams: Team[];
  sequences: Sequence[];
  fights: Fight[];
}

/** The latest battle, by city. */
export const battle = defineWorldState('siege.battle', () => ({ fronts: {} as Record<number, Front | undefined> }));

export const winnerOf = ({ sequences }: Front): number => sequences.at(-1)?.winner ?? 0;

/** A team in the field, with the wounds that it has taken. */
interface Unit {
  index: number;
  team: Team;
  side: Side;
}

/** Stores a fight, and keeps its record until the next battle. */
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

/** The realm of an army and how many teams it has; nothing for one that has none. */
function sideCount(army: readonly Unit[]) {
  const [first] = army;
  return first ? [{ realm: first.team.realm, teams: army.length }] : [];
}

/** Two armies fight wave after wave until one is gone. Winners keep their wounds. Gives the survivors. */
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

/** The two largest attackers meet first, and the winner goes on against the holder, or else against a third. */
function fightForCity(front: Front, clash: Clash, armies: Unit[][], holder: number): void {
  const isHolder = (army: Unit[]) => army[0]?.team.realm === holder;
  const [first = [], second, third] = armies.filter((army) => !isHolder(army)).sort((a, b) => b.length - a.length);
  const last = armies.find(isHolder) ?? third;
  const survivors = fightSequence(front, clash, first, second ?? last ?? []);
  if (second && last) fightSequence(front, clash, survivors, last);
}

/** Every team has one fight with the guards. The realm that has dealt the most takes the capital. */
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

/** Fights for every city that anybody attacks. */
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
