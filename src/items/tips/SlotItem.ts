import type { TippedItem } from '../bag/BackpackConst';
import type { ItemExAttr } from '../catalogue';
import type { ItemConfig } from '../tables';
import type { EWayType } from './TipsConst';

/** Whatever a slot shows: a bag entry, a worn piece, a reward. */
export interface SlotItem extends TippedItem {
  /** The count of a reward entry, in place of `quantity`. */
  num?: number;
  /** In place of the kind's stars. */
  star?: number;
  /** Draws a count of 1 too. */
  is_show_one?: boolean;
  /** The wearer, and the place on it. */
  hero_id?: number;
  pos?: number;
  /** A nested server record, whose extra attributes win. */
  scmdData?: { exattr?: readonly ItemExAttr[] };
}

export interface Tap {
  item: SlotItem;
  config: ItemConfig;
  wayType: EWayType;
  /** The slot shows a kind and no particular piece. */
  isKind: boolean;
  /** The slot shows a fragment that stands for its hero. */
  isHero: boolean;
}
