import { Widget } from '#framework';
import { getAssetsImgByLabel } from '#framework/global/currencyIcons';
import { notePrice } from '#framework/util/newPrice';
import type { SlotItem } from '#items/tips/SlotItem';
import { button, defineSkin, image, label, redDot, type TagTone } from '#ui';

/** Something that is sold in one piece, as the row and the single offer show it. Texts are markup. */
export interface PaidPack {
  /** For pages on which the sold-out packs come last. */
  id?: number;
  name?: string;
  /** A line under the name. */
  note?: string;
  /** What the pack is worth, as a rule: "价值：300元". */
  flag?: string;
  /** Red when absent. */
  flagTone?: TagTone;
  /** Over the button: "剩余：2". */
  limit?: string;
  /** The source of a picture before it all. */
  picture?: string;
  contents: readonly SlotItem[];
  /** The button's caption ("6元"), or a price in gold. */
  price: string | { gold: number };
  /** The caption of the grey button while it cannot be bought: "已售完". */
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

/** A pack's button, with its limit over it. */
export class PriceButton extends Widget.of(skin) {
  show({ price, closed, limit = '', isRed = false, buy }: Omit<PaidPack, 'contents'>): void {
    const { limitLab, buyBtn, goldImg, redImg } = this.parts;
    limitLab.markup = limit;
    limitLab.visible = limit !== '';
    // The blanks leave room for the ingot.
    buyBtn.label = closed || (typeof price === 'string' ? price : `      ${price.gold}`);
    buyBtn.enabled = !closed;
    // "6元" costs something, and "免费领取" nothing.
    buyBtn.isFinal = typeof price !== 'string' || Number.parseFloat(price) > 0;
    goldImg.visible = !closed && typeof price !== 'string';
    redImg.visible = isRed;
    notePrice(buyBtn, typeof price === 'string' ? 0 : 1);
    this.tap(buyBtn, buy);
  }
}
