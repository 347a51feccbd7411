import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';

/**
 * Writes a file only if its content changes. Otherwise the file keeps its date, so nothing that depends on it is
 * rebuilt.
 */
export function writeChanged(path: string, data: Uint8Array | string): void {
  if (existsSync(path) && readFileSync(path).equals(Buffer.from(data))) return;
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(path, data);
}
