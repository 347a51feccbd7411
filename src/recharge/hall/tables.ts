import { defineRows, defineSection } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

/** The packs of the limited value shop, by product id. `worth` is the value in yuan. */
export const valuePacks = defineRows<{ id: number; name: string; limit: number; worth: number; award: ConfigReward[] }>(
  'value_shop_data_json',
  'packs',
);

/** The hero gift for spending `need` yuan in the value shop. */
export const heroGift = defineSection<{ need: number; record_id: number; award: ConfigReward[] }>(
  'value_shop_data_json',
  'gift',
);
