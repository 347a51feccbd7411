/*
 * Draws one buff slot in one of three looks, chosen, empty or locked, and passes taps on to the
 * controller. It keeps no state of its own, so a changed slot has to come in as new data.
 */
import { gLang, VRdBase } from '#framework';
import { defineSkin, roundButton, widget } from '#ui';
import { ActBsText, ESel, yearBeastIcon } from '../ActBsConst';
import { ActBsCtrl } from '../ActBsCtrl';
import type { BuffSlot } from '../yearBeastRules';
import { RtSkill } from './RtSkill';

const skin = defineSkin(
  'actboss/ActBsSkRdSk',
  { width: 104, height: 124 },
  widget('skill', RtSkill, { top: 12 }),
  roundButton('cancelBtn', 'close', { right: -4, top: -4, scale: 0.6 }),
);

/** One of the year beast's buff slots. */
export class ActBsSkRd extends VRdBase.of(skin)<BuffSlot> {
  protected override dataChanged(slot: BuffSlot): void {
    const { skill, cancelBtn } = this.parts;
    const { id, config, isUnlocked } = slot;
    const ctrl = ActBsCtrl.gInst();
    const icon = yearBeastIcon(config.buff_icon);
    // The order of the tests matters: an `id` of 0 stands for both empty and locked, and only
    // `isUnlocked` tells these two apart.
    if (id) skill.show({ icon, name: config.skill_name, level: `Lv.${config.buff_lev}` });
    else if (isUnlocked) skill.show({ icon, name: '未选择', state: 'empty' });
    else skill.show({ icon, name: gLang(ActBsText.unlocksAt, config.unlock_lev), state: 'locked' });
    cancelBtn.visible = id !== 0;
    this.tap(cancelBtn, () => ctrl.send19202(ESel.del, id));
    this.addVTapLit(skill, () => {
      // The lock is only drawn in the locked look, so the shake goes unseen on other slots.
      skill.sLAction();
      ctrl.opBf(slot);
    });
  }
}
