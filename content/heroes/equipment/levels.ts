import { gain } from '#content/items/rewards';
import { numbers } from '#framework/util/numbers';
import { sumAmounts } from '#items/catalogue';
import type { ConfigReward } from '#items/tables';

/** Returns what all steps up to a level have cost. */
export const refund = (lev: number, stepCost: (lev: number) => ConfigReward[]): ConfigReward[] =>
  sumAmounts(numbers(0, lev - 1).flatMap(stepCost)).map(({ base_id, num }) => gain(base_id, num));
