import { Container, clock, type DisplayObject, EventDispatcher, stage } from '#engine';
import { contain } from '#engine/report';
import type { FollowedLink } from '#net/RequestLedger';
import { FloatingTexts } from '../alert/FloatingTexts';
import { gLang, type LangId } from '../config/language';
import { Singleton } from '../core/Singleton';
import type { FloatItemTip, GuideStep } from '../ports';
import { ResMgr } from '../res/ResMgr';
import { Links } from './Links';
import type { ViewId } from './ViewConst';
import { isBar, ViewStack } from './ViewStack';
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

/** A view that has been asked for and is not there yet. */
interface Opening {
  files: readonly string[];
  isTapped: boolean;
  /** The game waits for it, so it opens even without its files. */
  isOwed: boolean;
  /** If a link leads to it: the dialogs that were open then, which it covers. What has opened since stays in front. */
  covered: readonly ViewUiBase[] | undefined;
  /** If a fight has begun since: what has made way for it. */
  clearance?: Clearance;
}

/** The one place where views are opened, found and closed. It is inert until `initMgr`. */
export class ViewMgr extends Singleton {
  readonly events = new EventDispatcher<ViewMgrEvents>();
  private readonly stack = new ViewStack();
  private readonly topNode = new Container();
  private readonly upStack = new ViewStack();
  private readonly tipsNode = new Container();
  private readonly floating = new FloatingTexts(this.tipsNode);
  private readonly links = new Links();
  /** The views whose files are loading. */
  private readonly openings = new Map<ViewId, Opening>();
  /** The tutorial's step that waits for its view. */
  private parkedStep: { id: ViewId; step: GuideStep } | undefined;
  private isRenewing = false;
  private ready = false;

  initMgr(viewNode: Container): void {
    for (const node of [this.stack, this.topNode, this.upStack, this.tipsNode]) viewNode.addChild(node);
    this.ready = true;
  }

  /** Every open view, system and up, from back to front. */
  get openViews(): ViewUiBase[] {
    return [...this.stack.views, ...this.upStack.views];
  }

  /** The open views but for the up views, from back to front. */
  get systemViews(): ViewUiBase[] {
    return this.stack.views;
  }

  /** The screens and dialogs from back to front, without the main bar and without what a fight or a link has hidden. */
  get shownViews(): ViewUiBase[] {
    return this.systemViews.filter((view) => view.visible && !isBar(view) && !this.stack.isHidden(view));
  }

  /** The same without the dialogs: the last is the screen that the player is on. */
  get shownScreens(): ViewUiBase[] {
    return this.shownViews.filter(({ isScreen }) => isScreen);
  }

  /** Whether the player reads something that stands alone before the dark mask, as a result or a reward does. */
  get isReading(): boolean {
    return this.shownViews.some(({ hasDarkMask }) => hasDarkMask);
  }

  /** Opens or re-shows a view after loading its files (below "assets/ui/"). Gives nothing while those load. */
  showView<Id extends ViewId>(id: Id, files: readonly string[] = []): ViewOf<Id> | undefined {
    return this.show(id, files, false);
  }

  /** `showView` for a view without which the game would not go on. It opens even when its files can't be had. */
  showOwedView<Id extends ViewId>(id: Id, files: readonly string[]): ViewOf<Id> | undefined {
    return this.show(id, files, true);
  }

  /** Runs an opener whose screen must come into sight, even from beneath dialogs or other screens. */
  followLink(open: () => void): void {
    this.links.follow(open);
  }

  /** A link that has opened nothing yet, until the task ends in which it was followed. */
  get unopenedLink(): FollowedLink | undefined {
    return this.links.unopened;
  }

  /** Has views go through their opening again, after a reconnect. */
  renew(views: readonly ViewUiBase[]): void {
    this.isRenewing = true;
    for (const view of views) {
      // What waits for the end of a fight is renewed then.
      if (view.isAside) view.isStale = true;
      else if (!view.isDestroyed) contain(`Renewing ${view.viewId}`, () => view.onReconnect());
    }
    this.isRenewing = false;
  }

  closeView(id: ViewId): void {
    if (this.close(this.stack.find(id))) this.releaseFiles(id);
  }

  /** Closes a view at its own request, be it a system view or an up view. */
  closeOwn(view: { viewId: ViewId | undefined }): void {
    const id = view.viewId;
    if (!id) return;
    if (this.upStack.find(id) === view) this.closeUpView(id);
    else this.closeView(id);
  }

