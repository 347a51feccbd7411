import { discardChildren, getTimeFormat, VRdBase } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import type { SlotItem } from '#items/tips/SlotItem';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { playEffect } from '#render/playEffect';
import { defineSkin, group, image, label, picture, redDot, tag, widget } from '#ui';
import { DayEffect } from './chests';
import type { ClaimState } from './claimState';

export interface Day {
  /** The text above the reward, such as "第3天". */
  caption: string;
  /** Until this server time, the cell shows a countdown instead of the caption. */
  opensAt?: number;
  /** The text below the reward. */
  note?: string;
  /** The text of a flag on the reward. */
  flag?: string;
  reward: SlotItem | undefined;
  state: ClaimState;
  /** The id of an effect that loops over the reward; 0 for none. */
  effectId?: number;
  /** Called on a tap, instead of showing the reward's tips. */
  tap?(): void;
}

const skin = defineSkin(
  'kit/DayCell',
  { layout: 'column', width: 126, padding: [8, 0, 14], gap: 2, align: 'center', touchChildren: false },
  picture('ui_card_plain', {
    fill: true,
    when: { claimable: { source: 'ui_card_lit' }, claimed: { source: 'ui_card_dim' } },
  }),
  label('dayLab', { style: 'strong', fontSize: 20 }),
  group(
    { size: 90 },
    widget('slot', () => new ItemSlot(true), { scale: 0.9 }),
    group('effects', { x: 45, y: 45 }),
    group('flagGroup', { left: -12, top: 0 }, tag('flagLab', '')),
  ),
  label('noteLab', { style: 'accent', fontSize: 18, maxLines: 1 }),
  image('', 'ui_selection', { fill: -4, only: ['selected'] }),
  redDot('', { right: 0, top: 0, visible: undefined, only: ['claimable'] }),
);

/**
 * A day in a grid of daily rewards, as in `scrollList('days', DayCell, { columns: 5, gap: 8 })`. The list's
 * `selectedIndex` puts a frame around it.
 */
export class DayCell extends VRdBase.of(skin)<Day> {
  protected override dataChanged({ caption, opensAt, note = '', flag = '', reward, state, effectId, tap }: Day): void {
    const { dayLab, slot, effects, flagGroup, flagLab, noteLab } = this.parts;
    this.currentState = state;
    this.countdown(dayLab, opensAt ?? 0, { format: getTimeFormat, over: caption });
    noteLab.text = note;
    noteLab.visible = note !== '';
    flagLab.text = flag;
    flagGroup.visible = flag !== '';
    slot.updateData(reward);
    slot.setGetStatus(state === 'claimed');
    discardChildren(effects);
    if (effectId && state !== 'claimed') playEffect(effects, effectId, { loop: true });
    if (state === 'claimable') playEffect(effects, DayEffect.claimable, { loop: true });
    this.addVTapLit(this, tap ?? (() => reward && BackpackCtrl.gInst().showItemTips(reward)));
  }
}
