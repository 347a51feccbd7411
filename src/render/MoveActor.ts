import type { McAni } from '#framework/anim/McAni';
import { getLength, type PosData, subtract } from '#framework/util/TwVector';
import { EActorType, type EMovieClipDir, McActNameGroup, NAttrName } from './EntityConst';
import { facingOf } from './facing';
import { McActor } from './McActor';
import { Travel } from './Travel';

/** The default walking speed, in pixels per second. */
export const WALK_SPEED = 300;

/** An actor that can walk in straight lines, flinch and fall. */
export class MoveActor extends McActor {
  protected override actorType: EActorType = EActorType.move;
  private moveSpeed = WALK_SPEED;
  private readonly walk = new Travel((point) => this.setCurPos(point));
  private readonly runBodies = this.newBodyPair();
  private readonly hitBodies = this.newBodyPair();
  private readonly deadBodies = this.newBodyPair();

  /**
   * Walks to a point and then calls `onArrive`, which by default makes the actor stand. If the walk is stopped or
   * replaced, `onArrive` is not called.
   */
  moveToPos(target: PosData, onArrive = () => this.playIdle()): void {
    const start = this.getCurPos();
    this.face(facingOf(start, target, this.facing));
    this.playRun();
    this.walk.start(start, target, (getLength(subtract(target, start)) / this.moveSpeed) * 1000, onArrive);
  }

  stopMove(): void {
    if (!this.getIsMoving()) return;
    this.walk.stop();
    this.playIdle();
  }

  getIsMoving(): boolean {
    return this.walk.isRunning;
  }

  /** Plays the running animation. If the actor is already walking, `force` is needed to restart it. */
  playRun(force = false): void {
    if (force || !this.getIsMoving()) this.playBody(this.runBodies.of(this.movieClipDir), McActNameGroup.walk);
  }

  setRunBody(body: McAni, dir: EMovieClipDir): void {
    if (this.replaceBody(this.runBodies, body, dir)) this.playRun(true);
  }

  playHit(): void {
    if (!this.getIsHitting()) this.showHit();
  }

  stopHit(): void {
    if (this.getIsHitting()) this.playIdle();
  }

  getIsHitting(): boolean {
    return this.hitBodies.has(this.body);
  }

  setHitBody(body: McAni, dir: EMovieClipDir): void {
    body.finishCallback = () => this.playIdle();
    if (this.replaceBody(this.hitBodies, body, dir)) this.showHit();
  }

  /** Plays the fall and then calls `onEnd`. If the actor has no animation for the fall, `onEnd` is called at once. */
  playDead(onEnd?: () => void): void {
    const body = this.deadBodies.of(this.movieClipDir);
    if (body) {
      body.finishCallback = onEnd;
      this.playBody(body, McActNameGroup.dead, 1);
    } else onEnd?.();
  }

  getIsDead(): boolean {
    return this.deadBodies.has(this.body);
  }

  setDeadBody(body: McAni, dir: EMovieClipDir): void {
    this.replaceBody(this.deadBodies, body, dir);
  }

  override updateAttr(name: string, value: number): void {
    if (name === NAttrName.speed) this.moveSpeed = value;
  }

  getAttr(name: string): number | undefined {
    return name === NAttrName.speed ? this.moveSpeed : undefined;
  }

  override destroy(): void {
    super.destroy();
    this.walk.stop();
  }

  protected override turnBody(): void {
    super.turnBody();
    if (this.showsOtherSide(this.runBodies)) this.playRun(true);
    if (this.showsOtherSide(this.hitBodies)) this.showHit();
  }

  private showHit(): void {
    const body = this.hitBodies.of(this.movieClipDir);
    if (body) this.playBody(body, McActNameGroup.hit, 1);
  }
}
