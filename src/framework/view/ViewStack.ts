import { Container, type DisplayObject } from '#engine';
import type { ViewId } from './ViewConst';
import type { ViewUiBase } from './ViewUiBase';

export const isBar = ({ viewId }: ViewUiBase) => viewId === 'mainUpUi';

/**
 * Holds the open views in the right order. From back to front, these are the screens, the main bar and the dialogs. A
 * screen that a link leads to comes in front of the dialogs, and so does the bar: this hides the dialogs. When that
 * screen closes, the bar goes back and the dialogs can be seen again.
 */
export class ViewStack extends Container {
  /** All open views from back to front. A view that is being destroyed no longer counts. */
  get views(): ViewUiBase[] {
    return this.all.filter(({ isDestroyed }) => !isDestroyed);
  }

  find(id: ViewId): ViewUiBase | undefined {
    return this.views.find(({ viewId }) => viewId === id);
  }

  /** All dialogs from back to front, including those that a link's screen hides. */
  get dialogs(): ViewUiBase[] {
    return this.views.filter(({ isMainDown }) => !isMainDown);
  }

  /** Puts a dialog in front of everything. A screen only comes in front of the bar and of the `covered` dialogs. */
  bring(view: ViewUiBase, covered: readonly ViewUiBase[] = []): void {
    // Adding the view runs its `onCreate`. There `popup` may still make it a dialog, or the view may close itself.
    this.addChild(view);
    if (!view.isMainDown || view.isDestroyed) return;
    this.putInFront(view, (other) => isBar(other) || covered.includes(other));
    this.placeBar();
  }

  /**
   * Whether a view has to come forward when it is opened again. A dialog does if anything is in front of it. A screen
   * does only if a link's screen is in front of it; the backmost screen always stays where it is.
   */
  isBuried(view: ViewUiBase): boolean {
    const { views } = this;
    const inFront = views.slice(views.indexOf(view) + 1);
    if (!view.isMainDown) return inFront.length > 0;
    return view !== views[0] && inFront.some(({ isMainDown, isLinked }) => isMainDown && isLinked);
  }

  /** Whether the view is a dialog that is hidden now, because a link has opened a screen in front of it. */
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

  /** Moves a view right in front of the last view for which `isBeneath` returns true. */
  private putInFront(view: ViewUiBase, isBeneath: (other: ViewUiBase) => boolean): void {
    const others = this.all.filter((other) => other !== view);
    this.setChildIndex(view, others.findLastIndex(isBeneath) + 1);
  }
}
