import { Widget } from '#framework';
import { bar, defineSkin, widget } from '#ui';
import { compoundOf } from '../catalogue';
import type { SlotItem } from '../tips/SlotItem';
import { ItemSlot } from './ItemSlot';

const skin = defineSkin(
  'backpack/ItemBarSkin',
  { width: 100, height: 130 },
  widget('goodsItem', ItemSlot, { isShowNum: false }),
  bar('progress', { tone: 'green', y: 104, width: 100, height: 26 }),
);

/**
 * A fragment, with a progress bar below: how many pieces the player has, and how many it takes to make a hero, an
 * artifact or a horse. The slot is `parts.goodsItem`.
 */
export class ItemBarSlot extends Widget.of(skin) {
  updateData(item: SlotItem | null | undefined): void {
    const { goodsItem, progress } = this.parts;
    const needed = item && compoundOf(item.base_id)?.num;
    goodsItem.updateData(item);
    progress.visible = Boolean(needed);
    if (needed) progress.setProgress(item.quantity ?? 0, needed);
  }
}
