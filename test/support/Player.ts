import type { Page } from '@playwright/test';
import type { Point } from '#engine';
import type { ViewId } from '#framework/view/ViewConst';
import type { JourneyServer } from './JourneyServer';
import type { Scope, Target } from './page/find';
import type { Probe } from './page/probe';
import { type EnterOptions, enterGame } from './routes';
import { isNewPicture, noteViews, picturePath, takesPictures } from './screens';
import { isInSource } from './sources';
import { isLinePatchy, type Tab } from './Tab';

/** How much game time a player waits for something to show, in ms. */
const PATIENCE = 10_000;
/** Long enough for a view to finish opening. */
const OPENING_MS = 520;
/** How long the player looks at the screen before tapping at a bare point, such as one beside a popup. */
const LOOK_MS = 400;
/**
 * On a bad connection (`PATCHY=1`), the script of the game modes comes late. After a login, the player waits this long
 * for it.
 */
const MODES_MS = 1500;
/** Two quick taps that lie closer together than this count as a double tap. */
const DOUBLE_TAP_SLOP = 64;

/** Page scripts that replace parts of the game for good, so that the page cannot be used again. */
const REWIRING = ['framework', 'loading', 'platform'];

/** A path of child names, or a closer description of something in a view. */
export type Part = string | Omit<Target, 'scope'>;

type Remote<Module> = {
  [Name in keyof Module]: Module[Name] extends (...args: infer Args) => infer Result
    ? (...args: Args) => Promise<Awaited<Result>>
    : never;
};

const targetOf = (scope: Scope, part: Part = ''): Target =>
  typeof part === 'string' ? { scope, path: part } : { scope, ...part };

/** An object that passes every function call on to `call`. */
const remote = <Module>(call: (name: string, args: unknown[]) => unknown) =>
  new Proxy(
    {},
    { get: (_, name: string) => (name === 'then' ? undefined : (...args: unknown[]) => call(name, args)) },
  ) as Remote<Module>;

/**
 * Plays the client in a browser page with real pointer events. Game time passes only while the player acts or waits.
 */
export class Player {
  /** The account of the last `enter`. */
  account = 'tester';
  private readonly tolerated: RegExp[] = [];
  private readonly pictured = new Set<string>();
  private config: Record<string, unknown> = {};
  private readonly probe = remote<Probe>((name, args) =>
    this.tab.page.evaluate(([method, values]) => Reflect.get(globalThis, 'probe')[method](...values), [
      name,
      args,
    ] as const),
  );

  constructor(
    private readonly tab: Tab,
    private readonly server: JourneyServer,
  ) {}

  /** The browser's page itself. After its use the next journey gets a new page. */
  get page(): Page {
    return this.tab.lend();
  }

  /** Gives the next journey a new page. Call this in a journey that changes the game's code in its page. */
  discardPage(): void {
    this.tab.isLent = true;
  }

  get wantsTutorial(): boolean {
    return this.config.guide === 1;
  }

  /** Loads the page. `config` overrides the dynamic configuration; the tutorial is off unless it has `guide: 1`. */
  async open(config = this.config): Promise<void> {
    await this.collect();
    this.config = config;
    await this.tab.load(config);
    await this.wait(0);
  }

  /**
   * Logs in and then carries out the developer commands. Loads the page first, unless the game already waits at the
   * login screen.
   */
  async enter({ account = this.account, config = this.config, commands = [] }: EnterOptions = {}): Promise<void> {
    this.account = account;
    this.config = config;
    if (!(await this.tab.goOn(config))) await this.open(config);
    await enterGame(this);
    if (isLinePatchy) await this.wait(MODES_MS);
    await this.command(...commands);
  }

  /** Logs out, stays away for `ms`, and logs in with the same account. */
  async logInAgain(ms = 0): Promise<void> {
    await this.wait(0);
    await this.logOut();
    this.server.time += ms;
    await this.probe.startAt(this.server.time);
    await this.enter();
  }

  async command(...commands: string[]): Promise<void> {
    for (const command of commands) await this.probe.command(command);
  }

  async resize(width: number, height: number): Promise<void> {
    await this.tab.resize({ width, height });
    if (await this.hasProbe()) await this.wait(0);
  }

  /** Lets game time pass; longer frames make a long wait cheap. */
  wait(ms: number, frame?: number): Promise<void> {
    return this.probe.advance(ms, frame);
  }

