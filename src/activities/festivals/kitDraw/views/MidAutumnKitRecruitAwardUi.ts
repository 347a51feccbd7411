/*
 * Shows how many draws the player has made and which stage rewards that number has earned. A claim
 * goes to `KitDrawCtrl`, which merges the accepted reply into its state and raises SCMD_19055, and
 * that redraws the bar.
 */
import { ViewUiBase } from '#framework';
import { claimState } from '#kit/claim/claimState';
import { MilestoneBar } from '#kit/claim/MilestoneBar';
import { defineSkin, dialog, label, text, widget } from '#ui';
import { KitDrawCtrl } from '../KitDrawCtrl';

const skin = defineSkin(
  'midAutumnActivity/KitAwardSkin',
  dialog(
    { title: '次数奖励' },
    text('限定开启期间达到指定开启次数可获得对应奖励'),
    widget('stageBar', MilestoneBar, { width: '100%', showsItems: true }),
    label('countLab', { style: 'accent' }),
  ),
);

/** Lists the rewards for certain numbers of kit draws. */
export class MidAutumnKitRecruitAwardUi extends ViewUiBase.of(skin) {
  private readonly ctrl = KitDrawCtrl.gInst();

  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
    this.aDEvtLit(this.ctrl, 'SCMD_19055', this.draw);
    // The event reports only later changes, so the state already kept has to be drawn here.
    this.draw();
  }

  private draw(): void {
    // Until a state has arrived, the dialog shows a count of 0 and no stages.
    const { cur_stage = 0, stage_list = [] } = this.ctrl.scmd19055Data ?? {};
    this.parts.countLab.text = `当前已开启次数 : ${cur_stage}`;
    this.parts.stageBar.show(
      cur_stage,
      stage_list.map(({ stage, status, items }) => ({
        need: stage,
        rewards: items,
        state: claimState(status),
        claim: () => this.ctrl.send19057(stage),
      })),
    );
  }
}
