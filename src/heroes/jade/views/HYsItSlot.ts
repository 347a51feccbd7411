/*
 * Draws a slot from one JadeSlotData record and decides what a tap on it does. `isOp` and `itemDt`
 * together pick the state: a lock with the level that opens the slot, the slot's name picture, or
 * the jade.
 */
import { Widget } from '#framework';
import { YsItemSlot } from '#items/widgets/YsItemSlot';
import { defineSkin, group, image, label, redDot, widget } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { TipsCtrl } from '../../tips/TipsCtrl';
import type { JadeSlotData } from '../HeroJade';

/** The picture with each slot's name, by position. */
const NAME_ART = ['', 'sm', 'gs', 'zs', 'js', 'ql', 'bh', 'zq', 'xw'];

const skin = defineSkin(
  'hero/HYsItSlotSk',
  { size: 100 },
  group(
    'itemGp',
    { size: 100, solid: true, touchChildren: false },
    widget('item', () => new YsItemSlot(true)),
    image('lock', 'ui_lock', { centerX: 0, centerY: -8 }),
    image('namePic', { center: true }),
    label('txt', { centerX: 0, bottom: 4, style: 'outlinedSmall' }),
    redDot('red', { right: 2, top: 2 }),
  ),
);

/** One jade slot: closed, empty or filled. */
export class HYsItSlot extends Widget.of(skin) {
  updateData({ pos, isOp, opLv, itemDt, red }: JadeSlotData): void {
    const { parts } = this;
    parts.item.updateData(itemDt);
    parts.lock.visible = !isOp;
    parts.txt.text = isOp ? '' : `${opLv}级解锁`;
    // The position indexes NAME_ART directly, so an open slot at position 5 without a jade shows
    // `wj_art_ysql`.
    parts.namePic.source = isOp && !itemDt ? `wj_art_ys${NAME_ART[pos]}` : '';
    parts.red.visible = red;
    // The handler is set on each update, so it captures the data just drawn. A filled slot passes
    // its jade as both arguments of the tips call.
    this.tap(parts.itemGp, () => {
      if (!isOp) return;
      if (itemDt) TipsCtrl.gInst().sYsTips(itemDt, itemDt);
      else HeroCtrl.gInst().jade.opGhYs(pos);
    });
  }
}
