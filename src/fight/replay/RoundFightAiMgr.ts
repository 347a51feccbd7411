/*
 * Plays the frames of a fight one at a time, driven by the clock. `executeOneFrame` chooses the
 * first state, and each tick hands the current state to a step, which either returns the next
 * state or returns `none` and leaves a callback to set it later. A skill runs from its name
 * through the approach, the action and the way back to the attribute changes, the buffs and the
 * finish; other frames join this path later or leave it early. The finish clears the frame's data
 * and, after a pause, calls `executeRemainFrames`, which supplies the next frame or ends the
 * replay. Nothing moves until `startAi` has registered the tick.
 */
import { clock, contain, type Point, report, Tween } from '#engine';
import { GameConfig, getLength, SoundMgr, subtract } from '#framework';
import { ERoundAiStatus, ROUND_FRAME_PIXEL } from '#render/AiConst';
import { ERoundAtkType, NBonesActNameGroup } from '#render/EntityConst';
import { getRdSkiEftInfo } from '#skills/skillData';
import type { BonesActor } from '../actor/BonesActor';
import { ChangeKey } from '../FightConst';
import { FloatKind } from '../floats/NFightFloatConst';
import type { BuffPlay } from '../record';
import type { Battlefield } from './Battlefield';
import { executeFrameFloat, isAimedAt, landAtOnce } from './blows';
import { applyBuff, endLingeringBuffs, markProtected } from './buffs';
import { applyCast, applyChanges, MARKS, SHIELDS } from './changes';
import type { Frame } from './frames';
import { skillNamePath, skillNameSound, skillSound } from './Preloader';
import { present, Turn } from './Turn';

/**
 * A hero's skill passes through these states in this order. An artifact's skill replaces the first
 * three with `artifactSki` and joins at `attackBack`.
 */
const { none, showSkiName, move, atk, attackBack, attrChangeBack, buf, waitFinish } = ERoundAiStatus;
/**
 * `useSkillDead` follows `attackBack` when the attacker must be removed. `unyield` and `ovdus` are
 * chosen in `begin`, for casts without a skill.
 */
const { artifactSki, useSkillDead, unyield, ovdus } = ERoundAiStatus;

const BEAT_MS = 50;
const BETWEEN_FRAMES_MS = 100;
/** An attacker that dashes further than this many pixels is seen running. */
const STEP_LENGTH = 50;
/** The time from the first sign of a lightning strike until it lands, at speed 1. */
const LIGHTNING_MS = 1450;

/** How long an attacker's dash takes. */
export const calculateMoveTime = (distance: number): number =>
  Math.ceil(((distance / ROUND_FRAME_PIXEL) * GameConfig.frameTime) / GameConfig.globalSpeed);

/**
 * Plays one `Frame` of a fight at a time, as a state machine. Each tick plays a step, which returns the next state. It
 * returns `none` if the next state must wait for something, such as the end of an animation.
 */
export class RoundFightAiMgr {
  /**
   * While this is `none`, ticks do nothing, and only a callback or a new frame sets the machine
   * going again.
   */
  private status: ERoundAiStatus = none;
  private turn: Turn | undefined;
  private buffs: readonly BuffPlay[] = [];
  /**
   * Set when the attacker leaves its place, so that `attack` knows whether it must dash home.
   */
  private hasWalked = false;
  /**
   * Lets `finish` look for remaining marks only in a frame that has taken one away.
   */
  private hasRemovedLightning = false;
  /**
   * Cancels the timer that hides the damage total. `resetMgr` leaves it alone, because the timer
   * may still be running when the next frame starts.
   */
  private stopHidingTotal: (() => void) | undefined;

  constructor(
    private readonly field: Battlefield,
    private readonly executeRemainFrames: () => void,
  ) {}

  startAi(): void {
    clock.addTick(this.tick, this);
  }

  stopAi(): void {
    clock.offOwner(this);
    this.resetMgr();
  }

