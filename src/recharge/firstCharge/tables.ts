import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

export interface FirstChargeRow {
  /** A `chargeType`. */
  type: number;
  /** The yuan that unlock it. */
  charge: number;
  /** The rewards of the days, joined by commas. */
  award_id: string;
}

/** By `type`. */
export const firstCharges = defineRows<FirstChargeRow>('charge_first_acc_data_json', '1');

export const firstChargeAwards = defineRows<{ id: number; award: ConfigReward[] }>('charge_first_acc_data_json', '2');

/** The tiers of the limited-time first charge, by `type`. */
export const limitedCharges = defineRows<FirstChargeRow>('charge_first_acc_data_json', '3');

export const rewardIdsOf = ({ award_id }: FirstChargeRow): number[] => award_id.split(',').map(Number);
