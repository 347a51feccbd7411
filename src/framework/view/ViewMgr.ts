import { Container, clock, type DisplayObject, EventDispatcher, stage } from '#engine';
import { contain } from '#engine/report';
import { NetMgr } from '#net/NetMgr';
import type { FollowedLink } from '#net/RequestLedger';
import { FloatingTexts } from '../alert/FloatingTexts';
import { gLang, type LangId } from '../config/language';
import { Singleton } from '../core/Singleton';
import type { FloatItemTip, GuideStep } from '../ports';
import { ResMgr } from '../res/ResMgr';
import type { ViewId } from './ViewConst';
import type { ViewUiBase } from './ViewUiBase';
import { afterOpenHooks, mapClass, type ViewOf } from './viewRegistry';

/** How long a closed view's sheets stay loaded, in ms. */
const DEFAULT_RELEASE_DELAY = 180_000;
const RELEASE_DELAYS: Partial<Record<ViewId, number>> = {
  recruitUi: 120_000,
  chatMainUi: 600_000,
  shopUi: 300_000,
  heroSystemUi: 30_000,
  backpackSystemUi: 30_000,
};

interface ViewMgrEvents {
  /** A view is on the stage and about to get its first `onShow`. */
  opened: [id: ViewId, view: ViewUiBase];
  /** A view has been destroyed. */
  closed: [id: ViewId, view: ViewUiBase];
  /** A view does not open, because its files can't be had. */
  missing: [id: ViewId];
}

/** What makes way for a fight: the screens alone, or the dialogs with them. */
interface Clearance {
  withDialogs: boolean;
}

/** The one place where views are created, stacked, found and closed. It is inert until `initMgr`. */
export class ViewMgr extends Singleton {
  readonly events = new EventDispatcher<ViewMgrEvents>();
  private readonly systemNode = new Container();
  private readonly topNode = new Container();
  private readonly upNode = new Container();
  private readonly views = new Map<ViewId, ViewUiBase>();
  private readonly upViews = new Map<ViewId, ViewUiBase>();
  /** The views that are to open once their sheets have loaded. Where a fight has begun since, it says what made way. */
  private readonly loading = new Map<ViewId, Clearance | undefined>();
  /** The views that were last opened by a tap. Their sheets may still be loading. */
  private readonly tapped = new Set<ViewId>();
  /** The views for which the game waits. */
  private readonly owed = new Set<ViewId>();
  /** The files that each view was last opened with. */
  private readonly files = new Map<ViewId, readonly string[]>();
  /** The screens that a link leads to, each with the dialogs that lie beneath it until it closes. */
  private readonly linked = new Map<ViewId, DisplayObject[]>();
  /** While its opener runs. */
  private followed: FollowedLink | undefined;
  /** A link that has opened nothing yet, until the task ends in which it was followed. */
  unopenedLink: FollowedLink | undefined;
  private isRenewing = false;
  private readonly parkedSteps = new Map<ViewId, GuideStep>();
  /** What a fight has sent off the stage. */
  private readonly aside = new Set<ViewUiBase>();
  /** The other views have been renewed since. */
  isAsideStale = false;
  private readonly floating = new FloatingTexts(this.upNode);
  private ready = false;

  initMgr(viewNode: Container): void {
    for (const node of [this.systemNode, this.topNode, this.upNode]) viewNode.addChild(node);
    this.ready = true;
  }

  /** Every open view, system and up, from back to front. */
  get openViews(): ViewUiBase[] {
    const open = new Map<DisplayObject, ViewUiBase>();
    for (const view of [...this.views.values(), ...this.upViews.values()]) open.set(view, view);
    return [...this.systemNode.children, ...this.upNode.children].flatMap((child) => open.get(child) ?? []);
  }

  /** The open views but for the up views, from back to front. */
  get systemViews(): ViewUiBase[] {
    return this.openViews.filter((view) => view.parent === this.systemNode);
  }

  /** Whether the player reads something that stands alone before the dark mask, as a result or a reward does. */
  get isReading(): boolean {
    return this.systemViews.some((view) => view.visible && view.hasDarkMask);
  }

