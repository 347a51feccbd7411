import { ItemGroup } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import { itemConfigs } from '#items/tables';

/** How many of an item the player can spend. A treasure or divine weapon only counts if it has never been upgraded. */
export function bagStock(baseId: number): number {
  const props = PropsCtrl.gInst();
  const group = itemConfigs.row(baseId)?.group;
  if (group === ItemGroup.treasure) return props.findSealGoodsNum(baseId);
  return group === ItemGroup.divineWeapon ? props.findShenBingGoodsNum(baseId) : props.getOwned(baseId);
}
