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
  /** The job's place in the cache. It appears whole or not at all, so builds may share a cache. */
  folder: string;
}

/** Keeps trying for a while: on Windows a virus scanner that reads the new files holds their folder. */
async function moveTo(folder: string, draft: string): Promise<void> {
  const end = Date.now() + SCAN_MS;
  // Another build may be first.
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
