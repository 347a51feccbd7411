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

/** How long the files of a closed view stay loaded, in ms. */
const DEFAULT_RELEASE_DELAY = 180_000;
const RELEASE_DELAYS: Partial<Record<ViewId, number>> = {
  recruitUi: 120_000,
  chatMainUi: 600_000,
  shopUi: 300_000,
  heroSystemUi: 30_000,
  backpackSystemUi: 30_000,
};

interface ViewMgrEvents {
  /** A view has been created, and its first `onShow` is about to run. */
  opened: [id: ViewId, view: ViewUiBase];
  /** A view has been destroyed. */
  closed: [id: ViewId, view: ViewUiBase];
  /** A view can't open, because its files failed to load. */
  missing: [id: ViewId, files: readonly string[]];
}

/** What a fight hides: only the screens, or the dialogs too. */
interface Clearance {
  withDialogs: boolean;
}

/** A view that has been requested and is still loading. */
interface Opening {
  files: readonly string[];
  isTapped: boolean;
  /** True for a view that the game can't go on without. It opens even if its files fail to load. */
  isOwed: boolean;
  /**
   * Set if a link leads to this view: the dialogs that it will cover. Dialogs that open after the link was followed
   * stay in front.
   */
  covered: readonly ViewUiBase[] | undefined;
  /** Set if a fight has begun while the view was loading: what that fight hides. */
  clearance?: Clearance;
}

