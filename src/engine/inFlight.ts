let count = 0;

/**
 * Counts work that ends in real time, and not on the engine's clock (downloads, decoding), so that tests can wait for
 * it.
 */
export function track<Result>(work: Promise<Result>): Promise<Result> {
  count++;
  return work.finally(() => count--);
}

export const inFlight = (): number => count;
