import { dayOf, timeOn } from '#engine/time/calendar';
import { DAY, HOUR } from '#engine/time/units';
import type { Player } from './Player';
import { defineWorldState } from './state';
import type { World } from './World';

const WEEK = 7;
/** The day number, as `dayOf` counts, of the first Monday after the epoch. */
const FIRST_MONDAY = 4;
const MISSED = 14;
/**
 * Everything that a player has begun ends within this many days of the player's last visit. Only the funds that players
 * buy can last longer.
 */
export const DAYS_TO_RUN_OUT = 21;

/**
 * One turn of a period (one certain week, for instance), and its phase at a given time. Times are server times. Each
 * end is also the start of the next turn or phase.
 */
export interface Span<Phase extends string = string> {
  /** The number of this turn of the period, from 1. `Schedule.days` says when the first one starts. */
  number: number;
  start: number;
  end: number;
  phase: Phase;
  phaseStart: number;
  phaseEnd: number;
}

interface Schedule<Phase extends string> {
  /**
   * After how many days the period starts again. A period of whole weeks starts on a Monday, for the first time in the
   * week in which the server opened. All others count from the opening day.
   */
  days: number;
  /** How many seconds after the midnight of its first day the period starts. */
  starts?: number;
  /** When each phase begins, in seconds from the start of the period. List them in order; the first is 0. */
  phases?: Record<Phase, number>;
}

interface SettleOptions {
  /**
   * After a long time without requests, only this many of the latest periods (weeks, say) are settled, and the one that
   * was under way at the last request. All others count as never played.
   */
  missed?: number;
  /**
   * However long ago the last request was, this many of the periods right after the one it fell in are settled, too.
   */
  followed?: number;
  /** In a new save, settles the period before the current one, so that there is a past result to show. */
  backdated?: boolean;
}

export interface Settlement extends SettleOptions {
  /** A key of the save file. */
  name: string;
  spanAt(world: World, time: number): Span;
  endOf(span: Span): number;
  /**
   * While this runs, `world.now` is the time at which the settlement was due. So the result does not depend on whether
   * anybody was online.
   */
  settle(world: World, span: Span): void;
  /** How many seconds before the end of the period or phase `settle` is called. */
  ahead?: number;
}

/** Seconds from a midnight to a later time: in a week, `timeInto(5, 23)` is Saturday at 23:00. */
export const timeInto = (days: number, hours = 0): number => days * DAY + hours * HOUR;

/** Defines something that repeats by the clock: a day, a week, a season, or a tournament with its phases. */
export function definePeriod<Phase extends string = 'whole'>({ days, starts = 0, phases }: Schedule<Phase>) {
  const offsets = Object.entries<number>(phases ?? { whole: 0 }) as [Phase, number][];
  const [first] = offsets;
  if (first?.[1] !== 0) throw new Error('The first phase must begin at 0');

  const firstDayOf = ({ openTime }: World) => (days % WEEK === 0 ? -((dayOf(openTime) - FIRST_MONDAY) % WEEK) : 0);
  const startOf = (world: World, index: number, offset = 0) =>
    timeOn(world.openTime, (firstDayOf(world) + index * days) * DAY + starts + offset);

  const at = (world: World, time = world.now): Span<Phase> => {
    const latest = Math.floor((dayOf(time) - dayOf(world.openTime) - firstDayOf(world)) / days);
    const index = startOf(world, latest) > time ? latest - 1 : latest;
    const start = startOf(world, index);
    const end = startOf(world, index + 1);
    const phaseStarts = offsets.map(([, offset]) => startOf(world, index, offset));
    const current = Math.max(
      0,
      phaseStarts.findLastIndex((phaseStart) => phaseStart <= time),
    );
    const [phase] = offsets[current] ?? first;
    const phaseEnd = Math.min(phaseStarts[current + 1] ?? end, end);
    return { number: index + 1, start, end, phase, phaseStart: phaseStarts[current] ?? start, phaseEnd };
  };

  const settledAt =
    (endOf: Settlement['endOf'], ahead = 0) =>
    (name: string, settle: (world: World, span: Span<Phase>) => void, options?: SettleOptions): Settlement => ({
      name,
      spanAt: at,
      endOf,
      ahead,
      settle,
      ...options,
    });
  const atClose = settledAt(({ end }) => end, 1);

  return {
    at,
    /** When the phase next begins. */
    nextStart(world: World, phase: Phase): number {
      const offset = phases?.[phase] ?? 0;
      const { number } = at(world);
      const thisTurn = startOf(world, number - 1, offset);
      return thisTurn > world.now ? thisTurn : startOf(world, number, offset);
    },

    // The functions below make entries for a feature's `settles`.

    /** Settles the period each time it ends. */
    atEnd: settledAt(({ end }) => end),
    /** Settles each phase at its end. `span.phase` is the phase that has ended. */
    atPhaseEnd: settledAt(({ phaseEnd }) => phaseEnd),
    /**
     * Settles the period in its last second, before anything is reset for the next one. So boards still have their
     * final ranks.
     */
    atClose,
    /** Settles each phase in its last second. */
    atPhaseClose: settledAt(({ phaseEnd }) => phaseEnd, 1),
    /**
     * Settles the period in its last second for every real player, including those who are away. Mail here what a
     * player has earned in the period and not claimed: nobody's state has been reset yet.
     */
    atCloseForAll(
      name: string,
      settle: (player: Player, span: Span<Phase>) => void,
      options?: SettleOptions,
    ): Settlement {
      const settleAll = (world: World, span: Span<Phase>) => {
        for (const player of world.allPlayers()) settle(player, span);
      };
      return atClose(name, settleAll, options);
    },
  };
}

