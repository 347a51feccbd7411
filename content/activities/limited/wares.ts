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

/** The days of the calendar's cycle, and a first day that never comes, for what has no page to show it. */
export const CYCLE = 28;
export const NEVER = 100_000;

/** Rows keyed by their place, from `first`. */
export const numbered = <Row>(rows: readonly Row[], first = 1) =>
  Object.fromEntries(rows.map((row, index) => [first + index, { ...row, id: first + index }]));
