/*
 * Sells a merchant's goods in three steps: a shelf of goods, a dialog that asks for confirmation,
 * and a callback that sends the purchase. The callback travels inside each ware, so the cells and
 * the dialog need not know whether the goods come from a merchant or from the treasury. The
 * treasury reuses the merchant's window and fills itself from an event.
 */
import { convertActivityTime, ViewMgr, ViewUiBase } from '#framework';
import { pointsOf } from '#items/points';
import { ItemCost } from '#items/widgets/ItemCost';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { writeName } from '#items/widgets/writeName';
import { GoodsCell } from '#shop/views/GoodsCell';
import { button, defineSkin, dialog, emptyNote, group, label, picture, row, scrollList, text, widget } from '#ui';
import { type AdvGoods, tombBanner } from '../AdvConst';
import { AdvCtrl } from '../AdvCtrl';

type Buy = (aid: number) => unknown;
type Ware = AdvGoods & { buy: Buy };

/** An item that a merchant sells. */
class AdvShopRndr extends GoodsCell<Ware> {
  protected override dataChanged({ gain_item, gain_num, loss_item, loss_num, discount, is_sell }: Ware): void {
    const moneyIcon = pointsOf({ base_id: loss_item }).icon;
    this.draw({ base_id: gain_item, num: gain_num, moneyIcon, price: loss_num, discount, isSoldOut: is_sell === 1 });
  }

  protected override clickBuyBtn(ware: Ware): void {
    // A sold ware stays on the shelf, so the tap has to be stopped here, before the dialog can
    // offer it again.
    if (ware.is_sell) ViewMgr.gInst().showTips('商品已出售');
    else ViewMgr.gInst().showView('adventureShopBuyUi')?.show(ware);
  }
}

const skin = defineSkin(
  'tomb/AdvShopUiSk',
  dialog(
    { title: '神秘商贩', width: 712, padding: [76, 28, 44] },
    picture(tombBanner('merchant'), { width: 552, height: 200 }),
    label('noteLab', '未买下的货物会存入皇陵宝库', { style: 'note' }),
    group(
      'shelf',
      { width: 656, height: 230, scale: 0.94 },
      scrollList('goods', AdvShopRndr, { fill: true, columns: 3, gap: 4 }),
      emptyNote('empty', '遇到商贩后，货物会存放在这里'),
    ),
  ),
);

/** The goods of a merchant. */
export class AdvMyShopUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, goods } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    this.aDEvtLit(AdvCtrl.gInst().shops, 'sold', (aid) => {
      // Marks the sold ware in a copy and leaves the old object alone. The spread also carries
      // `buy` over. The order stays as it is, so a ware does not jump away under the player's
      // finger.
      goods.items = goods.items.map((ware) => (ware.aid === aid ? { ...ware, is_sell: 1 } : ware));
    });
  }

  show(goods: readonly AdvGoods[], buy: Buy): void {
    // A cell receives nothing but its ware, so the callback is attached to each one here.
    this.parts.goods.items = goods.map((each) => ({ ...each, buy }));
    this.parts.empty.visible = goods.length === 0;
  }
}

/** The treasury. The goods of every merchant whom the player has met stay on sale there until the tomb is reset. */
export class AdvShopUi extends AdvMyShopUi {
  constructor() {
    // The parent's constructor also subscribes to `sold`, so the treasury marks its sold goods
    // without code of its own.
    super();
    const { titleLabel, shelf, noteLab } = this.parts;
    const ctrl = AdvCtrl.gInst();
    titleLabel.text = '皇陵宝库';
    shelf.height = 560;
    this.aDEvtLit(ctrl.shops, 'EVT4', (goods) => {
      this.show(
        goods.toSorted((a, b) => a.is_sell - b.is_sell),
        (aid) => ctrl.shops.send11062(aid),
      );
      this.countdown(noteLab, ctrl.mainUiDt?.end_time ?? 0, {
        format: (left) => `货物将于${convertActivityTime(left)}后消失`,
        over: '',
      });
    });
  }
}

const buySkin = defineSkin(
  'tomb/AdvShopBuyUiSk',
  dialog(
    { title: '购买', width: 560 },
    widget('item', ItemSlot),
    label('nameLab'),
    row({ gap: 8 }, text('是否花费'), widget('cost', ItemCost, { mode: 'need' }), text('购买？')),
    row({ gap: 32 }, button('noBtn', '取消'), button('okBtn', '确定', { tone: 'primary' })),
  ),
);

/** Asks whether to buy an item from a merchant. */
export class AdvShopBuyUi extends ViewUiBase.of(buySkin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: [this.parts.closeBtn, this.parts.noBtn] });
  }

  show({ aid, gain_item, gain_num, loss_item, loss_num, buy }: Ware): void {
    const { item, nameLab, cost, okBtn } = this.parts;
    item.showKind(gain_item, gain_num);
    writeName(nameLab, gain_item);
    cost.show({ base_id: loss_item, num: loss_num });
    // Only the id goes back; the callback that came with the ware decides which request is sent.
    this.closingTap(okBtn, () => buy(aid));
  }
}
