import { Registry } from './core/Registry';
import type { Place } from './Place';
import { ViewMgr } from './view/ViewMgr';

/** An opener makes its own checks of level, guild and season. */
export const places = new Registry<Place, () => unknown>('the place');

/** Follows a link of any kind: the place comes into sight, even from beneath dialogs. No place is no link. */
export function openPlace(place: Place | undefined): void {
  if (!place) return;
  const open = places.get(place);
  if (open) ViewMgr.gInst().followLink(open);
  else ViewMgr.gInst().showTips('功能暂未开放');
}
