/*
 * Searches the sources for files that declare a port, imports them and notes the functions that
 * each port starts with. It then wires the platform, installs the test client and lists the
 * functions that are still the original ones.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { filesBelow, projectRoot } from '#content/build/paths';
import { TestClient } from '#test/support/TestClient';
import { wirePlatform } from './platform';

/**
 * With the `m` flag, `^` matches at the start of any line, so the declaration needn't open the
 * file.
 */
const PORT = /^export const \w+Port = \{/m;

test('every function of a port is filled: one that is not does nothing, and says nothing', async () => {
  const src = join(projectRoot, 'src');
  const declaring = filesBelow(src).filter((file) => PORT.test(readFileSync(join(src, file), 'utf8')));
  const modules: Record<string, object>[] = await Promise.all(declaring.map((file) => import(join(src, file))));
  const ports = modules.flatMap((module) => Object.entries(module).filter(([name]) => name.endsWith('Port')));
  // Take this snapshot before anything is wired: a function counts as filled only if it differs
  // from the one noted here.
  const functions = ports.flatMap(([name, port]) =>
    Object.entries(port).map(([key, unfilled]) => ({
      name: `${name}.${key}`,
      // Reads the property afresh, so it sees a function that was put into the same port object
      // later.
      isFilled: () => Reflect.get(port, key) !== unfilled,
    })),
  );
  wirePlatform();
  await TestClient.install();
  const empty = functions.filter(({ isFilled }) => !isFilled()).map(({ name }) => name);
  // These are filled by `boot` when the game starts.
  expect(empty).toEqual(['featuresPort.ready', 'featuresPort.loadModes', 'updatePort.noticeUpdate']);
});
