import type { SlotItem } from '#items/tips/SlotItem';
import type { EWayType } from '#items/tips/TipsConst';
import type { WornItem } from '../roster/HeroData';

/** What the tips of a piece of equipment, a divine weapon or a treasure show. */
export interface GearTipsData {
  /** The piece at its effective levels, which may be lent. */
  item: SlotItem & Partial<Pick<WornItem, 'notMy'>>;
  /** Where the tips were opened, which decides their buttons. */
  wayType: EWayType;
  /** All pieces of this kind that the wearer wears. Suits and master levels depend on them. */
  worn?: readonly WornItem[];
  /** Whether the dragon vein lends the level, so that it can't be raised here. */
  isNotStreng?: boolean;
}
