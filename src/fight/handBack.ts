/** How a feature takes part in its fights, and above all what follows them. */
import { Registry } from '#framework/core/Registry';
import type { ViewId } from '#framework/view/ViewConst';
import type { FightCtrl } from './FightCtrl';

export interface Ending {
  ctrl: FightCtrl;
  won: boolean;
  skipped: boolean;
  /** Whether the player has stayed to the end. One who went elsewhere is left there. */
  isWatched: boolean;
}

export type HandBack = (ending: Ending) => unknown;

export interface FightMode {
  /** A fight has ended, and the screen that it began on is back: the feature shows the result. */
  handBack?: HandBack;
  /** Asks for the next fight of the same match, and tells whether there is one. Until the last, the screen stays away. */
  goesOn?(ending: Pick<Ending, 'skipped'>): boolean;
  /** A stored fight has been watched, and the screen that it was started on is back. */
  watched?(): void;
  /** Lies over these fights, and ends with them. */
  overlay?: ViewId;
  /** Whether a live record is still wanted. One that is not is dropped. */
  isAwaited?(): boolean;
  /** A record has arrived, and its replay has begun. */
  arrived?(): void;
  /** The rearmost defender has lost so many percent of its life. */
  bossHurt?(percent: number): void;
  /** A result view with this view type has closed. It was not dismissed if the player has gone on to another screen. */
  resultClosed?(isDismissed: boolean): void;
}

/** By `ERoundFightType`. */
export const fightModes = new Registry<number, FightMode>('the fight type');

/** A match of several fights, which ends with its own result. */
export const series = (isOver: () => boolean, goOn: () => void, overlay?: ViewId): FightMode => ({
  overlay,
  goesOn() {
    if (isOver()) return false;
    goOn();
    return true;
  },
  handBack: goOn,
});
