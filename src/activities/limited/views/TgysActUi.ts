/*
 * Runs the jade draw, with the featured jades laid out in a ring. The edition row supplies the
 * jades, and the record supplies the player's wishes, which mark slots in the ring and shape the
 * pool for the odds. The wish link opens a separate view. Draws, box claims and redrawing go
 * through the controller that `LotteryPage` holds.
 */
import { Widget } from '#framework';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { ECjType } from '#recharge/RechargeConst';
import { EShowType } from '#shop/recruit/RecruitConst';
import { defineSkin, group, markRed, picture, repeat, widget } from '#ui';
import type { DrawRecords } from '../DrawsCtrl';
import { artOf } from '../LimitedConst';
import { type JadeDrawRow, jadeDraws, jadePool } from '../tables';
import { goldTerms, LotteryPage } from './LotteryPage';

const RING = { places: 8, radiusX: 196, radiusY: 164 };

const skin = defineSkin(
  'desenoActivity/tgys/TgysActSkin',
  group(
    { size: 0, centerX: -16, centerY: 24 },
    picture(artOf('jade_disc'), { size: 260, center: true }),
    repeat('jade', RING.places, (name, index) => {
      // Spreads the slots evenly over an ellipse. Index 0 has angle 0 and lands at centerX 0 and
      // centerY -164. Index 2 has a quarter turn and lands at 196 and about 0, and index 4 is
      // opposite the first, at about 0 and 164.
      const angle = (2 * Math.PI * index) / RING.places;
      const centerX = Math.sin(angle) * RING.radiusX;
      const centerY = -Math.cos(angle) * RING.radiusY;
      return widget(name, ItemSlot, { scale: 0.8, centerX, centerY });
    }),
  ),
);

/** Shows the red jades in a ring around a large disc. Those that the player has wished for have a frame. */
class JadeRing extends Widget.of(skin) {
  show(jades: readonly number[], wishes: readonly number[]): void {
    for (const [index, baseId] of jades.entries()) {
      // There are eight places, so a ninth jade would find no slot and be skipped.
      this.parts.jade[index]?.showKind(baseId);
      // Set for unwished jades as well, so that the frame goes away when a wish is withdrawn.
      this.parts.jade[index]?.setSelect(wishes.includes(baseId));
    }
  }
}

/**
 * Reduces the wish entries to their ids, the form that both the ring and `jadePool` take.
 */
const wishesOf = ({ wish_list }: DrawRecords['jade']) => wish_list.map(({ base_id }) => base_id);

/** The page of the jade draw. */
export class TgysActUi extends LotteryPage<'jade', JadeDrawRow> {
  private readonly ring = this.addShowcase(new JadeRing());
  private readonly wishBtn = this.addLink('wishBtn', artOf('link_wish'), '心愿玉石', () =>
    this.ctrl.showView('tgysActWishUi'),
  );

  constructor() {
    super('jade', jadeDraws, '雕琢');
  }

  protected ask(): void {
    this.ctrl.ask('jade');
  }

  protected poolOf(record: DrawRecords['jade'], row: JadeDrawRow) {
    // The wishes are part of the pool, so the preview has to be worked out from the current record
    // and not from the row alone.
    return jadePool(row, wishesOf(record));
  }

  protected showRecord(record: DrawRecords['jade'], row: JadeDrawRow): void {
    // The ring is filled from `ups` in table order, so a jade keeps its place when the wishes
    // change.
    this.ring.show(row.ups, wishesOf(record));
    markRed(this.wishBtn, record.first_red_status === 0);
    this.show({
      ...record,
      ...goldTerms(record.remain_draw_num, row),
      prices: row,
      send: this.send,
      showType: EShowType.jadeDraw,
      cap: ECjType.tgys,
      boxes: { ...record, caption: '次数', claim: (stage) => this.ctrl.claimBox('jade', stage) },
    });
  }
}
