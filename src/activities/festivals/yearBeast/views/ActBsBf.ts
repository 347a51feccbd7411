/*
 * Offers the buffs that fit one slot of the year beast and passes the player's choice on to the
 * controller. `show` turns the table rows of one group into list items, marks the one that the
 * controller's data holds for that slot, and does so again on each `EVT0`. A row does not change
 * its own mark: a tap only sends request 19202, and the button looks different after the next
 * draw.
 */
import { ViewMgr, ViewUiBase, VRdBase } from '#framework';
import { button, buttonSkin, card, column, defineSkin, dialog, image, label, list, row } from '#ui';
import { ESel, yearBeastIcon } from '../ActBsConst';
import { ActBsCtrl } from '../ActBsCtrl';
import type { BuffRow } from '../tables';
import { buffsOfGroup } from '../yearBeastRules';

const rowSkin = defineSkin(
  'actboss/ActBsBfRdSk',
  card(
    { gap: 12 },
    image('iconImg', { size: 80 }),
    column(
      { width: '100%', align: 'start', gap: 6 },
      row({ gap: 12 }, label('nameLab', { style: 'strong' }), label('scoreLab', { style: 'good' })),
      label('effectLab', { style: 'small', width: '100%' }),
    ),
    button('pickBtn', '', { size: 'small' }),
  ),
);

/** A row for one of the year beast's buffs. */
class ActBsBfRd extends VRdBase.of(rowSkin)<BuffRow & { isSel: boolean }> {
  protected override dataChanged({ id, skill_name, buff_lev, effect, score, buff_icon, isSel }: this['data']): void {
    const { iconImg, nameLab, scoreLab, effectLab, pickBtn } = this.parts;
    this.loadVIcon(yearBeastIcon(buff_icon), iconImg);
    nameLab.text = `${skill_name}Lv.${buff_lev}`;
    scoreLab.text = `积分+${score}`;
    effectLab.text = effect;
    pickBtn.setSkin(buttonSkin(isSel ? 'danger' : 'primary', 'small'));
    pickBtn.label = isSel ? '取消选择' : '确认选择';
    // The handler closes over this call's `id` and `isSel`, so it is set along with the data.
    // Choosing closes the dialog, while cancelling leaves it open for another choice.
    this.tap(pickBtn, () => {
      ActBsCtrl.gInst().send19202(isSel ? ESel.del : ESel.sel, id);
      if (!isSel) ViewMgr.gInst().closeView('actBsBf');
    });
  }
}

const skin = defineSkin(
  'actboss/ActBsBfSk',
  dialog({ title: '强化年兽' }, list('buffs', ActBsBfRd, { width: '100%', gap: 4 })),
);

/** Lets the player choose a buff for a slot. */
export class ActBsBf extends ViewUiBase.of(skin) {
  private readonly ctrl = ActBsCtrl.gInst();

  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
  }

  /**
   * `group` counts from 1 but `buff_list` from 0, so group 2 reads entry 1. Without data or an
   * entry, no row is marked.
   */
  show(group: number): void {
    const draw = () => {
      const chosen = this.ctrl.bsDt?.buff_list[group - 1]?.id;
      this.parts.buffs.items = buffsOfGroup(group).map((buff) => ({ ...buff, isSel: buff.id === chosen }));
    };
    this.aDEvtLit(this.ctrl, 'EVT0', draw);
    draw();
  }
}
