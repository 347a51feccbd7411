import type { Amount } from '#items/tables';
import { type Player, refuse, type World } from '../core';
import { grant, Notice } from '../items/rewards';
import { type Bout, fightOut } from './bout';
import { storeRecord } from './records';
import type { Outcome } from './simulator/simulate';

export interface FightResult extends Outcome {
  recordId: number;
}

export interface Fight extends Bout {
  /** Runs before the client hears of the fight: change the feature's state, send its result, and give the rewards. */
  settle?(result: FightResult): readonly Amount[] | undefined;
  /** How the rewards are announced; held for the result view when absent. */
  notice?: Notice;
}

const rollFor = (player: Player) => player.dice.int(0, 2 ** 31);

/** Fights, stores the record, and sends the rewards ahead of it, so that the result view finds them waiting. */
export function runFight(player: Player, fight: Fight): FightResult {
  if (fight.attacker.heroes.every(({ hp = 1 }) => hp <= 0)) refuse('没有可以出战的武将');
  const { outcome, record } = fightOut(fight, rollFor(player));
  const result = { ...outcome, recordId: storeRecord(player.world, record, player) };
  grant(player, fight.settle?.(result) ?? [], fight.notice ?? Notice.fight);
  player.send(14002, record);
  return result;
}

/**
 * Fights and stores the record, but sends nothing: `showLive` or `showRecord` does that later. The record counts among
 * the latest of the `keeper`, whose dice decide. Without one it counts among the world's, and `topic` seeds the dice.
 */
export function holdFight(world: World, fight: Bout & ({ keeper: Player } | { topic: string })): FightResult {
  const keeper = 'keeper' in fight ? fight.keeper : undefined;
  const seed = 'keeper' in fight ? rollFor(fight.keeper) : world.diceFor(fight.topic).int(0, 2 ** 31);
  const { outcome, record } = fightOut(fight, seed);
  return { ...outcome, recordId: storeRecord(world, record, keeper) };
}
