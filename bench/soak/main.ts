/** `npm run soak -- [idle] [taps] [guides] [replies] [kills] [settles] [chat] [day] [SEED...]`: the named runs, or all, with each seed. */
import { availableParallelism } from 'node:os';
import { onReport } from '#engine/report';
import { ensureChromium } from '../../scripts/chromium';
import { buildContent, fail } from '../../scripts/run';
import { printFigures } from '../measure';
import { chat } from './chat';
import { coverage } from './coverage';
import { day } from './day';
import { guides } from './guides';
import { idle } from './idle';
import { kills } from './kills';
import { replies } from './replies';
import { Log, none, type Outcome, type Run } from './run';
import { settles } from './settles';
import { taps } from './taps';

const RUNS: Record<string, Run> = { idle, taps, guides, replies, kills, settles, chat, day };

/**
 * Unset, zero or non-numeric `WORKERS` falls back to half the processors, rounded up: 5 give 3
 * workers.
 */
const workers = Number(process.env.WORKERS) || Math.ceil(availableParallelism() / 2);
const isNumber = (word: string) => /^\d+$/.test(word);
const words = process.argv.slice(2);
/**
 * Words made only of digits are seeds, so `idle 3 5` runs `idle` twice, with 3 and with 5. Without
 * a seed it is 1.
 */
const seeds = words.some(isNumber) ? words.filter(isNumber).map(Number) : [1];
const unknown = words.find((word) => !isNumber(word) && !(word in RUNS));
if (unknown) fail(`There is no run "${unknown}". The runs are: ${Object.keys(RUNS).join(', ')}.`);
/**
 * `every` is also true for an empty list, so no words at all, or seeds alone, choose all the runs.
 */
const chosen = Object.entries(RUNS).filter(([name]) => words.includes(name) || words.every(isNumber));
/**
 * Each job only wraps its run in a function, so nothing starts before a worker takes it.
 */
const jobs = seeds.flatMap((seed) =>
  chosen.map(([name, run]) => ({ name: seeds.length > 1 ? `${name} ${seed}` : name, run: () => run(seed) })),
);

await ensureChromium();
if (!buildContent()) fail('The content could not be built.');

/**
 * A report that the soak itself causes. When a server stops, it merges its database files, and this fails while the
 * soak is reading them.
 */
const OWN_READER = /database is locked/;

const describe = (error: unknown) => String((error instanceof Error ? error.stack : error) ?? '');

const serverLog = new Log('server');
onReport(({ message, error }) => {
  if (!OWN_READER.test(message)) serverLog.fail(`${message} ${describe(error)}`);
});

function brokenOff(name: string, error: unknown): Outcome {
  // The error is printed at once, and the figure of 1, where at most 0 is allowed, makes the whole
  // soak fail.
  new Log(name).fail(describe(error));
  return { done: [], figures: [none('broke off', 1)] };
}

console.log(`Soaking with seed ${seeds.join(', ')}: ${chosen.map(([name]) => name).join(', ')}...`);
const start = performance.now();
const outcomes: (Outcome & { name: string })[] = [];
/**
 * All workers share this one iterator, so each job goes to a single worker. With an iterator of
 * its own, every worker would repeat all jobs.
 */
const waiting = jobs.values();

async function work(): Promise<void> {
  for (const { name, run } of waiting) {
    // A rejected run becomes an outcome here. Otherwise it would reject the `Promise.all` below,
    // and the summary would never be printed.
    outcomes.push({ name, ...(await run().catch((error) => brokenOff(name, error))) });
    console.log(`${name} ended after ${Math.round((performance.now() - start) / 1000)} s`);
  }
}

await Promise.all(Array.from({ length: workers }, work));

console.log();
for (const { name, done } of outcomes) for (const line of done) console.log(`${name}: ${line}`);
console.log();
/**
 * The run's name goes before each figure, because several runs use the same figure names.
 * `serverLog.failures` counts distinct kinds of report, not repetitions.
 */
const isKept = printFigures([
  ...outcomes.flatMap(({ name, figures }) => figures.map((figure) => ({ ...figure, name: `${name}: ${figure.name}` }))),
  ...coverage(outcomes.flatMap(({ views }) => views ?? [])),
  none('server: problems reported', serverLog.failures),
]);
if (!isKept) console.log(`\nTo repeat it: npm run soak -- ${words.join(' ')}`);
process.exitCode = isKept ? 0 : 1;
