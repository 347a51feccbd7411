/** Every check of the project. All of them run, so that one run shows all that is wrong. */
import { ensureChromium } from './chromium';
import { runInTurn } from './run';
import { testWorkers } from './testWorkers';

const failed: string[] = [];

/** The unit tests make many objects that soon go again. With more room for them, a tenth less time goes into collecting. */
const roomyNode = 'node --max-semi-space-size=64';

/** The checks run side by side, and each shows its output when those named before it are done. */
async function check(name: string, command: string): Promise<void> {
  if (!(await runInTurn(`\n=== ${name}`, command))) failed.push(name);
}

await ensureChromium();
const content = check('content', 'tsx content/build/main.ts');
const sources = [check('types', 'tsc'), check('lint', 'biome check .'), check('dead code', 'knip')];
// These read what the content build makes.
await content;
// With more than half of the cores the unit tests hold up the journeys, which then go on alone and leave some idle.
const unitTests = check('unit tests', `${roomyNode} node_modules/vitest/vitest.mjs run --maxWorkers=${testWorkers}`);
await Promise.all([...sources, unitTests, check('journeys', 'playwright test')]);

console.log(failed.length === 0 ? '\nAll checks passed.' : `\nFailed: ${failed.join(', ')}.`);
process.exitCode = failed.length === 0 ? 0 : 1;
