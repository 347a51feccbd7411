import { VRdBase } from '#framework';
import { defineSkin, image, label } from '#ui';
import type { ItemConfig } from '../tables';
import { GetWayCtrl } from './GetWayCtrl';

const skin = defineSkin(
  'backpack/BagGWayBRenSkin',
  { width: 124, height: 120 },
  image('iconImg', { size: 88, centerX: 0, top: 0 }),
  label('nameLabel', { style: 'newfontStyle1', centerX: 0, bottom: 2 }),
);

/** A place where an item can be obtained. `key` is the place's row in `getWays`; a tap opens the place. */
export class BagGWayBRen extends VRdBase.of(skin)<{ item: ItemConfig; key: string }> {
  protected override dataChanged({ item, key }: { item: ItemConfig; key: string }): void {
    const ctrl = GetWayCtrl.gInst();
    const way = ctrl.getGetWayDataByKey(key);
    this.loadVIcon(way && `getWayIcon/bb_icon_${key}.png`, this.parts.iconImg);
    this.parts.nameLabel.text = way?.name ?? '';
    this.tap(this, () => ctrl.goFor(item, way));
  }
}
