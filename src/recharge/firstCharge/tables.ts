import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

export interface FirstChargeRow {
  /** The kind of first charge, as a `chargeType`. */
  type: number;
  /** How many yuan the player must recharge to unlock the rewards. */
  charge: number;
  /** The ids of the rewards, one for each day, joined by commas. */
  award_id: string;
}

/** The first charges by `type`. */
export const firstCharges = defineRows<FirstChargeRow>('charge_first_acc_data_json', '1');

export const firstChargeAwards = defineRows<{ id: number; award: ConfigReward[] }>('charge_first_acc_data_json', '2');

/** The tiers of the limited-time first charge by `type`. */
export const limitedCharges = defineRows<FirstChargeRow>('charge_first_acc_data_json', '3');

export const rewardIdsOf = ({ award_id }: FirstChargeRow): number[] => award_id.split(',').map(Number);
