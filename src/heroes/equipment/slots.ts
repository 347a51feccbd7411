import { ItemGroup } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';

/** The slots for weapon, coat, trousers and shoes. An item's `type` is its slot. */
export const EQUIP_SLOTS: readonly number[] = [1, 2, 3, 4];
/** A treasure's `type` is its position, 1 or 2. Add this to get its slot. */
export const TREASURE_SLOT_OFFSET = 5;
export const TREASURE_POSITIONS: readonly number[] = [1, 2];

/** The slot (of `equipTypeList`) for a piece of equipment or a treasure; 0 for any other item. */
export function getHeroEquipType(baseId: number): number {
  const { group, type = 0 } = itemConfigs.row(baseId) ?? {};
  if (group === ItemGroup.equipment && EQUIP_SLOTS.includes(type)) return type;
  return group === ItemGroup.treasure && TREASURE_POSITIONS.includes(type) ? type + TREASURE_SLOT_OFFSET : 0;
}

export const pieceIn = <Piece extends { base_id: number }>(worn: readonly Piece[], slot: number): Piece | undefined =>
  worn.find(({ base_id }) => getHeroEquipType(base_id) === slot);
