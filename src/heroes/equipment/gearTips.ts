import type { SlotItem } from '#items/tips/SlotItem';
import type { EWayType } from '#items/tips/TipsConst';
import type { WornItem } from '../roster/HeroData';

/** What the tips of a piece of equipment, a divine weapon or a treasure show. */
export interface GearTipsData {
  /** The piece, with the levels that count: its own or those that the dragon vein lends. */
  item: SlotItem & Partial<Pick<WornItem, 'notMy'>>;
  /** Where the tips were opened, which decides their buttons. */
  wayType: EWayType;
  /**
   * The pieces that the hero wears together with this one: all equipment, or both treasures. Suits and master levels
   * depend on them.
   */
  worn?: readonly WornItem[];
  /** Whether the dragon vein lends the piece its level, so that the player can't raise it here. */
  isNotStreng?: boolean;
}
