import type { TippedItem } from '../bag/BackpackConst';
import type { ItemExAttr } from '../catalogue';
import type { ItemConfig } from '../tables';
import type { EWayType } from './TipsConst';

/** Anything an item slot can show: a bag entry, a worn piece, a reward. */
export interface SlotItem extends TippedItem {
  /** The count of a reward entry, which has no `quantity`. */
  num?: number;
  /** The number of stars to show, if it differs from the one in the item's catalogue row. */
  star?: number;
  /** Show the count even if it is 1. */
  is_show_one?: boolean;
  /** The id of the hero who wears the item. `pos` is the slot on that hero. */
  hero_id?: number;
  pos?: number;
  /** The server's record of the item. Its extra attributes take precedence over `exattr`. */
  scmdData?: { exattr?: readonly ItemExAttr[] };
}

export interface Tap {
  item: SlotItem;
  config: ItemConfig;
  wayType: EWayType;
  /** The slot shows a kind of item, not a particular piece. */
  isKind: boolean;
  /** The item is a hero's fragment, but the slot shows it as the hero. */
  isHero: boolean;
}
