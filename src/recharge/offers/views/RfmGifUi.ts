/*
 * Pages through the offers that EVT2 delivers, one at a time. A new list replaces the old one
 * whole, but select then returns to the offer that was on the screen, so an arrival does not
 * change what the buy button buys.
 */
import { assign } from '#engine/assign';
import { Image } from '#ui';
import { RechargeCtrl } from '../../RechargeCtrl';
import type { ListedOffer } from '../SongliGifCtrl';
import { contentsOf, OfferUi } from './OfferUi';

const DOT = { width: 24, height: 24 };

/** The popup with the list of offers. Each page shows one. */
export class RfmGifUi extends OfferUi {
  private offers: readonly ListedOffer[] = [];
  private index = 0;

  constructor() {
    super('专属礼包', 'listed');
    this.tap(this.parts.leftBtn, () => this.select(this.index - 1));
    this.tap(this.parts.rightBtn, () => this.select(this.index + 1));
    this.aDEvtLit(this.ctrl, 'EVT2', (offers) => {
      const shown = this.offers[this.index]?.charge_id;
      this.offers = offers;
      // With B shown from [A, B], a new list [C, A, B] selects index 2. If B is gone, findIndex
      // gives -1 and the first offer is shown.
      this.select(
        Math.max(
          0,
          offers.findIndex(({ charge_id }) => charge_id === shown),
        ),
      );
    });
  }

  private select(index: number): void {
    const offer = this.offers[index];
    // An empty list or an index past either end leaves the page as it was.
    if (!offer) return;
    this.index = index;
    const { leftBtn, rightBtn, dots, figureLab } = this.parts;
    for (const part of [leftBtn, rightBtn, dots]) part.visible = this.offers.length > 1;
    leftBtn.enabled = index > 0;
    rightBtn.enabled = index < this.offers.length - 1;
    dots.removeChildren();
    for (const each of this.offers) dots.addChild(assign(new Image(`sys_icon_star${Number(each === offer)}`), DOT));
    const { charge_id, price, origin_price, value, desc, expire, item_list } = offer;
    figureLab.text = `${value}%+`;
    const buy = () => RechargeCtrl.gInst().rechargeMoney(charge_id);
    this.showOffer(
      { name: desc, flag: `价值：${origin_price}元`, contents: contentsOf(item_list), price: `${price}元`, buy },
      expire,
    );
  }
}
