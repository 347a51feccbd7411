import { defineConfig } from 'vitest/config';
import { BaseSequencer } from 'vitest/node';

type Files = Parameters<BaseSequencer['sort']>[0];

/** By far the longest tests. They start first, or they would hold up the end of a run. */
const LONGEST = ['freePlayer', 'ends', 'features', 'wares'].map((name) => `server/${name}.test.ts`);

const PAGES = 'src/**/pages.test.ts';

class LongestFirst extends BaseSequencer {
  override async sort(files: Files): Promise<Files> {
    const sorted = await super.sort(files);
    const longest = LONGEST.flatMap((name) => sorted.filter(({ moduleId }) => moduleId.endsWith(`/${name}`)));
    return [...new Set([...longest, ...sorted])];
  }
}

export default defineConfig({
  cacheDir: '.cache/vite',
  test: {
    // Each test file loads its modules a quarter faster in a thread than in a process.
    pool: 'threads',
    setupFiles: ['test/support/unitSetup.ts'],
    // Some tests play through weeks of the whole world, with every tournament and siege.
    testTimeout: 300_000,
    // Some hooks load the whole client, perhaps on a busy machine.
    hookTimeout: 60_000,
    sequence: { sequencer: LongestFirst },
    projects: [
      { extends: true, test: { name: 'client', include: ['{src,content,scripts}/**/*.test.ts'], exclude: [PAGES] } },
      // All page tests of a thread share one loaded client. Mocks are restored after each test, so that they don't
      // affect the next.
      {
        extends: true,
        test: {
          name: 'pages',
          include: [PAGES],
          setupFiles: ['test/support/pageSetup.ts'],
          isolate: false,
          restoreMocks: true,
        },
      },
      // The server keeps no state in its modules, so its tests can share them. That saves most of the loading time.
      { extends: true, test: { name: 'server', include: ['server/**/*.test.ts'], isolate: false } },
    ],
  },
});
