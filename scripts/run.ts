import { spawnSync } from 'node:child_process';
import { fileURLToPath } from 'node:url';

/** Runs one of our own command lines with its output shown; whether it succeeded. */
export const run = (command: string): boolean => spawnSync(command, { stdio: 'inherit', shell: true }).status === 0;

export const buildContent = () => run('tsx content/build/main.ts');

export function fail(message: string): never {
  console.error(message);
  process.exit(1);
}

export function playJourneys(args: readonly string[]): boolean {
  const runner = fileURLToPath(import.meta.resolve('@playwright/test/cli'));
  // The runner matches a name against the whole path, which may hold the same word.
  const isName = (arg: string, index: number) => /^[\w.]+$/.test(arg) && !args[index - 1]?.startsWith('-');
  const filters = args.map((arg, index) => (isName(arg, index) ? `${arg}[\\w.]*$` : arg));
  return spawnSync(process.execPath, [runner, 'test', ...filters], { stdio: 'inherit' }).status === 0;
}
