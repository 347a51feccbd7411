import { Container, type DisplayObject } from '#engine';
import type { ViewId } from './ViewConst';
import type { ViewUiBase } from './ViewUiBase';

export const isBar = ({ viewId }: ViewUiBase) => viewId === 'mainUpUi';

/**
 * The open views. Screens lie at the back, then the main bar, then the dialogs: the bar always lies right in front of the
 * foremost screen. A link's screen comes in front of the dialogs and takes the bar along, so they are hidden. When it closes
 * the bar goes back to the screen before, and they are in sight again.
 */
export class ViewStack extends Container {
  /** From back to front. A view that is being destroyed is open no more. */
  get views(): ViewUiBase[] {
    return this.all.filter(({ isDestroyed }) => !isDestroyed);
  }

  find(id: ViewId): ViewUiBase | undefined {
    return this.views.find(({ viewId }) => viewId === id);
  }

  /** From back to front, also those that a link's screen hides. */
  get dialogs(): ViewUiBase[] {
    return this.views.filter(({ isMainDown }) => !isMainDown);
  }

  /** Puts a dialog in front of all, but a screen only in front of the bar and of the dialogs that it is to cover. */
  bring(view: ViewUiBase, covered: readonly ViewUiBase[] = []): void {
    // Adding it runs `onCreate`, where `popup` may yet say that it belongs above the bar, or the view may close.
    this.addChild(view);
    if (!view.isMainDown || view.isDestroyed) return;
    this.putInFront(view, (other) => isBar(other) || covered.includes(other));
    this.placeBar();
  }

  /**
   * Whether a view that is asked for again has to come forward: a dialog from beneath any other view, but a screen only from
   * beneath a link's. The backmost is the main bar's own, and stays there.
   */
  isBuried(view: ViewUiBase): boolean {
    const { views } = this;
    const inFront = views.slice(views.indexOf(view) + 1);
    if (!view.isMainDown) return inFront.length > 0;
    return view !== views[0] && inFront.some(({ isMainDown, isLinked }) => isMainDown && isLinked);
  }

  /** Whether it is a dialog that a link's screen hides. */
  isHidden(view: ViewUiBase): boolean {
    const { views } = this;
    return !view.isMainDown && views.indexOf(view) < views.findIndex(isBar);
  }

  protected override childRemoved(_child: DisplayObject): void {
    this.placeBar();
  }

  private get all(): readonly ViewUiBase[] {
    return this.children as readonly ViewUiBase[];
  }

  private placeBar(): void {
    const bar = this.views.find(isBar);
    if (bar) this.putInFront(bar, ({ isMainDown }) => isMainDown);
  }

  /** Moves a view right in front of the last one that `isBeneath` names. */
  private putInFront(view: ViewUiBase, isBeneath: (other: ViewUiBase) => boolean): void {
    const others = this.all.filter((other) => other !== view);
    this.setChildIndex(view, others.findLastIndex(isBeneath) + 1);
  }
}
