import { Registry } from './core/Registry';
import type { Place } from './Place';
import { framePort } from './ports';
import { ViewMgr } from './view/ViewMgr';

/** Where a link leads. */
export interface Entrance {
  open(): unknown;
  /** Why it can't be entered now, as the player is told; nothing while it can. */
  refusal(): string | undefined;
}

/** The row of a place that can always be entered is its opener alone. */
export const places = new Registry<Place, Entrance | (() => unknown)>('the place');

/** Every place has its owner: it is still to come. */
const notLoaded: Entrance = { open() {}, refusal: () => '正在加载，请稍候' };

export function entranceOf(place: Place): Entrance {
  const row = places.get(place) ?? notLoaded;
  return typeof row === 'function' ? { open: row, refusal: () => undefined } : row;
}

/**
 * Follows a link of any kind: the place comes into sight, even from beneath dialogs. `leave` closes what the link stands
 * in. When the place can't be entered the player is told why, and nothing closes.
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
