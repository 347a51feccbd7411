import { VRdBase } from '#framework';
import type { SilkSaleRow } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { unitPrice } from '#items/catalogue';
import { STYLE_COLOR_LIST2 } from '#items/PropsConst';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { writeName } from '#items/widgets/writeName';
import { card, checkBox, column, defineSkin, label, widget } from '#ui';
import { StrategyPrice } from './StrategyPrice';

const skin = defineSkin(
  'backpack/BagSSilkItSk',
  card(
    widget('slot', ItemSlot, { scale: 0.84 }),
    column(
      { width: '100%', gap: 4, align: 'start' },
      label('nameLabel', { fontSize: 26 }),
      widget('price', StrategyPrice),
    ),
    checkBox('cbox'),
  ),
);

/** A silk bag in the sale's list, with a box to tick. */
export class BagSSilkIt extends VRdBase.of(skin)<SilkSaleRow> {
  constructor() {
    super();
    this.parts.cbox.on('change', this.clkChkBx, this);
  }

  protected override dataChanged({ base_id, select }: SilkSaleRow): void {
    const { slot, nameLabel, price, cbox } = this.parts;
    slot.showKind(base_id);
    writeName(nameLabel, base_id, STYLE_COLOR_LIST2);
    price.show(unitPrice(base_id));
    cbox.selected = select;
  }

  private clkChkBx(): void {
    // Store the tick in the item, because the list reuses this row for other items when it scrolls.
    this.data.select = this.parts.cbox.selected;
    BackpackCtrl.gInst().sale.sChange(this.data.data, this.data.select);
  }
}
