/*
 * Combines an item slot on a radiant background with the item's name, as the shared head of the
 * dialogs for a single stack.
 */
import { Widget } from '#framework';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { writeName } from '#items/widgets/writeName';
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

/** The item that a dialog is about, with its name below. */
export class NamedItem extends Widget.of(skin) {
  /**
   * Without `count`, the slot is given 0; the dialogs show the chosen number in their count bar
   * instead.
   */
  show(baseId: number, count = 0): void {
    this.parts.slot.showKind(baseId, count);
    writeName(this.parts.nameLabel, baseId);
  }
}
