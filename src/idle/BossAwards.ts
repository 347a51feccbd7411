import { GlobalCtrl, gLang, ViewMgr } from '#framework';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { getAllBossAwards, nextGoalRow, stagesToNextAward, toGoal } from './campaignRules';
import { EHgRedType, type StageBaseInfo, type StageGoal } from './HangupConst';
import type { HangupCtrl } from './HangupCtrl';
import { bossAwards } from './tables';

/** The awards for winning certain stages, and the next stage goal on the idle screen. */
export class BossAwards {
  private claimed = new Set<number>();
  private claimable = new Set<number>();

  constructor(private readonly ctrl: HangupCtrl) {}

  clear(): void {
    this.claimed.clear();
    this.claimable.clear();
  }

  reset({ reward_ids, cur_id, need_to_active, pass_all }: StageBaseInfo): void {
    const won = need_to_active || pass_all ? cur_id : cur_id - 1;
    this.claimed = new Set(reward_ids.map(({ id }) => id));
    const due = bossAwards.rows().filter(({ stage_id }) => stage_id <= won && !this.claimed.has(stage_id));
    this.claimable = new Set(due.map(({ stage_id }) => stage_id));
  }

  /** Updates the red dot of the boss awards, and the entry that shows the next stage goal. */
  refresh(): void {
    this.updateBossAwardRedpoint();
    this.updateStageAward();
  }

  openBossAwardView(): void {
    this.ctrl.showView('hgBossUi', ['newhangup.json']);
  }

  exeAfterBossAwardView(): void {
    this.ctrl.sendEvent('UPDATE_BOSS_VIEW_EVT', getAllBossAwards(this.claimed, this.claimable, this.ctrl.wonStage));
  }

  reqGetStageAwards(stageId: number): void {
    NetMgr.gInst().sendMsg(14104, { id: stageId });
  }

  recvGetStageAwards({ res, msg, id }: RecvRecord<14104>): void {
    if (res !== 1) {
      GlobalCtrl.gInst().showErrorMsg(msg);
      return;
    }
    this.claimable.delete(id);
    this.claimed.add(id);
    this.ctrl.sendEvent('UPDATE_BOSS_ITEM_STATUS_EVT', id);
    this.refresh();
  }

  recvStageAwardList({ guard_ids }: RecvRecord<14107>): void {
    for (const { id } of guard_ids) this.claimable.add(id);
    this.refresh();
  }

  /**
   * Called when the player taps the goal's entry. Opens the opening gift, claims the goal's reward, or says how far
   * away the goal is.
   */
  openOpGift(): void {
    const goal = this.goal;
    if (this.ctrl.baseInfo?.show_new_task === 1) this.ctrl.showView('opGiftUi');
    else if (goal && goal.cVal >= goal.tVal) NetMgr.gInst().sendMsg(14109);
    else if (goal) ViewMgr.gInst().showTips(gLang(8600, goal.tVal - goal.cVal, goal.name));
  }

  /** Handles the reply to the claim of a stage goal's reward. */
  rv14109({ res, msg, id }: RecvRecord<14109>): void {
    if (res === 0) GlobalCtrl.gInst().showErrorMsg(msg);
    else if (this.ctrl.baseInfo) this.ctrl.baseInfo.his_ext_id = id;
    this.updateStageAward();
  }

  private get goal(): StageGoal | undefined {
    const row = this.ctrl.baseInfo && nextGoalRow(this.ctrl.baseInfo.his_ext_id);
    return row && toGoal(row, Math.min(this.ctrl.wonStage, row.stage_id), row.stage_id);
  }

  private updateBossAwardRedpoint(): void {
    const isClaimable = this.claimable.size > 0;
    this.ctrl.sendEvent('UPDATE_BOSS_RED_POINT_EVT', isClaimable, stagesToNextAward(this.ctrl.wonStage));
    this.ctrl.setHgRedVisible(EHgRedType.bossAward, isClaimable);
  }

  private updateStageAward(): void {
    if (this.ctrl.baseInfo?.show_new_task === 1) {
      this.ctrl.gift.exeHgUi();
      return;
    }
    const { goal } = this;
    this.ctrl.sendEvent('EVT5', goal !== undefined);
    if (goal) this.ctrl.sendEvent('EVT7', goal);
  }
}
