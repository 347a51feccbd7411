import { ComNumberBarUi, GlobalCtrl, ViewUiBase } from '#framework';
import { moneyByLabel } from '#items/money';
import { STYLE_COLOR_LIST2 } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import { itemConfigs } from '#items/tables';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { writeName } from '#items/widgets/writeName';
import { button, card, column, defineSkin, dialog, image, label, row, text, widget } from '#ui';
import { limitsOf, nextTier, purchasesLeft, type RefreshGoods, type ShopGoods, totalCost } from '../goodsRules';
import { ShopCtrl } from '../ShopCtrl';

const skin = defineSkin(
  'shop/ShopBatchBuySkin',
  dialog(
    { title: '购买' },
    card(
      widget('item', () => new ItemSlot(true)),
      column(
        { width: '100%', gap: 8, align: 'start' },
        label('nameLab'),
        row({ gap: 4 }, text('单价：'), image('unitImg', { size: 36 }), label('unitLab')),
      ),
      label('limitLab', { style: 'accent' }),
    ),
    label('countLab'),
    widget('stepper', () => new ComNumberBarUi()),
    row({ gap: 4 }, text('总价：'), image('totalImg', { size: 40 }), label('totalLab')),
    row({ gap: 40 }, button('cancelBtn', '取消'), button('okBtn', '购买', { tone: 'primary' })),
  ),
);

/** What the window needs of either kind of goods. */
interface Offer {
  /** The label of the money. */
  money: string;
  most: number;
  isLimited: boolean;
  priceOf(purchases: number): number;
  buy(purchases: number): void;
}

function offerOf(goods: ShopGoods | RefreshGoods): Offer {
  const ctrl = ShopCtrl.gInst();
  if ('pos' in goods) {
    const buy = () => ctrl.send12111(goods.type, goods.pos);
    return { money: goods.lable, most: 1, isLimited: false, priceOf: () => goods.price, buy };
  }
  return {
    money: nextTier(goods)?.loss[0]?.label ?? '',
    most: purchasesLeft(goods),
    isLimited: limitsOf(goods).length > 0,
    priceOf: (purchases) => totalCost(goods, purchases)[0]?.num ?? 0,
    buy: (purchases) => ctrl.send12101(goods.shop_type, goods.id, purchases),
  };
}

/** The quantity-buy window. */
export class ShopBatchBuyUi extends ViewUiBase.of(skin) {
  private offer: Offer | undefined;

  constructor() {
    super();
    const { window, closeBtn, cancelBtn, okBtn, stepper } = this.parts;
    this.popup({ tween: window, close: [closeBtn, cancelBtn] });
    stepper.on('COMMON_NUMBER_BAR_CHANGE', this.updatePrice, this);
    this.aDEvtLit(ShopCtrl.gInst(), 'SHOP_BUS_EVT', this.showGoods);
    this.closingTap(okBtn, () => this.offer?.buy(stepper.getCurNumber()));
  }

  private showGoods(goods: ShopGoods | RefreshGoods): void {
    const { parts } = this;
    const config = itemConfigs.row(goods.base_id);
    this.offer = config && offerOf(goods);
    if (!config || !this.offer) return;
    const { money, most, isLimited, priceOf } = this.offer;
    parts.item.showKind(goods.base_id, goods.num);
    writeName(parts.nameLab, goods.base_id, STYLE_COLOR_LIST2);
    parts.limitLab.text = isLimited ? `限购${most}个` : '';
    parts.unitImg.source = parts.totalImg.source = GlobalCtrl.gInst().getAssetsImgByLabel(money);
    parts.unitLab.text = String(priceOf(1));
    parts.stepper.setMaxNum(Math.max(1, most));
    parts.stepper.setCurNum(1);
  }

  private updatePrice(): void {
    if (!this.offer) return;
    const { stepper, countLab, totalLab } = this.parts;
    const purchases = stepper.getCurNumber();
    const total = this.offer.priceOf(purchases);
    const owned = PropsCtrl.gInst().getOwned(moneyByLabel(this.offer.money)?.base_id ?? 0);
    countLab.markup = `购买数量：<font color=#448822>${purchases}</font>`;
    totalLab.text = String(total);
    totalLab.style = owned >= total ? 'newfontStyle34' : 'newfontStyle30';
  }
}
