import { ItemGroup } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import { itemConfigs } from '#items/tables';

/** How much the player can spend: a treasure or divine weapon counts only while nothing has been put into it. */
export function bagStock(baseId: number): number {
  const props = PropsCtrl.gInst();
  const group = itemConfigs.row(baseId)?.group;
  if (group === ItemGroup.treasure) return props.findSealGoodsNum(baseId);
  return group === ItemGroup.divineWeapon ? props.findShenBingGoodsNum(baseId) : props.getOwned(baseId);
}
