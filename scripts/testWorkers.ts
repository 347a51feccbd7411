import { availableParallelism } from 'node:os';
import { memory } from '#content/build/memory';

/** A browser with its runner comes to 1.5 GB, and a thread of the unit tests beside it to 1.2 GB. */
const MEMORY_PER_PAIR = 3 * 2 ** 30;

/**
 * How many browsers play journeys, and how many threads run unit tests beside them: half of the cores each, where the
 * memory allows it. A browser keeps two cores busy, so more of them would only hold one another up.
 */
export const testWorkers = Math.min(
  Math.ceil(availableParallelism() / 2),
  Math.max(1, Math.floor(memory / MEMORY_PER_PAIR)),
);
