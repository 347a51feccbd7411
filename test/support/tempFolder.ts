import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

/** Folders that Windows could not remove yet. */
let left: string[] = [];

export const makeTempFolder = () => mkdtempSync(join(tmpdir(), 'lantern-'));

/**
 * Removes the folder. On Windows this fails while one of its files is open, and even a closed database keeps its file
 * open until its statements are garbage-collected. Such a folder is tried again whenever another one is removed.
 */
export function removeTempFolder(folder: string): void {
  left = [...left, folder].filter((each) => !isRemoved(each));
}

function isRemoved(folder: string): boolean {
  try {
    rmSync(folder, { recursive: true, force: true });
    return true;
  } catch (error) {
    if (process.platform !== 'win32') throw error;
    return false;
  }
}
