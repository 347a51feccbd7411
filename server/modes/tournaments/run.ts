// One tournament from the draw to the final: its data, and the rules for playing it.

import { ARENA_ROUNDS, type ERoundFightType } from '#fight/FightConst';
import { embattleType, type Place } from '#formation/EmbattleConst';
import { GAMES, QUALIFIERS, Stage, WINS_NEEDED } from '#modes/tournaments/WarlordsConst';
import type { Profile, World } from '#server/core';
import { fightOut } from '#server/fight/bout';
import { pinRecord, storeRecord } from '#server/fight/records';
import { standing, startingPlaces } from '#server/formation/lineUps';
import { playerOf } from '../arenas/opponents';
import { squadOf, squadWith, type Team } from '../arenas/squads';

const QUALIFIER_POINTS = 10;
/**
 * The points for a win in the knock-out. This is more than the whole qualifier can give, so the points alone decide the
 * final ranks.
 */
const KNOCK_OUT_POINTS = 100;
const KNOCK_OUT_ROUNDS = 5;
/** How strongly power decides a match that nobody can watch. */
const POWER_WEIGHT = 6;

/** All games of a tournament, in order. `loop` is the number of a game within its match. */
export const PROGRAMME = [
  ...Array.from({ length: QUALIFIERS }, (_, index) => ({ stage: Stage.qualifier, round: index + 1, loop: 1 })),
  ...Array.from({ length: KNOCK_OUT_ROUNDS * GAMES }, (_, index) => ({
    stage: Stage.of32 + Math.floor(index / GAMES),
    round: QUALIFIERS,
    loop: 1 + (index % GAMES),
  })),
];

export interface Entrant {
  id: number;
  fc: number;
  /** The line-up of a real player. Its heroes stay the same until the end of the tournament. */
  places?: Place[];
  point: number;
  /** How many matches the player has played. */
  join: number;
  /** How many matches the player has won. */
  win: number;
}

export interface Match {
  stage: number;
  ids: [number, number];
  /** The games played so far. Games that were decided without a fight have no teams, and 0 as `record`. */
  games: { winner: number; record: number; teams: Team[] }[];
}

export interface Run {
  /** The tournament's name. Seeds its dice, and is the holder for which its fight records are pinned. */
  name: string;
  type: ERoundFightType;
  start: number;
  /** Counts two steps for each game: the time before it, and its fight. */
  step: number;
  entrants: Entrant[];
  /** All matches of the knock-out so far. During the qualifier, only those of the current round. */
  matches: Match[];
  /** The ids of the 32 players in the knock-out, by their place in the bracket. */
  seeds: number[];
  /** The index of the current match on which players can bet. */
  featured: number;
}

export function entrantOf(world: World, id: number): Entrant {
  const player = world.player(id);
  const fresh = { id, fc: world.profile(id)?.fc ?? 0, point: 0, join: 0, win: 0 };
  if (!player || player.simulated) return fresh;
  return { ...fresh, places: [...startingPlaces(player, embattleType.warlords)] };
}

/** The game that is next or being played. Undefined once the tournament is over. */
export const gameOf = (run: Run) => PROGRAMME[Math.floor(run.step / 2)];
export const isFighting = (run: Run): boolean => run.step % 2 === 1;
export const currentMatches = (run: Run): Match[] => run.matches.filter(({ stage }) => stage === gameOf(run)?.stage);
export const featuredMatch = (run: Run): Match | undefined => currentMatches(run)[run.featured];
export const winsOf = ({ games }: Match, id: number): number => games.filter(({ winner }) => winner === id).length;

export const winnerOf = (match: Match): number | undefined =>
  match.ids.find((id) => winsOf(match, id) >= (match.stage === Stage.qualifier ? 1 : WINS_NEEDED));

export const standingsOf = ({ entrants }: Run): Entrant[] =>
  [...entrants].sort((a, b) => b.point - a.point || b.fc - a.fc);

/** The order of the ranks in the bracket, counted from 0, so that the best players meet as late as possible. */
const seeding = (rounds: number): number[] =>
  rounds === 0 ? [0] : seeding(rounds - 1).flatMap((rank) => [rank, 2 ** rounds - 1 - rank]);

