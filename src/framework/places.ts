import { Registry } from './core/Registry';
import type { Place } from './Place';
import { framePort } from './ports';
import { ViewMgr } from './view/ViewMgr';

/** How to open a place that a link can lead to. */
export interface Entrance {
  open(): unknown;
  /** Why the player can't enter the place now, as a text to show. Undefined if the player can. */
  refusal(): string | undefined;
}

/** How to open each place. For a place that can always be entered, the row is just the function that opens it. */
export const places = new Registry<Place, Entrance | (() => unknown)>('the place');

/** Every place has an owner, so a missing row only means that its feature has not loaded yet. */
const notLoaded: Entrance = { open() {}, refusal: () => '正在加载，请稍候' };

export function entranceOf(place: Place): Entrance {
  const row = places.get(place) ?? notLoaded;
  return typeof row === 'function' ? { open: row, refusal: () => undefined } : row;
}

/**
 * Follows a link of any kind. The place comes in front, even if dialogs are open. `leave` closes the view that the link
 * is in; it runs only if the player can enter the place. Otherwise the player is told why not, and nothing closes.
 */
export function openPlace(place: Place | Entrance | undefined, leave?: () => void): void {
  if (!place) return;
  const { open, refusal } = typeof place === 'string' ? entranceOf(place) : place;
  const reason = refusal();
  if (reason) {
    ViewMgr.gInst().showTips(reason);
    return;
  }
  leave?.();
  framePort.leaveFight();
  ViewMgr.gInst().followLink(open);
}
