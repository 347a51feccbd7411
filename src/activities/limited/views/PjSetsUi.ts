/*
 * Runs the draw in which the player picks the hero to aim for. The record holds that wish, and it
 * decides the figure in the middle, the pool behind the odds and the prize preview. Changing it
 * happens in a separate view, opened from a link or, while no hero is chosen, from a button in the
 * middle. When the controller reports a change, the base class calls `showRecord` and the page
 * follows the new wish.
 */
import { Widget } from '#framework';
import { heroBases } from '#heroes/roster/tables';
import { HeroFigure } from '#heroes/widgets/HeroFigure';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { ECjType } from '#recharge/RechargeConst';
import { EShowType } from '#shop/recruit/RecruitConst';
import { button, column, defineSkin, group, label, markRed, repeat, tiles, widget } from '#ui';
import type { DrawRow } from '../../kinds/drawRows';
import type { DrawRecords } from '../DrawsCtrl';
import { artOf } from '../LimitedConst';
import { pointHeroDraws, pointHeroPool } from '../tables';
import { goldTerms, LotteryPage } from './LotteryPage';

const SHOWN_PRIZES = 8;

const skin = defineSkin(
  'desenoActivity/PjSetsSkin',
  tiles(
    { columns: 2, gap: 6, left: 12, centerY: 16 },
    repeat('goods', SHOWN_PRIZES, (name) => widget(name, ItemSlot, { scale: 0.76 })),
  ),
  group({ size: 0, centerX: 24, bottom: 84 }, widget('figure', HeroFigure, { scale: 1.7 })),
  label('wishLab', { style: 'outlinedGold', centerX: 24, top: 64 }),
  column(
    'noWish',
    { centerX: 24, centerY: 16, gap: 16 },
    label('', '虚位以待', { style: 'banner' }),
    button('wishAddBtn', '选择心愿武将', { tone: 'primary' }),
  ),
);

/** Shows the wished hero, next to the best of the other prizes. */
class Terrace extends Widget.of(skin) {
  show(wish: number, { pool }: DrawRow): void {
    const { goods, figure, wishLab, noWish } = this.parts;
    // Only the first eight prizes of the pool have a slot. With a shorter pool, the remaining
    // slots are left as they are.
    for (const [index, { item_id, number }] of pool.slice(0, SHOWN_PRIZES).entries())
      goods[index]?.updateData({ base_id: item_id, num: number });
    // A wish of 0 means that no hero is chosen. The invitation to choose then takes the place of
    // the figure, so exactly one of the two is visible.
    noWish.visible = wish === 0;
    figure.visible = wish !== 0;
    wishLab.text = wish ? `心愿武将：${heroBases.row(wish)?.name}` : '';
    // Skipped without a wish, since there is no hero to look up for id 0.
    if (wish) figure.show({ base_id: wish });
  }
}

/** The page of the draw for a wished hero. */
export class PjSetsUi extends LotteryPage<'pointHero'> {
  private readonly terrace = this.addShowcase(new Terrace());
  private readonly wishBtn = this.addLink('wishBtn', artOf('link_wish'), '心愿武将', this.openWishes);

  constructor() {
    super('pointHero', pointHeroDraws, '点将');
    // The terrace is a field, so it exists only after `super` has returned, and its button can't
    // be wired up earlier.
    this.tap(this.terrace.parts.wishAddBtn, this.openWishes);
  }

  protected ask(): void {
    this.ctrl.ask('pointHero');
  }

  /**
   * The pool depends on the wish, so the preview and its odds match the hero that is chosen at the
   * moment.
   */
  protected poolOf({ wish_item_bid }: DrawRecords['pointHero'], row: DrawRow) {
    return pointHeroPool(row, wish_item_bid);
  }

  protected showRecord(record: DrawRecords['pointHero'], row: DrawRow): void {
    this.terrace.show(record.wish_item_bid, row);
    // A `first_red_status` of 0 puts the red mark on the wish link.
    markRed(this.wishBtn, record.first_red_status === 0);
    // The record is spread first, so the fields named after it win over any of the same name in
    // the record.
    this.show({
      ...record,
      ...goldTerms(record.remain_gold_draw_num, row),
      prices: row,
      send: this.send,
      showType: EShowType.pjSets,
      cap: ECjType.djt,
      timeCaption: '下批武将刷新：',
      pity: [`剩余<font color='#8BFF70'>${record.remain_stage}</font>次点将必出心愿武将`],
    });
  }

  private openWishes(): void {
    this.ctrl.showView('pjSetsWishUi');
  }
}
