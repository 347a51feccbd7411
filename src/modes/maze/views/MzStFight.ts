/*
 * Shows who guards a cell and what a victory brings, then leads to the move or the fight. `show`
 * sets what follows from the event and the stage at once; the name, power and line-up are filled
 * in when the controller raises `EVT6`. The go button sends the operation `fight` in `choose`,
 * while the fight button calls `opBtle` in `act`.
 */
import { ViewUiBase } from '#framework';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { button, column, defineSkin, dialog, label, row, widget } from '#ui';
import { EEvtOp, EEvtTp, FIGHT_NAMES, type MzEvent } from '../MzConst';
import { MzCtrl, type Stage } from '../MzCtrl';
import { mazeEvents, typeOf } from '../tables';
import { FoeLineUp } from './FoeLineUp';

const skin = defineSkin(
  'maze/MzStFightSk',
  dialog(
    { gap: 10 },
    row(
      { gap: 16 },
      widget('head', () => new HeadSlot(true), { visible: false }),
      column({ align: 'start', gap: 6 }, label('nameLab', { style: 'strong' }), label('powerLab', { style: 'accent' })),
    ),
    widget('lineUp', FoeLineUp),
    label('warningLab', '宝藏守卫实力强劲，须一战而胜', { style: 'bad' }),
    button('goBtn', '前 往', { tone: 'primary' }),
    button('fightBtn', '战 斗', { tone: 'primary' }),
  ),
);

/** The details of a guard or leader, shown before the fight. */
export class MzStFight extends ViewUiBase.of(skin) {
  private readonly ctrl = MzCtrl.gInst();

  constructor() {
    super();
    const { window, closeBtn, goBtn, fightBtn } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    this.closingTap(goBtn, () => this.ctrl.sd20202(EEvtOp.fight));
    this.closingTap(fightBtn, () => this.ctrl.opBtle());
  }

  show(event: MzEvent, stage: Stage): void {
    const { titleLabel, head, nameLab, powerLab, lineUp, warningLab, goBtn, fightBtn } = this.parts;
    // An event type without a name leaves the title empty.
    titleLabel.text = FIGHT_NAMES[typeOf(event)] ?? '';
    warningLab.visible = typeOf(event) === EEvtTp.treasure;
    goBtn.visible = stage === 'choose';
    fightBtn.visible = stage === 'act';
    this.aDEvtLit(this.ctrl, 'EVT6', ({ role_name, role_fc, role_lev, role_looks, enemy_hero_list }) => {
      // The icon is the value of the first look, or undefined if the list is empty.
      head.updateData({ lev: role_lev, looks: role_looks, icon: role_looks[0]?.val });
      nameLab.text = role_name;
      powerLab.text = `战力：${role_fc}`;
      // The heroes come from the message, but the reward comes from the table row of the event
      // passed to `show`. Without such a row, the reward list is empty.
      lineUp.show(enemy_hero_list, mazeEvents.row(event.event_id)?.show_award ?? []);
    });
  }
}