/** Opens, finds and closes all views. It does nothing before `initMgr`. */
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
  /** A tutorial step whose view has not opened yet. */
  private parkedStep: { id: ViewId; step: GuideStep } | undefined;
  private isRenewing = false;
  private ready = false;

  initMgr(viewNode: Container): void {
    for (const node of [this.stack, this.topNode, this.upStack, this.tipsNode]) viewNode.addChild(node);
    this.ready = true;
  }

  /** All open views from back to front, including those that `showUpView` has opened. */
  get openViews(): ViewUiBase[] {
    return [...this.stack.views, ...this.upStack.views];
  }

  /** The open views from back to front, without those that `showUpView` has opened. */
  get systemViews(): ViewUiBase[] {
    return this.stack.views;
  }

  /**
   * The screens and dialogs that the player can see, from back to front. This leaves out the main bar, the views of
   * `showUpView`, and everything that a fight or a link has hidden.
   */
  get shownViews(): ViewUiBase[] {
    return this.systemViews.filter((view) => view.visible && !isBar(view) && !this.stack.isHidden(view));
  }

  /** The screens that the player can see, from back to front. The player is on the last one. */
  get shownScreens(): ViewUiBase[] {
    return this.shownViews.filter(({ isScreen }) => isScreen);
  }

  /**
   * What a tap beside the window counts as a tap on: the mask of the foremost dialog, or whatever covers the mask in the
   * dialog's corner. Undefined if a screen is in front, or a dialog in which the player has unsaved work.
   */
  get backdrop(): DisplayObject | undefined {
    for (const view of [...this.shownViews, ...this.upStack.views].reverse()) {
      // Some screens have a mask, too, but the player can't see it.
      if (this.shownScreens.includes(view)) return undefined;
      const found = view.pick(0, view.height - 1);
      if (found?.touchable) return view.hasUnsavedWork ? undefined : found;
    }
    return undefined;
  }

  /** Whether the player is reading a reward, a fight result or another view with the dark mask. */
  get isReading(): boolean {
    return this.shownViews.some(({ hasDarkMask }) => hasDarkMask);
  }

  /**
   * Opens a view once its files (below "assets/ui/") have loaded, or shows it again if it is open. Returns undefined
   * while the files are loading.
   */
  showView<Id extends ViewId>(id: Id, files: readonly string[] = []): ViewOf<Id> | undefined {
    return this.show(id, files, false);
  }

  /** Like `showView`, for a view that the game can't go on without. It opens even if its files fail to load. */
  showOwedView<Id extends ViewId>(id: Id, files: readonly string[]): ViewOf<Id> | undefined {
    return this.show(id, files, true);
  }

  /**
   * Runs a function that opens a screen, and makes sure that this screen comes in front of all dialogs and other
   * screens.
   */
  followLink(open: () => void): void {
    this.links.follow(open);
  }

  /** The link that the player has just followed, if it has not opened a view yet. Undefined after the current task. */
  get unopenedLink(): FollowedLink | undefined {
    return this.links.unopened;
  }

  /** Refills views after a reconnect, as if they had just been opened. */
  renew(views: readonly ViewUiBase[]): void {
    this.isRenewing = true;
    for (const view of views) {
      // A view that a fight has hidden is refilled when the fight is over.
      if (view.isAside) view.isStale = true;
      else if (!view.isDestroyed) contain(`Renewing ${view.viewId}`, () => view.onReconnect());
    }
    this.isRenewing = false;
  }

  closeView(id: ViewId): void {
    if (this.close(this.stack.find(id))) this.releaseFiles(id);
  }

  /** Closes a view at its own request, whether `showView` or `showUpView` has opened it. */
  closeOwn(view: { viewId: ViewId | undefined }): void {
    const id = view.viewId;
    if (!id) return;
    if (this.upStack.find(id) === view) this.closeUpView(id);
    else this.closeView(id);
  }

  /** Closes all views except the main bar, the given views, and those that `showUpView` has opened. */
  closeExceptPointView(...keep: ViewId[]): void {
    // After a reconnect, the open views are refilled. The hook of a main window then calls this method again, as it did
    // when the window opened. This time the views in front of the window must stay.
    if (this.isRenewing) return;
    for (const { viewId } of this.systemViews) {
      if (viewId && viewId !== 'mainUpUi' && !keep.includes(viewId)) this.closeView(viewId);
    }
  }

  closeExceptMainView(): void {
    this.closeExceptPointView();
  }

  /**
   * Hides the screens for a fight, and the dialogs too if `clearance` says so. Views that are still loading will be
   * hidden when they open. `bringBack` shows them all again.
   */
  setAside(clearance: Clearance): void {
    for (const view of this.systemViews) if (view.visible && !isBar(view)) this.makeWay(view, clearance);
    for (const opening of this.openings.values()) opening.clearance = clearance;
  }

  /** Closes the views that have opened since `setAside`. */
  closeNewer(): void {
    this.closeExceptPointView(...this.asideViews.flatMap(({ viewId }) => viewId ?? []));
  }

  /** Shows the views again that `setAside` has hidden. Returns them, except those that have been closed since. */
  bringBack(): ViewUiBase[] {
    const views = this.asideViews;
    for (const view of views) {
      view.isAside = false;
      view.visible = true;
      this.handStep(view);
    }
    return views;
  }

  /** Opens screens again that have been closed. Their after-open hooks fill them. */
  reopen(screens: readonly ViewUiBase[]): void {
    for (const { viewId, files } of screens) if (viewId && !this.stack.find(viewId)) this.showView(viewId, files);
  }

  /**
   * Closes all views, including those that `showUpView` has opened. Views that are still loading won't open any more,
   * and a waiting tutorial step is dropped.
   */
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

  /**
   * Opens a view in front of all others, or shows it again. Such an up view loads no files, and gets neither tutorial
   * steps nor an after-open hook.
   */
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

  /** Gives a tutorial step to a view. If the view isn't open yet, it gets the step when it opens. */
  showViewGuideByName(id: ViewId, step: GuideStep): void {
    const view = this.stack.find(id);
    if (!view || view.isAside) {
      this.parkedStep = { id, step };
      return;
    }
    this.parkedStep = undefined;
    view.guideProgress(step);
  }

  /** Takes a tutorial step back from a view, even if the view hasn't opened yet. */
  clearGuideByName(id: ViewId): void {
    if (this.parkedStep?.id === id) this.parkedStep = undefined;
    this.stack.find(id)?.dropGuideStep();
  }

  resizeAllShowUi(width: number, height: number): void {
    this.floating.resize(width, height);
    for (const view of this.openViews) contain(`Resizing ${view.viewId}`, () => view.resize(width, height));
  }

  /** Adds an object in front of all views except those of `showUpView`. The caller has to remove the object again. */
  addChildToTop(child: DisplayObject): void {
    if (this.ready) this.topNode.addChild(child);
  }

  /**
   * Shows a floating tip: either a got-item notice or a text with markup. Pass words that another player wrote through
   * `escapeMarkup`.
   */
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

  /** Shows a text with markup for `time` ms, once all earlier notices have been shown. */
  pushFtDt2(txt: string, time: number): void {
    this.floating.queueNotice({ txt, time });
  }

  private show<Id extends ViewId>(id: Id, files: readonly string[], isOwed: boolean): ViewOf<Id> | undefined {
    // While the tutorial tells its story, no other view opens. Only an alert does, since its question must reach the
    // player.
    if (!this.ready || (id !== 'aletNormalUi' && this.viewIsVisible('guideStoryUi'))) return undefined;
    if (this.stack.find(id)?.isClosing) this.closeView(id);
    const isLinked = this.links.arrive();
    const open = this.stack.find(id);
    if (open) {
      if (open.hasDarkMask) this.keepInFront(open);
      this.showAgain(open, isLinked);
    } else {
      // The same view may have been requested already, and still be loading.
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

  /**
   * Keeps an open reward in front of screens that are still loading for a link, because goods that the player has not
   * seen yet have just been added to the reward.
   */
  private keepInFront(view: ViewUiBase): void {
    for (const opening of this.openings.values()) {
      opening.covered = opening.covered?.filter((dialog) => dialog !== view);
    }
  }

  private showAgain(view: ViewUiBase, isLinked: boolean): void {
    if (view.isAside) {
      // A view that a fight has hidden opens as if it were new.
      view.isAside = false;
      view.visible = true;
      this.openAnew(view, isLinked);
      view.renewPages();
    } else if (!view.visible) this.reveal(view);
    else if (isLinked || (!this.isRenewing && this.stack.isBuried(view))) this.openAnew(view, true);
  }

  /** Brings an open view to the front and refills it, since it may now have to show another player, hero or tab. */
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
    if (opening && !success && !opening.isOwed) this.events.emit('missing', id, opening.files);
    else if (opening && !this.stack.find(id)) this.finishOpening(id, opening);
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
      // Hide the view only if the fight is still on the screen.
      if (clearance && this.asideViews.length > 0) this.makeWay(view, clearance);
      if (!view.isDestroyed) this.enter(view);
    });
  }

  /**
   * Creates a view, adds it to the stage and shows it. Returns undefined if the view has closed itself before its first
   * `onShow`. A view that closes itself in `onShow` is returned.
   */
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

  /** Completes the opening of a view: hands it the tutorial step that waits for it, and runs its after-open hook. */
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
    // Without `withDialogs`, leave the dialogs visible. But hide a dialog that a link's screen covers, or it would
    // appear when that screen is hidden.
    if (!view.isMainDown && !withDialogs && !this.stack.isHidden(view)) return;
    view.visible = false;
    view.isAside = true;
    view.isStale = false;
  }

  /** Returns whether the view was open. */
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
