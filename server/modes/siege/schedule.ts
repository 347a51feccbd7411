import { Phase } from '#modes/siege/SiegeConst';
import { definePeriod, timeInto, type World } from '#server/core';

const BATTLE_STARTS = timeInto(0, 20);
const BATTLE_ENDS = timeInto(0, 21);

/** There is a battle every evening. */
export const rounds = definePeriod({ days: 1, phases: { deploy: 0, battle: BATTLE_STARTS, truce: BATTLE_ENDS } });
/** A season is a week, and is over with Sunday's battle. */
export const seasons = definePeriod({ days: 7, phases: { war: 0, over: timeInto(6) + BATTLE_ENDS } });

export const statusOf = (world: World): number =>
  seasons.at(world).phase === 'over' ? Phase.over : Phase[rounds.at(world).phase];

/** The battle of the day in which a time lies. */
export function roundAt(world: World, time = world.now) {
  const { number, start } = rounds.at(world, time);
  return { number, season: seasons.at(world, time).number, start: start + BATTLE_STARTS, end: start + BATTLE_ENDS };
}

export type Round = ReturnType<typeof roundAt>;
