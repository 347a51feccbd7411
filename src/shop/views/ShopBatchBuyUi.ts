/*
 * Asks how many pieces of an offer to buy and shows what they cost. show fills the dialog from an
 * Offer and sets up the stepper, whose change event makes updatePrice recompute the total.
 * Confirming passes the stepper's current number to the offer's buy function. Prices come from
 * costsOf, which takes a number of pieces and returns the cost of all of them together.
 */
import { ComNumberBarUi, ViewUiBase, VRdBase } from '#framework';
import { STYLE_COLOR_LIST2 } from '#items/PropsConst';
import { type Cost, pointsOf } from '#items/points';
import { RewardRow } from '#items/widgets/RewardRow';
import { writeName } from '#items/widgets/writeName';
import { cancelOr, card, column, defineSkin, dialog, image, label, list, row, text, widget } from '#ui';
import type { Offer } from '../askQuantity';

const priceSkin = defineSkin('kit/PriceSkin', { layout: 'row', gap: 4 }, image('icon', { size: 38 }), label('numLab'));

/**
 * A price. With `isTotal`, the colour says whether the player can pay it. With `isLowest`, it is only the price of the
 * first piece, and some further pieces cost more.
 */
class Price extends VRdBase.of(priceSkin)<{ cost: Cost; isTotal?: boolean; isLowest?: boolean }> {
  protected override dataChanged({ cost, isTotal, isLowest }: this['data']): void {
    const { icon, owned } = pointsOf(cost);
    this.parts.icon.source = icon;
    this.parts.numLab.text = `${cost.num}${isLowest ? '起' : ''}`;
    // Owning exactly the price counts as enough. Unit prices skip this line and keep the label's
    // default style.
    if (isTotal) this.parts.numLab.style = owned >= cost.num ? 'newfontStyle34' : 'newfontStyle30';
  }
}

const prices = <Name extends string>(name: Name, caption: string) =>
  row({ gap: 4 }, text(caption), list(name, Price, { direction: 'horizontal', gap: 12 }));

const skin = defineSkin(
  'shop/ShopBatchBuySkin',
  dialog(
    { title: '购买' },
    card(
      widget('item', RewardRow),
      column({ width: '100%', gap: 8, align: 'start' }, label('nameLab'), prices('unitList', '单价：')),
      label('limitLab', { style: 'accent' }),
    ),
    label('countLab'),
    widget('stepper', () => new ComNumberBarUi()),
    prices('totalList', '总价：'),
    cancelOr('购买'),
  ),
);

/** The dialog in which all shops ask how many to buy. Open it with `askQuantity`. */
export class ShopBatchBuyUi extends ViewUiBase.of(skin) {
  private offer: Offer | undefined;

  constructor() {
    super();
    const { window, closeBtn, cancelBtn, okBtn, stepper } = this.parts;
    this.popup({ tween: window, close: [closeBtn, cancelBtn] });
    stepper.on('COMMON_NUMBER_BAR_CHANGE', this.updatePrice, this);
    this.closingTap(okBtn, () => this.offer?.buy(stepper.getCurNumber()));
  }

  show(offer: Offer): void {
    const { item, nameLab, limitLab, unitList, stepper } = this.parts;
    const { gives, most, left, costsOf } = offer;
    // The offer is stored before the stepper changes, because updatePrice reads it and lists no
    // totals while it is undefined.
    this.offer = offer;
    item.slotScale = gives.length > 1 ? 0.6 : 1;
    item.show(gives);
    nameLab.visible = gives.length === 1;
    writeName(nameLab, gives[0]?.base_id ?? 0, STYLE_COLOR_LIST2);
    limitLab.text = left === undefined ? '' : `限购${left}个`;
    // Even if most is 0, the stepper and the price comparison work with at least one piece.
    const highest = Math.max(1, most);
    const dearest = costsOf(highest);
    // Costs are matched by index, so costsOf must return the same kinds of money in the same order
    // for each count. If one piece costs 10 and five cost 70, 70 > 10 * 5 marks the unit price as
    // the lowest; with a total of 50 it stays unmarked.
    unitList.items = costsOf(1).map((cost, index) => ({
      cost,
      isLowest: (dearest[index]?.num ?? 0) > cost.num * highest,
    }));
    stepper.setMaxNum(highest);
    stepper.setCurNum(1);
  }

  /**
   * Only this method writes the count and the totals, so they follow the stepper's event and not
   * show directly.
   */
  private updatePrice(): void {
    const { stepper, countLab, totalList } = this.parts;
    const purchases = stepper.getCurNumber();
    countLab.markup = `购买数量：<font color=#448822>${purchases}</font>`;
    totalList.items = this.offer?.costsOf(purchases).map((cost) => ({ cost, isTotal: true })) ?? [];
  }
}
