import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

/** How a piece of equipment or a treasure is made; keyed by its `id`. */
export interface CombRecipe {
  id: number;
  /** Its tab: the slot of equipment (5 for divine equipment), or the realm of a treasure. */
  type1: number;
  /** One of `cbType`. */
  type2: number;
  gain: [product: ConfigReward];
  loss: [main: ConfigReward, second?: ConfigReward];
  /** The money for one compose, if any. */
  currency_loss: ConfigReward[];
}

export const combRecipes = defineRows<CombRecipe>('comb_data_json', '1');

/** Keyed by the base id of the silk bag that it makes. */
export interface SilkCombRecipe {
  currency_loss: ConfigReward[];
  /** The catalogue group and type of the bags that serve as material. */
  group: number;
  type: number;
}

export const silkRecipes = defineRows<SilkCombRecipe>('comb_data_json', '5');

/** What the jade mine makes of a material, by the material's base id: `num` of it and `price` coins give one `comb_id`. */
export const jadeRecipes = defineRows<{ comb_id: number; num: number; price: number }>('comb_data_json', '8');
