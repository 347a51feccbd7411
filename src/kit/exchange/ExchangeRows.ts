import { VRdBase } from '#framework';
import { pointsOf } from '#items/points';
import { RewardRow } from '#items/widgets/RewardRow';
import { GoodsCell } from '#shop/views/GoodsCell';
import { button, card, column, defineSkin, label, markRed, picture, row, scroller, widget } from '#ui';
import { leftOf, tightest } from './exchangeRules';
import { type ExchangeGoods, isSoldOut, offerExchange } from './offers';

const LEFT_WORDS = { daily: '今日剩余：', personal: '剩余：', server: '全服剩余：' };

/**
 * The small text of a good: why it is locked, otherwise its `note`, otherwise its limit. The limit says how many are
 * left. In a cell, a personal limit says how many the player has bought instead.
 */
function noteOf({ limits = [], locked, note }: ExchangeGoods, isCell: boolean): string {
  const limit = tightest(limits);
  if (locked || note !== undefined || !limit) return locked || note || '';
  return isCell && limit.kind === 'personal'
    ? `限购：${limit.used}/${limit.max}`
    : LEFT_WORDS[limit.kind] + leftOf(limit);
}

/** A good with one price and one item, in a list with three columns. */
export class ExchangeCell extends GoodsCell<ExchangeGoods> {
  protected override dataChanged(goods: ExchangeGoods): void {
    const [thing] = goods.gives;
    const [cost] = goods.costs;
    if (!thing) return;
    this.draw({
      ...thing,
      moneyIcon: cost ? pointsOf(cost).icon : '',
      price: cost?.num ?? 0,
      discount: goods.isBargain ? '超值' : 0,
      isSoldOut: isSoldOut(goods),
      isLocked: Boolean(goods.locked),
      note: noteOf(goods, true),
    });
    this.parts.red.visible = goods.isRed ?? false;
  }

  protected override clickBuyBtn(goods: ExchangeGoods): void {
    offerExchange(goods);
  }
}

const rowSkin = defineSkin(
  'kit/ExchangeRowSkin',
  card(
    { width: '100%' },
    column(
      { width: '100%', align: 'start', gap: 6 },
      label('titleLabel', { style: 'strong' }),
      scroller(
        { direction: 'horizontal', width: '100%', height: 84 },
        row({ gap: 12 }, widget('costs', RewardRow), picture('ui_arrow', { size: 36 }), widget('gives', RewardRow)),
      ),
    ),
    column(
      { width: 160, gap: 4 },
      label('noteLabel', { style: 'small' }),
      button('exchangeBtn', '', { tone: 'primary', minWidth: 144 }),
    ),
  ),
);

/** A good with several costs or items. It takes a whole row of the list. */
export class ExchangeRow extends VRdBase.of(rowSkin)<ExchangeGoods> {
  protected override dataChanged(goods: ExchangeGoods): void {
    const { titleLabel, costs, gives, noteLabel, exchangeBtn } = this.parts;
    titleLabel.text = goods.title ?? '';
    costs.show(goods.costs.flatMap((cost) => ('base_id' in cost ? { ...cost, is_show_one: true } : [])));
    gives.show(goods.gives.map((thing) => ({ ...thing, is_show_one: true })));
    noteLabel.markup = noteOf(goods, false);
    exchangeBtn.label = isSoldOut(goods) ? '已售罄' : '兑换';
    exchangeBtn.enabled = !goods.locked && !isSoldOut(goods);
    markRed(exchangeBtn, goods.isRed ?? false);
    this.tap(exchangeBtn, () => offerExchange(goods));
  }
}
