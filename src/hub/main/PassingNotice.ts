import { ViewMgr, ViewUiBase } from '#framework';
import type { Skin } from '#ui';
import { MainCtrl } from './MainCtrl';

const LOOK_MS = 200;
/** So long after a fight or a reward, for its result may be about to open. */
const CALM_MS = 1000;

/** The shows of draws whose last card is yet to be turned. No notice may tell what it is. */
export const unrevealed = new Set<object>();

/** Whether the player watches a fight or a draw, or reads what it or a reward has brought. */
function isAbsorbed(): boolean {
  return ViewMgr.gInst().isReading || unrevealed.size > 0 || MainCtrl.gInst().isWatchingFight;
}

/** A notice that comes by itself and soon goes. It keeps out of sight while it would cover what the player reads. */
export abstract class PassingNotice<S extends Skin> extends ViewUiBase<S> {
  private stopLooking: (() => void) | undefined;
  private cancelShow: (() => void) | undefined;

  /**
   * Runs `show` at the first quiet moment, unless another one takes its place before. When a fight or a reward comes up
   * meanwhile, what `show` returned cancels it, and it starts over afterwards.
   */
  protected whenQuiet(show: () => () => void): void {
    let calmMs = CALM_MS;
    const look = () => {
      calmMs = isAbsorbed() || !this.hasRoom() ? 0 : calmMs + LOOK_MS;
      if (calmMs === 0) this.withdraw();
      if (calmMs < CALM_MS || this.cancelShow) return;
      this.visible = true;
      this.cancelShow = show();
    };
    this.stopLooking?.();
    this.withdraw();
    look();
    this.stopLooking = this.every(LOOK_MS, look);
  }

  /** Hook: whether its place on the screen is free. */
  protected hasRoom(): boolean {
    return true;
  }

  private withdraw(): void {
    this.visible = false;
    this.cancelShow?.();
    this.cancelShow = undefined;
  }
}
