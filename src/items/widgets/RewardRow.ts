import { assign } from '#engine/assign';
import { discard, Widget } from '#framework';
import { defineSkin } from '#ui';
import type { SlotItem } from '../tips/SlotItem';
import { ItemSlot } from './ItemSlot';

interface Reward extends SlotItem {
  is_show_double?: boolean;
  /** 1 if this reward is for passing a stage for the first time. */
  is_special_goods?: number;
}

const skin = defineSkin('compentex/RewardRow', { layout: 'row', gap: 12 });

/** Shows a few rewards side by side. If there may be many, put the row in a horizontal scroller. */
export class RewardRow extends Widget.of(skin) {
  /** The scale of the slots. At 1, a slot is 100 pixels square. */
  slotScale = 0.8;
  readonly slots: ItemSlot[] = [];

  /** Shows rewards from a table, a reward notice or `getRewardVo`. */
  show(rewards: readonly Reward[]): void {
    for (const spare of this.slots.splice(rewards.length)) discard(spare);
    const { slotScale: scale } = this;
    for (const [index, reward] of rewards.entries()) {
      const slot = this.slots[index] ?? this.addChild(new ItemSlot());
      this.slots[index] = assign(slot, {
        name: `item${index + 1}`,
        layoutScale: scale,
        scaleX: scale,
        scaleY: scale,
      });
      slot.updateData(reward);
      slot.setFlag('doubleGroup', Boolean(reward.is_show_double));
      slot.setFlag('firstPassGroup', reward.is_special_goods === 1);
    }
  }
}
