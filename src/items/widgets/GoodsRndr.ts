import { assign } from '#engine/assign';
import { VRdBase } from '#framework';
import { defineSkin, label, widget } from '#ui';
import type { Goods } from '../bag/BackpackConst';
import { nameStyle, STYLE_COLOR_LIST1 } from '../PropsConst';
import { itemConfigs } from '../tables';
import { ItemSlot } from './ItemSlot';

const skin = defineSkin(
  'achieve/GoodsRndrSk',
  { layout: 'column', width: 112, padding: [6, 0], gap: 4, align: 'center' },
  widget('slot', ItemSlot),
  label('nameLabel', { fontSize: 18, maxLines: 1 }),
);

/** A list cell that shows a kind of item and its count. `showName` adds the name, in a style for parchment. */
export class GoodsRndr extends VRdBase.of(skin)<Goods & { showName?: boolean }> {
  protected override dataChanged({ base_id, quantity, num, showName = false }: this['data']): void {
    const config = itemConfigs.row(base_id);
    this.parts.slot.showKind(base_id, quantity ?? num);
    assign(this.parts.nameLabel, {
      visible: showName,
      text: config?.name ?? '',
      style: nameStyle(config?.color ?? 0, STYLE_COLOR_LIST1),
    });
  }
}
