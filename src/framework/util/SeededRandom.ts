/**
 * Random numbers that can be repeated: for generated art, for chance on the server and for tests. To save and continue
 * a series, store its `state`.
 */
export class SeededRandom {
  state: number;

  constructor(seed: number | string) {
    this.state = 0x811c9dc5;
    for (const character of String(seed)) this.state = Math.imul(this.state ^ character.charCodeAt(0), 0x01000193);
  }

  /** A random number from 0 up to, but not including, 1. */
  next(): number {
    this.state = (this.state + 0x6d2b79f5) | 0;
    let bits = Math.imul(this.state ^ (this.state >>> 15), this.state | 1);
    bits ^= bits + Math.imul(bits ^ (bits >>> 7), bits | 61);
    return ((bits ^ (bits >>> 14)) >>> 0) / 2 ** 32;
  }

  /** Starts a separate series. It stays the same however many numbers are drawn from this one later. */
  fork(): SeededRandom {
    return new SeededRandom(this.next());
  }

  between(min: number, max: number): number {
    return min + this.next() * (max - min);
  }

  /** A random whole number from `min` to `max`, both included. */
  int(min: number, max: number): number {
    return Math.floor(this.between(min, max + 1));
  }

  chance(probability: number): boolean {
    return this.next() < probability;
  }

  pick<Item>(items: readonly Item[]): Item {
    return this.weighted(items, () => 1);
  }

  weighted<Item>(items: readonly Item[], weightOf: (item: Item) => number): Item {
    let left = this.next() * items.reduce((sum, item) => sum + weightOf(item), 0);
    for (const item of items) {
      left -= weightOf(item);
      if (left < 0) return item;
    }
    throw new Error('Nothing to pick from');
  }
}
