/*
 * Shows the unit price and the running total for one stack, and sells the chosen number.
 * `BAGSELL_EVT` supplies the stack; the price and its currency come from the item's configuration,
 * and the total follows the count bar.
 */
import { ViewUiBase } from '#framework';
import type { BagStack } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { itemIconPath } from '#items/catalogue';
import { itemConfigs } from '#items/tables';
import { cancelOr, defineSkin, dialog, image, label, panel, row, text, widget } from '#ui';
import { NamedItem } from './NamedItem';
import { countBar, setRange } from './pieces';

/**
 * `Name` is a literal type, so the parts get exact names: 'price' yields `price` and `priceIcon`.
 */
const figure = <Name extends string>(caption: string, name: Name) =>
  row(
    { width: 280, height: 40, gap: 8 },
    text(caption, { width: 112 }),
    image(`${name}Icon` as const, '', { size: 36 }),
    label(name, { style: 'accent' }),
  );

const skin = defineSkin(
  'backpack/BagSGUiSkin',
  dialog(
    { title: '出售' },
    widget('item', NamedItem),
    panel({ tone: 'well', width: '100%', align: 'center' }, figure('出售单价', 'price'), figure('出售总价', 'total')),
    countBar(),
    cancelOr('出售'),
  ),
);

/** Asks how many items of a stack to sell. */
export class BagSGUi extends ViewUiBase.of(skin) {
  private readonly ctrl = BackpackCtrl.gInst();

  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: [this.parts.closeBtn, this.parts.cancelBtn] });
    this.aDEvtLit(this.ctrl, 'BAGSELL_EVT', this.showSellGoods);
  }

  private showSellGoods({ id, base_id, quantity }: BagStack): void {
    const { item, price, priceIcon, total, totalIcon, countBar, okBtn } = this.parts;
    // An item without a sell price falls back to 0 for both values, so the dialog still opens and
    // shows a price of 0.
    const { base_id: moneyId = 0, num: unitPrice = 0 } = itemConfigs.row(base_id)?.sell_prize[0] ?? {};
    const money = itemConfigs.row(moneyId);
    item.show(base_id);
    for (const icon of [priceIcon, totalIcon]) this.loadVIcon(money && itemIconPath(money), icon);
    price.text = String(unitPrice);
    // Set before the range, so that the callback is in place when the bar gets its count. At a
    // unit price of 30, a count of 4 gives 120.
    countBar.setBackFun((count) => {
      total.text = String(count * unitPrice);
    });
    setRange(countBar, quantity);
    // The sale request takes a list of stacks; this dialog puts in one entry, with the count as it
    // stands at the tap.
    this.closingTap(okBtn, () => this.ctrl.sale.sendSellGoods([{ id, quantity: countBar.getCurNumber() }]));
  }
}