  /** Opens or re-shows a view after loading `resList` (files below "assets/ui/"). Gives nothing while those load. */
  showView<Id extends ViewId>(id: Id, resList: readonly string[] = []): ViewOf<Id> | undefined {
    // The tutorial's story keeps the screen to itself, but a question must still reach the player.
    if (!this.ready || (id !== 'aletNormalUi' && this.viewIsVisible('guideStoryUi'))) return undefined;
    if (this.views.get(id)?.isClosing) this.closeView(id);
    const open = this.views.get(id);
    const link = this.followed ?? NetMgr.gInst().since.link;
    const isArrival = link?.hasOpened === false;
    if (link) link.hasOpened = true;
    const isLinked = isArrival || this.isCovered(open);
    if (isLinked) this.link(id, open);
    if (stage.touch.isTapping) this.tapped.add(id);
    else this.tapped.delete(id);
    if (open) this.showAgain(open, isLinked);
    else if (resList.length > 0) this.loadViewRes(id, resList);
    else this.confirmCreateView(id);
    return this.getViewByName(id);
  }

  /** `showView` for a view without which the game would not go on. It opens even when its files can't be had. */
  showOwedView<Id extends ViewId>(id: Id, resList: readonly string[]): ViewOf<Id> | undefined {
    this.owed.add(id);
    return this.showView(id, resList);
  }

  /** Runs an opener whose screen must come into sight, even from beneath dialogs or other screens. */
  followLink(open: () => void): void {
    const link = { hasOpened: false };
    this.followed = link;
    contain('Following a link', open);
    this.followed = undefined;
    if (link.hasOpened) return;
    // Its screen comes with an answer, if the opener has asked for one.
    this.unopenedLink = link;
    queueMicrotask(() => {
      this.unopenedLink = undefined;
    });
  }

  /** Has views go through their opening again, after a reconnect. */
  renew(views: readonly ViewUiBase[]): void {
    this.isRenewing = true;
    for (const view of views) {
      // What waits for the end of a fight is renewed then.
      if (this.aside.has(view)) this.isAsideStale = true;
      else if (!view.isDestroyed) contain(`Renewing ${view.viewId}`, () => view.onReconnect());
    }
    this.isRenewing = false;
  }

  closeView(id: ViewId): void {
    if (!this.remove(id, this.views)) return;
    this.releaseSheets(id);
    const inFront = this.aboveBar();
    const beneath = this.linked.get(id)?.filter((dialog) => dialog.parent && !inFront.includes(dialog)) ?? [];
    for (const dialog of beneath) this.systemNode.addChild(dialog);
    this.linked.delete(id);
  }

  /** Closes a view at its own request, be it a system view or an up view. */
  closeOwn(view: { viewId: ViewId | undefined }): void {
    const id = view.viewId;
    if (!id) return;
    if (this.upViews.get(id) === view) this.closeUpView(id);
    else this.closeView(id);
  }

  /** Closes every system view but the main bar and those named. */
  closeExceptPointView(...keep: ViewId[]): void {
    // A screen clears the stage when it opens, but what has been opened over it since may stay.
    if (this.isRenewing) return;
    for (const id of [...this.views.keys()]) {
      if (id !== 'mainUpUi' && !keep.includes(id)) this.closeView(id);
    }
  }

  closeExceptMainView(): void {
    this.closeExceptPointView();
  }

  /** Clears the stage for a fight: the screens are hidden, just as they are, until `bringBack`, also those still loading. */
  setAside(clearance: Clearance): void {
    if (this.aside.size === 0) this.isAsideStale = false;
    for (const view of this.systemViews) this.makeWay(view, clearance);
    for (const id of this.loading.keys()) this.loading.set(id, clearance);
  }

  /** Closes what has opened since `setAside`. */
  closeNewer(): void {
    for (const view of this.systemViews) {
      if (view.viewId && view.viewId !== 'mainUpUi' && !this.aside.has(view)) this.closeView(view.viewId);
    }
  }

  /** Shows again what `setAside` has hidden, and gives those views that have not been closed since. */
  bringBack(): ViewUiBase[] {
    const views = [...this.aside];
    this.aside.clear();
    for (const view of views) {
      view.visible = true;
      const step = view.viewId && this.parkedSteps.get(view.viewId);
      if (view.viewId && step) this.showViewGuideByName(view.viewId, step);
    }
    return views;
  }

  /** Opens views again that have been closed meanwhile. Like after a reconnect, their hooks fill them. */
  reopen(ids: readonly ViewId[]): void {
    for (const id of ids) if (!this.views.has(id)) this.showView(id, this.files.get(id));
  }

