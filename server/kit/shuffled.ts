/*
 * Draws one number per item, in list order, and sorts a copy by them.
 */
import type { SeededRandom } from '#framework/util/SeededRandom';

export const shuffled = <Item>(dice: SeededRandom, items: readonly Item[]): Item[] =>
  items
    .map((item) => ({ item, place: dice.next() }))
    .sort((a, b) => a.place - b.place)
    .map(({ item }) => item);
