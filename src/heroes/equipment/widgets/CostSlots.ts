/*
 * Compares what the bag holds with what an upgrade or other action costs, one column per cost.
 */
import { convertNumber, Widget } from '#framework';
import type { Amount } from '#items/tables';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { defineSkin, label, nested, repeat, widget } from '#ui';
import { bagStock } from '../bagStock';

const skin = defineSkin(
  'hero/CostSlotsSkin',
  { layout: 'row', gap: 8 },
  repeat('cost', 3, (name) =>
    nested(
      name,
      { layout: 'column', minWidth: 150, gap: 2, align: 'center' },
      widget('item', ItemSlot, { scale: 0.8 }),
      label('txtLabel', { style: 'small' }),
    ),
  ),
);

/** Up to three costs, each shown as an item with "owned/needed" below it. */
export class CostSlots extends Widget.of(skin) {
  show(costs: readonly Amount[]): void {
    for (const [index, group] of this.parts.cost.entries()) {
      const cost = costs[index];
      // Unused columns are hidden: with two costs, the third has no entry. A fourth cost would not
      // be shown.
      group.visible = cost !== undefined;
      if (!cost) continue;
      const owned = bagStock(cost.base_id);
      // Owning exactly the needed amount is enough: 5 of 5 is green, 4 of 5 is red.
      const color = owned < cost.num ? '#ce4848' : '#448822';
      group.parts.item.showKind(cost.base_id);
      group.parts.txtLabel.markup = `<font color='${color}'>${convertNumber(owned, 1)}</font>/${convertNumber(cost.num, 1)}`;
    }
  }
}
