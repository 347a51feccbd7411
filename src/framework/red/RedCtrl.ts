import { CtrlBase } from '../core/CtrlBase';
import { RedDot } from './RedDot';

interface RedEvents {
  /** At least one red dot may have changed. */
  change: [];
}

/**
 * All red dots of the game. They form trees: a dot with children shows while any of them does. All features share the
 * same keys.
 */
export class RedCtrl extends CtrlBase<RedEvents> {
  private readonly dots = new Map<string, RedDot>();

  /**
   * Shows or hides the dot `key`, and makes it a child of `parentKey`. Missing dots are created. Without `isShow`, the
   * dot stays as it is.
   */
  setRedDotState(key: string, parentKey: string, isShow?: boolean | null): void {
    if (!key || !parentKey) return;
    const dot = this.node(key);
    const parent = this.node(parentKey);
    const flag = isShow ?? dot.isShow;
    if (flag === dot.isShow && parent.children?.get(key) === dot) return;
    dot.isShow = flag;
    parent.children = (parent.children ?? new Map()).set(key, dot);
    this.sendEvent('change');
  }

  getRedDot(key: string, create = true): RedDot | undefined {
    if (key && create) return this.node(key);
    return this.dots.get(key);
  }

  getRedDotIsShow(key: string): boolean {
    return this.dots.get(key)?.getIsShowRedDot() ?? false;
  }

  /**
   * Removes a dot with everything below it. If the dot has a parent, give the parent's key too, so that the link is
   * removed.
   */
  destroyRedDot(key: string, parentKey = ''): void {
    this.dots.get(parentKey)?.children?.delete(key);
    const dot = this.dots.get(key);
    if (!dot) return;
    this.destroy(key, dot);
    this.sendEvent('change');
  }

  override clearCtrlState(): void {
    this.dots.clear();
    this.sendEvent('change');
  }

  private node(key: string): RedDot {
    const dot = this.dots.get(key) ?? new RedDot();
    this.dots.set(key, dot);
    return dot;
  }

  private destroy(key: string, dot: RedDot): void {
    for (const [childKey, child] of dot.children ?? []) this.destroy(childKey, child);
    // Another parent may still hold this dot. So clear the dot, or that parent would go on showing because of it.
    dot.children = undefined;
    dot.isShow = false;
    if (this.dots.get(key) === dot) this.dots.delete(key);
  }
}
