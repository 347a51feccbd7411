import { expect, test, vi } from 'vitest';
import { keepBuiltTables } from './builtTables';

vi.mock('./paths', async (load) => ({
  ...(await load<typeof import('./paths')>()),
  filesBelow: () => ['._hero_data.json', '.DS_Store', 'hero_data.json', 'hero_data.orig.json', 'old/hero_data2.json'],
}));

test('what an editor or a file manager leaves among the tables stops no server', () => {
  expect(keepBuiltTables).not.toThrow();
});