const diceOf = (world: World, run: Run, topic: string) =>
  world.diceFor(`${run.name} ${run.start} ${run.step} ${topic}`);

/** Pairs the players for the next round. Players can bet on the match whose two sides are closest in power. */
export function pair(world: World, run: Run): void {
  const stage = gameOf(run)?.stage ?? Stage.qualifier;
  let ids = run.matches.filter((match) => match.stage === stage - 1).flatMap((match) => winnerOf(match) ?? []);
  if (stage === Stage.qualifier) {
    const dice = diceOf(world, run, 'draw');
    const lots = run.entrants.map(({ id }) => ({ id, lot: dice.next() }));
    ids = lots.sort((a, b) => a.lot - b.lot).map(({ id }) => id);
  } else if (stage === Stage.of32) {
    const standings = standingsOf(run);
    ids = run.seeds = seeding(KNOCK_OUT_ROUNDS).flatMap((rank) => standings[rank]?.id ?? []);
  }
  const matches = ids.flatMap((id, index): Match[] => {
    const other = ids[index + 1];
    return index % 2 === 0 && other ? [{ stage, ids: [id, other], games: [] }] : [];
  });
  const gaps = matches.map(({ ids: [a, b] }) => Math.abs(Math.log(powerOf(run, a) / powerOf(run, b))));
  run.matches = [...run.matches.filter((match) => match.stage !== Stage.qualifier), ...matches];
  run.featured = gaps.indexOf(Math.min(...gaps));
}

const powerOf = (run: Run, id: number) => run.entrants.find((entrant) => entrant.id === id)?.fc || 1;

/**
 * Caches the line-ups of simulated players. A day has hundreds of games, and their profiles only change from one day to
 * the next.
 */
const squads = new WeakMap<Profile, ReturnType<typeof squadOf>>();

export function squadIn(world: World, run: Run, id: number) {
  const profile = world.simulated.find(({ rid }) => rid === id);
  const known = profile && squads.get(profile);
  if (known) return known;
  const player = playerOf(world, id);
  const places = run.entrants.find((entrant) => entrant.id === id)?.places;
  const squad = places ? squadWith(player, standing(player, places)) : squadOf(player, embattleType.warlords);
  if (profile) squads.set(profile, squad);
  return squad;
}

function fight(world: World, run: Run, { ids: [left, right] }: Match, seed: number): Match['games'][number] {
  const first = squadIn(world, run, left);
  const second = squadIn(world, run, right);
  const { outcome, record } = fightOut(
    { type: run.type, attacker: first.side, defender: second.side, maxRounds: ARENA_ROUNDS },
    seed,
  );
  const { attacker, defender } = outcome;
  const isTimeOut = attacker.heroes.some(({ hp }) => hp > 0);
  const won = outcome.won || (isTimeOut && attacker.damage > defender.damage);
  const id = storeRecord(world, { ...record, result: Number(won) });
  pinRecord(world, run.name, id);
  return { winner: won ? left : right, record: id, teams: [first.team, second.team] };
}

/**
 * Plays the next game of every match that is not decided. In the qualifier, matches that nobody can watch have no
 * fight: power and luck decide who wins.
 */
export function play(world: World, run: Run, isWatched: (match: Match) => boolean): void {
  const dice = diceOf(world, run, 'games');
  for (const match of currentMatches(run).filter((each) => !winnerOf(each))) {
    const [left, right] = match.ids;
    if (match.stage !== Stage.qualifier || isWatched(match))
      match.games.push(fight(world, run, match, dice.int(0, 2 ** 31)));
    else {
      const chance = 1 / (1 + (powerOf(run, right) / powerOf(run, left)) ** POWER_WEIGHT);
      match.games.push({ winner: dice.chance(chance) ? left : right, record: 0, teams: [] });
    }
    const winner = winnerOf(match);
    for (const entrant of run.entrants.filter(({ id }) => winner && match.ids.includes(id))) {
      entrant.join++;
      if (entrant.id !== winner) continue;
      entrant.win++;
      entrant.point += match.stage === Stage.qualifier ? QUALIFIER_POINTS : KNOCK_OUT_POINTS;
    }
  }
}
