import { Item } from '#content/items/items.data';
import { some } from '#content/items/prizes';

export const rollCallOrders = some(Item.rollCallOrder);
export const horseOrders = some(Item.horseOrder);
export const jadeCharms = some(Item.jadeCharm);
export const artifactCharms = some(Item.artifactCharm);
export const tombKeys = some(Item.tombKey);
export const horseSouls = some(Item.horseSoul);
export const grass = some(Item.grass);
export const forgeStones = some(Item.forgeStone);
export const artifactSouls = some(Item.artifactSoul);
export const brocade = some(Item.brocade);

/** The length of the calendar's cycle, in days. */
export const CYCLE = 28;
/** A first day that never comes, for activities without a page. */
export const NEVER = 100_000;

/** Numbers the rows from `first`. The number is both the key and the `id` of a row. */
export const numbered = <Row>(rows: readonly Row[], first = 1) =>
  Object.fromEntries(rows.map((row, index) => [first + index, { ...row, id: first + index }]));
