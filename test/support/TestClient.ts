import { vi } from 'vitest';
import { installFeatures } from '#app/installFeatures';
import { installModes } from '#app/installModes';
import { startViews } from '#app/startViews';
import { type DisplayObject, stage } from '#engine';
import { openPlace, type ViewId, ViewMgr, type ViewUiBase } from '#framework';
import { callCtrlGroup } from '#framework/core/ctrlGroups';
import { numbers } from '#framework/util/numbers';
import { registerViews } from '#framework/view/viewRegistry';
import { NetMgr } from '#net/NetMgr';
import type { NetEvent, RecvId, ReplyArgs, ReplyRecord, SendArgs, SendId } from '#net/protocol';
import type { Player } from '#server/core';
import { Scroller, TextInput } from '#ui';
import { loseNextRequest, requests } from './asked';
import { stepAndLoad, useBuiltFiles } from './builtFiles';
import { watchCity } from './city';
import { watchFigures } from './figures';
import { find, findAll, pressPoint, type Scope, shownIn, type Target, textsIn } from './page/find';
import { watchIcons } from './shown';
import type { Received, TestPlayer } from './TestPlayer';
import { TestServer } from './TestServer';

type Handler = (event: NetEvent<never>) => void;

/**
 * The answer to the login. It is not handed to the client: it would open the city, which tests of pages do not need.
 */
const ENTERED = 10006;
const SERVER_INFO = 10012;
const FRAME_MS = 100;
/** How long to wait until a tap has taken effect. */
const SETTLING_MS = 1000;
/** After a message of the server, the view needs this long before it takes taps again. */
const HEARING_MS = 500;
/** Long enough for a window to open and to receive what it has asked for. */
const WINDOW_MS = 1000;

type Part = string | Omit<Target, 'scope'>;

function showInScrollers(object: DisplayObject | undefined): void {
  for (const scroller of object?.lineage() ?? []) {
    if (!object || !(scroller instanceof Scroller)) continue;
    const [inner, outer] = [object, scroller].map((each) => each.getGlobalBounds());
    if (!inner || !outer) continue;
    scroller.scrollX += inner.x + inner.width / 2 - outer.x - outer.width / 2;
    scroller.scrollY += inner.y + inner.height / 2 - outer.y - outer.height / 2;
  }
}

/**
 * The whole client in Node, on a `TestServer`. Use it to test what a page shows and asks for. It is quick but draws
 * nothing, so looks and layout are tested by journeys.
 */
export class TestClient {
  private static readonly handlers = new Map<number, Handler>();
  /** The client that is connected now. */
  private static current: TestClient;
  private static page: ViewUiBase | undefined;
  private static isInstalled = false;
  private readonly unheard: Received[] = [];

  /**
   * Installs the client. The setup of each test file calls this, but only the first call of a thread has an effect: the
   * thread's files share the client.
   */
  static async install(): Promise<void> {
    if (TestClient.isInstalled) return;
    TestClient.isInstalled = true;
    await useBuiltFiles();
    watchIcons();
    const { handlers } = TestClient;
    // Replace this before `NetMgr` is created: its constructor already adds listeners.
    NetMgr.prototype.addNetEventListener = (id, handler, owner) => {
      if (!handlers.has(id)) handlers.set(id, handler.bind(owner) as Handler);
    };
    ViewMgr.gInst().initMgr(stage);
    registerViews(startViews);
    installFeatures();
    installModes();
    callCtrlGroup('regNetLit');
  }

  static clearStage(): void {
    ViewMgr.gInst().closeAllView();
    TestClient.page?.destroy();
    TestClient.page = undefined;
  }

  /** Logs in as the veteran and opens the window. */
  static async veteranAt(view: ViewId, server = new TestServer()): Promise<TestClient> {
    const client = new TestClient(server.enter('veteran'));
    await client.show(view);
    return client;
  }

  /** Shows the game of a player who has just logged in, and carries out the developer commands. */
  constructor(
    readonly player: TestPlayer,
    ...commands: string[]
  ) {
    // Views of the previous player may save something as they close.
    ViewMgr.gInst().closeAllView();
    const net = NetMgr.gInst();
    const send: typeof net.sendMsg = (id, ...record) => {
      TestClient.current.ask(id, ...record);
      return true;
    };
    vi.spyOn(net, 'sendMsg').mockImplementation(send);
    vi.spyOn(net, 'sendAgain').mockImplementation(send);
    watchCity();
    watchFigures();
    callCtrlGroup('clearCtrlState');
    TestClient.current = this;
    NetMgr.gInst().setTime(player.last(ENTERED).timestamp);
    this.listen();
    NetMgr.gInst().sendMsg(SERVER_INFO);
    callCtrlGroup('reqDataBeforeEnter');
    this.listen();
    this.command(...commands);
  }

  /** The server's time, in seconds. */
  get now(): number {
    return this.player.act(({ world }) => world.now);
  }

  /** Changes the player's saved state. The client receives the messages that follow from it. */
  act(work: (player: Player) => void): void {
    this.player.inbox = [];
    this.player.act(work);
    this.listen();
  }

  command(...commands: string[]): void {
    for (const command of commands) {
      this.player.command(command);
      this.listen();
    }
  }

