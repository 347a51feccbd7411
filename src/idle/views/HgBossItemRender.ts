/*
 * Draws the row for one boss award as `ahead`, `claimable` or `claimed`. `dataChanged` derives
 * that state from two flags, and the `only` lists in the skin then show the matching button or
 * stamp. A claim goes to the controller and changes nothing here; the row turns to `claimed` when
 * it is drawn again with `isGain` set.
 */
import { ViewMgr, VRdBase } from '#framework';
import { RewardRow } from '#items/widgets/RewardRow';
import { button, card, column, defineSkin, group, label, picture, redDot, row, widget } from '#ui';
import type { BossAwardEntry } from '../HangupConst';
import { HangupCtrl } from '../HangupCtrl';

const skin = defineSkin(
  'hangup/HgBossItemSkin',
  card(
    { height: 156 },
    picture('ui_card_lit', { fill: true, only: ['claimable'] }),
    column(
      { width: '100%', align: 'start', gap: 6 },
      row(label('stageTitle', { style: 'strong' }), label('stageContent', { style: 'note' })),
      widget('items', RewardRow),
    ),
    group(
      { only: ['claimable'] },
      button('gainBtn', '领取', { tone: 'primary', size: 'small' }),
      redDot('', { visible: true }),
    ),
    button('goBtn', '前往', { size: 'small', only: ['ahead'] }),
    picture('sys_icon_yzylq', { only: ['claimed'] }),
  ),
);

/** The award for one boss. */
export class HgBossItemRender extends VRdBase.of(skin)<BossAwardEntry> {
  protected override dataChanged({ stageId, stageName, stageContent, itemData, isPass, isGain }: BossAwardEntry): void {
    const { parts } = this;
    parts.stageTitle.text = `通关 ${stageName}`;
    parts.stageContent.text = stageContent;
    parts.items.show(itemData);
    const unclaimed = isPass ? 'claimable' : 'ahead';
    // `isGain` outranks `isPass`: a boss that is passed and not yet claimed gives `claimable`, and
    // once claimed gives `claimed`.
    this.currentState = isGain ? 'claimed' : unclaimed;
    // The handler is set anew for each entry, because it holds that entry's `stageId`.
    this.tap(parts.gainBtn, () => HangupCtrl.gInst().awards.reqGetStageAwards(stageId));
    this.tap(parts.goBtn, () => ViewMgr.gInst().closeView('hgBossUi'));
  }
}
