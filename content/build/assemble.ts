/*
 * Joins what the content modules supply into the final tables and the list of resources. The
 * tables must be merged and the files built before checkReferences runs, since a row may refer to
 * another module's row or file. Problems are collected rather than thrown, so one run can report
 * many of them.
 */
import type { ResourceConfig } from '#engine/formats';
import { WHOLE_TABLE } from '#framework/config/ConfigTable';
import type { BuiltFile } from './FolderOutput';
import { resourceName } from './paths';
import type { Filling, References } from './tables';

export type Tables = Record<string, Record<string, unknown>>;

/**
 * Arrays do not count as records, so a section given as an array by two modules is reported, not
 * merged.
 */
const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Merges the rows that different modules add to the same section of a table. */
export function mergeTables(fillings: readonly Filling[], problems: string[]): Tables {
  const tables: Tables = {};
  for (const { section, value } of fillings) {
    const table = tables[section.table] ?? {};
    tables[section.table] = table;
    const earlier = table[section.section];
    const name = `${section.table}.${section.section}`;
    if (earlier === undefined) table[section.section] = value;
    else if (isRecord(earlier) && isRecord(value)) {
      for (const key of Object.keys(value)) if (key in earlier) problems.push(`${name}[${key}] is given twice`);
      // Builds a new object rather than adding to the earlier one, which belongs to a filling.
      // checkReferences later walks the keys of that filling and would otherwise run its check on
      // rows of other modules. For a key given twice, the later row stays.
      table[section.section] = { ...earlier, ...value };
    } else problems.push(`${name} is given twice`);
  }
  // A record under WHOLE_TABLE takes the place of the table itself, without a section level.
  for (const [name, { [WHOLE_TABLE]: whole }] of Object.entries(tables)) if (isRecord(whole)) tables[name] = whole;
  return tables;
}

/** Runs the checks of all rows, now that the tables are merged and the files are built. */
export function checkReferences(
  fillings: readonly Filling[],
  tables: Tables,
  files: readonly BuiltFile[],
  readJson: (path: string) => unknown,
): string[] {
  const problems: string[] = [];
  const paths = new Set(files.map(({ path }) => path));
  const pictures = new Set(
    files.flatMap(({ path, type, subkeys }) => (type === 'image' ? resourceName(path) : (subkeys ?? []))),
  );
  // Shared by all checks and set before each one, so a check must report before it returns. A
  // later report would name the wrong row.
  let place = '';
  const that = (holds: unknown, problem: string) => {
    if (!holds) problems.push(`${place}: ${problem}`);
  };
  const needs: References = {
    that,
    row(section, key) {
      // An empty or zero key means that there is no reference, and it passes.
      const rows = tables[section.table]?.[section.section];
      that(!key || (isRecord(rows) && key in rows), `${section.table}.${section.section} has no row ${key}`);
    },
    file: (path) => that(paths.has(path), `the file ${path} is not built`),
    picture: (name) => that(pictures.has(name), `no sheet has the picture ${name}`),
    json<Value>(path: string) {
      needs.file(path);
      // A missing file is reported and gives undefined, so the calling check must be ready for
      // that.
      return paths.has(path) ? (readJson(path) as Value) : undefined;
    },
  };
  for (const { section, value, check, keyed } of fillings) {
    // A filling without keys is checked once, with an empty key.
    for (const key of keyed ? Object.keys(value as object) : ['']) {
      place = `${section.table}.${section.section}${keyed ? `[${key}]` : ''}`;
      check?.(key, needs);
    }
  }
  return problems;
}

/** The resource configuration. No path, key or picture name may appear twice. */
export function resourceConfig(files: readonly BuiltFile[], problems: string[]): ResourceConfig {
  const config: ResourceConfig = { groups: {}, resources: [] };
  const owners = new Map<string, string>();
  const claim = (name: string, path: string) => {
    if (owners.has(name)) problems.push(`${name} is made twice: for ${owners.get(name)} and for ${path}`);
    owners.set(name, path);
  };
  for (const { path, type, group, subkeys } of files) {
    claim(path, path);
    // A file without a type still claims its path but is not listed.
    if (!type) continue;
    const name = resourceName(path);
    for (const key of [name, ...(subkeys ?? [])]) claim(key, path);
    config.resources.push({ name, type, url: path, subkeys });
    if (group) config.groups[group] = [...(config.groups[group] ?? []), name];
  }
  return config;
}
