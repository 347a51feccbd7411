import { gain } from '#content/items/rewards';
import { sumAmounts } from '#items/catalogue';
import type { ConfigReward } from '#items/tables';

/** The whole numbers from `first` to `last`. */
export const upTo = (first: number, last: number): number[] =>
  Array.from({ length: last - first + 1 }, (_, index) => first + index);

/** All that the steps up to a level have cost, as rewards. */
export const refund = (lev: number, stepCost: (lev: number) => ConfigReward[]): ConfigReward[] =>
  sumAmounts(upTo(0, lev - 1).flatMap(stepCost)).map(({ base_id, num }) => gain(base_id, num));
