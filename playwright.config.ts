import { defineConfig } from '@playwright/test';
import { launchOptions } from './scripts/chromium';
import { testWorkers } from './scripts/testWorkers';

// The game's days begin at the server's midnight, and the journeys expect those of this zone.
process.env.MACHINE_TZ ??= process.env.TZ ?? '';
process.env.TZ = 'UTC';

/** The longest go first: begun later, they would hold up the end of a run. */
const LONG = /(firstHour|laterGuides|start)\.journey\.ts$/;

export default defineConfig({
  testDir: 'test/journeys',
  projects: [{ testMatch: LONG }, { testMatch: '*.journey.ts', testIgnore: LONG }],
  globalSetup: './test/support/testSite.ts',
  fullyParallel: true,
  workers: Number(process.env.WORKERS) || testWorkers,
  timeout: 180_000,
  // A browser that dies on a starved machine should not fail a build; the report still lists such a journey as flaky.
  retries: process.env.CI ? 1 : 0,
  reporter: 'list',
  use: {
    viewport: { width: 720, height: Number(process.env.HEIGHT) || 1280 },
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    launchOptions: launchOptions(),
  },
});
