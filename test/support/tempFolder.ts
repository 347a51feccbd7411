import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

/** Those that Windows would not remove yet. */
let left: string[] = [];

export const makeTempFolder = () => mkdtempSync(join(tmpdir(), 'lantern-'));

/**
 * Windows removes no open file, and a closed database keeps its own open until its statements are collected as garbage.
 * What has to stay there for that goes with a later folder, if one comes.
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