  async tap(scope: Scope, part?: Part): Promise<void> {
    await this.press(await this.lookAndAim(scope, part));
  }

  /** Taps twice. Without a `pause` in ms, no reply can arrive between the two taps. */
  async doubleTap(scope: Scope, part?: Part, pause = 0): Promise<void> {
    const { x, y } = await this.lookAndAim(scope, part);
    await this.tab.page.mouse.click(x, y);
    if (pause > 0) await this.wait(pause);
    await this.press({ x, y });
  }

  /**
   * Runs `act` so that the server carries out its requests, but the connection drops before any answer arrives. Ends
   * when the game has reconnected.
   */
  async loseReply(act: () => Promise<unknown>): Promise<void> {
    await this.wait(0);
    await this.probe.deafen();
    await act();
    await this.wait(0);
    this.server.dropConnections();
    await this.probe.waitToHear(PATIENCE);
    await this.hides('reconnectUi');
    await this.wait(OPENING_MS);
  }

  /** Drops the connection and waits until the game has reconnected. */
  reconnect(): Promise<void> {
    return this.loseReply(async () => {});
  }

  /**
   * Returns to the login screen if the player is in the game. State that a controller keeps is reported as a problem.
   */
  async logOut(): Promise<void> {
    if (await this.hasProbe()) this.tab.isAtLogin = await this.probe.logOut();
  }

  /** Taps at a point of the page, whatever lies there. */
  async tapAt(point: Point): Promise<void> {
    await this.wait(LOOK_MS);
    await this.press(point);
  }

  async hold(scope: Scope, part: Part, ms: number): Promise<void> {
    this.tab.lastTap = await this.pointAt(scope, part);
    await this.tab.page.mouse.down();
    await this.wait(ms);
    await this.tab.page.mouse.up();
    await this.wait(0);
  }

  /** Drags from a part of the view to another part, or by a distance. */
  async drag(scope: Scope, part: Part, to: Part | { by: Point }): Promise<void> {
    const from = await this.pointAt(scope, part);
    const end =
      typeof to === 'object' && 'by' in to ? { x: from.x + to.by.x, y: from.y + to.by.y } : await this.aim(scope, to);
    await this.tab.page.mouse.down();
    for (const share of [0.1, 0.4, 0.7, 1]) {
      await this.tab.page.mouse.move(from.x + (end.x - from.x) * share, from.y + (end.y - from.y) * share);
      await this.wait(100);
    }
    await this.wait(200);
    await this.tab.page.mouse.up();
    await this.wait(0);
  }

  /** Turns the mouse wheel over `scroller`, by `step` each time, until `part` can be pressed. */
  async scrollTo(scope: Scope, scroller: Part, part: Part, step: Point = { x: 0, y: 240 }): Promise<void> {
    await this.pointAt(scope, scroller);
    for (let turns = 0; turns < 60 && !(await this.canTap(scope, part)); turns++) {
      await this.tab.page.mouse.wheel(step.x, step.y);
      // The browser delivers a wheel event only with its next frame.
      await this.tab.page.evaluate(() => new Promise(requestAnimationFrame));
      await this.wait(200);
    }
    await this.aim(scope, part);
  }

  /** Replaces the text of an input. */
  async type(scope: Scope, part: Part, text: string): Promise<void> {
    await this.tap(scope, part);
    const field = this.tab.page.locator(':focus');
    await field.fill(text, { timeout: 30_000 });
    await field.blur();
    await this.wait(0);
  }

  /** Waits until each text is part of a shown label. */
  async sees(scope: Scope, ...texts: string[]): Promise<void> {
    for (const text of texts) await this.shows(scope, { text });
  }

  /** Waits until the view, or a part of it, is shown. */
  async shows(scope: Scope, part?: Part, patience = PATIENCE): Promise<void> {
    await this.probe.waitFor(targetOf(scope, part), true, patience);
    await this.firstLook(scope);
  }

  /** Waits until the view, or a part of it, is not shown. */
  hides(scope: Scope, part?: Part, patience = PATIENCE): Promise<void> {
    return this.probe.waitFor(targetOf(scope, part), false, patience);
  }

  /** The texts that are shown now. */
  texts(scope: Scope, part?: Part): Promise<string[]> {
    return this.probe.texts(targetOf(scope, part));
  }

  /** How many visible parts match. */
  count(scope: Scope, part: Part): Promise<number> {
    return this.probe.count(targetOf(scope, part));
  }

