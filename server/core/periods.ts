import { dayOf, timeOn } from '#engine/time/calendar';
import { DAY, HOUR } from '#engine/time/units';
import type { Player } from './Player';
import { defineWorldState } from './state';
import type { World } from './World';

const WEEK = 7;
/** Of the days that `dayOf` counts. */
const FIRST_MONDAY = 4;
const MISSED = 14;
/** So many days after a player's last visit, whatever it had begun has run out, but for a term of the funds. */
export const DAYS_TO_RUN_OUT = 21;

/** One turn of a period, and one of its phases. Times are the server's; an end is the next start. */
export interface Span<Phase extends string = string> {
  /** 1 for the first that starts on or after the midnight from which the period counts. */
  number: number;
  start: number;
  end: number;
  phase: Phase;
  phaseStart: number;
  phaseEnd: number;
}

interface Schedule<Phase extends string> {
  /** Whole weeks count from the Monday of the week in which the server opened, any other length from its first day. */
  days: number;
  /** How long after that midnight the first one starts. */
  starts?: number;
  /** When each phase begins after the start, in order. The first is 0. */
  phases?: Record<Phase, number>;
}

interface SettleOptions {
  /** After a long absence the one that was under way is settled, and so many of the latest. The rest never happened. */
  missed?: number;
  /** So many that follow the one under way are settled, too. */
  followed?: number;
  /** A new save begins with the turn before the current one, so that there is a last run to show. */
  backdated?: boolean;
}

export interface Settlement extends SettleOptions {
  /** A key of the save file. */
  name: string;
  spanAt(world: World, time: number): Span;
  endOf(span: Span): number;
  /** Runs with `world.now` at that end, so the outcome is the same whether or not anybody was there. */
  settle(world: World, span: Span): void;
  /** It runs so many seconds before that end. */
  ahead?: number;
}

/** Seconds after a midnight: `timeInto(5, 23)` is Saturday at 23:00 in a week. */
export const timeInto = (days: number, hours = 0): number => days * DAY + hours * HOUR;

/** Something that comes round by the clock: a day, a week, a season, a tournament with its phases. */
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
    /** When a phase begins next. */
    nextStart(world: World, phase: Phase): number {
      const offset = phases?.[phase] ?? 0;
      const { number } = at(world);
      const thisTurn = startOf(world, number - 1, offset);
      return thisTurn > world.now ? thisTurn : startOf(world, number, offset);
    },

    // For a feature's `settles`:

    /** Runs once for each turn that has ended. */
    atEnd: settledAt(({ end }) => end),
    /** The same for each phase; `span.phase` is the one that has ended. */
    atPhaseEnd: settledAt(({ phaseEnd }) => phaseEnd),
    /**
     * Runs in each turn's last second, when all that begins anew with the next turn still stands. So a rank is the one with
     * which the board closes.
     */
    atClose,
    /** The same for each phase. */
    atPhaseClose: settledAt(({ phaseEnd }) => phaseEnd, 1),
    /**
     * Runs then for each real player, also for those who are away: the place to mail what was earned in the turn and not
     * taken. Nobody can have touched the next turn's state yet.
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
  /** By name: the time up to which all is settled. It doesn't go back when a developer moves the clock back. */
  until: {} as Record<string, number>,
  /** What the computer's own clock showed at the last look. */
  clock: 0,
}));

/** The computer's clock ran ahead and was put back. What ends from now on is owed, though it was settled once. */
function followClock(world: World): void {
  const state = settled.of(world);
  if (world.realTime < state.clock - DAY)
    for (const name of Object.keys(state.until)) state.until[name] = Math.min(state.until[name] ?? 0, world.now);
  state.clock = world.realTime;
}

/** The turns that have ended, and when the next one will. */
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
 * What has ended and is not settled, the earliest first, and the time at which more ends. Each marks itself as settled
 * within its own transaction.
 */
export function dueSettlements(world: World, settlements: readonly Settlement[]) {
  followClock(world);
  let next = Number.POSITIVE_INFINITY;
  // A settlement that an older save has never had begins where the others stand: what has ended since is owed, too.
  const begun = Object.values(settled.of(world).until).reduce((latest, time) => Math.max(latest, time), 0) || world.now;
  const due = settlements.flatMap((settlement) => {
    const spans = endedSpans(world, settlement, begun);
    next = Math.min(next, spans.next);
    return spans.ended.map((span) => ({
      name: settlement.name,
      time: settlement.endOf(span) - (settlement.ahead ?? 0),
      run(then: World): void {
        const { until } = settled.of(then);
        // Another server on the same save may have come first.
        if ((until[settlement.name] ?? 0) >= settlement.endOf(span)) return;
        until[settlement.name] = settlement.endOf(span);
        settlement.settle(then, span);
      },
    }));
  });
  return { due: due.sort((a, b) => a.time - b.time), next };
}
