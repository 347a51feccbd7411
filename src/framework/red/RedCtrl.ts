import { CtrlBase } from '../core/CtrlBase';
import { RedDot } from './RedDot';

interface RedEvents {
  /** Some dot may have changed. */
  change: [];
}

/** Every red dot of the game, as trees whose inner nodes show when a child does. All features share the keys. */
export class RedCtrl extends CtrlBase<RedEvents> {
  private readonly dots = new Map<string, RedDot>();

  /** Links `key` under `parentKey`, making both if need be. Without `isShow` the node keeps its flag. */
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
    return key && create ? this.node(key) : this.dots.get(key);
  }

  getRedDotIsShow(key: string): boolean {
    return this.dots.get(key)?.getIsShowRedDot() ?? false;
  }

  /** Removes a node with all below it. Give the parent's key for any node but a root, so that it is unlinked too. */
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
    // A second parent may still hold the node, and must see it dark.
    dot.children = undefined;
    dot.isShow = false;
    if (this.dots.get(key) === dot) this.dots.delete(key);
  }
}
