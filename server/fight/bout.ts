import type { ERoundFightType } from '#fight/FightConst';
import type { ReplyRecord } from '#net/protocol';
import { type Outcome, type Side, simulate } from './simulator/simulate';

const MAX_ROUNDS = 15;

export type FightRecord = ReplyRecord<14002>;

/** Everything that decides a fight except for the dice. */
export interface Bout {
  type: ERoundFightType;
  attacker: Side;
  defender: Side;
  /** The id of a fight scene. The default is 1. */
  scene?: number;
  maxRounds?: number;
  /** Whether the player has chosen to skip fights of this feature. */
  skip?: boolean;
}

/** Fights, and returns the outcome and the record. Stores nothing, so it also suits fights that nobody will watch. */
export function fightOut(bout: Bout, seed: number): { outcome: Outcome; record: FightRecord } {
  const { type, attacker, defender, scene = 1, maxRounds = MAX_ROUNDS, skip = false } = bout;
  const { outcome, record } = simulate(attacker, defender, seed, maxRounds);
  return { outcome, record: { ...record, type, record_type: 0, is_skip: Number(skip), scene_id: scene } };
}
