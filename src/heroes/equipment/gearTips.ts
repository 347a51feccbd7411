import type { SlotItem } from '#items/tips/SlotItem';
import type { EWayType } from '#items/tips/TipsConst';
import type { WornItem } from '../roster/HeroData';

/** What the tips of equipment, divine weapons and treasures are about. */
export interface GearTipsData {
  /** At the levels that count, lent ones included. */
  item: SlotItem & Partial<Pick<WornItem, 'notMy'>>;
  /** Decides the buttons. */
  wayType: EWayType;
  /** All that the wearer has of that kind, for suits and masters. */
  worn?: readonly WornItem[];
  /** Its level is the dragon vein's, and cannot be raised here. */
  isNotStreng?: boolean;
}
