import { defineConfig } from 'vitest/config';

export default defineConfig({
  cacheDir: '.cache/vite',
  test: {
    include: ['{src,server,content,scripts}/**/*.test.ts'],
    setupFiles: ['test/support/unitSetup.ts'],
    testTimeout: 30_000,
  },
});
