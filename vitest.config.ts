import { defineConfig } from 'vitest/config';

export default defineConfig({
  cacheDir: '.cache/vite',
  test: {
    include: ['{src,server,content,scripts}/**/*.test.ts'],
    setupFiles: ['test/support/unitSetup.ts'],
    // Some play weeks of the whole world, with every tournament and siege in them.
    testTimeout: 120_000,
  },
});
