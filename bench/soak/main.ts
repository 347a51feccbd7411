/** `npm run soak -- [idle] [taps] [replies] [kills] [chat] [SEED]`: the named runs, or all, side by side. */
import { onReport } from '#engine/report';
import { buildContent, fail } from '../../scripts/run';
import { printFigures } from '../measure';
import { chat } from './chat';
import { idle } from './idle';
import { kills } from './kills';
import { replies } from './replies';
import { Log, none, type Outcome, type Run } from './run';
import { taps } from './taps';

const RUNS: Record<string, Run> = { idle, taps, replies, kills, chat };

const isNumber = (word: string) => /^\d+$/.test(word);
const words = process.argv.slice(2);
const seed = Number(words.find(isNumber) ?? 1);
const unknown = words.find((word) => !isNumber(word) && !(word in RUNS));
if (unknown) fail(`There is no run "${unknown}". The runs are: ${Object.keys(RUNS).join(', ')}.`);
const chosen = Object.entries(RUNS).filter(([name]) => words.includes(name) || words.every(isNumber));

if (!buildContent()) fail('The content could not be built.');

const describe = (error: unknown) => String((error instanceof Error ? error.stack : error) ?? '');

const serverLog = new Log('server');
onReport(({ message, error }) => serverLog.fail(`${message} ${describe(error)}`));

function brokenOff(name: string, error: unknown): Outcome {
  new Log(name).fail(describe(error));
  return { done: [], figures: [none('broke off', 1)] };
}

console.log(`Soaking with seed ${seed}: ${chosen.map(([name]) => name).join(', ')}...`);
const start = performance.now();
const outcomes = await Promise.all(
  chosen.map(async ([name, run]) => {
    const outcome = await run(seed).catch((error) => brokenOff(name, error));
    const seconds = Math.round((performance.now() - start) / 1000);
    console.log(`${name} ended after ${seconds} s`);
    return { name, ...outcome };
  }),
);

console.log();
for (const { name, done } of outcomes) for (const line of done) console.log(`${name}: ${line}`);
console.log();
const isKept = printFigures([
  ...outcomes.flatMap(({ name, figures }) => figures.map((figure) => ({ ...figure, name: `${name}: ${figure.name}` }))),
  none('server: problems reported', serverLog.failures),
]);
if (!isKept)
  console.log(`\nSeed ${seed} failed. To repeat it: npm run soak -- ${chosen.map(([name]) => name).join(' ')} ${seed}`);
process.exitCode = isKept ? 0 : 1;
