/** Shared tools for all benches. Limits are counts of work, so they are the same on any machine, however busy it is. */
import assert from 'node:assert';
import { Session } from 'node:inspector/promises';
import type { Player } from '#test/support/Player';
import { withPlayer } from './withPlayer';

/** One line of the table. Without a limit it is only for information. */
export interface Figure {
  name: string;
  value: number;
  unit: string;
  atMost?: number;
  detail?: string;
}

/** The default export of a `*.bench.ts` module. */
export type Bench = () => Promise<Figure[]>;

export interface Cost {
  /** How often the script's functions ran. In a page, each block within a function counts, too. */
  steps: number;
  /** Processor time. Unlike the time on a clock, it does not grow when the machine is busy. */
  milliseconds: number;
}

/**
 * The cost in a page. Calls to the browser's drawing functions are counted separately, since `steps` only covers
 * scripts.
 */
export interface PageCost extends Cost {
  drawCalls: number;
  textsDrawn: number;
  texturesFilled: number;
}

/**
 * Ends a lap, which is one measured stretch of a scene, and stores its cost under `name`. Without a name the cost is
 * dropped.
 */
export type Lap = (name?: string) => Promise<void>;

/** Returns the steps, time or drawing calls that were used since the last call. */
type Meter = () => Promise<Partial<PageCost>>;

interface Coverage {
  result: { url: string; functions: { ranges: { count: number }[] }[] }[];
}

function stepsOf({ result }: Coverage): number {
  // Scripts without a URL belong to the test driver.
  const functions = result.filter(({ url }) => url).flatMap((script) => script.functions);
  return functions.flatMap(({ ranges }) => ranges).reduce((sum, { count }) => sum + count, 0);
}

async function startTimer({ page }: Player): Promise<Meter> {
  const browser = await page.context().newCDPSession(page);
  await browser.send('Performance.enable', { timeDomain: 'threadTicks' });
  let last = 0;
  return async () => {
    const { metrics } = await browser.send('Performance.getMetrics');
    const now = metrics.find(({ name }) => name === 'TaskDuration')?.value ?? assert.fail();
    const milliseconds = 1000 * (now - last);
    last = now;
    return { milliseconds };
  };
}

async function startCounter(player: Player): Promise<Meter> {
  const browser = await player.page.context().newCDPSession(player.page);
  await browser.send('Profiler.enable');
  // Blocks are only counted in scripts that load after this call.
  await browser.send('Profiler.startPreciseCoverage', { callCount: true, detailed: true });
  return async () => {
    const drawing = await player.script<typeof import('./drawing.page')>('drawing').take();
    return { ...drawing, steps: stepsOf(await browser.send('Profiler.takePreciseCoverage')) };
  };
}

/**
 * Plays the same scenes in two new pages. One measures the time, and the other counts steps, which makes scripts
 * several times slower.
 */
export async function pageCosts(
  play: (player: Player, lap: Lap) => Promise<void>,
): Promise<ReadonlyMap<string, PageCost>> {
  const costs = new Map<string, Partial<PageCost>>();
  for (const startMeter of [startTimer, startCounter]) {
    await withPlayer(async (player) => {
      const take = await startMeter(player);
      await play(player, async (name = '') => {
        costs.set(name, { ...costs.get(name), ...(await take()) });
      });
    });
  }
  costs.delete('');
  return costs as Map<string, PageCost>;
}

export const costOf = (costs: ReadonlyMap<string, PageCost>, name: string): PageCost =>
  costs.get(name) ?? assert.fail(`Nothing was measured as "${name}"`);

/** Measures work in this process. It runs three times: to warm up, to take the time, and to count steps. */
export async function processCost(work: () => unknown): Promise<Cost> {
  work();
  const start = process.cpuUsage();
  work();
  const { user, system } = process.cpuUsage(start);
  const profiler = new Session();
  profiler.connect();
  await profiler.post('Profiler.enable');
  await profiler.post('Profiler.startPreciseCoverage', { callCount: true });
  work();
  const steps = stepsOf(await profiler.post('Profiler.takePreciseCoverage'));
  profiler.disconnect();
  return { steps, milliseconds: (user + system) / 1000 };
}

export const inMilliseconds = (time: number) => `${Number(time.toPrecision(3))} ms`;

/** A line with the steps and the time for one run of work that was done `times` times. */
export function stepsFigure(name: string, { steps, milliseconds }: Cost, atMost: number, times = 1): Figure {
  return { name, value: steps / times, atMost, unit: 'steps', detail: inMilliseconds(milliseconds / times) };
}

/** Prints the table. Returns whether all limits were kept. */
export function printFigures(figures: readonly Figure[]): boolean {
  const isKept = ({ value, atMost = Number.POSITIVE_INFINITY }: Figure) => value <= atMost;
  const written = (value: number) => value.toLocaleString('en', { maximumFractionDigits: value < 100 ? 2 : 0 });
  const rows = figures.map((figure) => [
    figure.name,
    `${written(figure.value)} ${figure.unit}`,
    figure.atMost === undefined ? '' : `at most ${written(figure.atMost)}`,
    isKept(figure) ? 'ok' : 'MISSED',
    figure.detail ?? '',
  ]);
  const widthOf = (column: number) => Math.max(...rows.map((row) => row[column]?.length ?? 0));
  const padded = (row: string[]) => row.map((cell, column) => cell.padEnd(widthOf(column)));
  for (const row of rows) console.log(padded(row).join('   ').trimEnd());
  return figures.every(isKept);
}
