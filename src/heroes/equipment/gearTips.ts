import type { SlotItem } from '#items/tips/SlotItem';
import type { EWayType } from '#items/tips/TipsConst';
import type { WornItem } from '../roster/HeroData';

/** What the tips of a piece of equipment, a divine weapon or a treasure show. */
export interface GearTipsData {
  /** The piece at its effective levels, which may be lent. */
  item: SlotItem & Partial<Pick<WornItem, 'notMy'>>;
  /** Where the tips were opened, which decides their buttons. */
  wayType: EWayType;
  /** Everything of the same kind that the wearer wears, for suits and masters. */
  worn?: readonly WornItem[];
  /** Whether the dragon vein lends the level, so that it can't be raised here. */
  isNotStreng?: boolean;
}
