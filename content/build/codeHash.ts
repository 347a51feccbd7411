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

/** A digest of these modules and of the content code that they import, data files aside. */
export function codeHash(...modules: string[]): string {
  const files = new Set(modules);
  const sources: string[] = [];
  for (const file of files) {
    const source = readFileSync(file, 'utf8');
    sources.push(source);
    for (const target of importsOf(file, source)) files.add(target);
  }
  return digest(...sources);
}
