import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { setTableSource } from '#framework/config/ConfigTable';
import { resourceRoot, tablePath } from './paths';

/** Those read so far: however many servers a process starts, it reads each table once. */
const tables = new Map<string, unknown>();

/** Lets Node read the tables that the content build wrote, through the same declarations as the client. */
export function useBuiltTables(): void {
  setTableSource((table) => {
    if (!tables.has(table)) {
      const file = join(resourceRoot, tablePath(table));
      if (!existsSync(file)) throw new Error(`The table ${table} is not built: run "npm run content"`);
      tables.set(table, JSON.parse(readFileSync(file, 'utf8')));
    }
    return tables.get(table);
  });
}