  /**
   * Call this only once the previous frame has finished, since it overwrites the turn, the buffs
   * and the state.
   */
  executeOneFrame({ cast, buffs }: Frame): void {
    this.buffs = buffs;
    if (cast) {
      // `Turn` looks up the actors and the caster's confusion here, so both reflect the field
      // before this frame changes anything.
      this.turn = new Turn(cast, this.field.fighters);
      this.status = this.begin(this.turn);
    } else {
      this.turn = undefined;
      markProtected(this.field, buffs);
      this.status = buf;
    }
  }

  private resetMgr(): void {
    this.status = none;
    this.turn = undefined;
    this.buffs = [];
    this.hasWalked = false;
    this.hasRemovedLightning = false;
  }

  /**
   * Runs at most one step per tick.
   */
  private tick(): void {
    const { status } = this;
    if (status === none) return;
    // Cleared before the step runs, so that a step that waits is not played again on the next
    // tick.
    this.status = none;
    // If a step fails, only its frame is lost, not the rest of the fight.
    const next = contain('A step of the fight', () => this.step(status)) ?? waitFinish;
    // A callback may already have set the state during the step: without a skill row, `perform`
    // calls `onEnd` at once. Writing `none` over that state would stall the fight.
    if (next !== none) this.status = next;
  }

  private step(status: ERoundAiStatus): ERoundAiStatus {
    // Tested before the turn, because a frame that holds only buffs has no turn.
    if (status === buf) return this.applyBuffs();
    const { turn } = this;
    if (status === waitFinish || !turn) return this.finish();
    // This step and the removal below come before the caster check, so they also run when the
    // caster is gone.
    if (status === attrChangeBack) return this.applyChanges(turn);
    if (status === useSkillDead || status === unyield) return this.removeAttacker(turn);
    const { caster } = turn;
    if (!caster) return waitFinish;
    switch (status) {
      case showSkiName:
        return this.announce(turn, caster);
      case move:
        return this.approach(turn, caster);
      case atk:
        return this.attack(turn, caster);
      case attackBack:
        return this.endPerformance(turn, caster);
      case artifactSki:
        return this.castArtifact(turn, caster);
      case ovdus:
        return this.playLastAction(caster);
      default:
        return waitFinish;
    }
  }

  /**
   * Shows the marks, then picks the first state. Without a skill, the first decisive change in the
   * caster's list wins: `unyield` with value 0 removes the hero, while any other value of it is
   * passed over and the search goes on.
   */
  private begin(turn: Turn): ERoundAiStatus {
    for (const { actor, changes } of present([...turn.struck, ...turn.helped]))
      applyChanges(this.field, actor, changes, MARKS);
    if (turn.cast.skillId !== 0) return turn.isArtifact ? artifactSki : showSkiName;
    for (const { key, val } of turn.cast.atkAttrGroup) {
      if (key === ChangeKey.unyield && val === 0) return unyield;
      if (key === ChangeKey.lastAction) return ovdus;
      if (key === ChangeKey.lightningMark && val === 0 && turn.hero) {
        turn.hero.marks.set('lightning', false);
        this.hasRemovedLightning = true;
      }
    }
    return attrChangeBack;
  }

  private announce({ cast, isAngerSkill }: Turn, hero: BonesActor): ERoundAiStatus {
    if (cast.atkType === ERoundAtkType.addAtk || cast.atkType === ERoundAtkType.addSkill) {
      // The step comes back to `showSkiName` after the beat. Clearing the type makes the second
      // pass go on instead of floating the word again without end.
      cast.atkType = ERoundAtkType.none;
      this.field.float(hero, FloatKind.extraAction);
      return this.after(BEAT_MS, showSkiName);
    }
    if (!isAngerSkill) return move;
    const head = { x: hero.x, y: hero.y + hero.bodyTop };
    const { skillId } = cast;
    this.field.layer.hud.showSkillNameEffect(skillNamePath(skillId), head, skillNameSound(skillId), this.goTo(move));
    return none;
  }