  /** Makes the server send this message, and waits until the client shows its effect. */
  async hear<Id extends RecvId>(command: Id, ...record: ReplyArgs<Id>): Promise<void> {
    this.act((player) => player.send(command, ...record));
    await this.wait(HEARING_MS);
  }

  /** Sends the request, changes some fields of the server's answer, and lets the client hear it. */
  async hearChanged<Id extends SendId & RecvId>(
    command: Id,
    changes: Partial<ReplyRecord<Id>>,
    ...request: SendArgs<Id>
  ): Promise<void> {
    const record = { ...this.player.request(command, ...request), ...changes };
    await this.hear(command, ...([record] as unknown as ReplyArgs<Id>));
  }

  /** Shows one page of a tabbed window by itself, outside the window. */
  async open(page: ViewUiBase): Promise<void> {
    TestClient.page?.destroy();
    TestClient.page = stage.addChildAt(page, 0);
    page.onShow();
    await this.wait(FRAME_MS);
  }

  /**
   * Opens a window without its controller. If the controller fills the window, call the controller's method instead.
   */
  async show(view: ViewId): Promise<void> {
    ViewMgr.gInst().closeAllView();
    ViewMgr.gInst().showView(view);
    await this.wait(WINDOW_MS);
    if (!ViewMgr.gInst().getViewByName(view)) throw new Error(`${view} has not opened`);
  }

  async openTab(view: ViewId, tab: string): Promise<void> {
    await this.show(view);
    await this.tap(view, { path: 'tabList', text: tab });
  }

  /** Opens a place as a link does. */
  async visit(place: Parameters<typeof openPlace>[0]): Promise<void> {
    ViewMgr.gInst().closeAllView();
    openPlace(place);
    await this.wait(WINDOW_MS);
  }

  /** The names of the window's tabs that have a red dot. */
  redTabs(view: ViewId): string[] {
    const dots = findAll({ scope: view })
      .flatMap((window) => shownIn(window))
      .filter((part) => part.name === 'redPoint' && part.lineage().some(({ name }) => name === 'tabList'));
    return dots.flatMap(({ parent }) => (parent ? textsIn(parent) : []));
  }

  texts(scope: Scope = 'stage', path = ''): string[] {
    return findAll({ scope, path }).flatMap(textsIn);
  }

  /** The texts of these parts in the first `count` rows of a list. */
  rows(view: ViewId, list: string, count: number, ...parts: string[]): string[][] {
    return numbers(1, count).map((row) => parts.flatMap((part) => this.texts(view, `${list}_item${row}_${part}`)));
  }

  /** Scrolls to the part and taps it. */
  async tap(scope: Scope, part: Part, holdMs = 0): Promise<void> {
    const target = { scope, ...(typeof part === 'string' ? { path: part } : part) };
    showInScrollers(find(target));
    const object = find(target);
    const point = object ? pressPoint(object) : 'it is not shown';
    if (typeof point === 'string') throw new Error(`${JSON.stringify(target)} cannot be pressed: ${point}`);
    stage.touch.begin(point.x, point.y);
    if (holdMs > 0) await this.wait(holdMs);
    stage.touch.end(point.x, point.y);
    await this.wait(SETTLING_MS, SETTLING_MS / 4);
  }

  /** Replaces the text of an input. */
  type(scope: Scope, path: string, text: string): void {
    const input = find({ scope, path });
    if (!(input instanceof TextInput)) throw new Error(`${path} is no input`);
    input.text = text;
  }

  /** The request that a tap sends. It is caught before it reaches the server. */
  async requestOf(view: ViewId, part: Part): Promise<unknown> {
    requests().mockClear();
    loseNextRequest();
    await this.tap(view, part);
    return requests().mock.calls[0];
  }

  /** Taps the view's buttons one after another, and returns the windows that they open. Each window is closed again. */
  async ways(view: ViewId, ...buttons: string[]): Promise<ViewId[]> {
    const views = ViewMgr.gInst();
    const ways: ViewId[] = [];
    for (const button of buttons) {
      const before = views.openViews;
      await this.tap(view, button);
      const opened = views.openViews.flatMap((each) => (each.viewId && !before.includes(each) ? each.viewId : []));
      for (const id of opened) views.closeView(id);
      ways.push(...opened);
    }
    return ways;
  }

  /** Lets game time pass. Longer frames make a long wait cheap. */
  async wait(ms: number, frame = FRAME_MS): Promise<void> {
    for (let left = ms; left > 0; left -= frame) {
      this.listen();
      await stepAndLoad(Math.min(left, frame));
    }
    this.listen();
    stage.settle();
  }

  private ask<Id extends SendId>(id: Id, ...record: SendArgs<Id>): void {
    this.player.send(id, ...record);
    this.unheard.push(...this.player.inbox.splice(0));
  }

  /**
   * Hands the waiting messages to the client. An answer never arrives before its request's caller has finished, and may
   * lead to further requests.
   */
  private listen(): void {
    this.unheard.push(...this.player.inbox.splice(0));
    for (let next = this.unheard.shift(); next; next = this.unheard.shift())
      if (next.command !== ENTERED) TestClient.handlers.get(next.command)?.({ netData: next.record } as never);
  }
}
