import type { Artifact } from '#artifacts/growth';
import { SeededRandom } from '#framework/util/SeededRandom';
import type { ReplyRecord } from '#net/protocol';
import { EPlayerType } from '#render/EntityConst';
import { Arsenal } from './Arsenal';
import { Field } from './Field';
import { type Combatant, Fighter } from './Fighter';
import { playTurn } from './turn';

type FightRecord = ReplyRecord<14002>;

/** One side of a fight. `id` is the role id, or 0 for a computer-controlled side. */
export interface Side extends Pick<FightRecord['role_list'][number], 'name' | 'zone_id' | 'sex' | 'halo_id' | 'looks'> {
  id: number;
  heroes: readonly Combatant[];
  /** The side's artifacts, in order of position. */
  artifacts?: readonly Artifact[];
}

/** The life and rage that a hero has left after a fight. Can be saved as it is. */
export interface Wound {
  rid: number;
  id: number;
  hp: number;
  hp_max: number;
  anger: number;
}

/** The state of a side after a fight. */
export interface Aftermath {
  /** The exact damage that the side has done. The record's statistics are 32-bit numbers and stop at their maximum. */
  damage: number;
  /** The heroes that took part. For an enemy, `rid` is 0 and `id` is its position. */
  heroes: (Wound & { pos: number; base_id: number; damage: number })[];
}

export interface Outcome {
  /** Whether the attacker won. Running out of rounds counts as a defeat. */
  won: boolean;
  rounds: number;
  attacker: Aftermath;
  defender: Aftermath;
}

export interface Simulation {
  outcome: Outcome;
  record: Omit<FightRecord, 'type' | 'record_type' | 'is_skip' | 'scene_id'>;
}

const MAX_STAT = 2 ** 32 - 1;

function shownHero({ hero, hp, maxHp, anger }: Fighter) {
  const { pos, base_id, name, lev, star, stage, wake_lev, skin_id = 0, realm = 0, sworn = 0, soul_id = 0 } = hero;
  const kind = { base_id, name, lev, star, stage, wake_lev, skin_id, realm, sworn, soul_id };
  return { ...kind, id: pos, pos, anger, hp, hp_max: maxHp, hp_def: 0 };
}

function statOf({ hero: { base_id, name, star, lev, wake_lev }, group, alive, stat }: Fighter) {
  const totals = { total_dmg: Math.min(stat.total_dmg, MAX_STAT), total_heal: Math.min(stat.total_heal, MAX_STAT) };
  return { base_id, name, group, star, lev, wake_lev, is_die: Number(!alive), ...stat, ...totals };
}

const aftermathOf = (fighters: Fighter[], arsenal: Arsenal): Aftermath => ({
  damage: fighters.reduce((sum, { stat }) => sum + stat.total_dmg, arsenal.damage),
  heroes: fighters.map(({ hero: { pos, base_id, rid = 0, id = pos }, hp, maxHp, anger, stat }) => ({
    rid,
    id,
    hp,
    hp_max: maxHp,
    anger,
    pos,
    base_id,
    damage: stat.total_dmg,
  })),
});

const muster = ({ heroes }: Side, group: number) =>
  heroes
    .map((hero) => new Fighter(hero, group))
    .filter(({ alive }) => alive)
    .sort((a, b) => a.pos - b.pos);

const shownSide = (
  { heroes: _, artifacts: __, ...role }: Side,
  group: number,
  fighters: Fighter[],
  arsenal: Arsenal,
) => ({
  ...role,
  group,
  hero_list: fighters.map(shownHero),
  ga_list: arsenal.shown,
});

/** The sides alternate, the attacker first. Within a side the heroes act in order of position. */
function playRound(field: Field, sides: Fighter[][]): void {
  const waiting = sides.map((fighters) => [...fighters]);
  while (waiting.some(({ length }) => length > 0)) {
    for (const queue of waiting) {
      let fighter = queue.shift();
      while (fighter && !fighter.alive) fighter = queue.shift();
      if (fighter && !field.isDecided) playTurn(field, fighter);
    }
  }
}

/** Simulates a whole fight. The same sides and seed always give the same result. */
export function simulate(attacker: Side, defender: Side, seed: number, maxRounds: number): Simulation {
  const left = muster(attacker, EPlayerType.attack);
  const right = muster(defender, EPlayerType.defend);
  const arsenals = [new Arsenal(attacker.artifacts, left), new Arsenal(defender.artifacts, right)] as const;
  const role_list = [
    shownSide(attacker, EPlayerType.attack, left, arsenals[0]),
    shownSide(defender, EPlayerType.defend, right, arsenals[1]),
  ];
  const field = new Field([...left, ...right], new SeededRandom(seed), attacker.id > 0 && defender.id > 0);
  while (field.round < maxRounds && !field.isDecided) {
    field.record.startRound(++field.round);
    for (const arsenal of arsenals) arsenal.openRound(field);
    playRound(field, [left, right]);
    for (const arsenal of arsenals) arsenal.closeRound(field);
  }
  const won = field.isDecided && left.some(({ alive }) => alive);
  return {
    outcome: {
      won,
      rounds: field.round,
      attacker: aftermathOf(left, arsenals[0]),
      defender: aftermathOf(right, arsenals[1]),
    },
    record: {
      result: Number(won),
      max_round: maxRounds,
      role_list,
      round_list: field.record.rounds,
      hero_stat: field.fighters.map(statOf),
      ga_stat: arsenals.flatMap(({ stats }) => stats),
    },
  };
}
