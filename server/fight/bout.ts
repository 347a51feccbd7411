import type { ERoundFightType } from '#fight/FightConst';
import type { ReplyRecord } from '#net/protocol';
import { type Outcome, type Side, simulate } from './simulator/simulate';

const MAX_ROUNDS = 15;

export type FightRecord = ReplyRecord<14002>;

/** Who fights whom, and where. */
export interface Bout {
  type: ERoundFightType;
  attacker: Side;
  defender: Side;
  /** A row of the fight scenes; 1 when absent. */
  scene?: number;
  maxRounds?: number;
  /** Whether the player has the feature's skip option on. */
  skip?: boolean;
}

/** The outcome and the live record. Nothing is stored, so it also serves fights that nobody will watch. */
export function fightOut(bout: Bout, seed: number): { outcome: Outcome; record: FightRecord } {
  const { type, attacker, defender, scene = 1, maxRounds = MAX_ROUNDS, skip = false } = bout;
  const { outcome, record } = simulate(attacker, defender, seed, maxRounds);
  return { outcome, record: { ...record, type, record_type: 0, is_skip: Number(skip), scene_id: scene } };
}
