import { ItemGroup } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';

/** Weapon, coat, trousers and shoes. A piece's type is its slot. */
export const EQUIP_SLOTS: readonly number[] = [1, 2, 3, 4];
/** A treasure's type is its position; its slot is this much higher. */
export const TREASURE_SLOT_OFFSET = 5;
export const TREASURE_POSITIONS: readonly number[] = [1, 2];

/** The slot (`equipTypeList`) of equipment and treasures; 0 for any other item. */
export function getHeroEquipType(baseId: number): number {
  const { group, type = 0 } = itemConfigs.row(baseId) ?? {};
  if (group === ItemGroup.equipment && EQUIP_SLOTS.includes(type)) return type;
  return group === ItemGroup.treasure && TREASURE_POSITIONS.includes(type) ? type + TREASURE_SLOT_OFFSET : 0;
}

export const pieceIn = <Piece extends { base_id: number }>(worn: readonly Piece[], slot: number): Piece | undefined =>
  worn.find(({ base_id }) => getHeroEquipType(base_id) === slot);
