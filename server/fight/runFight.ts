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
  /**
   * Runs before the client hears of the fight. Change the feature's state here, send its result and return the rewards.
   */
  settle?(result: FightResult): readonly Amount[] | undefined;
  /** How the rewards are announced. By default the client holds them back for the result view. */
  notice?: Notice;
}

const rollFor = (player: Player) => player.dice.int(0, 2 ** 31);

/** Fights and stores the record. The rewards are sent before the record, so that the result view already has them. */
export function runFight(player: Player, fight: Fight): FightResult {
  if (fight.attacker.heroes.every(({ hp = 1 }) => hp <= 0)) refuse('没有可以出战的武将');
  const { outcome, record } = fightOut(fight, rollFor(player));
  const result = { ...outcome, recordId: storeRecord(player.world, record, player) };
  grant(player, fight.settle?.(result) ?? [], fight.notice ?? Notice.fight);
  player.send(14002, record);
  return result;
}

/**
 * Fights and stores the record, but sends nothing: use `showLive` or `showRecord` later. With a `keeper`, the random
 * numbers come from that player's dice, and the record is kept with the player's latest ones. Otherwise they depend on
 * `topic`, and the record is kept with the world's.
 */
export function holdFight(world: World, fight: Bout & ({ keeper: Player } | { topic: string })): FightResult {
  const keeper = 'keeper' in fight ? fight.keeper : undefined;
  const seed = 'keeper' in fight ? rollFor(fight.keeper) : world.diceFor(fight.topic).int(0, 2 ** 31);
  const { outcome, record } = fightOut(fight, seed);
  return { ...outcome, recordId: storeRecord(world, record, keeper) };
}
