import { LAST_DAY, Phase } from '#modes/siege/SiegeConst';
import { dateAt, daysInMonth, definePeriod, midnightOf, timeInto, timeOn, type World } from '#server/core';

const PHASES = { deploy: 0, battle: timeInto(0, 20), truce: timeInto(0, 21) };

/** The rounds of the siege: on every evening of a season there is a battle. */
export const rounds = definePeriod({ days: 1, phases: PHASES });

/** The calendar month of a time. Its season ends at `over`, after the last battle. */
export function monthAt(time: number) {
  const { year, month, day } = dateAt(time);
  const start = midnightOf(time, 1 - day);
  const over = timeOn(midnightOf(start, LAST_DAY - 1), PHASES.truce);
  return { number: 12 * year + month - 1, start, over, end: midnightOf(start, daysInMonth(time)) };
}

const WEEK = 7;

/**
 * The week of the season to which a time belongs, or undefined between two seasons. The last week is shorter and has
 * four battles.
 */
export function weekAt(time: number) {
  const { day } = dateAt(time);
  if (day > LAST_DAY) return undefined;
  const first = day - ((day - 1) % WEEK);
  return { start: midnightOf(time, first - day), end: midnightOf(time, Math.min(first + WEEK, LAST_DAY + 1) - day) };
}

export const statusOf = (world: World): number =>
  world.now >= monthAt(world.now).over ? Phase.over : Phase[rounds.at(world).phase];

/** The battle of the day to which a time belongs. Between two seasons, this is the last battle. */
export function roundAt(world: World, time = world.now) {
  const month = monthAt(time);
  const { number, start } = rounds.at(world, Math.min(time, month.over));
  return { number, season: month.number, start: timeOn(start, PHASES.battle), end: timeOn(start, PHASES.truce) };
}

export type Round = ReturnType<typeof roundAt>;

/** When a phase next begins. */
export function nextStartOf(world: World, phase: keyof typeof PHASES | 'over'): number {
  const { over, end } = monthAt(world.now);
  if (phase === 'over') return world.now < over ? over : monthAt(end).over;
  const next = rounds.nextStart(world, phase);
  return next <= over ? next : timeOn(end, PHASES[phase]);
}