  canTap(scope: Scope, part: Part): Promise<boolean> {
    return this.probe.canPress(targetOf(scope, part));
  }

  /** The position and size of a part on the stage. */
  box(scope: Scope, part?: Part) {
    return this.probe.box(targetOf(scope, part));
  }

  /** The shown views, from back to front. */
  views(): Promise<ViewId[]> {
    return this.probe.views();
  }

  /** How often the client has sent a command since the page loaded or since the last `logInAgain`. */
  async timesSent(commandId: number): Promise<number> {
    return (await this.probe.sent()).filter((id) => id === commandId).length;
  }

  /** All commands that the client has sent since it entered the game, each listed once. */
  async askedInGame(): Promise<number[]> {
    const sent = await this.probe.sent();
    return [...new Set(sent.slice(sent.lastIndexOf(10006) + 1))].toSorted((a, b) => a - b);
  }

  /**
   * Calls the functions of `NAME.page.ts` in the page. They set up scenes that no tap or developer command can reach.
   */
  script<Module>(name: string): Remote<Module> {
    if (REWIRING.includes(name)) this.discardPage();
    return remote<Module>((method, args) => this.probe.run(name, method, args));
  }

  /**
   * Under `npm run screens`, saves a picture of the screen. Each view is pictured when it first shows; call this for
   * further states, such as a tab.
   */
  async picture(name: string): Promise<void> {
    // Portraits and the like may still be loading.
    await this.wait(0);
    if (!takesPictures) return;
    await this.probe.drawWithoutNotices(name);
    await this.tab.page.screenshot({ path: picturePath(name) });
  }

  async screenshot(path?: string): Promise<Buffer> {
    await this.probe.draw();
    return this.tab.page.screenshot({ path });
  }

  /** Ignores problems that match a pattern: those that this journey causes on purpose. */
  tolerate(...patterns: RegExp[]): void {
    this.tolerated.push(...patterns);
  }

  /**
   * Returns the problems that the standing checks have found, and forgets them. Any left at the end fail the journey.
   */
  async takeProblems(): Promise<string[]> {
    await this.collect();
    return this.tab.problems.splice(0).filter((problem) => !this.tolerated.some((pattern) => pattern.test(problem)));
  }

  private async press({ x, y }: Point): Promise<void> {
    this.tab.lastTap = { x, y };
    await this.tab.page.mouse.click(x, y);
    await this.wait(0);
  }

  private hasProbe(): Promise<boolean> {
    return this.tab.page.evaluate(() => 'probe' in globalThis);
  }

  private async collect(): Promise<void> {
    if (!(await this.hasProbe())) return;
    const { problems, unknownParts, opened, registered } = await this.probe.findings();
    // A part that this journey did not find may appear in another one. But some source file must mention its name.
    const misnamed = unknownParts.filter(({ path }) => !isInSource(`'${path}'`));
    this.tab.problems.push(
      ...problems,
      ...misnamed.map(({ scope, path }) => `${scope} has never had a part "${path}"`),
    );
    noteViews(opened, registered);
  }

  private async aim(scope: Scope, part?: Part): Promise<Point> {
    if (!this.pictured.has(scope)) await this.shows(scope, part);
    return this.probe.aim(targetOf(scope, part), PATIENCE);
  }

  /** Before a second tap in the same place, the player waits to see what the first has done. */
  private async lookAndAim(scope: Scope, part?: Part): Promise<Point> {
    const { x, y } = await this.aim(scope, part);
    if (Math.hypot(x - this.tab.lastTap.x, y - this.tab.lastTap.y) > DOUBLE_TAP_SLOP) return { x, y };
    await this.wait(LOOK_MS, 100);
    return this.aim(scope, part);
  }

  private async pointAt(scope: Scope, part: Part): Promise<Point> {
    const point = await this.aim(scope, part);
    await this.tab.page.mouse.move(point.x, point.y);
    return point;
  }

  /**
   * When a view is used for the first time, waits until it has opened, and saves its picture if pictures are wanted.
   * The wait is the same without pictures, so that a journey always runs the same.
   */
  private async firstLook(scope: Scope): Promise<void> {
    if (scope === 'stage' || this.pictured.has(scope)) return;
    this.pictured.add(scope);
    await this.wait(OPENING_MS);
    await this.probe.hearAll();
    if (takesPictures && isNewPicture(scope)) await this.picture(scope);
  }
}
