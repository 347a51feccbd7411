import { Widget } from '#framework';
import { notePrice } from '#framework/util/newPrice';
import type { Amount } from '#items/tables';
import { ItemCost } from '#items/widgets/ItemCost';
import { button, defineSkin, group, label, markRed, row, tag, widget } from '#ui';

const skin = defineSkin(
  'kit/DrawButtonSkin',
  { layout: 'column', width: 280, gap: 2 },
  row(
    { width: 200, height: 44, justify: 'center' },
    widget('cost', ItemCost, { mode: 'need' }),
    label('freeLabel', '本次免费', { style: 'lightGood' }),
    group('discount', { right: -36, top: -8 }, tag('discountLabel', '')),
  ),
  button('btn', '', { tone: 'primary', size: 'large', minWidth: 256 }),
  label('noteLabel', { style: 'lightGood', fontSize: 20, height: 28 }),
);

/** A button for one draw or for ten, with the price above it. */
export class DrawButton extends Widget.of(skin) {
  /**
   * Sets the caption and the price; without a cost, the draw is free. `share` is the part of the usual price that is
   * left after a discount.
   */
  show(caption: string, cost: Amount | undefined, share = 1): void {
    const { btn, freeLabel, discount, discountLabel } = this.parts;
    btn.label = caption;
    freeLabel.visible = !cost;
    markRed(btn, !cost);
    this.parts.cost.show(cost);
    notePrice(btn, cost?.num ?? 0);
    discount.visible = share < 1;
    discountLabel.text = `${Math.round(share * 100) / 10}折`;
  }
}
