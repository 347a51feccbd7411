import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

export const HALF_YEAR_ACTIVITY = 5701;

/** By the run's `unique_id`. The client gets it from the server. */
export const halfYearGifts = defineRows<{ award: ConfigReward[] }>('half_year_data_json', '1');
