import type { Figure } from '../measure';

export interface Outcome {
  /** What the run has done, as lines for the summary. */
  done: string[];
  figures: Figure[];
  /** The ids of all views of the client, and of those that the run has opened. */
  views?: { registered: string[]; opened: string[] };
}

export type Run = (seed: number) => Promise<Outcome>;

/** The first word of each printed failure. */
export const FAILED = 'FAILED';
const TRAIL_LENGTH = 12;
const LINES_SHOWN = 8;

/** Remembers the last actions of a run, and prints them with each new kind of failure. */
export class Log {
  private readonly known = new Set<string>();
  private trail: string[] = [];

  constructor(private readonly run: string) {}

  get failures(): number {
    return this.known.size;
  }

  note(action: string): void {
    this.trail = [...this.trail.slice(1 - TRAIL_LENGTH), `  > ${action}`];
  }

  fail(...problems: string[]): void {
    for (const problem of problems) {
      const gist = problem.slice(0, 200).replace(/\d+/g, '');
      if (this.known.has(gist)) continue;
      this.known.add(gist);
      console.log(
        [`${FAILED} ${this.run}:`, ...problem.split('\n').slice(0, LINES_SHOWN), ...this.trail, ''].join('\n'),
      );
    }
  }
}

/** A figure that has to be 0. */
export const none = (name: string, value: number): Figure => ({ name, value, atMost: 0, unit: '' });
