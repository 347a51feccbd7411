let count = 0;

/**
 * Counts a download, a decoding or the like until it ends, so that tests can wait for it. Such work takes real time,
 * and doesn't follow the engine's clock.
 */
export function track<Result>(work: Promise<Result>): Promise<Result> {
  count++;
  return work.finally(() => count--);
}

export const inFlight = (): number => count;
