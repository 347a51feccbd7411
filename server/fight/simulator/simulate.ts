import type { Artifact } from '#artifacts/growth';
import { SeededRandom } from '#framework/util/SeededRandom';
import type { ReplyRecord } from '#net/protocol';
import { EPlayerType } from '#render/EntityConst';
import { Arsenal } from './Arsenal';
import { Field } from './Field';
import { type Combatant, Fighter } from './Fighter';
import { playTurn } from './turn';

type FightRecord = ReplyRecord<14002>;

/** One side of a fight. Its `id` is a role's, or 0 for the computer. */
export interface Side extends Pick<FightRecord['role_list'][number], 'name' | 'zone_id' | 'sex' | 'halo_id' | 'looks'> {
  id: number;
  heroes: readonly Combatant[];
  /** In the order of their positions. */
  artifacts?: readonly Artifact[];
}

/** What a hero has left. It can be saved as it is. */
export interface Wound {
  rid: number;
  id: number;
  hp: number;
  hp_max: number;
  anger: number;
}

/** How a side came out of a fight. */
export interface Aftermath {
  /** Exact, also where the record's 32-bit statistics stop at their highest value. */
  damage: number;
  /** Those that fought. An enemy's `rid` is 0, and its `id` is its position. */
  heroes: (Wound & { pos: number; base_id: number; damage: number })[];
}

export interface Outcome {
  /** Whether the attacker won. When the rounds run out it has not. */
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

/** Each side acts from its first position to its last, and the sides take turns, the attacker first. */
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

/** Works out a whole fight. The same sides and seed always give the same one. */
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
