import { Container, clock, type DisplayObject, type FrameEvent, type Point, Tween } from '#engine';
import {
  type AnimationNode,
  BonesAni,
  discardChildren,
  GameConfig,
  getLength,
  type RectData,
  subtract,
} from '#framework';
import type { ModelResInfo } from '#framework/anim/HeroModels';
import { playSoul } from '#heroes/soul/playSoul';
import { BaseActor } from '#render/BaseActor';
import { ACTOR_MOVE_SPEED, EBonesActorDir, EEffectNodeType, NBonesActNameGroup } from '#render/EntityConst';
import { CarriedBuffs } from './CarriedBuffs';
import { blankAttributes, type FightAttributes } from './FightAttributes';
import { Plate } from './Plate';
import { StatusMarks } from './StatusMarks';

const LOOPING = 0;
const SHAKE_STEPS = [4, 0, -4, 10];
/** The frame of the "hit" animation in which a frozen hero stands still. */
const FROZEN_FRAME = 2;

/** A hero or an artifact on the fight layer. It only shows what the replay tells it, and never reads the record. */
export class BonesActor extends BaseActor {
  readonly buffs = new CarriedBuffs();
  readonly marks: StatusMarks;
  /** Where the fighter stands when it is not acting. */
  home: Point = { x: 0, y: 0 };
  /** The fighter is running, or has been thrown by a blow. The replay waits for the end of the movement. */
  isShowing = false;
  /** The death has begun: the fighter plays no further animation. */
  isDying = false;
  /** The hero survives at 0 hit points, to act once more. */
  isDeadUseSkill = false;
  /** The hero survives at 0 hit points, to fight on for a while. */
  isUnyield = false;
  /** The hero survives at 0 hit points, to rise again. */
  isBlh = false;
  /** The hero cannot be revived. When it dies, a floating word says that. */
  wdBanRe = false;
  /** The word that says that the hero fights on at 0 hit points has not been shown yet. */
  owesUnyieldFloat = false;
  /** Called whenever the hit points are set, with the percentage lost so far. */
  hpCutCb: ((percent: number) => void) | undefined;

  private readonly attributes: FightAttributes;
  private readonly effectDownNode = this.addChild(new Container());
  private readonly body = this.addChild(new BonesAni());
  private readonly effectUpNode = this.addChild(new Container());
  private readonly topNode = this.addChild(new Container());
  private plate: Plate | undefined;
  private soul: AnimationNode | undefined;
  private showRect: RectData = { orgX: 0, orgY: 0, width: 0, height: 0 };
  private hasModel = false;
  private isFrozen = false;
  private onActionEnd: (() => void) | undefined;

  constructor(
    readonly isLeft: boolean,
    attributes: Partial<FightAttributes>,
  ) {
    super();
    this.attributes = { ...blankAttributes(), ...attributes };
    this.marks = this.topNode.addChild(new StatusMarks(isLeft));
    this.body.bonesCompleteCb = () => this.endAction();
    this.setIsRight(isLeft);
  }

  /**
   * Sets the model. Even without a model an actor has hit points and other attributes, but each of its actions ends at
   * once.
   */
  setBody(model: ModelResInfo | undefined, woken = false): void {
    this.hasModel = model !== undefined;
    this.body.backVisible = woken;
    if (model) this.body.loadBones(model.bonesDataUrl, model.texDataUrl, model.texUrl, model.bonesName);
    this.playIdle();
  }

  getBodyIsLoaded(): boolean {
    return this.body.isFinishLoaded;
  }

  get isBodyLoading(): boolean {
    return this.hasModel && !this.body.isFinishLoaded;
  }

  setBodysPlayScale(speed: number): void {
    this.body.bonesPlayScale = speed;
  }

  /** Adds the plate over the head, with the name and the life bar. Only heroes have one. */
  createTopView(bodyRect: RectData): void {
    this.showRect = bodyRect;
    this.topNode.y = this.bodyTop;
    this.plate = this.topNode.addChildAt(new Plate(this.attributes), 0);
    this.plate.show(this.attributes);
  }

  /** Shows the animation of the hero's animal soul, which turns with the hero; 0 for none. */
  showSoul(id: number): void {
    this.soul?.destroy();
    this.soul = playSoul(this.effectDownNode, id);
  }

  /** The y of the top of the body. It is negative, since the feet are at 0. */
  get bodyTop(): number {
    return this.showRect.orgY - this.showRect.height;
  }

  get floatPoint(): Point {
    return { x: this.x, y: this.y + this.bodyTop + 10 };
  }

  makeRoomForFloat(): void {
    this.plate?.makeRoomForFloat();
  }

  setIsRight(facesRight: boolean): void {
    const sign = facesRight ? EBonesActorDir.right : EBonesActorDir.left;
    for (const node of [this.effectDownNode, this.body, this.effectUpNode]) node.scaleX = sign;
  }

  /** Hides the fighter's name plate, marks, buff effects and soul while the fighter performs. */
  setPerforming(performing: boolean): void {
    this.topNode.visible = !performing;
    this.buffs.setBuffVisible(!performing);
    if (this.soul) this.soul.visible = !performing;
  }

  addEffect(effect: DisplayObject, above: boolean, nodeType: number): void {
    (above ? this.effectUpNode : this.effectDownNode).addChild(effect);
    if (nodeType === EEffectNodeType.head) effect.y = this.bodyTop;
    if (nodeType === EEffectNodeType.middle) effect.y = this.showRect.orgY - this.showRect.height / 2;
  }

