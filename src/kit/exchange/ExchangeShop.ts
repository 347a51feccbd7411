import { timeLeftText, Widget } from '#framework';
import type { Points } from '#items/points';
import { MoneyBar } from '#items/widgets/MoneyBar';
import { defineSkin, emptyNote, group, label, row, scrollList, spacer, widget } from '#ui';
import { ExchangeCell, ExchangeRow } from './ExchangeRows';
import type { ExchangeGoods } from './offers';

const skin = defineSkin(
  'kit/ExchangeShopSkin',
  { layout: 'column', gap: 8 },
  row(
    { width: '100%', padding: [0, 8] },
    label('timeLab', { style: 'accent' }),
    spacer(),
    widget('moneyBar', MoneyBar),
  ),
  group(
    { width: '100%', height: '100%' },
    scrollList('goodsList', ExchangeCell, { width: 656, top: 0, bottom: 0, centerX: 0, columns: 3, gap: 4 }),
    scrollList('rowList', ExchangeRow, { fill: true, gap: 8 }),
    emptyNote('empty', '暂无可兑换的物品'),
  ),
);

export interface Stall {
  goods: readonly ExchangeGoods[];
  /** The balance to show: the base id of a money or an item, or the shop's own points. */
  money?: number | Points;
  /** The server time at which the shop closes. */
  end_time?: number;
  /** Gives each good a whole row. Use it if goods have several costs or several items. */
  isWide?: boolean;
}

/**
 * A list of goods to exchange, with the player's balance and the remaining time above it. It needs 656 pixels of
 * parchment.
 */
export class ExchangeShop extends Widget.of(skin) {
  show({ goods, money, end_time, isWide = false }: Stall): void {
    const { timeLab, moneyBar, goodsList, rowList, empty } = this.parts;
    if (end_time !== undefined) this.countdown(timeLab, end_time, { format: timeLeftText });
    moneyBar.visible = money !== undefined;
    if (money !== undefined) moneyBar.show(money);
    for (const list of [goodsList, rowList]) {
      const isUsed = (list === rowList) === isWide;
      list.items = isUsed ? goods : [];
      if (list.scroller) list.scroller.visible = isUsed;
    }
    empty.visible = goods.length === 0;
  }
}
