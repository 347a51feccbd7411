/*
 * Draws one material with the amount chosen of it, and turns taps into calls on the `feed` object
 * that comes with the row. The row keeps no count of its own, so the numbers change only when it
 * gets new data.
 */
import { VRdBase } from '#framework';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { defineSkin, group, label, roundButton, widget } from '#ui';
import type { JadeMaterialRow } from '../JadeFeed';

const skin = defineSkin(
  'hero/HYsQhItSk',
  { width: 116, height: 140 },
  group(
    'addArea',
    { left: 8, top: 10, size: 100, solid: true },
    widget('item', () => new ItemSlot(true), { isShowNum: false, touchable: false }),
  ),
  label('countLabel', { centerX: 0, top: 112, style: 'newfontStyle15' }),
  roundButton('minusBtn', 'minus', { right: -8, top: -6, scale: 0.75 }),
);

/** A material that can be fed to a jade. A tap chooses one more unit. */
export class HYsQhItRen extends VRdBase.of(skin)<JadeMaterialRow> {
  protected override dataChanged({ item, sNum, feed }: JadeMaterialRow): void {
    const { parts } = this;
    parts.item.updateData(item);
    parts.item.setSelect(sNum > 0);
    // With 3 of 20 units chosen the label reads 3/20. With none chosen it reads 20, and the minus
    // button is hidden.
    parts.countLabel.text = sNum > 0 ? `${sNum}/${item.quantity}` : String(item.quantity);
    parts.minusBtn.visible = sNum > 0;
    this.tap(parts.addArea, () => feed.add(item));
    this.tap(parts.minusBtn, () => feed.remove(item));
  }
}
