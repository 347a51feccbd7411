import { existsSync, mkdirSync, mkdtempSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { Job } from './assets';
import { FolderOutput } from './FolderOutput';

export interface Order {
  module: string;
  index: number;
  /** The job's place in the cache. It appears whole or not at all, so builds may share a cache. */
  folder: string;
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
    try {
      renameSync(draft, folder);
    } catch (error) {
      // Another build may have been first.
      if (!existsSync(folder)) throw error;
    }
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
