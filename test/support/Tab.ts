import type { Page, ViewportSize } from '@playwright/test';
import { utcOffset } from '#content/platform/settings';
import type { JourneyServer } from './JourneyServer';

type Config = Record<string, unknown>;

/** A browser page that plays against `server`. A logout leaves the game in it for the next journey to go on with. */
export class Tab {
  /** What the page has thrown, and what the standing checks have found. */
  readonly problems: string[] = [];
  /** Set by a journey that takes hold of the page itself, and may leave anything behind in it. */
  isLent = false;
  /** Overrides of the dynamic configuration, which the game reads while it loads. */
  private config: Config = {};
  isAtLogin = false;
  private readonly size: ViewportSize | null;

  private constructor(
    readonly page: Page,
    private readonly server: JourneyServer,
  ) {
    this.size = page.viewportSize();
  }

  static async open(page: Page, server: JourneyServer): Promise<Tab> {
    const tab = new Tab(page, server);
    page.on('pageerror', (error) => tab.problems.push(error.stack || error.message));
    await page.exposeFunction('getServerTime', () => server.time);
    await page.exposeFunction('setServerTime', (time: number) => {
      server.time = Math.max(server.time, time);
    });
    await page.exposeFunction('getConfigOverrides', () => ({ guide: 0, preload: 0, utcOffset, ...tab.config }));
    await page.emulateMedia({ reducedMotion: 'reduce' });
    return tab;
  }

  /** Gives the next journey what a new browser would: the server's time, the usual size, and nothing stored. */
  async begin(): Promise<void> {
    if (!this.isAtLogin) return;
    await this.page.evaluate((time) => Reflect.get(globalThis, 'probe').begin(time), this.server.time);
    if (this.size) await this.page.setViewportSize(this.size);
  }

  async load(config: Config): Promise<void> {
    this.isAtLogin = false;
    this.config = config;
    await this.page.goto(this.server.address);
  }

  /** Whether the game waits at the login screen, as a load with this configuration would show it. */
  isReady(config: Config): boolean {
    return this.isAtLogin && !this.isLent && JSON.stringify(config) === JSON.stringify(this.config);
  }
}