  /** Closes every system view but the main bar and those named. */
  closeExceptPointView(...keep: ViewId[]): void {
    // A screen clears the stage when it opens, but what has been opened over it since may stay.
    if (this.isRenewing) return;
    for (const { viewId } of this.systemViews) {
      if (viewId && viewId !== 'mainUpUi' && !keep.includes(viewId)) this.closeView(viewId);
    }
  }

  closeExceptMainView(): void {
    this.closeExceptPointView();
  }

  /** Clears the stage for a fight: the screens are hidden, just as they are, until `bringBack`, also those still loading. */
  setAside(clearance: Clearance): void {
    for (const view of this.systemViews) if (view.visible && !isBar(view)) this.makeWay(view, clearance);
    for (const opening of this.openings.values()) opening.clearance = clearance;
  }

  /** Closes what has opened since `setAside`. */
  closeNewer(): void {
    this.closeExceptPointView(...this.asideViews.flatMap(({ viewId }) => viewId ?? []));
  }

  /** Shows again what `setAside` has hidden, and gives those views that have not been closed since. */
  bringBack(): ViewUiBase[] {
    const views = this.asideViews;
    for (const view of views) {
      view.isAside = false;
      view.visible = true;
      this.handStep(view);
    }
    return views;
  }

  /** Opens screens again that have been closed meanwhile. Like after a reconnect, their hooks fill them. */
  reopen(screens: readonly ViewUiBase[]): void {
    for (const { viewId, files } of screens) if (viewId && !this.stack.find(viewId)) this.showView(viewId, files);
  }

  /** Closes every view, system and up, and drops what would otherwise open later: loading views and a parked step. */
  closeAllView(): void {
    for (const { viewId } of this.systemViews) if (viewId) this.closeView(viewId);
    for (const view of this.upStack.views) this.close(view);
    this.openings.clear();
    this.parkedStep = undefined;
  }

  viewIsVisible(id: ViewId): boolean {
    return this.stack.find(id)?.visible ?? false;
  }

  getViewByName<Id extends ViewId>(id: Id): ViewOf<Id> | undefined {
    return this.stack.find(id) as ViewOf<Id> | undefined;
  }

  /** Opens or re-shows a view above all others. It loads no files and gets no tutorial step and no hook. */
  showUpView<Id extends ViewId>(id: Id): ViewOf<Id> | undefined {
    const open = this.upStack.find(id);
    if (open) this.reveal(open);
    else if (this.ready) contain(`Opening ${id}`, () => this.create(id, (view) => this.upStack.addChild(view)));
    return this.upStack.find(id) as ViewOf<Id> | undefined;
  }

  closeUpView(id: ViewId): void {
    this.close(this.upStack.find(id));
  }

  isUpViewVisible(id: ViewId): boolean {
    return this.upStack.find(id)?.visible ?? false;
  }

  /** Hands a tutorial step to a view: now if it is open, else when it is created. */
  showViewGuideByName(id: ViewId, step: GuideStep): void {
    const view = this.stack.find(id);
    if (!view || view.isAside) {
      this.parkedStep = { id, step };
      return;
    }
    this.parkedStep = undefined;
    view.guideProgress(step);
  }

