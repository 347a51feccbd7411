/*
 * Shows a price beside the icon of the strategy currency.
 */
import { Widget } from '#framework';
import { itemIconPath } from '#items/catalogue';
import { BASE_ID_STRATEGY } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { costLine, defineSkin } from '#ui';

const skin = defineSkin('backpack/StrategyPriceSkin', costLine('line'));

/** The price for which silk bags are sold. */
export class StrategyPrice extends Widget.of(skin) {
  constructor() {
    super();
    const money = itemConfigs.row(BASE_ID_STRATEGY);
    // The currency is the same for every price, so the icon is loaded once here and show changes
    // only the number.
    this.loadVIcon(money && itemIconPath(money), this.parts.line.parts.icon);
  }

  show(price: number): void {
    this.parts.line.show({ need: price });
  }
}
