/*
 * Shows what the advanced pass costs and brings, and starts the purchase. The caller creates the
 * popup and then fills it with `show()`, which takes texts and rewards from the offer, but the
 * price and the gold from the product table. The purchase itself is left to the `buy` callback.
 */
import { BASE_ID_GOLD, ViewUiBase } from '#framework';
import { chargeProducts } from '#framework/global/tables';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { GoodsRndr } from '#items/widgets/GoodsRndr';
import { button, defineSkin, dialog, group, heading, image, label, panel, roundButton, scrollList } from '#ui';
import type { PassOffer } from './Pass';

/**
 * The type parameter keeps the literal name, so that `parts.instant` and `parts.later` are typed.
 */
const goods = <Name extends string>(name: Name) =>
  scrollList(name, GoodsRndr, { direction: 'horizontal', maxWidth: 592, height: 112 });

const skin = defineSkin(
  'achieve/ZLAdvUiSk',
  dialog(
    { title: '进阶战令', width: 680, gap: 12 },
    group(
      { width: 592, height: 220 },
      image('banner', '', { fill: true }),
      roundButton('helpBtn', 'help', { right: 4, bottom: 4 }),
    ),
    panel({ tone: 'dark', width: '100%' }, label('descLab', { style: 'light', width: '100%', align: 'center' })),
    heading('', '购买立得'),
    goods('instant'),
    heading('', '进阶奖励'),
    goods('later'),
    button('buyBtn', '', { tone: 'primary', size: 'large' }),
  ),
);

/** The popup that sells the advanced pass, for passes of any kind. */
export class ZLAdvUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
  }

  show({ productId, banner, desc, rules, instant, later }: PassOffer, buy: () => void): void {
    const { parts } = this;
    // An unknown product gives no price and 0 gold, so the buy button is hidden and no gold is
    // listed. With 300 gold and two instant rewards, the list has three entries, gold first.
    const { price, gold = 0 } = chargeProducts.row(productId) ?? {};
    parts.banner.source = banner;
    parts.descLab.markup = desc;
    // The payment itself brings the gold, so `instant` doesn't list it.
    parts.instant.items = [...(gold > 0 ? [{ base_id: BASE_ID_GOLD, num: gold }] : []), ...instant];
    parts.later.items = later;
    parts.helpBtn.visible = rules !== undefined;
    parts.buyBtn.label = `￥${price ?? 0}`;
    parts.buyBtn.visible = price !== undefined;
    this.tap(parts.helpBtn, () => TipsCtrl.gInst().showStringTips({ str: rules ?? '' }));
    this.closingTap(parts.buyBtn, buy);
  }
}