  /** Takes a tutorial step back from a view, open or not. */
  clearGuideByName(id: ViewId): void {
    if (this.parkedStep?.id === id) this.parkedStep = undefined;
    this.stack.find(id)?.dropGuideStep();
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

  private show<Id extends ViewId>(id: Id, files: readonly string[], isOwed: boolean): ViewOf<Id> | undefined {
    // The tutorial's story keeps the screen to itself, but a question must still reach the player.
    if (!this.ready || (id !== 'aletNormalUi' && this.viewIsVisible('guideStoryUi'))) return undefined;
    if (this.stack.find(id)?.isClosing) this.closeView(id);
    const isLinked = this.links.arrive();
    const open = this.stack.find(id);
    if (open) {
      if (open.hasDarkMask) this.keepInFront(open);
      this.showAgain(open, isLinked);
    } else {
      // It may have been asked for already, and still be loading.
      const earlier = this.openings.get(id);
      this.open(id, {
        files,
        isTapped: stage.touch.isTapping,
        isOwed: isOwed || earlier?.isOwed === true,
        covered: isLinked ? this.stack.dialogs : earlier?.covered,
      });
    }
    return this.getViewByName(id);
  }

  /** A reward that gets more goods while a link's screen loads is still to be read, so that screen must not cover it. */
  private keepInFront(view: ViewUiBase): void {
    for (const opening of this.openings.values()) {
      opening.covered = opening.covered?.filter((dialog) => dialog !== view);
    }
  }

  private showAgain(view: ViewUiBase, isLinked: boolean): void {
    if (view.isAside) {
      // What a fight has set aside opens as if it were new.
      view.isAside = false;
      view.visible = true;
      this.openAnew(view, isLinked);
      view.renewPages();
    } else if (!view.visible) this.reveal(view);
    else if (isLinked || (!this.isRenewing && this.stack.isBuried(view))) this.openAnew(view, true);
  }

  /** Brings an open view forward. It may have been asked for with another player, hero or tab than before. */
  private openAnew(view: ViewUiBase, coversDialogs: boolean): void {
    if (coversDialogs) view.isLinked = true;
    this.stack.bring(view, coversDialogs ? this.stack.dialogs : []);
    view.onShow();
    if (!view.isDestroyed) contain(`Opening ${view.viewId}`, () => this.enter(view));
  }

  private reveal(view: ViewUiBase): void {
    if (view.visible) return;
    view.visible = true;
    view.onShow();
  }

  private open(id: ViewId, opening: Opening): void {
    if (opening.files.length === 0) {
      this.finishOpening(id, opening);
      return;
    }
    this.openings.set(id, opening);
    ResMgr.gInst().loadUiUrlRes(id, opening.files, (success) => this.filesArrived(id, success));
    if (this.openings.has(id)) this.showUpView('viewLoadUi');
  }

  private filesArrived(id: ViewId, success: boolean): void {
    const opening = this.openings.get(id);
    this.openings.delete(id);
    if (this.openings.size === 0) this.closeUpView('viewLoadUi');
    if (opening && !success && !opening.isOwed) {
      this.showTips('资源加载失败，请稍后重试');
      this.events.emit('missing', id);
    } else if (opening && !this.stack.find(id)) this.finishOpening(id, opening);
    if (success && !this.stack.find(id)) this.releaseFiles(id);
  }

  private finishOpening(id: ViewId, { files, isTapped, covered, clearance }: Opening): void {
    contain(`Opening ${id}`, () => {
      const view = this.create(id, (created) => {
        created.files = files;
        created.isLinked = covered !== undefined;
        this.stack.bring(created, covered);
      });
      if (!view) return;
      if (!isTapped) view.cameUnaskedAt = clock.now();
      // The fight may be over by now, or left for another screen.
      if (clearance && this.asideViews.length > 0) this.makeWay(view, clearance);
      if (!view.isDestroyed) this.enter(view);
    });
  }

  /** Constructs a view and puts it on the stage. Gives nothing if it has closed by then. */
  private create(id: ViewId, place: (view: ViewUiBase) => void): ViewUiBase | undefined {
    const View = mapClass[id];
    if (!View) return undefined;
    const view = new View();
    view.viewId = id;
    view.isLayer = true;
    place(view);
    if (view.isDestroyed) return undefined;
    this.events.emit('opened', id, view);
    view.onShow();
    return view;
  }

  /** Hands an opened view what waits for it. */
  private enter(view: ViewUiBase): void {
    this.handStep(view);
    if (view.viewId) afterOpenHooks[view.viewId]?.();
  }

  private handStep(view: ViewUiBase): void {
    const { parkedStep } = this;
    if (parkedStep && parkedStep.id === view.viewId) this.showViewGuideByName(parkedStep.id, parkedStep.step);
  }

  private get asideViews(): ViewUiBase[] {
    return this.systemViews.filter(({ isAside }) => isAside);
  }

  private makeWay(view: ViewUiBase, { withDialogs }: Clearance): void {
    // A dialog that one of the screens hides would come into sight with the fight.
    if (!view.isMainDown && !withDialogs && !this.stack.isHidden(view)) return;
    view.visible = false;
    view.isAside = true;
    view.isStale = false;
  }

  /** Tells whether it was open. */
  private close(view: ViewUiBase | undefined): boolean {
    if (!view?.viewId) return false;
    contain(`Closing ${view.viewId}`, () => view.destroy());
    this.events.emit('closed', view.viewId, view);
    return true;
  }

  private releaseFiles(id: ViewId): void {
    ResMgr.gInst().destroyUiViewRes(id, RELEASE_DELAYS[id] ?? DEFAULT_RELEASE_DELAY);
  }
}