  getFightAttri<Key extends keyof FightAttributes>(key: Key): FightAttributes[Key] {
    return this.attributes[key];
  }

  updateFightAttri(key: 'curHp' | 'maxHp' | 'anger' | 'yujia', value: number): void {
    this.attributes[key] = Math.max(value, 0);
    this.plate?.show(this.attributes);
    const { curHp, maxHp } = this.attributes;
    if (key === 'curHp' && maxHp > 0) this.hpCutCb?.(Math.floor((1000 * (maxHp - curHp)) / maxHp) / 10);
  }

  /** Deals damage. With `trail` the life bar marks the lost part until `startHpMoving`. */
  skillCutHp(amount: number, { trail = false, shieldFirst = true } = {}): void {
    if (amount <= 0) return;
    const { yujia, curHp } = this.attributes;
    const absorbed = shieldFirst ? Math.min(yujia, amount) : 0;
    if (absorbed > 0) this.updateFightAttri('yujia', yujia - absorbed);
    if (absorbed === amount || curHp === 0) return;
    if (trail) this.plate?.holdTrail();
    this.updateFightAttri('curHp', curHp - amount + absorbed);
  }

  startHpMoving(): void {
    this.plate?.drainTrail();
  }

  addCurHp(amount: number): void {
    this.updateFightAttri('curHp', Math.min(this.attributes.curHp + amount, this.attributes.maxHp));
  }

  addDef(amount: number): void {
    this.updateFightAttri('yujia', Math.min(this.attributes.yujia + amount, this.attributes.maxHp));
  }

  changeAnger(change: number): void {
    this.updateFightAttri('anger', this.attributes.anger + change);
  }

  getIsDead(): boolean {
    return this.attributes.curHp === 0 && !this.isDeadUseSkill && !this.isUnyield && !this.isBlh;
  }

  playIdle(): void {
    this.play(NBonesActNameGroup.idle, LOOPING);
    if (this.isFrozen && !this.isDying) this.body.freezeFrame(NBonesActNameGroup.hit, FROZEN_FRAME);
  }

  /**
   * Plays a flinch, unless the hero is running or being thrown. A dead hero does not stand up straight again
   * afterwards.
   */
  playHit(): void {
    if (this.isShowing) return;
    this.play(NBonesActNameGroup.hit, 1, () => this.getIsDead() || this.playIdle());
  }

  /** Plays the fall, for a death or only a knock-down. */
  playDie(onEnd: () => void): void {
    this.play(NBonesActNameGroup.dead, 1, onEnd);
  }

  /** Lets a fallen hero get up. */
  playRise(onEnd: () => void): void {
    this.play(NBonesActNameGroup.rise, 1, onEnd);
  }

  /** Plays the running animation on the spot, for a hero that is moved by somebody else. */
  playStride(): void {
    this.play(NBonesActNameGroup.move, LOOPING);
  }

  playSkill(action: string, onEnd?: () => void, onEvent?: (event: FrameEvent) => void): void {
    this.play(action, 1, () => {
      this.playIdle();
      onEnd?.();
    });
    this.body.bonesFrameCb = onEvent;
  }

  /** Plays the final action. No other animation can follow it. */
  playLast(action: string, onEnd: () => void): void {
    Tween.remove(this);
    this.play(action, 1, onEnd);
    this.isShowing = false;
    this.isDying = true;
  }

  playRun(to: Point, onEnd?: () => void): void {
    const frames = getLength(subtract(to, this)) / ACTOR_MOVE_SPEED;
    this.isShowing = true;
    this.playStride();
    Tween.of<BonesActor>(this)
      .to({ x: to.x, y: to.y }, Math.floor((frames * GameConfig.frameTime) / GameConfig.globalSpeed))
      .call(() => {
        this.isShowing = false;
        this.playIdle();
        onEnd?.();
      });
  }

  set isFreeze(frozen: boolean) {
    this.isFrozen = frozen;
    if (!this.isShowing) this.playIdle();
  }

  set isHalfAlpha(half: boolean) {
    this.body.alpha = half ? 0.5 : 1;
  }

  /** Starts or stops the endless reeling of a confused hero. */
  set isReeling(reeling: boolean) {
    Tween.remove(this.body);
    this.body.x = 0;
    const shake = reeling && Tween.of(this.body, { loop: true });
    if (shake) for (const x of SHAKE_STEPS) shake.to({ x }, 100);
  }

  /** Removes the effects, and forgets the callback of the current action. */
  reset(): void {
    discardChildren(this.effectUpNode);
    discardChildren(this.effectDownNode);
    this.playIdle();
  }

  override destroy(): void {
    super.destroy();
    Tween.remove(this);
    this.onActionEnd = undefined;
    discardChildren(this);
  }

  private play(action: string, times: number, onEnd?: () => void): void {
    if (this.isDying) return;
    this.onActionEnd = onEnd;
    this.body.bonesFrameCb = undefined;
    clock.removeTick(this.endAction, this);
    if (this.body.isFinishLoaded || times === LOOPING) this.body.playAni(action, times);
    else clock.addTick(this.endAction, this);
  }

  private endAction(): void {
    const onEnd = this.onActionEnd;
    this.onActionEnd = undefined;
    clock.removeTick(this.endAction, this);
    onEnd?.();
  }
}