  /** Closes every view, system and up, and drops what would otherwise open later: loading views and parked steps. */
  closeAllView(): void {
    for (const id of [...this.views.keys()]) this.closeView(id);
    for (const id of [...this.upViews.keys()]) this.closeUpView(id);
    this.loading.clear();
    this.parkedSteps.clear();
    this.linked.clear();
  }

  viewIsVisible(id: ViewId): boolean {
    return this.views.get(id)?.visible ?? false;
  }

  getViewByName<Id extends ViewId>(id: Id): ViewOf<Id> | undefined {
    return this.views.get(id) as ViewOf<Id> | undefined;
  }

  /** Opens or re-shows a view above all others. It loads no sheets and gets no tutorial step and no hook. */
  showUpView<Id extends ViewId>(id: Id): ViewOf<Id> | undefined {
    const open = this.upViews.get(id);
    if (open) this.showAgain(open);
    else if (this.ready) {
      contain(`Opening ${id}`, () => this.create(id, this.upViews, (view) => this.upNode.addChild(view)));
      this.floating.raiseTips();
    }
    return this.upViews.get(id) as ViewOf<Id> | undefined;
  }

  closeUpView(id: ViewId): void {
    this.remove(id, this.upViews);
  }

  isUpViewVisible(id: ViewId): boolean {
    return this.upViews.get(id)?.visible ?? false;
  }

  /** Hands a tutorial step to a view: now if it is open, else when it is created. */
  showViewGuideByName(id: ViewId, step: GuideStep): void {
    const view = this.views.get(id);
    if (!view || (this.aside.has(view) && !view.visible)) {
      this.parkedSteps.set(id, step);
      return;
    }
    this.parkedSteps.delete(id);
    view.guideProgress(step);
  }

  /** Takes a tutorial step back from a view, open or not. */
  clearGuideByName(id: ViewId): void {
    this.parkedSteps.delete(id);
    this.views.get(id)?.dropGuideStep();
  }

  resizeAllShowUi(width: number, height: number): void {
    this.floating.resize(width, height);
    for (const view of this.openViews) contain(`Resizing ${view.viewId}`, () => view.resize(width, height));
  }

  /** Puts an object between the system views and the up views. Its owner removes it. */
  addChildToTop(child: DisplayObject): void {
    if (this.ready) this.topNode.addChild(child);
  }

  /** One floating tip: a text with markup (escape what other players wrote), or a got-item notice. */
  showTips(tip: string | FloatItemTip): void {
    if (this.ready) this.floating.showTip(tip);
  }

  showLangTips(id: LangId): void {
    const text = gLang(id);
    if (text) this.showTips(text);
  }

  closeTips(): void {
    this.floating.closeTips();
  }

  /** Queues a rich-text notice that shows for `time` ms, after those before it. */
  pushFtDt2(txt: string, time: number): void {
    this.floating.queueNotice({ txt, time });
  }

  private link(id: ViewId, open: ViewUiBase | undefined): void {
    this.linked.set(id, [...(this.linked.get(id) ?? []), ...this.aboveBar().filter((dialog) => dialog !== open)]);
  }

  /** Whether a link has put another screen in front of a view. The backmost is the main bar's own, and stays there. */
  private isCovered(view: ViewUiBase | undefined): boolean {
    const { children } = this.systemNode;
    const at = view?.visible && !this.isRenewing ? children.indexOf(view) : 0;
    const linked = [...this.linked.keys()].map((id) => this.views.get(id));
    return at > 0 && linked.some((screen) => screen && children.indexOf(screen) > at);
  }

  private aboveBar(): DisplayObject[] {
    const bar = this.views.get('mainUpUi');
    const { children } = this.systemNode;
    return bar ? children.slice(children.indexOf(bar) + 1) : [];
  }

  private showAgain(view: ViewUiBase, isLinked = false): void {
    if (view.visible) {
      if (isLinked || this.isBuried(view)) this.openAnew(view);
      return;
    }
    view.visible = true;
    // What a fight has set aside opens as if it were new.
    if (this.aside.delete(view)) {
      this.openAnew(view);
      view.renewPages();
    } else view.onShow();
  }

