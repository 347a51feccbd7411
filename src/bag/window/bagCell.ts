/*
 * Holds the layout that the bag's cell classes share, and lights a slot's dot by its entry's id. A
 * null entry turns the dot off.
 */
import { RedCtrl } from '#framework';
import { type BagItem, BagRed } from '#items/bag/BackpackConst';
import { EWayType } from '#items/tips/TipsConst';
import type { ItemSlot } from '#items/widgets/ItemSlot';

export const CELL_PROPS = { layout: 'row', padding: 4 } as const;
export const SLOT_PROPS = { scale: 1.16, wayType: EWayType.backpack };

export function showEntryRed(slot: ItemSlot, entry: BagItem | null): void {
  slot.setRed(entry !== null && RedCtrl.gInst().getRedDotIsShow(BagRed.entry(entry.id)));
}
