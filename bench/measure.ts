/** One line of the table. Limits are ratios within one run, or counts, so that they hold on any machine. */
export interface Figure {
  name: string;
  value: number;
  atMost: number;
  unit: string;
}

/** The default export of a `*.bench.ts` module. */
export type Bench = () => Figure[] | Promise<Figure[]>;

export const median = (values: readonly number[]) => values.toSorted((a, b) => a - b)[values.length >> 1] ?? Number.NaN;

/** How many times as long `work` takes as `baseline`. They take turns, so that a busy machine slows both alike. */
export function timeRatio(work: () => unknown, baseline: () => unknown, rounds = 41): number {
  const time = (run: () => unknown) => {
    const start = performance.now();
    run();
    return performance.now() - start;
  };
  return median(Array.from({ length: rounds }, () => time(work) / time(baseline)));
}

/** Prints the table, and says whether every limit is kept. */
export function printFigures(figures: readonly Figure[]): boolean {
  const isKept = ({ value, atMost }: Figure) => value <= atMost;
  const width = Math.max(...figures.map(({ name }) => name.length));
  for (const figure of figures) {
    const { name, value, atMost, unit } = figure;
    const measured = `${Number(value.toFixed(2))} ${unit}`.padStart(12);
    console.log(
      `${name.padEnd(width)} ${measured}   at most ${`${atMost} ${unit}`.padEnd(10)} ${isKept(figure) ? 'ok' : 'MISSED'}`,
    );
  }
  return figures.every(isKept);
}
