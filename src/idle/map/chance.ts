/** Random choices for the show on the map. They have no effect on the game. */
import { randomArrayIndex } from '#framework/util/SortTools';

export const anyOf = <Item>(items: readonly Item[]): Item | undefined => items[randomArrayIndex(items.length)];

/** Up to `count` different items, in random order. */
export function someOf<Item>(items: readonly Item[], count: number): Item[] {
  const left = [...items];
  return Array.from({ length: count }, () => left.splice(randomArrayIndex(left.length), 1)).flat();
}

/** Draws a count by weight. It is 1 if there are no weights. */
export function drawCount(weights: readonly { count: number; weight: number }[]): number {
  let left = Math.random() * weights.reduce((sum, { weight }) => sum + weight, 0);
  for (const { count, weight } of weights) {
    left -= weight;
    if (left < 0) return count;
  }
  return 1;
}
