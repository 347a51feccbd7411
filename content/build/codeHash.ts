import { createHash } from 'node:crypto';
import { existsSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { contentRoot } from './paths';

export const digest = (...parts: (string | Uint8Array)[]) =>
  parts.reduce((hash, part) => hash.update(part).update('\0'), createHash('sha256')).digest('hex');

const VALUE_IMPORT = /^(?:import|export)(?! type\b)[^;'"]*['"](\.[^'"]*|#content\/[^'"]*)['"]/gm;

function importsOf(file: string, source: string): string[] {
  return [...source.matchAll(VALUE_IMPORT)]
    .map(([, name = '']) => (name.startsWith('.') ? join(dirname(file), name) : join(contentRoot, name.slice(9))))
    .map((base) => (existsSync(`${base}.ts`) ? `${base}.ts` : join(base, 'index.ts')))
    .filter((target) => existsSync(target) && !target.endsWith('.data.ts'));
}

const OUTER_IMPORT = /^import (?!type\b)([^;'"]*) from '(#(?!content\/)[^']*)'/gm;

/** The values of the constants that content code imports from outside `content/`, mostly picture sizes. */
async function constantsOf(source: string): Promise<string[]> {
  const constants: string[] = [];
  for (const [, imported = '', module = ''] of source.matchAll(OUTER_IMPORT)) {
    const names = imported.split(/[^\w*]+/);
    for (const [name, value] of Object.entries(await import(module))) {
      const isTaken = names.includes(name) || names.includes('*');
      if (isTaken && /^[A-Z\d_]+$/.test(name)) constants.push(name, JSON.stringify(value));
    }
  }
  return constants;
}

/**
 * A digest of these modules and the content code that they import, except for data files. It includes the constants
 * that this code imports from outside `content/`.
 */
export async function codeHash(...modules: string[]): Promise<string> {
  const files = new Set(modules);
  const sources: string[] = [];
  const constants: string[] = [];
  for (const file of files) {
    const source = readFileSync(file, 'utf8');
    sources.push(source);
    constants.push(...(await constantsOf(source)));
    for (const target of importsOf(file, source)) files.add(target);
  }
  return digest(...sources, ...constants);
}
