import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const projectRoot = fileURLToPath(new URL('../..', import.meta.url));
export const contentRoot = join(projectRoot, 'content');
export const resourceRoot = join(projectRoot, 'resource');
export const cacheRoot = join(projectRoot, '.cache', 'content');

/** Lists every file in `folder` and its subfolders, as sorted relative paths with forward slashes. */
export function filesBelow(folder: string): string[] {
  return readdirSync(folder, { withFileTypes: true })
    .flatMap((entry) =>
      entry.isDirectory() ? filesBelow(join(folder, entry.name)).map((path) => `${entry.name}/${path}`) : entry.name,
    )
    .sort();
}

/** The key of a resource. For "config/game/hero_data.json" it is "hero_data_json". */
export const resourceName = (path: string) => path.slice(path.lastIndexOf('/') + 1).replaceAll('.', '_');

export const tablePath = (table: string) => `config/game/${table.replace(/_json$/, '')}.json`;
