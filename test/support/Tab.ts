import type { Page, ViewportSize } from '@playwright/test';
import { timeZone } from '#content/platform/settings';
import type { Point } from '#engine';
import type { JourneyServer } from './JourneyServer';

type Config = Record<string, unknown>;

/** With `PATCHY=1` every journey plays on a bad connection (`page/patchyLine.ts`). */
export const isLinePatchy = process.env.PATCHY === '1';

/** The game reads `guide` only when a player enters. All other settings need a fresh load. */
const readWhileLoading = (config: Config) => JSON.stringify({ ...config, guide: 0 });

/**
 * A browser page that plays against `server`. After a logout the game in it waits at the login screen, and the next
 * journey can use it.
 */
export class Tab {
  /** Errors that the page has thrown, and what the checks in `page/checks.ts` have found. */
  readonly problems: string[] = [];
  /**
   * The point of the last tap. It is kept from one journey to the next, because the game in the page remembers its last
   * tap as well.
   */
  lastTap: Point = { x: 0, y: 0 };
  /** How much game time an answer of the server takes, in ms. */
  lateMs = 0;
  /** Whether the game waits at the login screen after a logout. */
  isAtLogin = false;
  /** Whether a journey has used the page directly. It may have left anything behind there. */
  isLent = false;
  /** Overrides of the dynamic configuration, which the game reads while it loads. */
  private config: Config = {};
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
    await page.exposeFunction('setServerTime', (time: number) => server.moveTo(time));
    await page.exposeFunction('getConfigOverrides', () => ({ guide: 0, preload: 0, timeZone, ...tab.config }));
    if (isLinePatchy) await page.addInitScript('globalThis.isLinePatchy = true');
    await page.emulateMedia({ reducedMotion: 'reduce' });
    return tab;
  }

  /**
   * Returns the page for direct use. The caller may set routes there. They must apply to every file, so the page no
   * longer takes files from earlier pages.
   */
  lend(): Page {
    this.isLent = true;
    void this.page.evaluate('if (opener) opener.keepsFiles = false').catch(() => {});
    return this.page;
  }

  get isReusable(): boolean {
    // On a bad connection the modes must load late, which needs a fresh page.
    return this.isAtLogin && !this.isLent && !isLinePatchy;
  }

  /** Resets what a new page would have: the server's time, the usual size and an empty storage. */
  async reuse(): Promise<void> {
    await this.page.evaluate((time) => {
      localStorage.clear();
      Reflect.get(globalThis, 'probe').startAt(time);
    }, this.server.time);
    if (this.size) await this.resize(this.size);
  }

  /** Sets the size and waits until the game has heard of it, which takes the browser a frame or two. */
  async resize(size: ViewportSize): Promise<void> {
    const now = this.page.viewportSize();
    if (now?.width === size.width && now.height === size.height) return;
    await this.page.setViewportSize(size);
    await this.page.waitForFunction(({ width, height }) => innerWidth === width && innerHeight === height, size);
    await this.page.evaluate(
      () => new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve))),
    );
  }

  async load(config: Config): Promise<void> {
    this.isAtLogin = false;
    this.config = config;
    await this.page.goto(this.server.address);
    await this.setLateness();
  }

  /**
   * Uses the game that waits at the login screen, if a fresh load with this configuration would give the same. Tells
   * whether it could.
   */
  async goOn(config: Config): Promise<boolean> {
    if (!this.isReusable || readWhileLoading(config) !== readWhileLoading(this.config)) return false;
    this.isAtLogin = false;
    await this.page.evaluate((guide) => Reflect.get(globalThis, 'probe').setTutorial(guide), config.guide);
    await this.setLateness();
    return true;
  }

  private async setLateness(): Promise<void> {
    await this.page.evaluate((ms) => Reflect.get(globalThis, 'probe')?.answerLate(ms), this.lateMs);
  }
}
