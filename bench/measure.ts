/** What every bench measures with. Times are processor time, which leaves out the waits of a busy machine. */
import assert from 'node:assert';
import type { Page } from '@playwright/test';

/** One line of the table. Limits are ratios within one run, or counts, so that they hold on any machine. */
export interface Figure {
  name: string;
  value: number;
  atMost: number;
  unit: string;
  /** What the value was worked out from. */
  detail?: string;
}

/** The default export of a `*.bench.ts` module. */
export type Bench = () => Figure[] | Promise<Figure[]>;

/** The samples of each kind of work, in ms. */
export type Times = (label: string) => number[];

export const median = (values: readonly number[]) => values.toSorted((a, b) => a - b)[values.length >> 1] ?? Number.NaN;

export const mean = (values: readonly number[]) => values.reduce((sum, value) => sum + value, 0) / values.length;

export const milliseconds = (time: number) => `${Number(time.toPrecision(3))} ms`;

/** How many times as long as the baseline some work takes. Their samples must have been taken in turns. */
export function ratio(name: string, work: number, baseline: number, atMost: number, note?: string): Figure {
  const detail = `${milliseconds(work)} against ${milliseconds(baseline)}${note ? `; ${note}` : ''}`;
  return { name, value: work / baseline, atMost, unit: 'x', detail };
}

/** Runs each kind of work in turn, many times over. One run should take a dozen ms or more. */
export function nodeTimes(works: Record<string, () => unknown>, rounds = 41): Times {
  const samples = new Map<string, number[]>();
  for (let round = 0; round < rounds; round++) {
    for (const [label, work] of Object.entries(works)) {
      const start = process.cpuUsage();
      work();
      const { user, system } = process.cpuUsage(start);
      samples.set(label, [...(samples.get(label) ?? []), (user + system) / 1000]);
    }
  }
  return (label) => samples.get(label) ?? assert.fail(`Nothing was timed as "${label}"`);
}

interface TraceEvent {
  name: string;
  /** The processor time of its thread so far, in microseconds. */
  tts: number;
  args: { data: { message: string } };
}

/** What the pages of a browser time with `stopwatch.ts` while `run` lasts. */
export async function pageTimes(page: Page, run: () => Promise<unknown>): Promise<Times> {
  const browser = page.context().browser() ?? assert.fail();
  await browser.startTracing(undefined, { categories: ['-*', 'devtools.timeline'] });
  await run();
  const events: TraceEvent[] = JSON.parse(String(await browser.stopTracing())).traceEvents;
  const stamps = events.filter(({ name }) => name === 'TimeStamp');
  const samples = new Map<string, number[]>();
  for (const [index, { tts, args }] of stamps.entries()) {
    const [kind, label = ''] = args.data.message.split(':');
    const before = stamps[index - 1];
    const after = stamps[index + 1];
    if (!before || !after || (kind !== 'start' && kind !== 'resume')) continue;
    // The stamp before shows what a stamp itself costs.
    const time = (after.tts - tts - (tts - before.tts)) / 1000;
    const list = samples.get(label) ?? [];
    list.push(time + (kind === 'resume' ? (list.pop() ?? 0) : 0));
    samples.set(label, list);
  }
  return (label) => samples.get(label) ?? assert.fail(`Nothing was timed as "${label}"`);
}

/** Prints the table, and says whether every limit is kept. */
export function printFigures(figures: readonly Figure[]): boolean {
  const isKept = ({ value, atMost }: Figure) => value <= atMost;
  const rows = figures.map((figure) => [
    figure.name,
    `${Number(figure.value.toFixed(2))} ${figure.unit}`,
    `at most ${figure.atMost}`,
    isKept(figure) ? 'ok' : 'MISSED',
    figure.detail ?? '',
  ]);
  const widthOf = (column: number) => Math.max(...rows.map((row) => row[column]?.length ?? 0));
  const padded = (row: string[]) => row.map((cell, column) => cell.padEnd(widthOf(column)));
  for (const row of rows) console.log(padded(row).join('   ').trimEnd());
  return figures.every(isKept);
}
