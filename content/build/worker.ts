import { existsSync, mkdirSync, mkdtempSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { pathToFileURL } from 'node:url';
import type { Job } from './assets';
import { FolderOutput } from './FolderOutput';

const SCAN_MS = 5000;

export interface Order {
  module: string;
  index: number;
  /** The job's folder in the cache. It only appears when it is complete, so several builds can share a cache. */
  folder: string;
}

/**
 * Moves a finished draft into the cache. On Windows a virus scanner may block the folder while it reads the new files,
 * so this keeps trying for a while.
 */
async function moveTo(folder: string, draft: string): Promise<void> {
  const end = Date.now() + SCAN_MS;
  // Stop trying once the folder exists: another build may have finished the same job first.
  while (!existsSync(folder)) {
    try {
      renameSync(draft, folder);
    } catch (error) {
      if (Date.now() > end) throw error;
      await setTimeout(100);
    }
  }
}

async function run({ module, index, folder }: Order): Promise<void> {
  if (existsSync(folder)) return;
  const jobs: Job[] = (await import(pathToFileURL(module).href)).default;
  const draft = mkdtempSync(`${folder}-`);
  try {
    mkdirSync(join(draft, 'files'));
    const output = new FolderOutput(join(draft, 'files'));
    await jobs[index]?.make(output);
    writeFileSync(join(draft, 'files.json'), JSON.stringify(output.files));
    await moveTo(folder, draft);
  } finally {
    rmSync(draft, { recursive: true, force: true });
  }
}

process.on('message', (order: Order) =>
  run(order).then(
    () => process.send?.(''),
    (error) => process.send?.(error instanceof Error ? (error.stack ?? error.message) : String(error)),
  ),
);
