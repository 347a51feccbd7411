import { type ChildProcess, fork } from 'node:child_process';
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, statSync, utimesSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { join, relative } from 'node:path';
import type { Job } from './assets';
import { codeHash, digest } from './codeHash';
import type { BuiltFile } from './FolderOutput';
import { memory } from './memory';
import { cacheRoot, contentRoot, filesBelow } from './paths';
import type { Order } from './worker';

const UNUSED_LIFE_MS = 3 * 24 * 3600 * 1000;
/**
 * How much memory the build plans for each worker, in bytes. A worker only needs about 600 MB, which leaves room for
 * other processes.
 */
const MEMORY_PER_WORKER = 1.5 * 2 ** 30;
const PROGRESS_MS = 2000;
const workerFile = join(contentRoot, 'build/worker.ts');

export interface Task extends Order {
  title: string;
  /** How many jobs the task's module has. */
  siblings: number;
}

export async function tasksOf(module: string, jobs: readonly Job[]): Promise<Task[]> {
  const code = await codeHash(module, workerFile);
  return jobs.map(({ name, input }, index) => ({
    module,
    index,
    siblings: jobs.length,
    title: `${relative(contentRoot, module)}: ${name}`,
    folder: join(cacheRoot, digest(code, name, JSON.stringify([input])).slice(0, 24)),
  }));
}

/** Has a worker run a task. Returns the error message, or an empty text. */
function ask(worker: ChildProcess, task: Task): Promise<string> {
  return new Promise((resolve) => {
    worker.removeAllListeners('exit').once('exit', () => resolve('its process died'));
    worker.once('message', (failure) => resolve(String(failure)));
    worker.send(task);
  });
}

let lastProgress = 0;

function showProgress(done: number, total: number): void {
  const line = `Drawing the content: ${done} of ${total}`;
  if (process.stdout.isTTY) process.stdout.write(`\r${line}${done === total ? '\n' : ''}`);
  else if (done === total || Date.now() - lastProgress >= PROGRESS_MS) {
    lastProgress = Date.now();
    console.log(line);
  }
}

/** The time of the first change to a source since this build started; infinity if there was none. */
function firstEdit(): number {
  const changes = filesBelow(contentRoot).map((path) => statSync(join(contentRoot, path)).mtimeMs);
  return Math.min(...changes.filter((time) => time > performance.timeOrigin), Number.POSITIVE_INFINITY);
}

/** Runs all tasks that are not in the cache, on as many cores as the memory allows. Returns the error messages. */
export async function runTasks(tasks: readonly Task[]): Promise<string[]> {
  mkdirSync(cacheRoot, { recursive: true });
  // Modules with few jobs tend to have the longest ones (music, maps, fonts). These go first, so that no core works
  // alone at the end.
  const queue = tasks.filter(({ folder }) => !existsSync(folder)).sort((a, b) => a.siblings - b.siblings);
  const total = queue.length;
  const failures: string[] = [];
  const finished = new Map<Task, number>();

  async function work(): Promise<void> {
    let worker: ChildProcess | undefined;
    for (let task = queue.shift(); task; task = queue.shift()) {
      if (!worker?.connected) worker = fork(workerFile, { execArgv: ['--import', 'tsx'] });
      const failure = await ask(worker, task);
      if (failure) failures.push(`${task.title}: ${failure}`);
      finished.set(task, Date.now());
      showProgress(finished.size, total);
    }
    worker?.kill();
  }
  if (total > 0) showProgress(0, total);
  const workers = Math.min(availableParallelism(), Math.ceil(memory / MEMORY_PER_WORKER));
  await Promise.all(Array.from({ length: workers }, work));

  // Remove the output of tasks that ended after a source had changed. They may have drawn the new version, and their
  // pictures would stay in the cache as those of the old one.
  const edit = firstEdit();
  const doubtful = [...finished].filter(([, time]) => time >= edit);
  for (const [{ folder }] of doubtful) rmSync(folder, { recursive: true, force: true });
  if (doubtful.length > 0) failures.push('The sources changed while the content was drawn. Build it again.');
  return failures;
}

/** The files that a task has made, with their places in the cache. The list is empty if the task has not run. */
export function outputOf({ folder }: Task): (BuiltFile & { source: string })[] {
  if (!existsSync(folder)) return [];
  utimesSync(folder, new Date(), new Date());
  const files: BuiltFile[] = JSON.parse(readFileSync(join(folder, 'files.json'), 'utf8'));
  return files.map((file) => ({ ...file, source: join(folder, 'files', file.path) }));
}

export function pruneCache(): void {
  for (const name of readdirSync(cacheRoot)) {
    const used = statSync(join(cacheRoot, name), { throwIfNoEntry: false })?.mtimeMs ?? Date.now();
    if (Date.now() - used > UNUSED_LIFE_MS) rmSync(join(cacheRoot, name), { recursive: true, force: true });
  }
}
