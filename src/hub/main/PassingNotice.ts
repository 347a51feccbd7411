import { ViewMgr, ViewUiBase } from '#framework';
import type { Skin } from '#ui';
import { MainCtrl } from './MainCtrl';

const LOOK_MS = 200;
/** How long a notice waits after a fight or a reward. The view with the result may still be about to open. */
const CALM_MS = 1000;

/**
 * The draw animations that haven't turned over their last card yet. Until they do, no notice may give away what was
 * drawn.
 */
export const unrevealed = new Set<object>();

/**
 * Whether a notice would disturb: the player is watching a fight or a draw, waiting for a view to load, or reading a
 * result.
 */
function isAbsorbed(): boolean {
  const views = ViewMgr.gInst();
  const isWaiting = views.isUpViewVisible('viewLoadUi');
  return views.isReading || isWaiting || unrevealed.size > 0 || MainCtrl.gInst().isWatchingFight;
}

/**
 * Calls `show` at the first quiet moment. `show` must return a function that removes the notice. If a fight or a reward
 * interrupts the notice, it is removed, and shown again at the next quiet moment. `every` is the timer function of the
 * view. To cancel everything, call the function that `whenQuiet` returns.
 */
export function whenQuiet(
  every: (ms: number, callback: () => void) => () => void,
  show: () => () => void,
  hasRoom = () => true,
): () => void {
  let calmMs = CALM_MS;
  let cancelShow: (() => void) | undefined;
  const withdraw = () => {
    cancelShow?.();
    cancelShow = undefined;
  };
  const look = () => {
    calmMs = isAbsorbed() || !hasRoom() ? 0 : calmMs + LOOK_MS;
    if (calmMs === 0) withdraw();
    if (calmMs >= CALM_MS) cancelShow ??= show();
  };
  look();
  const stopLooking = every(LOOK_MS, look);
  return () => {
    stopLooking();
    withdraw();
  };
}

/** A notice that appears by itself and soon disappears. It stays hidden while it would disturb the player. */
export abstract class PassingNotice<S extends Skin> extends ViewUiBase<S> {
  private end: (() => void) | undefined;

  /** Shows the notice at the first quiet moment. If this is called again before that, only the later call counts. */
  protected whenQuiet(show: () => () => void): void {
    this.end?.();
    this.visible = false;
    const appear = () => {
      this.visible = true;
      const cancel = show();
      return () => {
        this.visible = false;
        cancel();
      };
    };
    this.end = whenQuiet(this.every.bind(this), appear, this.hasRoom.bind(this));
  }

  /** Whether the notice's place on the screen is free. Override it if something else can be there. */
  protected hasRoom(): boolean {
    return true;
  }
}
