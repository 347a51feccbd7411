/** The map's dice. Nothing that they decide counts for anything. */
import { randomArrayIndex } from '#framework/util/SortTools';

export const anyOf = <Item>(items: readonly Item[]): Item | undefined => items[randomArrayIndex(items.length)];

/** Up to `count` different items, in random order. */
export function someOf<Item>(items: readonly Item[], count: number): Item[] {
  const left = [...items];
  return Array.from({ length: count }, () => left.splice(randomArrayIndex(left.length), 1)).flat();
}

/** One when the weights hold nothing. */
export function drawCount(weights: readonly { count: number; weight: number }[]): number {
  let left = Math.random() * weights.reduce((sum, { weight }) => sum + weight, 0);
  for (const { count, weight } of weights) {
    left -= weight;
    if (left < 0) return count;
  }
  return 1;
}
