import { expect, onTestFinished, vi } from 'vitest';
import { installFeatures } from '#app/installFeatures';
import { installModes } from '#app/installModes';
import { startViews } from '#app/startViews';
import { type DisplayObject, stage } from '#engine';
import { type ViewId, ViewMgr, type ViewUiBase } from '#framework';
import { callCtrlGroup } from '#framework/core/ctrlGroups';
import { registerViews } from '#framework/view/viewRegistry';
import { NetMgr } from '#net/NetMgr';
import type { NetEvent, SendArgs, SendId } from '#net/protocol';
import type { Player } from '#server/core';
import { Scroller } from '#ui';
import { stepAndLoad, useBuiltFiles } from './builtFiles';
import { find, findAll, pressPoint, type Scope, type Target, textsIn } from './page/find';
import { watchIcons } from './shown';
import { staleRows } from './staleRows';
import type { Received, TestPlayer } from './TestPlayer';

type Handler = (event: NetEvent<never>) => void;

/** The login leads to the city, which a page can do without. */
const ENTERED = 10006;
const SERVER_INFO = 10012;
const FRAME_MS = 100;
/** After a tap. */
const SETTLING_MS = 1000;
/** Until a window is there, and has what it asked for. */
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
 * The whole client in Node, on a `TestServer`: for what a page shows and asks. It is quick, but draws nothing, so how
 * things look and lie is for the journeys.
 */
export class TestClient {
  private static readonly handlers = new Map<number, Handler>();
  /** The one that is connected. */
  private static current: TestClient;
  private static page: ViewUiBase | undefined;
  private readonly unheard: Received[] = [];

  /** For `beforeAll`. */
  static async install(): Promise<void> {
    await useBuiltFiles();
    watchIcons();
    const { handlers } = TestClient;
    // Before there is one: it listens, too.
    vi.spyOn(NetMgr.prototype, 'addNetEventListener').mockImplementation((id, handler, owner) => {
      if (!handlers.has(id)) handlers.set(id, handler.bind(owner) as Handler);
    });
    const net = NetMgr.gInst();
    const send: typeof net.sendMsg = (id, ...record) => {
      TestClient.current.ask(id, ...record);
      return true;
    };
    vi.spyOn(net, 'sendMsg').mockImplementation(send);
    vi.spyOn(net, 'sendAgain').mockImplementation(send);
    ViewMgr.gInst().initMgr(stage);
    registerViews(startViews);
    installFeatures();
    installModes();
    callCtrlGroup('regNetLit');
  }

  /** Takes over a player who has just entered. */
  constructor(
    private readonly player: TestPlayer,
    ...commands: string[]
  ) {
    // What is still to be saved is the former player's.
    ViewMgr.gInst().closeAllView();
    callCtrlGroup('clearCtrlState');
    TestClient.current = this;
    NetMgr.gInst().setTime(player.last(ENTERED).timestamp);
    this.hear();
    NetMgr.gInst().sendMsg(SERVER_INFO);
    callCtrlGroup('reqDataBeforeEnter');
    this.hear();
    this.command(...commands);
    onTestFinished(() => expect(staleRows()).toEqual([]));
  }

  /** Arranges saved state, and has the client hear what comes of it. */
  act(work: (player: Player) => void): void {
    this.player.inbox = [];
    this.player.act(work);
    this.hear();
  }

  command(...commands: string[]): void {
    for (const command of commands) {
      this.player.command(command);
      this.hear();
    }
  }

  /** Shows a page of a hub by itself. */
  async open(page: ViewUiBase): Promise<void> {
    TestClient.page?.destroy();
    TestClient.page = stage.addChildAt(page, 0);
    page.onShow();
    await this.wait(FRAME_MS);
  }

  /** Shows a window by itself. */
  async show(view: ViewId): Promise<void> {
    ViewMgr.gInst().closeAllView();
    ViewMgr.gInst().showView(view);
    await this.wait(WINDOW_MS);
  }

  /** The tabs of a window that have a dot. */
  redTabs(view: ViewId): string[] {
    return findAll({ scope: view, path: 'tabList_redPoint' }).flatMap((dot) => (dot.parent ? textsIn(dot.parent) : []));
  }

  texts(path = '', scope: Scope = 'stage'): string[] {
    return findAll({ scope, path }).flatMap(textsIn);
  }

  /** Scrolls to the part and taps it. */
  async tap(part: Part, scope: Scope = 'stage', holdMs = 0): Promise<void> {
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

  /** The windows that a view's buttons open, one after another. Each is closed again. */
  async ways(view: ViewId, ...buttons: string[]): Promise<ViewId[]> {
    const views = ViewMgr.gInst();
    const ways: ViewId[] = [];
    for (const button of buttons) {
      const before = views.openViews;
      await this.tap(button, view);
      const opened = views.openViews.flatMap((each) => (each.viewId && !before.includes(each) ? each.viewId : []));
      for (const id of opened) views.closeView(id);
      ways.push(...opened);
    }
    return ways;
  }

  /** Longer frames make a long wait cheap. */
  async wait(ms: number, frame = FRAME_MS): Promise<void> {
    for (let left = ms; left > 0; left -= frame) {
      this.hear();
      await stepAndLoad(Math.min(left, frame));
    }
    this.hear();
    stage.settle();
  }

  private ask<Id extends SendId>(id: Id, ...record: SendArgs<Id>): void {
    this.player.send(id, ...record);
    this.unheard.push(...this.player.inbox.splice(0));
  }

  /** An answer comes after whatever has asked for it is done, and may ask for more. */
  private hear(): void {
    this.unheard.push(...this.player.inbox.splice(0));
    for (let next = this.unheard.shift(); next; next = this.unheard.shift())
      if (next.command !== ENTERED) TestClient.handlers.get(next.command)?.({ netData: next.record } as never);
  }
}
