export interface Problem {
  message: string;
  error?: unknown;
}

const listeners = new Set<(problem: Problem) => void>();

/**
 * Reports a failure that was caught so that play goes on. All of them come through here, so that nothing fails in
 * silence.
 */
export function report(message: string, error?: unknown): void {
  if (listeners.size === 0) console.error(message, error ?? '');
  for (const listener of listeners) listener({ message, error });
}

/** Sends all reports to `listener` instead of the console, until the returned function is called. */
export function onReport(listener: (problem: Problem) => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** Runs `work`. If it throws, reports that `what` failed and returns undefined. */
export function contain<Result>(what: string, work: () => Result): Result | undefined {
  try {
    return work();
  } catch (error) {
    report(`${what} failed`, error);
    return undefined;
  }
}
