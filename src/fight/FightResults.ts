import { clock } from '#engine';
import { RoleCtrl, ViewMgr } from '#framework';
import { entranceOf } from '#framework/places';
import { GuideCtrl } from '#hub/guide/GuideCtrl';
import { hubPort } from '#hub/hubPort';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import type { Amount } from '#items/tables';
import { RecruitCtrl } from '#shop/recruit/RecruitCtrl';
import { ERoundFightType as Type } from './FightConst';
import type { FightCtrl } from './FightCtrl';
import type { ExpGain, YearBeastResult } from './FightModel';
import { fightPort } from './fightPort';
import { fightModes } from './handBack';
import { selectTab } from './mainFrame';
import type { FightRecord } from './record';
import { ReplayScheduler } from './replay/ReplayScheduler';

const rewards = () => BackpackCtrl.gInst().rewards;

/** Opens, fills and closes the views that end a fight. */
export class FightResults {
  /** The player's experience when the last request that earns experience was sent. */
  private expBefore = { lastCurExp: 0, lastMaxExp: 0 };

  constructor(private readonly ctrl: FightCtrl) {}

  /**
   * Notes the player's experience, so that a result view can show how much it has grown. Call this when a request that
   * earns experience has been sent.
   */
  noteExp(): void {
    const role = RoleCtrl.gInst().getRoleInfo();
    this.expBefore = { lastCurExp: role?.exp.dataNum ?? 0, lastMaxExp: role?.exp_max.dataNum ?? 0 };
  }

  /**
   * The player's experience at the last `noteExp()` and now. The result views animate their bar from one to the other.
   */
  get expGain(): ExpGain {
    const role = RoleCtrl.gInst().getRoleInfo();
    const { lastCurExp, lastMaxExp } = this.expBefore;
    const curExp = role?.exp.dataNum ?? 0;
    const maxExp = role?.exp_max.dataNum ?? 0;
    return { curExp, maxExp, lastCurExp, lastMaxExp: maxExp > lastMaxExp ? lastMaxExp : 0 };
  }

  /** Shows the ordinary victory, with the rewards of one fight or of a whole endless trial. */
  showFightSuccess(endOfTrial = false): void {
    const role = RoleCtrl.gInst().getRoleInfo();
    const awardsInfo = endOfTrial ? rewards().gEndFightRw() : this.takeFightRewards();
    if (endOfTrial) {
      rewards().clearEndFRw();
      // The trial gives the player no experience. Without this call, the bar would grow by what other things have earned.
      this.noteExp();
    }
    this.showFightSuccessUi();
    if (!role) return;
    const viewType = this.ctrl.getFightType() === Type.siege ? Type.siege : undefined;
    this.ctrl.sendEvent('UPDATE_SUCCESS_RESULT_EVT', { lv: role.lev, ...this.expGain, awardsInfo }, viewType);
  }

  showDungeonFightSuccess(hurt: number): void {
    this.showRewards((awardsInfo) =>
      this.ctrl.sendEvent('UPDATE_GUILD_DUNGEON_SUCCESS_RESULT_EVT', { awardsInfo, hurt }),
    );
  }

  showHyBsFightSuccess(hurt: number): void {
    this.showRewards((awardsInfo) => this.ctrl.sendEvent('UPDATE_HY_BOSS_RESULT_EVT', { awardsInfo, hurt }));
  }

  showExpeditionFightSuccess(): void {
    this.showRewards((awardsInfo) => this.ctrl.sendEvent('UPDATE_EXPEDITION_SUCCESS_RESULT_EVT', { awardsInfo }));
  }

  /** Shows the result of a guild war fight. Returns false if there were no rewards to show. */
  showGldWrScsUi(hurt: number, city?: { cityName: string }): boolean {
    return this.showRewards((awardsInfo) => this.ctrl.sendEvent('FGT0_EVT', { awardsInfo, hurt }, city));
  }

  /** Shows a victory over the year beast. */
  opActBsSucc(result: YearBeastResult): void {
    this.showFightSuccessUi();
    this.ctrl.sendEvent('EVT0', result);
    rewards().clearFightReward();
  }