  /** Brings an open view in front of all. It may have been asked for with another player, hero or tab than before. */
  private openAnew(view: ViewUiBase): void {
    this.place(view);
    view.onShow();
    const id = view.viewId;
    if (id && this.views.get(id) === view) contain(`Opening ${id}`, () => this.enter(id));
  }

  /** Whether a dialog lies beneath another, such as the chat that has led to it. */
  private isBuried(view: ViewUiBase): boolean {
    const isDialog = !view.isMainDown && view.parent === this.systemNode;
    return isDialog && !this.isRenewing && this.systemNode.children.at(-1) !== view;
  }

  /** Hands an opened view what waits for it. */
  private enter(id: ViewId): void {
    const step = this.parkedSteps.get(id);
    if (step) this.showViewGuideByName(id, step);
    afterOpenHooks[id]?.();
  }

  private loadViewRes(id: ViewId, resList: readonly string[]): void {
    this.loading.set(id, undefined);
    this.files.set(id, resList);
    ResMgr.gInst().loadUiUrlRes(id, resList, (success) => this.finishLoadViewRes(id, success));
    if (this.loading.has(id)) this.showUpView('viewLoadUi');
  }

  private finishLoadViewRes(id: ViewId, success: boolean): void {
    const clearance = this.loading.get(id);
    const wanted = this.loading.delete(id);
    if (this.loading.size === 0) this.closeUpView('viewLoadUi');
    const canOpen = success || this.owed.has(id);
    if (wanted && canOpen && !this.views.has(id)) this.confirmCreateView(id, clearance);
    if (wanted && !canOpen) {
      this.showTips('资源加载失败，请稍后重试');
      this.events.emit('missing', id);
    }
    if (success && !this.views.has(id)) this.releaseSheets(id);
  }

  private releaseSheets(id: ViewId): void {
    ResMgr.gInst().destroyUiViewRes(id, RELEASE_DELAYS[id] ?? DEFAULT_RELEASE_DELAY);
  }

  private confirmCreateView(id: ViewId, clearance?: Clearance): void {
    contain(`Opening ${id}`, () => {
      const view = this.create(id, this.views, (created) => this.place(created));
      if (view && !this.tapped.has(id)) view.cameUnaskedAt = clock.now();
      // The fight may be over by now, or left for another screen.
      if (view && clearance && this.aside.size > 0) this.makeWay(view, clearance);
      if (view && this.views.get(id) === view) this.enter(id);
    });
  }

  private makeWay(view: ViewUiBase, { withDialogs }: Clearance): void {
    if (!view.visible || view.viewId === 'mainUpUi') return;
    if (!view.isMainDown && !withDialogs) return;
    view.visible = false;
    this.aside.add(view);
  }

  private place(view: ViewUiBase): void {
    // Adding it runs `onCreate`, where `popup` may yet say that it belongs above the bars, or the view may close.
    this.systemNode.addChild(view);
    if (!view.isMainDown || view.isDestroyed) return;
    const bar = this.views.get('mainUpUi');
    const dialogs = view.viewId && this.linked.get(view.viewId);
    if (bar && dialogs) {
      // What has opened while its sheets loaded, such as a fight's result, is newer than the link and stays in front.
      const newer = this.aboveBar().filter((child) => child !== view && !dialogs.includes(child));
      for (const child of [bar, ...newer]) this.systemNode.addChild(child);
    }
    const others = this.systemNode.children.filter((child) => child !== view);
    this.systemNode.addChildAt(view, bar ? Math.max(0, others.indexOf(bar)) : 0);
  }

  private create(
    id: ViewId,
    table: Map<ViewId, ViewUiBase>,
    place: (view: ViewUiBase) => void,
  ): ViewUiBase | undefined {
    const View = mapClass[id];
    if (!View) return undefined;
    const view = new View();
    view.viewId = id;
    view.isLayer = true;
    // Registered first: placing runs the view's `onCreate`, which may look the view up, close it or fail.
    table.set(id, view);
    place(view);
    if (table.get(id) !== view) return undefined;
    this.events.emit('opened', id, view);
    view.onShow();
    return view;
  }

  private remove(id: ViewId, table: Map<ViewId, ViewUiBase>): boolean {
    const view = table.get(id);
    if (!view) return false;
    table.delete(id);
    this.aside.delete(view);
    contain(`Closing ${id}`, () => view.destroy());
    this.events.emit('closed', id, view);
    return true;
  }
}
