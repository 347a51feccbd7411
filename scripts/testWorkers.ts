import { availableParallelism } from 'node:os';
import { memory } from '#content/build/memory';

/** A browser with its test runner takes 1.5 GB, and a thread of the unit tests next to it takes 1.2 GB. */
const MEMORY_PER_PAIR = 3 * 2 ** 30;

/**
 * The number of browsers that play journeys, and of threads that run unit tests next to them. Each gets half of the
 * cores, if there is enough memory. More would only slow each other down: a browser keeps two cores busy.
 */
export const testWorkers = Math.min(
  Math.ceil(availableParallelism() / 2),
  Math.max(1, Math.floor(memory / MEMORY_PER_PAIR)),
);
