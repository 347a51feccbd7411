import type { ERoundFightType } from '#fight/FightConst';
import type { Amount } from '#items/tables';
import { type Player, refuse } from '../core';
import { grant, Notice } from '../items/rewards';
import { storeRecord } from './records';
import { type Outcome, type Side, simulate } from './simulator/simulate';

const MAX_ROUNDS = 15;

export interface FightResult extends Outcome {
  recordId: number;
}

export interface Fight {
  type: ERoundFightType;
  attacker: Side;
  defender: Side;
  /** A row of the fight scenes; 1 when absent. */
  scene?: number;
  maxRounds?: number;
  /** Whether the player has the feature's skip option on. */
  skip?: boolean;
  /** Runs before the client hears of the fight: change the feature's state, send its result, and give the rewards. */
  settle?(result: FightResult): readonly Amount[] | undefined;
  /** How the rewards are announced; held for the result view when absent. */
  notice?: Notice;
}

/** Fights, stores the record, and sends the rewards ahead of it, so that the result view finds them waiting. */
export function runFight(player: Player, fight: Fight): FightResult {
  const { type, attacker, defender, scene = 1, maxRounds = MAX_ROUNDS, skip = false, notice = Notice.fight } = fight;
  if (attacker.heroes.every(({ hp = 1 }) => hp <= 0)) refuse('没有可以出战的武将');
  const { outcome, record } = simulate(attacker, defender, player.dice.int(0, 2 ** 31), maxRounds);
  const live = { ...record, type, record_type: 0, is_skip: Number(skip), scene_id: scene };
  const result = { ...outcome, recordId: storeRecord(player, live) };
  grant(player, fight.settle?.(result) ?? [], notice);
  player.send(14002, live);
  return result;
}