export const days = definePeriod({ days: 1 });
/** From Monday to Sunday. */
export const weeks = definePeriod({ days: WEEK });

const settled = defineWorldState('settled', () => ({
  /**
   * By name of the settlement: the time up to which everything is settled. It stays when a developer moves the clock
   * back.
   */
  until: {} as Record<string, number>,
  /** The time that the computer's clock showed when `followClock` last ran. */
  clock: 0,
}));

/** If the computer's clock ran more than a day ahead and was put back, whatever ends from now on is settled again. */
function followClock(world: World): void {
  const state = settled.of(world);
  if (world.realTime < state.clock - DAY)
    for (const name of Object.keys(state.until)) state.until[name] = Math.min(state.until[name] ?? 0, world.now);
  state.clock = world.realTime;
}

/** The periods or phases that have ended and are to be settled, and when the next one ends. */
function endedSpans(world: World, settlement: Settlement, begun: number): { ended: Span[]; next: number } {
  const { name, spanAt, endOf, missed = MISSED, followed = 0, backdated } = settlement;
  const { until } = settled.of(world);
  until[name] ??= backdated ? spanAt(world, spanAt(world, world.now).start - 1).start : begun;
  const spans: Span[] = [];
  let span = spanAt(world, until[name]);
  for (; endOf(span) <= world.now; span = spanAt(world, endOf(span))) spans.push(span);
  const latest = span.number - missed;
  const first = (spans[0] ?? span).number + followed;
  const ended = spans.filter(({ number }) => number <= first || number >= latest);
  return { ended, next: endOf(span) };
}

/**
 * Returns the settlements that are `due`, the earliest first, and the time at which the `next` period ends. Run each in
 * its own transaction: it marks itself as settled there.
 */
export function dueSettlements(world: World, settlements: readonly Settlement[]) {
  followClock(world);
  let next = Number.POSITIVE_INFINITY;
  // If an older save doesn't know this settlement yet, start at the time up to which the others are settled. So it also
  // covers what has ended since then.
  const begun = Object.values(settled.of(world).until).reduce((latest, time) => Math.max(latest, time), 0) || world.now;
  const due = settlements.flatMap((settlement) => {
    const spans = endedSpans(world, settlement, begun);
    next = Math.min(next, spans.next);
    return spans.ended.map((span) => ({
      name: settlement.name,
      time: settlement.endOf(span) - (settlement.ahead ?? 0),
      run(then: World): void {
        const { until } = settled.of(then);
        // Another server that shares the save may have settled this already.
        if ((until[settlement.name] ?? 0) >= settlement.endOf(span)) return;
        until[settlement.name] = settlement.endOf(span);
        settlement.settle(then, span);
      },
    }));
  });
  return { due: due.sort((a, b) => a.time - b.time), next };
}