  /** Shows the rewards of a victory, or the defeat view. */
  showOutcome(won: boolean, defeatType?: number): void {
    if (won) this.showExpeditionFightSuccess();
    else this.showFightFailUi(defeatType);
  }

  /** Shows the result of a fight in the tower or on the four-kingdom road. */
  scFightBack(won: boolean): void {
    this.showOutcome(won, Type.expedition);
  }

  /** Tells the cross-server ring how its fight has ended. The ring's own screen shows the result. */
  opSwdRsl(won: boolean): void {
    this.ctrl.sendEvent('ringResult', won);
  }

  /** Shows the result of a maze fight. */
  opMzRsl(won: boolean): void {
    this.showOutcome(won);
    if (!won) this.ctrl.sendEvent('mazeLost');
  }

  showFightFailUi(viewType?: number): void {
    this.ctrl.showView('fightFailUi');
    if (viewType !== undefined) this.ctrl.sendEvent('SET_FIGHT_FAIL_TYPE', viewType);
  }

  showSiegeFightFailUi(): void {
    const held = rewards().getRealFightReward();
    this.showFightFailUi();
    if (held) this.ctrl.sendEvent('e1', held);
  }

  /** Shows the result of a duel or a guild boss fight. */
  showExchangSuccessUi(): void {
    this.ctrl.showView('exchangSuccessUi');
    this.showExchangeEndUiData();
  }

  showExchangeEndUiData(): void {
    this.ctrl.sendEvent('SET_FIGHT_EXCHANG_END_EVT', this.ctrl.record?.role_list ?? []);
  }

  /** Closes every result view. */
  closeFightResultView(): void {
    for (const id of [
      'fightSuccessUi',
      'fightFailUi',
      'exchangSuccessUi',
      'arenaFightSucUi',
      'arenaFightFailUi',
    ] as const)
      ViewMgr.gInst().closeView(id);
  }

  /**
   * Lets the game go on after a result view has closed. This waits a frame, since the screen may still be changing.
   * `isDismissed` is false if the player has gone on to another screen. `fight` is the record that the view was about.
   */
  viewClosed(viewType: number = Type.none, isDismissed = true, fight?: FightRecord): void {
    clock.after(0, () => this.goOn(viewType, isDismissed, fight), this);
  }

  clear(): void {
    clock.offOwner(this);
    this.expBefore = { lastCurExp: 0, lastMaxExp: 0 };
  }

  showRecruitView(): void {
    this.closeFightResultView();
    selectTab('city');
    RecruitCtrl.gInst().showRecruitView();
  }

  showHeroView(): void {
    this.closeFightResultView();
    selectTab('hero');
  }

  showCombView(): void {
    this.closeFightResultView();
    entranceOf('smithy').open();
  }

  showFormationView(): void {
    this.closeFightResultView();
    entranceOf('lineUp').open();
  }

  private goOn(viewType: number, isDismissed: boolean, fight: FightRecord | undefined): void {
    this.ctrl.leaveReplay();
    // The next campaign fight may have begun before this result was closed. Then `record` is that of the new fight:
    // keep it.
    if (!ReplayScheduler.gInst().getIsFighting()) this.ctrl.record = undefined;
    fightPort.marchOn();
    GuideCtrl.gInst().finishOpenRoleLevUi(true);
    hubPort.showOffers();
    if (fight?.type === Type.hangup && fight.result === 1) fightPort.announceStage();
    fightModes.get(viewType)?.resultClosed?.(isDismissed);
  }

  private showFightSuccessUi(): void {
    GuideCtrl.gInst().closeGuideUi();
    this.ctrl.showView('fightSuccessUi');
  }

  /** Opens the victory view with the rewards that were held back for it. Returns false if there were none. */
  private showRewards(fill: (awards: Amount[]) => void): boolean {
    const awards = this.takeFightRewards();
    if (!awards) return false;
    this.showFightSuccessUi();
    fill(awards);
    return true;
  }

  private takeFightRewards(): Amount[] | undefined {
    const held = rewards().getRealFightReward();
    rewards().clearFightReward();
    return held;
  }
}
