import { Widget } from '#framework';
import { getAssetsImgByLabel } from '#framework/global/currencyIcons';
import { notePrice } from '#framework/util/newPrice';
import type { SlotItem } from '#items/tips/SlotItem';
import { button, defineSkin, image, label, redDot, type TagTone } from '#ui';

/** A pack for sale, for `PaidPackRow` and `PaidOffer`. All texts are markup. */
export interface PaidPack {
  /** Needed on pages that list sold-out packs last. */
  id?: number;
  name?: string;
  /** A line below the name. */
  note?: string;
  /** The text of a flag. It usually says what the contents are worth, such as "价值：300元". */
  flag?: string;
  /** The colour of the flag, red by default. */
  flagTone?: TagTone;
  /** The text above the button, such as "剩余：2". */
  limit?: string;
  /** The source of a picture at the left of the row. */
  picture?: string;
  contents: readonly SlotItem[];
  /** The caption of the button, such as "6元", or a price in gold. */
  price: string | { gold: number };
  /** If the pack can't be bought, the caption of the grey button, such as "已售完". */
  closed?: string | false;
  isRed?: boolean;
  buy(): void;
}

export const SOLD_OUT = '已售完';

const skin = defineSkin(
  'kit/PriceButton',
  { layout: 'column', gap: 2, align: 'center' },
  label('limitLab', { style: 'small' }),
  button('buyBtn', '', { tone: 'primary', width: '100%', minWidth: 0, padding: [0, 0, 4] }),
  image('goldImg', getAssetsImgByLabel('gold'), { size: 36, left: 20, bottom: 20, touchable: false }),
  redDot('redImg', { top: undefined, bottom: 48 }),
);

/** The button that buys a pack, with the purchase limit above it. */
export class PriceButton extends Widget.of(skin) {
  show({ price, closed, limit = '', isRed = false, buy }: Omit<PaidPack, 'contents'>): void {
    const { limitLab, buyBtn, goldImg, redImg } = this.parts;
    limitLab.markup = limit;
    limitLab.visible = limit !== '';
    // The spaces leave room for the gold icon.
    const caption = typeof price === 'string' ? price : `      ${price.gold}`;
    buyBtn.label = closed || caption;
    buyBtn.enabled = !closed;
    // A caption such as "6元" is a price, but "免费领取" costs nothing.
    buyBtn.isFinal = typeof price !== 'string' || Number.parseFloat(price) > 0;
    goldImg.visible = !closed && typeof price !== 'string';
    redImg.visible = isRed;
    notePrice(buyBtn, typeof price === 'string' ? 0 : 1);
    this.tap(buyBtn, buy);
  }
}
