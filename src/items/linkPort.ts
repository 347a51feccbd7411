import type { Entrance } from '#framework/places';
import type { Tap } from './tips/SlotItem';

/** Where an item leads. The features that know fill it with `fillPort`. */
export const linkPort = {
  /** What a tap on an item opens: the tips of its kind, for instance. */
  openTips: (_tap: Tap): void => {},
  /** The page of the first of these activities that runs and gives the item. */
  pageOf: (_activityIds: readonly number[], _itemId: number): Entrance | undefined => undefined,
};