  private approach(turn: Turn, hero: BonesActor): ERoundAiStatus {
    if (turn.isAngerSkill) this.spotlight(turn, hero, isAimedAt);
    // A hero normally faces the other side; a confused one turns towards its own, where its
    // targets stand.
    if (turn.isConfused) hero.setIsRight(!hero.isLeft);
    const point = turn.approachPoint();
    // Without a point the hero acts where it stands, and `hasWalked` stays false.
    if (!point) return atk;
    this.hasWalked = true;
    this.field.layer.actorJump(hero);
    hero.setPerforming(true);
    // A dash of 120 pixels shows the stride; one of exactly 50 merely slides.
    if (getLength(subtract(point, hero)) > STEP_LENGTH) hero.playStride();
    this.dash(hero, point, atk);
    return none;
  }

  private attack(turn: Turn, hero: BonesActor): ERoundAiStatus {
    endLingeringBuffs(this.field, turn);
    for (const { actor, changes } of present(turn.struck))
      for (const { key, val } of changes)
        if (key === ChangeKey.exposed) this.field.float(actor, FloatKind.exposed, val);
    hero.setPerforming(true);
    this.perform(turn, hero, turn.cast.skillId, () => {
      hero.setIsRight(hero.isLeft);
      // A hero marked `isDeadUseSkill` does not dash home, since `endPerformance` sends it on to
      // be removed.
      if (this.hasWalked && !hero.isDeadUseSkill) this.dash(hero, hero.home, attackBack);
      else this.status = attackBack;
    });
    return none;
  }

  private castArtifact(turn: Turn, artifact: BonesActor): ERoundAiStatus {
    this.spotlight(turn, artifact, () => true);
    artifact.visible = true;
    artifact.setCurPos(turn.approachPoint() ?? artifact);
    // An artifact's sound goes by its base id, not by the skill id. `ReplayScheduler` gives the
    // preloader the same id, so change both together.
    this.perform(turn, artifact, artifact.getFightAttri('baseId'), () => {
      artifact.visible = false;
      this.status = attackBack;
    });
    return none;
  }

  private spotlight(turn: Turn, caster: BonesActor, takesPart: typeof isAimedAt): void {
    // Friends are shown only if the cast strikes nobody.
    const targets = turn.struck.length > 0 ? present(turn.struck).filter(takesPart) : present(turn.helped);
    this.field.layer.startSkillShow(
      caster,
      targets.map(({ actor }) => actor),
    );
  }

  /** Plays the caster's action with its sound and effects. */
  private perform(turn: Turn, caster: BonesActor, soundId: number, onEnd: () => void): void {
    const { field } = this;
    const { skill, cast } = turn;
    const end = () => {
      // Nothing has landed if the action sent no valid blow or heal event. The numbers are then
      // played here, so that hit points still change.
      if (!turn.hasLanded) landAtOnce(field, turn);
      for (const { actor } of present(turn.struck)) actor.startHpMoving();
      onEnd();
    };
    // A timer left from the previous performance would otherwise hide the new total halfway
    // through.
    this.stopHidingTotal?.();
    field.layer.hud.hideTotal();
    if (!skill) {
      report(`The skill ${cast.skillId} has no row`);
      end();
      return;
    }
    caster.playSkill(skill.skill_act, end, (event) => executeFrameFloat(field, turn, event));
    const sound = () => SoundMgr.gInst().playSkillSound(skillSound(soundId));
    if (skill.voice_time) clock.after(skill.voice_time, sound, this);
    else sound();
    field.effects.playCast(getRdSkiEftInfo(cast.skillId, caster.getFightAttri('skinId')).atkGroup, turn, caster);
  }

