import { GlobalCtrl, setComponentGray, VRdBase } from '#framework';
import { STYLE_COLOR_LIST2 } from '#items/PropsConst';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { writeName } from '#items/widgets/writeName';
import { defineSkin, group, image, label, picture, redDot, row, tag, widget } from '#ui';
import { priceText } from '../goodsRules';

const skin = defineSkin(
  'shop/ShopItemSkin',
  { layout: 'column', width: 216, padding: [10, 0, 14], gap: 2 },
  picture('ui_card_plain', { fill: true }),
  label('nameLab', { maxLines: 1 }),
  widget('item', ItemSlot),
  label('butCountLab', { style: 'small', fontSize: 18, height: 26 }),
  row(
    'buyGroup',
    { width: 180, height: 64, padding: [0, 8, 4], gap: 4, justify: 'center', solid: true },
    picture('ui_button_primary', { fill: true }),
    image('moneyImg', { size: 36 }),
    label('priceLabel', { style: 'buttonDark', fontSize: 24 }),
    redDot('red'),
  ),
  group('groupDiscount', { left: 2, top: 42, touchable: false }, tag('discountLabel', '')),
  group('useMark', { right: 2, top: 42, visible: false, touchable: false }, tag('', '上阵', { tone: 'green' })),
  image('yigoumai', 'sys_icon_yzyygm2', { centerX: 0, top: 44, touchable: false }),
);

export interface GoodsLook {
  base_id: number;
  num: number;
  moneyIcon: string;
  price: number;
  /** The text of the flag on the good; 0 for no flag. A number is the price in tenths of the usual one. */
  discount: number | string;
  isSoldOut: boolean;
  isLocked?: boolean;
  /** Markup for the line above the price. Without a note, the cell is lower by the height of that line. */
  note?: string;
}

/** The icon for a kind of money, which its label identifies. */
export const labelIcon = (money: string) => GlobalCtrl.gInst().getAssetsImgByLabel(money);

/** A good in a list of three columns. All shops share its look; subclasses say what a tap on the price does. */
export abstract class GoodsCell<Goods> extends VRdBase.of(skin)<Goods> {
  constructor() {
    super();
    this.tap(this.parts.buyGroup, () => this.clickBuyBtn(this.data));
  }

  protected abstract clickBuyBtn(goods: Goods): void;

  protected draw({ base_id, num, moneyIcon, price, discount, isSoldOut, isLocked, note }: GoodsLook): void {
    const { parts } = this;
    writeName(parts.nameLab, base_id, STYLE_COLOR_LIST2);
    parts.item.showKind(base_id, num);
    parts.butCountLab.visible = note !== undefined;
    parts.butCountLab.markup = note ?? '';
    parts.moneyImg.source = moneyIcon;
    parts.priceLabel.text = priceText(price);
    parts.groupDiscount.visible = discount !== 0;
    parts.discountLabel.text = typeof discount === 'number' ? `${discount}折` : discount;
    parts.yigoumai.visible = isSoldOut;
    parts.item.alpha = isSoldOut ? 0.5 : 1;
    setComponentGray(parts.buyGroup, !isSoldOut && !isLocked);
  }
}
