import { defineConfig } from '@playwright/test';
import { launchOptions } from './scripts/chromium';
import { testWorkers } from './scripts/testWorkers';

// The game's days begin at the server's midnight. The journeys expect that to be midnight in UTC.
process.env.MACHINE_TZ ??= process.env.TZ ?? '';
process.env.TZ = 'UTC';

/** The longest journeys start first, or they would hold up the end of a run. */
const LONG = /(firstHour|laterGuides|start)\.journey\.ts$/;

export default defineConfig({
  testDir: 'test/journeys',
  projects: [{ testMatch: LONG }, { testMatch: '*.journey.ts', testIgnore: LONG }],
  globalSetup: './test/support/testSite.ts',
  fullyParallel: true,
  workers: Number(process.env.WORKERS) || testWorkers,
  timeout: 180_000,
  // A browser that dies on an overloaded machine should not fail a build. The report still lists such a journey as
  // flaky.
  retries: process.env.CI ? 1 : 0,
  reporter: 'list',
  use: {
    viewport: { width: 720, height: Number(process.env.HEIGHT) || 1280 },
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    launchOptions: launchOptions(),
  },
});
