import { ViewMgr, ViewUiBase } from '#framework';
import { EntityMgr } from '#render/EntityMgr';
import type { Skin } from '#ui';

const LOOK_MS = 200;

/** Whether the player watches a fight, or reads what it or a reward has brought. */
function isAbsorbed(): boolean {
  const isReading = ViewMgr.gInst().systemViews.some((view) => view.visible && view.hasDarkMask);
  return isReading || EntityMgr.gInst().getIsFighting();
}

/** A notice that comes by itself and soon goes. It keeps out of sight while it would cover what the player reads. */
export abstract class PassingNotice<S extends Skin> extends ViewUiBase<S> {
  private stopWaiting: (() => void) | undefined;

  /** Runs `show` at the first quiet moment, unless another one takes its place before. */
  protected whenQuiet(show: () => void): void {
    this.stopWaiting?.();
    this.visible = !isAbsorbed();
    if (this.visible) {
      show();
      return;
    }
    this.stopWaiting = this.every(LOOK_MS, () => {
      if (isAbsorbed()) return;
      this.stopWaiting?.();
      this.visible = true;
      show();
    });
  }
}
