/*
 * Shows how far the player's count of draws has come along the stages of a draw. `show` takes the
 * draw's record, writes the count and turns each stage into a milestone of the bar.
 */
import { ViewUiBase } from '#framework';
import { MilestoneBar } from '#kit/claim/MilestoneBar';
import { BoxStatus } from '#kit/draw/drawRules';
import { defineSkin, dialog, label, widget } from '#ui';
import type { DrawRecord } from '../EventDraws';

const skin = defineSkin(
  'swingGift/SwingGiftHeroRecruitAwardSkin',
  dialog(
    { title: '阶段奖励' },
    label('recruitLab', { style: 'strong' }),
    widget('stageProgress', MilestoneBar, { width: '100%', showsItems: true }),
  ),
);

/** Lists the rewards for certain numbers of hero draws. The player claims them on the draw's page, not here. */
export class StageAwardUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
  }

  show({ cur_stage, stage_list }: DrawRecord): void {
    this.parts.recruitLab.text = `当前已招募次数 : ${cur_stage}`;
    this.parts.stageProgress.show(
      cur_stage,
      stage_list.map(({ stage, status, items }) => ({
        need: stage,
        rewards: items,
        // Claiming is left empty because this bar is only for reading. The state below fits that:
        // a stage that is reached but unclaimed counts as 'doing', just like one that is still far
        // off.
        claim() {},
        state: status === BoxStatus.claimed ? 'claimed' : 'doing',
      })),
    );
  }
}
