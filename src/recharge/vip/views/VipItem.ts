/*
 * Draws one task card of the VIP window and passes the player's taps on. Each new task goes
 * through `dataChanged`, which derives the look of the card from the task's status: a claim
 * button, a go button or a stamp. `action` reads that choice back from the visibility of the
 * parts.
 */
import { VRdBase } from '#framework';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { ETaskState } from '#tasks/AcvConst';
import { AcvCtrl } from '#tasks/AcvCtrl';
import { button, defineSkin, group, image, label, redDot, row, widget } from '#ui';
import { VipCtrl } from '../VipCtrl';
import type { VipTask } from '../vipRules';

const skin = defineSkin(
  'vip/VipItemSkin',
  { layout: 'column', width: 332, padding: [12, 20, 16], gap: 4, align: 'center' },
  image('ground', 'ui_card_plain', { fill: true }),
  label('titleLab', { style: 'strong' }),
  row(
    { width: '100%', justify: 'between' },
    widget('slot', ItemSlot, { scale: 0.8 }),
    group(
      { width: 160, height: 72 },
      button('getBtn', '领取', { tone: 'primary', size: 'small', center: true }),
      button('goBtn', '前往', { size: 'small', center: true }),
      image('completeImg', 'ui_stamp_done', { center: true, scale: 0.8 }),
      redDot('redImg', { right: 8, top: 0 }),
    ),
  ),
);

export class VipItem extends VRdBase.of(skin)<VipTask> {
  /** The part that is visible now: one of the two buttons, or the stamp. */
  get action() {
    const { getBtn, goBtn, completeImg } = this.parts;
    return [getBtn, goBtn].find(({ visible }) => visible) ?? completeImg;
  }

  protected override dataChanged({ task_id, type, name, progress, client_value, status, award }: VipTask): void {
    const { ground, titleLab, slot, getBtn, goBtn, completeImg, redImg } = this.parts;
    // `finish` means done but not yet claimed, and `gain` means claimed. A task at 12/12 with
    // `finish` gets the lit card, the claim button and the red dot.
    const isDue = status === ETaskState.finish;
    titleLab.text = `${name}(${progress}/${client_value})`;
    ground.source = isDue ? 'ui_card_lit' : 'ui_card_plain';
    slot.updateData(award[0]);
    getBtn.visible = redImg.visible = isDue;
    completeImg.visible = status === ETaskState.gain;
    // Covers every status other than `finish` and `gain`, so the three parts, which share one
    // centre, don't overlap.
    goBtn.visible = !isDue && !completeImg.visible;
    this.tap(getBtn, () => VipCtrl.gInst().send12403(task_id));
    this.tap(goBtn, () => AcvCtrl.gInst().jumpToFunc(type));
  }
}
