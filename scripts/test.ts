/** Runs every check of the project. A failed check does not stop the others, so one run shows all problems. */
import { ensureChromium } from './chromium';
import { runInTurn } from './run';
import { testWorkers } from './testWorkers';

const failed: string[] = [];

/** The unit tests create many short-lived objects. A larger space for them saves a tenth of the time. */
const roomyNode = 'node --max-semi-space-size=64';

/** Starts a check. Checks run in parallel, but their output appears in the order in which they were started. */
async function check(name: string, command: string): Promise<void> {
  if (!(await runInTurn(`\n=== ${name}`, command))) failed.push(name);
}

await ensureChromium();
const content = check('content', 'tsx content/build/main.ts');
const sources = [check('types', 'tsc'), check('lint', 'biome check .'), check('dead code', 'knip')];
// The checks from here on read the built content.
await content;
// With more workers the unit tests would slow down the journeys, which would then finish alone and leave cores idle.
const unitTests = check('unit tests', `${roomyNode} node_modules/vitest/vitest.mjs run --maxWorkers=${testWorkers}`);
await Promise.all([...sources, unitTests, check('journeys', 'playwright test')]);

console.log(failed.length === 0 ? '\nAll checks passed.' : `\nFailed: ${failed.join(', ')}.`);
process.exitCode = failed.length === 0 ? 0 : 1;
