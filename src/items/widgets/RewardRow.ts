import { assign } from '#engine/assign';
import { discard, Widget } from '#framework';
import { defineSkin } from '#ui';
import type { SlotItem } from '../tips/SlotItem';
import { ItemSlot } from './ItemSlot';

interface Reward extends SlotItem {
  is_show_double?: boolean;
  /** 1 marks the reward of a first pass. */
  is_special_goods?: number;
}

const skin = defineSkin('compentex/RewardRow', { layout: 'row', gap: 12 });

/** A few rewards side by side. Put it in a horizontal scroller when they may be many. */
export class RewardRow extends Widget.of(skin) {
  /** Of each slot, which is 100 square at 1. */
  slotScale = 0.8;
  readonly slots: ItemSlot[] = [];

  /** Takes a table's reward entries, a notice's list or reward values. */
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
