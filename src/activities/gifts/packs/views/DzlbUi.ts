/*
 * Lists the custom gifts, each with its slots and a price button. Showing the page sends a
 * request, and the reply comes back through `CustomGifts` as `EVT38`, which fills the rows. The
 * same event follows a saved choice or a purchase, so the page redraws without asking again.
 */
import { timeLeftText, ViewUiBase, VRdBase } from '#framework';
import { chargeProducts } from '#framework/global/tables';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { pageBanner } from '#kit/hub/pageBanner';
import { PriceButton, SOLD_OUT } from '#kit/pack/paidPack';
import { SteadyRows } from '#kit/pack/SteadyRows';
import { card, column, defineSkin, label, list, scrollList, widget } from '#ui';
import { bannerOf } from '../../SwingGiftConst';
import { SwingGiftCtrl } from '../../SwingGiftCtrl';
import { type CustomGift, chosenIn, isFreeToTake, isOnSale } from '../CustomGifts';
import { GridSlot } from './GridSlot';

/**
 * A product that is missing from the table counts as 0 yuan, so it sorts before the dearer gifts.
 */
const priceOf = ({ charge_id }: CustomGift) => chargeProducts.row(charge_id)?.price ?? 0;

const rowSkin = defineSkin(
  'swingGift/DzlbItemSkin',
  { layout: 'column' },
  card(
    { gap: 12 },
    column(
      { width: '100%', gap: 6, align: 'start' },
      label('nameLab', { style: 'strong' }),
      list('slots', GridSlot, { direction: 'horizontal', gap: 8 }),
    ),
    widget('price', PriceButton, { width: 168 }),
  ),
);

class DzlbItem extends VRdBase.of(rowSkin)<CustomGift> {
  protected override dataChanged(gift: CustomGift): void {
    const { custom } = SwingGiftCtrl.gInst();
    const { nameLab, slots, price } = this.parts;
    nameLab.text = gift.name;
    // The fixed items come first and have no `open`, so a tap shows their tips. The slots to
    // choose can be opened only while the gift is on sale.
    slots.items = [
      ...gift.fix_list.map((item) => ({ item })),
      ...gift.gird_list.map(({ index, select_id, option_list }) => ({
        item: chosenIn(option_list, select_id),
        open: isOnSale(gift) ? () => custom.showDzlbSelUi(index, gift) : undefined,
      })),
    ];
    price.show({
      price: `${priceOf(gift)}元`,
      limit: `限购：${gift.buy_times}/${gift.limit}`,
      closed: !isOnSale(gift) && SOLD_OUT,
      isRed: isFreeToTake(gift),
      buy: () => custom.buy(gift),
    });
  }
}

const skin = defineSkin(
  'swingGift/DzlbSkin',
  { layout: 'column', gap: 8 },
  pageBanner(),
  scrollList('gifts', DzlbItem, { width: '100%', height: '100%', gap: 8 }),
);

/** The page of the custom gifts. */
export class DzlbUi extends ViewUiBase.of(skin) {
  /**
   * Rows are recognised by `charge_id`, because every update brings new gift objects.
   */
  private readonly rows = new SteadyRows<CustomGift>(this, ({ charge_id }) => charge_id);

  constructor(private readonly activityId: number) {
    super();
    const { banner, timeGroup, timeLab, tipsBtn, gifts } = this.parts;
    banner.source = bannerOf(activityId);
    this.aDEvtLit(SwingGiftCtrl.gInst(), 'EVT38', ({ gift_list, end_time, tips }) => {
      // Gifts on sale come first, and the price decides within each group. With prices of 30, 68
      // and 128, a sold out gift of 30 ends up behind the one of 128.
      const rows = gift_list.toSorted((a, b) => Number(isOnSale(b)) - Number(isOnSale(a)) || priceOf(a) - priceOf(b));
      this.rows.show(rows, (placed) => {
        gifts.items = placed;
      });
      timeGroup.visible = tipsBtn.visible = true;
      this.countdown(timeLab, end_time, { format: timeLeftText });
      this.tap(tipsBtn, () => TipsCtrl.gInst().showStringTips({ str: tips }));
    });
  }

  override onHide(): void {
    // A gift that sells out keeps its row while the page is open, so that nothing moves under the
    // player's finger. Here the rows may take their new order.
    this.rows.arrange();
  }

  override onShow(): void {
    SwingGiftCtrl.gInst().custom.send19401(this.activityId);
  }
}
