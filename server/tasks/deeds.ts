// Counts what players do. Features report deeds here, and all lists of goals read the counts here.

import { definePeriodicState, type Player } from '#server/core';
import type { CountedDeed, Deed, RecordDeed } from '#tasks/deeds';

/** How often a player has done each deed within a period. */
export interface Tally {
  of(player: Player, deed: Deed): number;
  reset(player: Player): void;
}

/**
 * Whether the deed that was just reported advances a goal of `tally`. Goals that were already met don't count as
 * advanced.
 */
export type Advanced = (tally: Tally, goal: Deed, target: number) => boolean;

declare module '../core/feature' {
  interface Hooks {
    /** A deed has been counted in all tallies. `gained` is how much it has added to the lifetime total. */
    deed: [deed: Deed, advanced: Advanced, gained: number];
  }
}

const ledgers = new Map<Tally, (player: Player) => Partial<Record<Deed, number>>>();

/** Defines a tally, which counts all deeds. It starts again whenever `periodOf` returns a different number. */
export function defineTally(name: string, periodOf: (player: Player) => number): Tally {
  const state = definePeriodicState(name, periodOf, () => ({ counts: {} as Partial<Record<Deed, number>> }));
  const tally: Tally = { of: (player, deed) => state.of(player).counts[deed] ?? 0, reset: state.reset };
  ledgers.set(tally, (player) => state.of(player).counts);
  return tally;
}

export const lifetime = defineTally('deeds', () => 0);
export const today = defineTally('deeds.today', (player) => player.day);

function book(player: Player, deed: Deed, next: (count: number) => number): void {
  if (player.simulated) return;
  const before = new Map<Tally, number>();
  for (const [tally, countsOf] of ledgers) {
    const counts = countsOf(player);
    const count = counts[deed] ?? 0;
    if (next(count) === count) continue;
    before.set(tally, count);
    counts[deed] = next(count);
  }
  if (before.size === 0) return;
  const total = lifetime.of(player, deed);
  const advanced: Advanced = (tally, goal, target) => goal === deed && (before.get(tally) ?? target) < target;
  player.emit('deed', deed, advanced, total - (before.get(lifetime) ?? total));
}

/** Reports that a player has done something, `count` times. */
export const did = (player: Player, deed: CountedDeed, count = 1): void => book(player, deed, (sum) => sum + count);

/** Reports how far a player has come. Values below the player's best so far change nothing. */
export const reached = (player: Player, deed: RecordDeed, value: number): void =>
  book(player, deed, (best) => Math.max(best, value));

/** Reports a deed that counts only once a day. */
export function didToday(player: Player, deed: CountedDeed): void {
  if (today.of(player, deed) === 0) did(player, deed);
}

/** Adds progress towards any goal, whether it counts deeds or keeps the best value. For developer commands only. */
export const pushForward = (player: Player, deed: Deed, count: number): void =>
  book(player, deed, (sum) => sum + count);
