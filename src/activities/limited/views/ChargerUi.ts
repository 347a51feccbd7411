/*
 * Shows the page of the horse draw: two stalls with the featured horses, above what `LotteryPage`
 * provides for a draw. The page asks the draws' controller for its record, and `showRecord` then
 * fills the stalls and passes prices, terms and boxes on to the base class. `featured` supplies
 * both the stalls and the pool of prizes, so the figures and the odds name the same horses.
 */
import { openPlace, Widget } from '#framework';
import { HorseFigure } from '#heroes/horse/views/HorseFigure';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { nameStyle } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { ECjType } from '#recharge/RechargeConst';
import { EShowType } from '#shop/recruit/RecruitConst';
import { defineSkin, label, nested, repeat, row, strip, widget } from '#ui';
import { type DrawRow, poolOf } from '../../kinds/drawRows';
import type { DrawRecords } from '../DrawsCtrl';
import { artOf, HORSE_DRAW_EFFECT } from '../LimitedConst';
import { horseDraws } from '../tables';
import { goldTerms, LotteryPage } from './LotteryPage';

/**
 * Each stall is 284 wide, so the figure at x 142 stands in its middle.
 */
const skin = defineSkin(
  'desenoActivity/RechargerSkin',
  row(
    { left: 8, bottom: 8, gap: 0 },
    repeat('stall', 2, (name) =>
      nested(
        name,
        { width: 284, height: 290, solid: true },
        widget('figure', HorseFigure, { x: 142, y: 244, scale: 0.82 }),
        strip({ centerX: 0, bottom: 0 }, label('nameLab')),
      ),
    ),
  ),
);

/** The two featured horses. */
class Paddock extends Widget.of(skin) {
  show(horses: readonly number[]): void {
    for (const [index, stall] of this.parts.stall.entries()) {
      // A missing horse or an unknown item falls back to id 0, which hides the stall. Horses
      // beyond the number of stalls aren't shown.
      const { base_id = 0, name = '', color = 0 } = itemConfigs.row(horses[index] ?? 0) ?? {};
      stall.visible = base_id > 0;
      stall.parts.figure.show(base_id);
      stall.parts.nameLab.style = nameStyle(color);
      stall.parts.nameLab.text = name;
      this.addVTapLit(stall, () => BackpackCtrl.gInst().showItemTips(base_id));
    }
  }
}

const featured = ({ up_list }: DrawRecords['horse']) => up_list.map(({ up_item_bid }) => up_item_bid);

/** The page of the horse draw. */
export class ChargerUi extends LotteryPage<'horse'> {
  private readonly paddock = this.addShowcase(new Paddock());

  constructor() {
    super('horse', horseDraws, '相马');
    this.addLink('spBtn', artOf('link_shop'), '战马商店', () => openPlace('horseShop'));
  }

  protected ask(): void {
    this.ctrl.ask('horse');
  }

  protected poolOf(record: DrawRecords['horse'], row: DrawRow) {
    return poolOf(row, featured(record));
  }

  protected showRecord(record: DrawRecords['horse'], row: DrawRow): void {
    this.paddock.show(featured(record));
    // The record is spread first, so the fields written after it win over any of the same name.
    this.show({
      ...record,
      ...goldTerms(record.remain_draw_num, row),
      prices: row,
      send: this.send,
      showType: EShowType.charger,
      cap: ECjType.jzmz,
      timeCaption: '下批UP战马刷新：',
      boxes: { ...record, caption: '次数', claim: (stage) => this.ctrl.claimBox('horse', stage) },
    });
  }

  protected override showResult(): void {
    this.celebrate({ effect: HORSE_DRAW_EFFECT, blockMs: 1600, revealMs: 1500 });
  }
}
