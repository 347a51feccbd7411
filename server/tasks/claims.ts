import type { Amount } from '#items/tables';
import { definePeriodicState, type Player, refuse } from '#server/core';
import { ETaskState } from '#tasks/AcvConst';

/**
 * Defines rewards that can be claimed only once, or once in each period. `periodOf` returns the number of the current
 * period.
 */
export function defineClaims(name: string, periodOf: (player: Player) => number = () => 0) {
  const state = definePeriodicState(name, periodOf, () => ({ ids: [] as number[] }));
  const ids = (player: Player): readonly number[] => state.of(player).ids;
  const has = (player: Player, id: number) => ids(player).includes(id);
  return {
    ids,
    has,
    reset: (player: Player): void => void state.reset(player),

    status(player: Player, id: number, isReached: boolean): ETaskState {
      if (has(player, id)) return ETaskState.gain;
      return isReached ? ETaskState.finish : ETaskState.doing;
    },

    /** Marks a reward as claimed, or refuses. The caller must grant it. */
    take(player: Player, id: number, isReached = true): void {
      if (has(player, id)) refuse('奖励已领取');
      if (!isReached) refuse('尚未达成');
      state.of(player).ids.push(id);
    },
  };
}

export type Claims = ReturnType<typeof defineClaims>;

/** Rewards in the form that replies use. */
export const toGoods = (amounts: readonly Amount[]) => amounts.map(({ base_id, num }) => ({ base_id, quantity: num }));
