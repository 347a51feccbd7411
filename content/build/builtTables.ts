import { existsSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { setTableSource } from '#framework/config/ConfigTable';
import { filesBelow, resourceName, resourceRoot, tablePath } from './paths';

/** The tables read so far. Even if a process starts several servers, each table is read only once. */
const tables = new Map<string, unknown>();

function read(table: string): unknown {
  if (!tables.has(table)) {
    const file = join(resourceRoot, tablePath(table));
    if (!existsSync(file)) throw new Error(`The table ${table} is not built: run "npm run content"`);
    tables.set(table, JSON.parse(readFileSync(file, 'utf8')));
  }
  return tables.get(table);
}

/** Lets Node read the built tables through the same declarations as the client. */
export function useBuiltTables(): void {
  setTableSource(read);
}

/** Reads all tables now, so that a later content build does not affect this process. */
export function keepBuiltTables(): void {
  const folder = join(resourceRoot, dirname(tablePath('')));
  const files = existsSync(folder) ? filesBelow(folder) : [];
  // Skips files that editors and file managers may have left in this folder.
  for (const path of files) if (/^\w+\.json$/.test(path)) read(resourceName(path));
}
