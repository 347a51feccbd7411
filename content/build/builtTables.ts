import { existsSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { setTableSource } from '#framework/config/ConfigTable';
import { filesBelow, resourceName, resourceRoot, tablePath } from './paths';

/** Those read so far: however many servers a process starts, it reads each table once. */
const tables = new Map<string, unknown>();

function read(table: string): unknown {
  if (!tables.has(table)) {
    const file = join(resourceRoot, tablePath(table));
    if (!existsSync(file)) throw new Error(`The table ${table} is not built: run "npm run content"`);
    tables.set(table, JSON.parse(readFileSync(file, 'utf8')));
  }
  return tables.get(table);
}

/** Lets Node read the tables that the content build wrote, through the same declarations as the client. */
export function useBuiltTables(): void {
  setTableSource(read);
}

/** Reads them all, so that a later content build changes nothing for this process. */
export function keepBuiltTables(): void {
  const folder = join(resourceRoot, dirname(tablePath('')));
  const files = existsSync(folder) ? filesBelow(folder) : [];
  // Editors and file managers leave files of their own there.
  for (const path of files) if (/^\w+\.json$/.test(path)) read(resourceName(path));
}
