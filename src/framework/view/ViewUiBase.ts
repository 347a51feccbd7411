import { Container, type DisplayObject } from '#engine';
import { findByPath, type Skin, TextInput } from '#ui';
import { type GuideStep, guidePort } from '../ports';
import { ViewBase } from './ViewBase';
import { afterOpenHooks } from './viewRegistry';
import { wearing } from './Widget';

export interface PopupOptions {
  /** The part that scales in and out; without one the view opens and closes at once. */
  tween?: DisplayObject;
  /** Buttons that close the view. */
  close?: DisplayObject | DisplayObject[];
  /** The darker mask. */
  black?: boolean;
  /** A mask that cannot be seen. */
  clear?: boolean;
  /** True makes a tap outside the dialog do nothing. */
  modal?: boolean;
  /** True keeps the view beneath the main frame's bars. */
  isMainDown?: boolean;
  /** True for a choice in the making, which outlasts a reconnect. */
  isForm?: boolean;
}

const pagesIn = (parent: Container): ViewUiBase[] =>
  parent.children.flatMap((child) => {
    if (child instanceof ViewUiBase) return child;
    return child instanceof Container ? pagesIn(child) : [];
  });

const hasWriting = (node: DisplayObject): boolean =>
  node instanceof TextInput ? node.isWritten : node instanceof Container && node.children.some(hasWriting);

/** The base of every feature view and tab page. */
export class ViewUiBase<S extends Skin = Skin> extends ViewBase<S> {
  /**
   * True opens the view just beneath the main frame's bars; false above everything. Read when it is created. Most views
   * beneath the bars are screens, but some dialogs leave the bars in sight, too: `isScreen` tells them apart.
   */
  isMainDown = true;
  /** The files that it was opened with. */
  files: readonly string[] = [];
  /** It has come in front of the dialogs, as what a link leads to does. */
  isLinked = false;
  /** A fight has hidden it, and brings it back. */
  isAside = false;
  /** The other views have been renewed since a fight has hidden it. */
  isStale = false;
  private isDialog = false;
  private isForm = false;
  private waitingStep: GuideStep | undefined;
  private stopGuiding: (() => void) | undefined;
  /** What the tutorial has the player tap in this view. */
  private guided: { step: GuideStep; target: DisplayObject } | undefined;

  /** The base class for a view with this skin: `class SellUi extends ViewUiBase.of(skin)`. */
  static override of<S extends Skin>(skin: S): new () => ViewUiBase<S> {
    return wearing(ViewUiBase, skin);
  }

  /** Whether it is a screen of its own, and no dialog over one. */
  get isScreen(): boolean {
    return this.isMainDown && !this.isDialog;
  }

  /** A dialog without an after-open hook has only what its opener gave it, and nothing can fill it again. */
  get isFilledOnce(): boolean {
    return this.viewId !== undefined && !afterOpenHooks[this.viewId] && !this.isMainDown;
  }

  /**
   * Hook: the connection is back, and the controllers have their state anew. The view goes through its opening again:
   * `onShow`, its after-open hook, and `onShow` of its shown pages. A dialog that nothing can fill again is dismissed as
   * by a tap beside it, unless the player has written something into it or is choosing something.
   */
  onReconnect(): void {
    if (this.isClosing) return;
    const fill = this.viewId && afterOpenHooks[this.viewId];
    if (this.isFilledOnce && this.visible && !this.isForm && !hasWriting(this)) this.tapMask();
    if (this.isClosing || this.isDestroyed) return;
    if (this.isShown) this.showInPlace();
    if (!this.isDestroyed) fill?.();
    this.renewPages();
  }

  /** The tab pages that it shows. */
  get shownPages(): ViewUiBase[] {
    return pagesIn(this).filter((page) => page.isShown);
  }

  renewPages(): void {
    for (const page of this.shownPages) page.onReconnect();
  }

  /** Points the tutorial at the step's target, once the open tween is over. */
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
    // Not owned by the view: the target's own handler runs first and may close it, and the step must still go on.
    this.stopGuiding?.();
    this.guided = { step, target };
    this.stopGuiding = () => {
      this.guided = undefined;
      target.off('tap', tapped);
    };
    target.on('tap', tapped);
    guidePort.openGuideUi(target, step);
  }

  /** Forgets the step that it was given, and stops listening to its target. */
  dropGuideStep(): void {
    this.waitingStep = undefined;
    this.stopGuiding?.();
  }

  /** Sets the view up as a dialog in one call: mask, tween, close buttons, and its place above the bars. */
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

  /** A button that closes the view and then acts. */
  protected closingTap(target: DisplayObject, action: () => unknown): void {
    this.tap(target, () => {
      this.onHide();
      action();
    });
  }

  /** Hook: finds a step's target. A view whose target is not reachable by names overrides it. */
  protected guideTarget(step: GuideStep): DisplayObject | undefined {
    return findByPath(this, step.targetPath.split('_'));
  }

  /** The player tapped the step's target. */
  protected onNextStep(step: GuideStep): void {
    guidePort.clickGuideStep(step);
  }

  /** Tries again a step whose target was not there yet, or is another now. A view calls it once it has been filled. */
  protected resumeGuide(): void {
    const { guided } = this;
    if (this.waitingStep) this.guideProgress(this.waitingStep);
    else if (guided && this.guideTarget(guided.step) !== guided.target) this.guideProgress(guided.step);
  }

  protected override tweenShowCallBack(): void {
    this.resumeGuide();
  }
}
