import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

/** A recipe for a piece of equipment or a treasure. The key is the recipe's `id`. */
export interface CombRecipe {
  id: number;
  /** The tab that shows the recipe: the equipment's slot (5 for divine equipment), or the treasure's realm. */
  type1: number;
  /** The kind of product, as a `cbType`. */
  type2: number;
  gain: [product: ConfigReward];
  loss: [main: ConfigReward, second?: ConfigReward];
  /** The money that one product costs; empty if there is no charge. */
  currency_loss: ConfigReward[];
}

export const combRecipes = defineRows<CombRecipe>('comb_data_json', '1');

/** How to make a silk bag from others. The key is the base id of the new silk bag. */
export interface SilkCombRecipe {
  currency_loss: ConfigReward[];
  /** The item group of the silk bags that can serve as material. */
  group: number;
  /** The `type` of the silk bags that can serve as material. */
  type: number;
}

export const silkRecipes = defineRows<SilkCombRecipe>('comb_data_json', '5');

/**
 * The recipes of the jade mine. The key is the base id of a material, of which `num` pieces and `price` coins make one
 * `comb_id`.
 */
export const jadeRecipes = defineRows<{ comb_id: number; num: number; price: number }>('comb_data_json', '8');
