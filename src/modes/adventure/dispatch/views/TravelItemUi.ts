/*
 * Draws one event as a card that is offered, running or ended, and keeps its countdown current.
 * `dataChanged` fills the parts that stay fixed and starts a one-second timer. `drawTime` then
 * derives the state from the finish time and the server clock, and stops the timer once nothing is
 * left to count. Taps go to `TravelCtrl.clickEvent`, whatever the state.
 */
import { getTimeFormat, VRdBase } from '#framework';
import { BASE_ID_GOLD, BASE_ID_TRAVEL } from '#items/PropsConst';
import { ItemCost } from '#items/widgets/ItemCost';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { NetMgr } from '#net/NetMgr';
import { playEffect } from '#render/playEffect';
import { bar, button, card, column, defineSkin, group, image, label, row, text, widget } from '#ui';
import { Effect } from '../../paintings';
import { getCostByTime } from '../dispatchRules';
import { TravelCtrl, type TravelEvent } from '../TravelCtrl';

/**
 * The `only` lists name the states that `drawTime` sets, so a state must be renamed in both
 * places.
 */
const skin = defineSkin(
  'travel/TravelItemSkin',
  card(
    { height: 128, padding: [8, 20, 12, 80] },
    image('rareImg', { left: 18, top: 2 }),
    widget('item', ItemSlot),
    column(
      { width: '100%', gap: 12, align: 'start' },
      label('titleLab', { style: 'strong', fontSize: 28 }),
      row({ gap: 4, only: ['offered'] }, text('消耗：'), widget('cost', ItemCost, { mode: 'need' })),
      row({ gap: 8, only: ['running'] }, text('剩余时间', { style: 'small' }), bar('timeProgress', { width: 184 })),
      text('已平安归来', { style: 'good', only: ['ended'] }),
    ),
    column(
      'excuteGroup',
      { width: 148, gap: 0, solid: true, touchChildren: false },
      button('excuteBtn', '派遣', { size: 'small', width: 144, only: ['offered'] }),
      column({ gap: 0, only: ['running'] }, widget('price', ItemCost, { mode: 'need' })),
      button('speedBtn', '加速', { size: 'small', width: 144, tone: 'danger', only: ['running'] }),
      button('completeBtn', '领取', { size: 'small', width: 144, tone: 'primary', only: ['ended'] }),
    ),
    group('effectGroup', { center: true, size: 0 }),
  ),
);

/** The card of one event. */
export class TravelItemUi extends VRdBase.of(skin)<TravelEvent> {
  /**
   * Stops the current timer; undefined until the card first receives an event.
   */
  private stopTicking: (() => void) | undefined;

  playDispatched(): void {
    playEffect(this.parts.effectGroup, Effect.dispatched);
  }

  protected override dataChanged(event: TravelEvent): void {
    const { rareImg, item, titleLab, cost, excuteGroup } = this.parts;
    rareImg.source = `yl_pic_pinzhi${event.rarity.rare_id}`;
    item.updateData(event.reward);
    titleLab.text = event.name;
    cost.show({ base_id: BASE_ID_TRAVEL, num: event.cost });
    this.tap(excuteGroup, () => TravelCtrl.gInst().clickEvent(event));
    // Without this, the timer of the previous event would go on drawing over the new one.
    this.stopTicking?.();
    this.stopTicking = this.every(1000, () => this.drawTime(event));
    // Draws at once instead of a second later. It must follow the assignment, so that a card with
    // nothing to count can stop the timer just started.
    this.drawTime(event);
  }

  private drawTime({ finish_time, rarity }: TravelEvent): void {
    const { excuteGroup, timeProgress, price } = this.parts;
    const left = finish_time - NetMgr.gInst().getTime();
    const whole = 60 * rarity.time;
    if (finish_time === 0) this.currentState = 'offered';
    else this.currentState = left > 0 ? 'running' : 'ended';
    // When the player collects an event, a running event may move up beneath the finger. A second tap must not speed up
    // that event.
    excuteGroup.isFinal = this.currentState === 'running';
    // An offered event has a finish time of 0, so `left` is negative and its timer stops here too.
    if (left <= 0) {
      this.stopTicking?.();
      return;
    }
    timeProgress.labelFunction = () => getTimeFormat(left);
    // For a journey of 60 minutes with 900 seconds left, the bar stands at 2700 of 3600.
    timeProgress.setProgress(whole - left, whole);
    // The price is looked up on each tick, so it follows the table as the remaining time shrinks.
    price.show({ base_id: BASE_ID_GOLD, num: getCostByTime(left) });
  }
}
