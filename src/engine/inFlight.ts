let count = 0;

/** Counts work that runs in real time instead of the engine's (downloads, decoding), so that tests can wait for it. */
export function track<Result>(work: Promise<Result>): Promise<Result> {
  count++;
  return work.finally(() => count--);
}

export const inFlight = (): number => count;
