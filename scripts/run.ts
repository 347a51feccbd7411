import { spawn, spawnSync } from 'node:child_process';
import { once } from 'node:events';
import { fileURLToPath } from 'node:url';

/** Runs a command line with its output shown. Returns whether it succeeded. */
export const run = (command: string): boolean => spawnSync(command, { stdio: 'inherit', shell: true }).status === 0;

export const buildContent = () => run('tsx content/build/main.ts');

/** Resolves when the output of all commands so far has been shown. */
let turn: Promise<unknown> = Promise.resolve();

/**
 * Runs a command line in parallel with others, but shows its output only after that of the commands started before it.
 * Returns whether it succeeded.
 */
export async function runInTurn(title: string, command: string): Promise<boolean> {
  const env = process.stdout.isTTY ? { ...process.env, FORCE_COLOR: '1' } : process.env;
  const child = spawn(`${command} 2>&1`, { stdio: ['ignore', 'pipe', 'inherit'], shell: true, env });
  const held: Buffer[] = [];
  let show = (output: Buffer) => void held.push(output);
  child.stdout.on('data', (output) => show(output));
  const ended = once(child, 'close');
  const before = turn;
  turn = Promise.all([before, ended]);
  await before;
  console.log(title);
  show = (output) => void process.stdout.write(output);
  for (const output of held) show(output);
  const [status] = await ended;
  return status === 0;
}

export function fail(message: string): never {
  console.error(message);
  process.exit(1);
}

export function playJourneys(args: readonly string[]): boolean {
  const runner = fileURLToPath(import.meta.resolve('@playwright/test/cli'));
  // The test runner looks for a file's name in the whole path, where a folder may contain the same word. So match only
  // the end of the path.
  const isName = (arg: string, index: number) => /^[\w.]+$/.test(arg) && !args[index - 1]?.startsWith('-');
  const filters = args.map((arg, index) => (isName(arg, index) ? `${arg}[\\w.]*$` : arg));
  return spawnSync(process.execPath, [runner, 'test', ...filters], { stdio: 'inherit' }).status === 0;
}
