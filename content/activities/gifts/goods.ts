/** Short names for the rewards that only the gift activities give. The common ones are in `content/items/prizes.ts`. */
import { skinItemId } from '#content/heroes/mountIds';
import { Item } from '#content/items/items.data';
import { heroId } from '#content/items/prizes';
import type { Amount } from '#items/tables';

export * from '#content/items/prizes';

/**
 * Takes the item first and the number later, so that one call per item makes a reusable maker:
 * `spades(3)` gives `{ base_id: Item.spade, num: 3 }`, and `spades()` gives one.
 */
export const some =
  (base_id: number) =>
  (num = 1): Amount => ({ base_id, num });

export const eventRecruitOrders = some(Item.eventRecruitOrder);
export const plumWine = some(Item.plumWine);
export const artifactCharms = some(Item.artifactCharm);
export const arrows = some(Item.arrow);
export const spades = some(Item.spade);
export const jadeCharms = some(Item.jadeCharm);
export const horseOrders = some(Item.horseOrder);
export const forgeStones = some(Item.forgeStone);
export const ancientIron = some(Item.ancientIron);
export const artifactSouls = some(Item.artifactSoul);
export const brocade = some(Item.brocade);
/**
 * Unlike the makers above, this returns a finished amount of one, because of the last `()`.
 */
export const outfit = (hero: string) => some(skinItemId(heroId(hero), 1))();
