import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';

/** A file that is already as it should be keeps its date, so that nothing is built anew from it. */
export function writeChanged(path: string, data: Uint8Array | string): void {
  if (existsSync(path) && readFileSync(path).equals(Buffer.from(data))) return;
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(path, data);
}
