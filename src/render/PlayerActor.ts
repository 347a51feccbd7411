import { Container, Tween } from '#engine';
import type { AnimationNode } from '#framework/anim/AnimationNode';
import type { McAni } from '#framework/anim/McAni';
import type { PosData } from '#framework/util/TwVector';
import { discardChildren } from '#framework/view/teardown';
import type { BodyPair } from './BodyPair';
import { EActorType, EEffectNodeType, EEntityDir, EMovieClipDir, McActNameGroup } from './EntityConst';
import { LifeBar } from './LifeBar';
import { MoveActor } from './MoveActor';

/** The label of the frame on which a skill's blow lands. */
const BLOW_LABEL = '@normal';
/** The angle of the map's diagonals, along which figures face. */
const DIAGONAL = Math.PI / 6;
const KNOCK_BACK = { distance: 20, ms: 100 };
const ENEMY_DISTANCE = 70;

/** An actor that can fight. It has skills, effects around its body, and a life bar and a notice above its head. */
export class PlayerActor extends MoveActor {
  /** The id of the actor's skill on the idle map. The actor only stores it for its owner. */
  hangupSkillId = 0;
  /** The strength of the actor's attack on the idle map. The actor only stores it for its owner. */
  hangupAtkValue = 0;
  protected override actorType: EActorType = EActorType.player;
  protected lifeBar: LifeBar | undefined;
  private readonly effectsBelow = this.addChild(new Container());
  private readonly effectsAbove = this.addChild(new Container());
  private readonly topNode = this.addChild(new Container());
  private readonly skillBodies = new Map<string, BodyPair>();
  /** The body that plays the current skill. It doesn't change when the actor turns. */
  private striking: McAni | undefined;
  private noticeAni: AnimationNode | undefined;
  private onBlow: (() => void) | undefined;

  updateSkillBody(name: string, body: McAni, dir: EMovieClipDir): void {
    const pair = this.skillBodies.get(name) ?? this.newBodyPair();
    this.skillBodies.set(name, pair);
    if (this.striking === pair.of(dir)) this.stopAttack();
    body.visible = false;
    body.frameCallback = ({ frameLabel }) => {
      if (frameLabel === BLOW_LABEL) this.onBlow?.();
    };
    this.replaceBody(pair, this.addChildAt(body, 1), dir);
  }

  /** Plays a skill and then calls `onEnd`. If the actor has no animation for the skill, `onEnd` is called at once. */
  playSkill(name: string, onEnd?: () => void): void {
    const body = this.skillBodies.get(name)?.of(this.movieClipDir);
    if (!body) {
      onEnd?.();
      return;
    }
    this.endSkill();
    if (this.body) this.body.visible = false;
    this.striking = body;
    this.curPlayAction = McActNameGroup.skill;
    body.visible = true;
    body.finishCallback = () => {
      this.endSkill();
      this.playIdle();
      onEnd?.();
    };
    body.playAct(McActNameGroup.action, 1);
  }

  /** Ends the current skill early, without calling its `onEnd`. */
  stopAttack(): void {
    if (!this.striking) return;
    this.endSkill();
    this.playIdle();
  }

  getIsAttacking(): boolean {
    return this.striking !== undefined;
  }

  setAtkFrameCallback(callback: () => void): void {
    this.onBlow = callback;
  }

  /** Adds an effect above or below the body. When the actor is destroyed, so is the effect. */
  addSkillEffect(effect: AnimationNode, above: boolean, nodeType: number): void {
    const { y, height } = this.getBodyBounds();
    if (nodeType === EEffectNodeType.head) effect.y = y - height;
    if (nodeType === EEffectNodeType.middle) effect.y = y - height / 2;
    (above ? this.effectsAbove : this.effectsBelow).addChild(effect);
  }

  getIsFront(): boolean {
    return this.movieClipDir !== EMovieClipDir.up;
  }

  backForDead(): void {
    Tween.of<PosData>(this).to(this.pointAhead(-KNOCK_BACK.distance), KNOCK_BACK.ms);
  }

  /** The point where an enemy stands to strike this actor. */
  getEnemyAtkPos(): PosData {
    return this.pointAhead(ENEMY_DISTANCE);
  }

  setNoticeAni(animation: AnimationNode): void {
    this.noticeAni?.destroy();
    this.noticeAni = this.topNode.addChild(animation);
    animation.y = 10;
  }

  setNoticeAniVisible(visible: boolean): void {
    if (this.noticeAni) this.noticeAni.visible = visible;
  }

  setHpVisible(visible: boolean): void {
    this.lifeBar ??= this.topNode.addChild(new LifeBar());
    this.lifeBar.visible = visible;
  }

  override resetBodys(): void {
    this.striking = undefined;
    super.resetBodys();
  }

  override destroy(): void {
    super.destroy();
    Tween.remove(this);
    this.onBlow = undefined;
    for (const node of [this.effectsBelow, this.effectsAbove, this.topNode]) discardChildren(node);
  }

  protected override updateDir(): void {
    super.updateDir();
    const sign = this.dirIsRight() ? EEntityDir.right : EEntityDir.left;
    this.effectsAbove.scaleX = sign;
    this.effectsBelow.scaleX = sign;
  }

  protected override updateBody(body: McAni): void {
    super.updateBody(body);
    body.visible = !this.striking;
    this.topNode.y = -this.getBodyBounds().height;
  }

  private endSkill(): void {
    const { striking } = this;
    if (!striking) return;
    this.striking = undefined;
    striking.visible = false;
    striking.finishCallback = undefined;
    striking.stopAct();
    if (this.body) this.body.visible = true;
  }

  private pointAhead(distance: number): PosData {
    if (this.movieClipDir === EMovieClipDir.none) return this.getCurPos();
    return {
      x: this.x + distance * Math.cos(DIAGONAL) * (this.dirIsRight() ? 1 : -1),
      y: this.y + distance * Math.sin(DIAGONAL) * (this.getIsFront() ? 1 : -1),
    };
  }
}
