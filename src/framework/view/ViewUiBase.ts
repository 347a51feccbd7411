import { Container, type DisplayObject } from '#engine';
import { findByPath, type Skin, TextInput } from '#ui';
import { type GuideStep, guidePort } from '../ports';
import { ViewBase } from './ViewBase';
import { afterOpenHooks } from './viewRegistry';
import { wearing } from './Widget';

export interface PopupOptions {
  /** The part to scale when the dialog opens and closes. Without it, the dialog opens and closes at once. */
  tween?: DisplayObject;
  /** The buttons that close the dialog. */
  close?: DisplayObject | DisplayObject[];
  /** Uses the darker mask of rewards and fight results. */
  black?: boolean;
  /** Makes the mask invisible. */
  clear?: boolean;
  /** True ignores taps beside the dialog instead of closing it. */
  modal?: boolean;
  /** True leaves the bars of the main frame in front of the dialog. */
  isMainDown?: boolean;
  /**
   * True for a dialog in which the player is choosing something. Then neither a reconnect nor a tap beside the game
   * closes it.
   */
  isForm?: boolean;
}

const pagesIn = (parent: Container): ViewUiBase[] =>
  parent.children.flatMap((child) => {
    if (child instanceof ViewUiBase) return child;
    return child instanceof Container ? pagesIn(child) : [];
  });

const hasWriting = (node: DisplayObject): boolean =>
  node instanceof TextInput ? node.isWritten : node instanceof Container && node.children.some(hasWriting);

/** The base of all views and tab pages of the features. */
export class ViewUiBase<S extends Skin = Skin> extends ViewBase<S> {
  /**
   * True puts the view behind the bars of the main frame, false in front of everything. This is read when the view is
   * created. Most views behind the bars are screens, but some are dialogs: `isScreen` tells which.
   */
  isMainDown = true;
  /** The files that were loaded for this view. */
  files: readonly string[] = [];
  /** True if a link has brought this view in front of the dialogs. */
  isLinked = false;
  /** True while a fight hides this view. It is shown again after the fight. */
  isAside = false;
  /**
   * True if the other views were refilled while a fight was hiding this one, so that this view still has to be
   * refilled.
   */
  isStale = false;
  private isDialog = false;
  private isForm = false;
  private waitingStep: GuideStep | undefined;
  private stopGuiding: (() => void) | undefined;
  /** The tutorial step that is being shown in this view, and what the player has to tap for it. */
  private guided: { step: GuideStep; target: DisplayObject } | undefined;

  /** The base class for a view with this skin: `class SellUi extends ViewUiBase.of(skin)`. */
  static override of<S extends Skin>(skin: S): new () => ViewUiBase<S> {
    return wearing(ViewUiBase, skin);
  }

  /** Whether the view is a screen of its own, not a dialog. */
  get isScreen(): boolean {
    return this.isMainDown && !this.isDialog;
  }

  /**
   * Whether the view is a dialog without an after-open hook. Only its opener can fill it, so it can't be refilled
   * later.
   */
  get isFilledOnce(): boolean {
    return this.viewId !== undefined && !afterOpenHooks[this.viewId] && !this.isMainDown;
  }

  /** Whether the player is writing or choosing something in the view that would be lost if it closed. */
  get hasUnsavedWork(): boolean {
    return this.isForm || hasWriting(this);
  }

  /**
   * Hook: the client has reconnected, and all controllers have requested their state again. The view is refilled as if
   * it had just been opened: `onShow`, its after-open hook, and `onReconnect` of its visible pages. A dialog that can't
   * be refilled is closed, unless the player is writing or choosing something in it.
   */
  onReconnect(): void {
    if (this.isClosing) return;
    const fill = this.viewId && afterOpenHooks[this.viewId];
    if (this.isFilledOnce && this.visible && !this.hasUnsavedWork) this.tapMask();
    if (this.isClosing || this.isDestroyed) return;
    if (this.isShown) this.showInPlace();
    if (!this.isDestroyed) fill?.();
    this.renewPages();
  }

  /** The tab pages that are visible now. */
  get shownPages(): ViewUiBase[] {
    return pagesIn(this).filter((page) => page.isShown);
  }

  renewPages(): void {
    for (const page of this.shownPages) page.onReconnect();
  }

  /**
   * Shows a tutorial step in this view: points at what the player has to tap. If the view is still opening, this waits
   * for the end of the tween.
   */
  guideProgress(step: GuideStep): void {
    this.waitingStep = step;
    if (this.isShowTweening) return;
    this.layoutNow();
    const target = this.guideTarget(step);
    if (!target) return;
    this.waitingStep = undefined;
    const tapped = () => {
      this.stopGuiding?.();
      this.onNextStep(step);
    };
    // The listener below must outlive the view: the target's own handler runs first and may close the view, and the
    // tutorial still has to go on. The low priority keeps this order even if the view registers its handler again.
    this.stopGuiding?.();
    this.guided = { step, target };
    this.stopGuiding = () => {
      this.guided = undefined;
      target.off('tap', tapped);
    };
    target.on('tap', tapped, undefined, -1);
    guidePort.openGuideUi(target, step);
  }

  /** Drops the current tutorial step. */
  dropGuideStep(): void {
    this.waitingStep = undefined;
    this.stopGuiding?.();
  }

  /**
   * Makes the view a dialog: adds the mask, the tweens and the close buttons, and puts the view in front of the bars.
   */
  protected popup({
    tween,
    close = [],
    black,
    clear,
    modal,
    isMainDown = false,
    isForm = false,
  }: PopupOptions = {}): void {
    this.isMainDown = isMainDown;
    this.isDialog = true;
    this.isForm = isForm;
    this.showMask(black, clear);
    this.setMaskClickFunc(modal ? () => {} : undefined);
    if (tween) this.setTweenObject(tween);
    for (const button of [close].flat()) this.tap(button, this.onHide);
  }

  /** Makes a button close the view and then call `action`. */
  protected closingTap(target: DisplayObject, action: () => unknown): void {
    this.tap(target, () => {
      this.onHide();
      action();
    });
  }

  /**
   * Hook: find what the player has to tap for a tutorial step. Override it if the step's path of names doesn't lead
   * there.
   */
  protected guideTarget(step: GuideStep): DisplayObject | undefined {
    return findByPath(this, step.targetPath.split('_'));
  }

  /** Tells the tutorial that the player has tapped the target of this step. */
  protected onNextStep(step: GuideStep): void {
    guidePort.clickGuideStep(step);
  }

  /**
   * Points the tutorial at its target again, if the target was missing or has been replaced. Call this when the view
   * has been filled.
   */
  protected resumeGuide(): void {
    const { guided } = this;
    if (this.waitingStep) this.guideProgress(this.waitingStep);
    else if (guided && this.guideTarget(guided.step) !== guided.target) this.guideProgress(guided.step);
  }

  protected override tweenShowCallBack(): void {
    this.resumeGuide();
  }
}
