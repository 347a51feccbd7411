export interface Problem {
  message: string;
  error?: unknown;
}

const listeners = new Set<(problem: Problem) => void>();

/** The one place where contained failures go: play goes on, but nothing fails in silence. */
export function report(message: string, error?: unknown): void {
  if (listeners.size === 0) console.error(message, error ?? '');
  for (const listener of listeners) listener({ message, error });
}

/** Takes the reports in place of the console, until the returned function is called. */
export function onReport(listener: (problem: Problem) => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** Runs `work`; an exception is reported under `what` and gives undefined. */
export function contain<Result>(what: string, work: () => Result): Result | undefined {
  try {
    return work();
  } catch (error) {
    report(`${what} failed`, error);
    return undefined;
  }
}
