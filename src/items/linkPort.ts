import type { Entrance } from '#framework/places';
import type { Tap } from './tips/SlotItem';

/** Opens what an item links to. Features in higher layers provide these functions with `fillPort`. */
export const linkPort = {
  /** Called when the player taps an item: opens the right tips for its kind, for instance. */
  openTips: (_tap: Tap): void => {},
  /** The page of the first of these activities that is running and gives the item. */
  pageOf: (_activityIds: readonly number[], _itemId: number): Entrance | undefined => undefined,
};
