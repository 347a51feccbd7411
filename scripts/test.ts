/** Every check of the project. All of them run, so that one run shows all that is wrong. */
import { run } from './run';

const checks = {
  content: 'tsx content/build/main.ts',
  types: 'tsc',
  lint: 'biome check .',
  'dead code': 'knip',
  'unit tests': 'vitest run',
  journeys: 'playwright test',
};

const failed = Object.entries(checks)
  .filter(([name, command]) => {
    console.log(`\n=== ${name}`);
    return !run(command);
  })
  .map(([name]) => name);

console.log(failed.length === 0 ? '\nAll checks passed.' : `\nFailed: ${failed.join(', ')}.`);
process.exitCode = failed.length === 0 ? 0 : 1;
