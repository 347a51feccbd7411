import { defineConfig } from 'vitest/config';
import { BaseSequencer } from 'vitest/node';

type Files = Parameters<BaseSequencer['sort']>[0];

/** The longest by far: they would hold up the end of a run that began with the others. */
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
    // A file's own world loads a quarter faster in a thread than in a process.
    pool: 'threads',
    setupFiles: ['test/support/unitSetup.ts'],
    // Some play weeks of the whole world, with every tournament and siege in them.
    testTimeout: 300_000,
    // The whole client loads in one, on a machine that has more to do.
    hookTimeout: 60_000,
    sequence: { sequencer: LongestFirst },
    projects: [
      { extends: true, test: { name: 'client', include: ['{src,content,scripts}/**/*.test.ts'], exclude: [PAGES] } },
      // One loaded client serves all pages of a thread. What a test has spied on is its own.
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
      // The server keeps nothing in modules, so its tests may share them, which spares most of the loading.
      { extends: true, test: { name: 'server', include: ['server/**/*.test.ts'], isolate: false } },
    ],
  },
});
