import { Widget } from '#framework';
import { nameStyle, STYLE_COLOR_LIST1 } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { defineSkin, group, label, picture, widget } from '#ui';

const skin = defineSkin(
  'backpack/NamedItemSkin',
  { layout: 'column', gap: 8, align: 'center' },
  group(
    { size: 120 },
    picture('ui_radiance', { width: 300, height: 200, center: true, touchable: false }),
    widget('slot', ItemSlot, { scale: 1.2 }),
  ),
  label('nameLabel', { fontSize: 28 }),
);

/** What a dialog is about: an item above its name. */
export class NamedItem extends Widget.of(skin) {
  show(baseId: number, count = 0): void {
    const { name = '', color = 0 } = itemConfigs.row(baseId) ?? {};
    this.parts.slot.showKind(baseId, count);
    Object.assign(this.parts.nameLabel, { text: name, style: nameStyle(color, STYLE_COLOR_LIST1) });
  }
}
