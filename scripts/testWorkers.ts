import { availableParallelism } from 'node:os';
import { memory } from '#content/build/memory';

/** A browser with its test runner takes 1.5 GB, and a thread of the unit tests next to it takes 1.2 GB. */
const MEMORY_PER_PAIR = 3 * 2 ** 30;

/**
 * How many browsers play journeys, and how many threads run unit tests next to them: one of each for every two cores,
 * if there is enough memory. More would only slow each other down, because a browser keeps two cores busy.
 */
export const testWorkers = Math.min(
  Math.ceil(availableParallelism() / 2),
  Math.max(1, Math.floor(memory / MEMORY_PER_PAIR)),
);
