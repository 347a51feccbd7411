import { GlobalCtrl } from '#framework';
import { itemIconPath } from './catalogue';
import { moneyKind } from './money';
import { PropsCtrl } from './PropsCtrl';
import { type Amount, itemConfigs } from './tables';

/** A balance that is neither money nor an item, such as the score in a boss fight. `icon` is a picture's source. */
export interface Points {
  icon: string;
  owned: number;
}

/** A price: an amount of a money kind, an item, or a shop's own points. */
export type Cost = Amount | (Points & { num: number });

export function pointsOf(cost: Points | Pick<Amount, 'base_id'>): Points {
  if ('icon' in cost) return cost;
  const config = itemConfigs.row(cost.base_id);
  const money = moneyKind(cost.base_id);
  const itemIcon = config ? `assets/icon/${itemIconPath(config)}` : '';
  const icon = money ? GlobalCtrl.gInst().getAssetsImgByLabel(money.label) : itemIcon;
  return { icon, owned: PropsCtrl.gInst().getOwned(cost.base_id) };
}
