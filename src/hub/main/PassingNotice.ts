import { ViewMgr, ViewUiBase } from '#framework';
import type { Skin } from '#ui';
import { MainCtrl } from './MainCtrl';

const LOOK_MS = 200;
/** So long after a fight or a reward, for its result may be about to open. */
const CALM_MS = 1000;

/** The shows of draws whose last card is yet to be turned. No notice may tell what it is. */
export const unrevealed = new Set<object>();

/** Whether the player watches a fight or a draw, waits for one to open, or reads what it or a reward has brought. */
function isAbsorbed(): boolean {
  const views = ViewMgr.gInst();
  const isWaiting = views.isUpViewVisible('viewLoadUi');
  return views.isReading || isWaiting || unrevealed.size > 0 || MainCtrl.gInst().isWatchingFight;
}

/**
 * Runs `show` at the first quiet moment. When a fight or a reward comes up meanwhile, what `show` returned cancels it, and
 * it starts over afterwards. `every` is the timer of its view. The returned function ends it.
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

/** A notice that comes by itself and soon goes. It keeps out of sight while it would cover what the player reads. */
export abstract class PassingNotice<S extends Skin> extends ViewUiBase<S> {
  private end: (() => void) | undefined;

  /** Shows itself at the first quiet moment, unless another call takes this one's place before. */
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

  /** Hook: whether its place on the screen is free. */
  protected hasRoom(): boolean {
    return true;
  }
}
