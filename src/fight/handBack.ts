/** How a feature takes part in its fights, and above all what happens after them. */
import { Registry } from '#framework/core/Registry';
import type { ViewId } from '#framework/view/ViewConst';
import type { FightCtrl } from './FightCtrl';

export interface Ending {
  ctrl: FightCtrl;
  won: boolean;
  skipped: boolean;
  /** Whether the player was still watching when the fight ended. If not, the player stays on the current screen. */
  isWatched: boolean;
}

export type HandBack = (ending: Ending) => unknown;

export interface FightMode {
  /** Shows the result. It is called after the fight, when the screen from which the fight began is back. */
  handBack?: HandBack;
  /**
   * Requests the next fight of the match, and tells whether there is one. The screen from which the match began comes
   * back only after the last fight.
   */
  goesOn?(ending: Pick<Ending, 'skipped'>): boolean;
  /** Called after a stored fight, when the screen from which it was started is back. */
  watched?(): void;
  /** A view that lies over the feature's fights and closes with them. */
  overlay?: ViewId;
  /** Whether a live fight is still wanted when its record arrives. If not, the record is dropped. */
  isAwaited?(): boolean;
  /** Called when a record has arrived and its replay has begun. */
  arrived?(): void;
  /** Called with the percentage of life that the rearmost defender has lost. */
  bossHurt?(percent: number): void;
  /**
   * Called when a result view with this fight type as its `viewType` has closed. `isDismissed` is false if the player
   * has gone on to another screen.
   */
  resultClosed?(isDismissed: boolean): void;
}

/** How the feature behind each fight type (`ERoundFightType`) takes part in its fights. */
export const fightModes = new Registry<number, FightMode>('the fight type');

/** A match of several fights, which ends with a result of its own. */
export const series = (isOver: () => boolean, goOn: () => void, overlay?: ViewId): FightMode => ({
  overlay,
  goesOn() {
    if (isOver()) return false;
    goOn();
    return true;
  },
  handBack: goOn,
});
