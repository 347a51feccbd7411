import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

export const HALF_YEAR_ACTIVITY = 5701;

/**
 * The half-year gift, keyed by the `unique_id` of the activity's run. Only the server reads this table, and sends the
 * gift to the client.
 */
export const halfYearGifts = defineRows<{ award: ConfigReward[] }>('half_year_data_json', '1');
