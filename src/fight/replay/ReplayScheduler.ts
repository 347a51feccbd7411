import { stage } from '#engine';
import { GlobalCtrl, RoleCtrl, Singleton } from '#framework';
import { ERoundObjType } from '#render/EntityConst';
import { LIGHTNING_ARTIFACT } from '../FightConst';
import { FightCtrl } from '../FightCtrl';
import { fightPort } from '../fightPort';
import { fightModes } from '../handBack';
import { isLeaveButton, isPassShownInRound, maySkip } from '../passRules';
import type { FightRecord } from '../record';
import { RoundFightNode } from '../scene/RoundFightNode';
import { getFightSceneEftDataGroup } from '../scene/sceneEffects';
import { Battlefield } from './Battlefield';
import { type Frame, framesOf } from './frames';
import type { SkillUse } from './Preloader';
import { RoundFightAiMgr } from './RoundFightAiMgr';

/** Replays a record: brings both sides onto the field, feeds the frames to the state machine, and ends the replay. */
export class ReplayScheduler extends Singleton {
  readonly layer = new RoundFightNode({
    pass: () => this.fightPass(),
    showHalo: (isLeft) => this.showFightMatrixView(isLeft),
  });
  readonly field = new Battlefield(this.layer);
  private readonly machine = new RoundFightAiMgr(this.field, () => this.executeRemainFrames());
  private playing: { record: FightRecord; frames: Frame[]; round: number } | undefined;

  getIsFighting(): boolean {
    return this.playing !== undefined;
  }

  setMaxFightSpeed(steps: number): void {
    if (this.layer.visible) this.layer.hud.setMaxPlayScale(steps);
  }

  startRoundFight(record: FightRecord, showsPass: boolean): void {
    const { layer } = this;
    const { curSpeedIndex, maxSpeedIndex } = GlobalCtrl.gInst();
    layer.showFightScene(record.scene_id, getFightSceneEftDataGroup(record.scene_id));
    layer.hud.setPlayScale(curSpeedIndex, maxSpeedIndex);
    layer.hud.setPassBtnVisible(showsPass);
    layer.hud.setPassBtnLeaves(isLeaveButton(record));
    this.lockPass(record);
    this.enter(record, true);
  }

  /** Starts the next fight of an endless trial on the same scene: the attackers stay, and only the defenders run in. */
  enterRemainEndlessRoundFight(record: FightRecord): void {
    this.enter(record, false);
  }

  /** Skips the fight, if the player may. With `force` it always does. */
  fightPass(force = false): void {
    if (!force && !FightCtrl.gInst().getIsJump()) return;
    this.stop();
    // The player has tapped to skip the fight, not to open a view. So treat the views that appear now as opened by
    // themselves.
    stage.touch.withoutTap(() => FightCtrl.gInst().executeFinishFight(true));
  }

  finishRoundFight(): void {
    this.stop(FightCtrl.gInst().isStillEndlessFight());
    FightCtrl.gInst().executeFinishFight();
  }

  /**
   * Ends the replay without handing control back to the feature. With `chainGoesOn` the scene and the attackers stay
   * for the next record.
   */
  stop(chainGoesOn = false): void {
    const { layer, field } = this;
    this.playing = undefined;
    this.machine.stopAi();
    field.fighters.clear(chainGoesOn);
    field.preloader.reset();
    if (!layer.visible) return;
    if (chainGoesOn) {
      layer.interrupt();
      layer.hud.hideTotal();
      return;
    }
    layer.hideFightScene();
    GlobalCtrl.gInst().curSpeedIndex = layer.hud.getCurPlayScale();
    GlobalCtrl.gInst().saveCurSpeedIndex();
  }

  private enter(record: FightRecord, attackersRunIn: boolean): void {
    const { fighters, preloader } = this.field;
    const frames = framesOf(record.round_list);
    this.playing = { record, frames, round: 0 };
    fighters.clear();
    for (const role of record.role_list) fighters.fightPlayerAppear(role);
    preloader.start(frames.flatMap((frame) => this.skillUseOf(frame) ?? []));
    if ([...fighters.artifacts].some((artifact) => artifact.getFightAttri('baseId') === LIGHTNING_ARTIFACT))
      preloader.loadLightning();
    this.layer.hud.setRoundText(1, record.max_round);
    const entering = [...fighters.heroes].filter((hero) => attackersRunIn || !hero.isLeft);
    this.layer.playStartShow(entering, [...fighters.heroes, ...fighters.artifacts], () => {
      this.machine.startAi();
      this.executeRemainFrames();
    });
  }

  private skillUseOf({ cast }: Frame): SkillUse | undefined {
    if (!cast?.skillId) return undefined;
    const { skillId, atkObjType } = cast;
    const caster = this.field.fighters.casterOf(cast);
    const artifactId = atkObjType === ERoundObjType.artifact ? caster?.getFightAttri('baseId') : undefined;
    return { skillId, skinId: caster?.getFightAttri('skinId') ?? 0, soundId: artifactId ?? skillId };
  }

  private executeRemainFrames(): void {
    const { playing } = this;
    const frame = playing?.frames.shift();
    if (!playing || !frame) {
      this.finishRoundFight();
      return;
    }
    if (frame.round !== playing.round) this.beginRound(playing.record, frame.round);
    playing.round = frame.round;
    this.field.preloader.loadNext();
    this.machine.executeOneFrame(frame);
  }

  private beginRound(record: FightRecord, round: number): void {
    const { hud } = this.layer;
    hud.setRoundText(round, record.max_round);
    this.lockPass(record);
    if (isPassShownInRound(record, round)) hud.setPassBtnVisible(true);
    const bossHurt = fightModes.get(record.type)?.bossHurt;
    if (!bossHurt) return;
    const defenders = [...this.field.fighters.heroes].filter((hero) => !hero.isLeft);
    const [boss] = defenders.sort((a, b) => b.getFightAttri('pos') - a.getFightAttri('pos'));
    if (boss) boss.hpCutCb = bossHurt;
  }

  /** Locks or unlocks the skip button. This is repeated each round, since a level gained meanwhile may unlock it. */
  private lockPass(record: FightRecord): void {
    this.layer.hud.setPassBtnLocked(!maySkip(record, RoleCtrl.gInst().getRoleInfo()));
  }

  private showFightMatrixView(isLeft: boolean): void {
    fightPort.showHalo(this.field.fighters.roleOf(isLeft)?.halo_id ?? 0);
  }
}
