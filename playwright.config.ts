import { availableParallelism } from 'node:os';
import { defineConfig } from '@playwright/test';
import { launchOptions } from './scripts/chromium';

export default defineConfig({
  testDir: 'test/journeys',
  testMatch: '*.journey.ts',
  globalSetup: './test/support/testSite.ts',
  fullyParallel: true,
  workers: Number(process.env.WORKERS) || Math.ceil(availableParallelism() * 0.75),
  timeout: 180_000,
  reporter: 'list',
  use: {
    viewport: { width: 720, height: 1280 },
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    launchOptions: launchOptions(),
  },
});
