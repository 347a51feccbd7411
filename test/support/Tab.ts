import type { Page, ViewportSize } from '@playwright/test';
import { timeZone } from '#content/platform/settings';
import type { Point } from '#engine';
import type { JourneyServer } from './JourneyServer';

type Config = Record<string, unknown>;

/** Has every journey play on a patchy line (`page/patchyLine.ts`). */
export const isLinePatchy = process.env.PATCHY === '1';

/** Whether the tutorial is on is read only as a player enters, and so can change without a load. */
const readWhileLoading = (config: Config) => JSON.stringify({ ...config, guide: 0 });

/** A browser page that plays against `server`. A logout leaves the game in it at the login screen, ready to go on. */
export class Tab {
  /** What the page has thrown, and what the standing checks have found. */
  readonly problems: string[] = [];
  /** Also of the journey before, as the game remembers it too. */
  lastTap: Point = { x: 0, y: 0 };
  /** How much game time an answer of the server takes, in ms. */
  lateMs = 0;
  /** The game waits at the login screen, after a logout. */
  isAtLogin = false;
  /** Set by a journey that takes hold of the page itself, and may leave anything behind in it. */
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

  /** A route that is set on the page must hold for every file, so none may come from an earlier page. */
  lend(): Page {
    this.isLent = true;
    void this.page.evaluate('if (opener) opener.keepsFiles = false').catch(() => {});
    return this.page;
  }

  get isReusable(): boolean {
    // Once the modes are there, they can't come late again.
    return this.isAtLogin && !this.isLent && !isLinePatchy;
  }

  /** Gives the next journey what a new page would: the server's time, the usual size, and nothing stored. */
  async reuse(): Promise<void> {
    await this.page.evaluate((time) => {
      localStorage.clear();
      Reflect.get(globalThis, 'probe').startAt(time);
    }, this.server.time);
    if (this.size) await this.resize(this.size);
  }

  /** Waits until the game has followed: the browser tells it with a later frame. */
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

  /** Whether the game is as a load with this configuration would leave it. It is then no longer at the login screen. */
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
