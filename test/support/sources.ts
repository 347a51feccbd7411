/*
 * Searches the TypeScript files below `src`, except tests, for a piece of code and stops at the
 * first match.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { filesBelow, projectRoot } from '#content/build/paths';

const root = join(projectRoot, 'src');

export const isInSource = (code: string) =>
  filesBelow(root).some(
    (file) => /(?<!\.test)\.ts$/.test(file) && readFileSync(join(root, file), 'utf8').includes(code),
  );
