/** Every check of the project. All of them run, so that one run shows all that is wrong. */
import { ensureChromium } from './chromium';
import { runInTurn } from './run';

const failed: string[] = [];

/** The checks run side by side, and each shows its output when those named before it are done. */
async function check(name: string, command: string): Promise<void> {
  if (!(await runInTurn(`\n=== ${name}`, command))) failed.push(name);
}

await ensureChromium();
const content = check('content', 'tsx content/build/main.ts');
const sources = [check('types', 'tsc'), check('lint', 'biome check .'), check('dead code', 'knip')];
// These read what the content build makes.
await content;
await Promise.all([...sources, check('unit tests', 'vitest run'), check('journeys', 'playwright test')]);

console.log(failed.length === 0 ? '\nAll checks passed.' : `\nFailed: ${failed.join(', ')}.`);
process.exitCode = failed.length === 0 ? 0 : 1;