  private endPerformance(turn: Turn, caster: BonesActor): ERoundAiStatus {
    const { layer } = this.field;
    layer.finishSkillShow();
    const timer = clock.after(turn.cast.friends.length > 0 ? 500 : 300, () => layer.hud.hideTotal(), this);
    this.stopHidingTotal = () => timer.cancel();
    caster.setPerforming(false);
    return caster.isDeadUseSkill ? useSkillDead : attrChangeBack;
  }

  /**
   * `applyCast` returns the strikes that must land later. With none, the buffs follow at once;
   * otherwise they wait for the lightning, 1450 ms at speed 1 and 725 ms at speed 2.
   */
  private applyChanges(turn: Turn): ERoundAiStatus {
    const landings = applyCast(this.field, turn);
    if (landings.length === 0) return buf;
    const land = () => {
      this.status = buf;
      for (const landing of landings) landing();
    };
    clock.after(Math.floor(LIGHTNING_MS / GameConfig.globalSpeed), land, this);
    return none;
  }

  private applyBuffs(): ERoundAiStatus {
    // Returning the same state polls on each tick until no struck hero is still down or on its way
    // back.
    if (this.isTargetThrown) return buf;
    if (this.buffs.length === 0) return waitFinish;
    for (const play of this.buffs) applyBuff(this.field, play);
    return this.after(BEAT_MS, waitFinish);
  }

  /**
   * Removes an attacker that had fought on at 0 hit points. Its last cast still gives shields to its friends, but
   * changes nothing else.
   */
  private removeAttacker(turn: Turn): ERoundAiStatus {
    // The step repeats while a target is thrown, so the hero may already have been removed on an
    // earlier tick.
    if (turn.hero && !turn.hero.isDestroy()) this.field.fighters.removeHero(turn.hero);
    if (this.isTargetThrown) return useSkillDead;
    for (const { actor, changes } of present(turn.helped)) applyChanges(this.field, actor, changes, SHIELDS);
    return this.buffs.length > 0 ? buf : this.after(BEAT_MS, waitFinish);
  }

  /**
   * Goes straight to `waitFinish`, so neither the attribute changes nor the buffs of this frame
   * are played.
   */
  private playLastAction(hero: BonesActor): ERoundAiStatus {
    hero.setPerforming(true);
    hero.playLast(NBonesActNameGroup.skill, () => {
      this.status = waitFinish;
      this.field.fighters.fadeAway(hero);
    });
    return none;
  }

  private finish(): ERoundAiStatus {
    const { fighters, preloader } = this.field;
    if (this.turn?.cast.skillId) preloader.releaseSkiUseInfo(this.turn.cast.skillId);
    const isMarked = (hero: BonesActor) => hero.marks.has('lightning');
    // Another hero may still carry a mark, so the lightning is released only when the last one is
    // gone.
    if (this.hasRemovedLightning && ![...fighters.heroes].some(isMarked)) preloader.release('lightning');
    // The reset must follow the two releases above, which still read the turn and the flag.
    this.resetMgr();
    clock.after(BETWEEN_FRAMES_MS, this.executeRemainFrames, this);
    return none;
  }

  /**
   * `present` leaves out dying heroes, so a target that was killed does not hold up the frame.
   */
  private get isTargetThrown(): boolean {
    return present(this.turn?.struck ?? []).some(({ actor }) => actor.isShowing);
  }

  private dash(hero: BonesActor, { x, y }: Point, next: ERoundAiStatus): void {
    Tween.of(hero)
      .to({ x, y }, calculateMoveTime(getLength(subtract({ x, y }, hero))))
      .call(this.goTo(next));
  }

  /**
   * Returns `none`, so that a step can return this call directly and wait for the timer.
   */
  private after(ms: number, next: ERoundAiStatus): ERoundAiStatus {
    clock.after(ms, this.goTo(next), this);
    return none;
  }

  private goTo(next: ERoundAiStatus): () => void {
    return () => {
      this.status = next;
    };
  }
}
