import type { Amount } from '#items/tables';
import type { CombSelection } from './CombConst';
import { type CombRecipe, combRecipes } from './tables';

/** Says how many pieces of a kind can serve as material. */
export type Stock = (baseId: number) => number;

export const recipesOf = (tab: number, kind: number): CombRecipe[] =>
  combRecipes.rows().filter(({ type1, type2 }) => type1 === tab && type2 === kind);

/** The first recipe for a product. */
export const recipeFor = (baseId: number): CombRecipe | undefined =>
  combRecipes.rows().find(({ gain }) => gain[0].base_id === baseId);

/**
 * A recipe's product, with the materials that the player has. `most` ignores the price in money, which the server
 * checks.
 */
export function selectionOf({ id, gain, loss, currency_loss }: CombRecipe, stock: Stock): CombSelection {
  const costOf = ({ base_id, num }: Amount) => ({ base_id, num, hasNum: stock(base_id) });
  const need_data = costOf(loss[0]);
  const need_data2 = loss[1] && costOf(loss[1]);
  const times = [need_data, need_data2].map((cost) => (cost ? Math.floor(cost.hasNum / cost.num) : Infinity));
  return {
    base_id: gain[0].base_id,
    hecheng_id: id,
    need_data,
    need_data2,
    needMoney: currency_loss[0],
    most: Math.min(...times),
  };
}

/** A price in coins as text. From 100,000 on, it is abbreviated and rounded down. */
export function coinText(coin: number): string {
  if (coin >= 100_000_000) return `${Math.floor(coin / 100_000_000)}亿`;
  return coin >= 100_000 ? `${Math.floor(coin / 10_000)}万` : String(coin);
}
