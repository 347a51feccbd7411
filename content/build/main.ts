/**
 * Builds `resource/` from the content sources. If a word is given, only the jobs whose file or name contains it are
 * drawn.
 */

import { readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { assign } from '#engine/assign';
import { setTableSource } from '#framework/config/ConfigTable';
import { policies } from '#platform/login/tables';
import { checkReferences, mergeTables, resourceConfig } from './assemble';
import type { Job } from './assets';
import { FolderOutput } from './FolderOutput';
import { contentRoot, filesBelow, projectRoot, resourceRoot, tablePath } from './paths';
import { outputOf, pruneCache, runTasks, tasksOf } from './runJobs';
import { compareNumbers, type SavedRows } from './savedNumbers';
import type { Filling } from './tables';
import { writeChanged } from './writeChanged';

const word = process.argv[2] ?? '';
const problems: string[] = [];

/**
 * Loads the default exports of all modules whose file name has this ending. A broken module is reported, and the others
 * are still built.
 */
async function load<Entry>(ending: string): Promise<{ module: string; entries: Entry[] }[]> {
  const loaded = [];
  for (const path of filesBelow(contentRoot).filter((name) => name.endsWith(ending))) {
    const module = join(contentRoot, path);
    try {
      loaded.push({ module, entries: [...(await import(pathToFileURL(module).href)).default] });
    } catch (error) {
      problems.push(`${path}: ${error instanceof Error ? error.stack : error}`);
    }
  }
  return loaded;
}

/**
 * Splits the tables into two groups. Those that only modes and activities use load together with the code of the modes,
 * so the city does not wait for them.
 */
function byReader(tables: string[]) {
  const core = filesBelow(join(projectRoot, 'src'))
    .filter((path) => !/^(modes|activities)\//.test(path))
    .map((path) => readFileSync(join(projectRoot, 'src', path), 'utf8'))
    .join();
  const isCore = (table: string) => core.includes(`'${table}'`);
  return { config: tables.filter(isCore), modes: tables.filter((table) => !isCore(table)) };
}

/** Updates `savedNumbers.txt`. In CI nobody would commit the new rows, so there a missing row is an error. */
function keepSavedNumbers(savedRows: SavedRows[]): string[] {
  const path = join(contentRoot, 'savedNumbers.txt');
  const { problems: changes, added, text } = compareNumbers(readFileSync(path, 'utf8'), savedRows);
  if (changes.length > 0) return changes;
  if (!process.env.CI) writeChanged(path, text);
  else if (added.length > 0) return [`savedNumbers.txt lacks ${added[0]}: build the content and commit that file`];
  return [];
}

const assets = await load<Job>('.assets.ts');
const tableEntries = (await load<Filling | SavedRows>('.tables.ts')).flatMap(({ entries }) => entries);
const fillings = [
  ...tableEntries.filter((entry) => 'section' in entry),
  ...assets.flatMap(({ entries }) => entries.flatMap(({ rows }) => rows ?? [])),
];
const tasks = (await Promise.all(assets.map(({ module, entries }) => tasksOf(module, entries)))).flat();
problems.push(...(await runTasks(tasks.filter(({ title }) => title.includes(word)))));

const drawn = tasks.flatMap(outputOf);
for (const { source, path } of drawn) writeChanged(join(resourceRoot, path), readFileSync(source));

const tables = mergeTables(fillings, problems);
setTableSource((name) => tables[name]);
for (const filling of fillings) filling.amend?.();
const output = new FolderOutput(resourceRoot);
for (const [name, table] of Object.entries(tables)) {
  // The login screen needs the policies before the other tables are loaded.
  output.json(tablePath(name), table, { group: name === policies.table ? 'preload' : 'config' });
}

const files = [...drawn, ...output.files];
const config = resourceConfig(files, problems);
assign(config.groups, byReader(config.groups.config ?? []));
writeChanged(join(resourceRoot, 'default.res.json'), JSON.stringify(config));

if (!word) {
  const wanted = new Set(['default.res.json', ...files.map(({ path }) => path)]);
  for (const path of filesBelow(resourceRoot)) if (!wanted.has(path)) rmSync(join(resourceRoot, path));
  const readJson = (path: string) => JSON.parse(readFileSync(join(resourceRoot, path), 'utf8'));
  problems.push(...checkReferences(fillings, tables, files, readJson));
  pruneCache();
  // If the build has problems, `savedNumbers.txt` is left as it is.
  if (problems.length === 0) problems.push(...keepSavedNumbers(tableEntries.filter((entry) => 'entries' in entry)));
}

const SHOWN = 25;
for (const problem of problems.slice(0, SHOWN)) console.error(problem);
if (problems.length > SHOWN) console.error(`... and ${problems.length - SHOWN} more`);
console.log(`Content: ${files.length} files${problems.length > 0 ? `, ${problems.length} problems` : ''}`);
process.exitCode = problems.length > 0 ? 1 : 0;
