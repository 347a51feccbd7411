import type { Rect } from '#engine';
import type { McAni } from '#framework/anim/McAni';
import { BaseActor } from './BaseActor';
import { BodyPair } from './BodyPair';
import { EActorType, EEntityDir, EMovieClipDir, McActNameGroup } from './EntityConst';
import type { Facing } from './facing';

/**
 * An actor whose animations are sequences of pictures. Each of these animations is a "body": there is one for each
 * action and vertical direction, and it is mirrored to face left.
 */
export class McActor extends BaseActor {
  protected override actorType: EActorType = EActorType.mc;
  protected movieClipDir: EMovieClipDir = EMovieClipDir.none;
  protected curPlayAction: McActNameGroup = McActNameGroup.none;
  /** The body that is currently on stage. */
  protected body: McAni | undefined;
  private isFaceRight = true;
  private readonly pairs: BodyPair[] = [];
  private readonly idleBodies = this.newBodyPair();

  get facing(): Facing {
    return { dir: this.movieClipDir, isRight: this.isFaceRight };
  }

  face({ dir, isRight }: Facing): void {
    this.setMovieClipDir(dir);
    this.setIsRight(isRight);
  }

  setIdleBody(body: McAni, dir: EMovieClipDir): void {
    if (this.replaceBody(this.idleBodies, body, dir)) this.playIdle();
  }

  playIdle(): void {
    const body = this.idleBodies.of(this.movieClipDir);
    if (!body || body !== this.body) this.playBody(body, McActNameGroup.idle);
  }

  dirIsRight(): boolean {
    return this.isFaceRight;
  }

  setIsRight(isRight: boolean): void {
    this.isFaceRight = isRight;
    this.updateDir();
  }

  setMovieClipDir(dir: EMovieClipDir): void {
    if (dir === this.movieClipDir) return;
    this.movieClipDir = dir;
    this.turnBody();
  }

  /** The bounds of the current animation frame, before the body's scale is applied. */
  getBodyBounds(): Rect {
    return this.body?.getMcBound() ?? { x: 0, y: 0, width: 0, height: 0 };
  }

  resetBodys(): void {
    this.body = undefined;
    for (const pair of this.pairs) pair.clear();
  }

  override destroy(): void {
    super.destroy();
    this.resetBodys();
  }

  /**
   * Creates a pair of bodies for one more action. The actor mirrors and destroys the pair together with its other
   * bodies.
   */
  protected newBodyPair(): BodyPair {
    const pair = new BodyPair();
    this.pairs.push(pair);
    return pair;
  }

  /** Sets the body for an action. Returns true if this removed the body on stage, so that another one has to play. */
  protected replaceBody(pair: BodyPair, body: McAni, dir: EMovieClipDir): boolean {
    const replaced = pair.put(body, dir);
    this.updateDir();
    if (!replaced || replaced !== this.body) return false;
    this.body = undefined;
    return true;
  }

  /**
   * Plays an action. If there is no body for it, the current body keeps playing, but the actor counts as doing the
   * action.
   */
  protected playBody(body: McAni | undefined, action: McActNameGroup, times = -1): void {
    if (body) this.updateBody(body);
    this.body?.playAct(McActNameGroup.action, times);
    this.curPlayAction = action;
  }

  protected updateBody(body: McAni): void {
    if (body !== this.body) {
      // Stop the old body, or it would go on playing off stage. Only hits and falls end by themselves. The old body may
      // also be the one that is hidden during a skill.
      if (this.curPlayAction !== McActNameGroup.hit && this.curPlayAction !== McActNameGroup.dead) this.body?.stopAct();
      this.body?.removeFromParent();
    }
    body.visible = true;
    this.body = this.addChildAt(body, 0);
  }

  /** Whether the body on stage belongs to this pair, but shows the wrong side. */
  protected showsOtherSide(pair: BodyPair): boolean {
    const wanted = pair.of(this.movieClipDir);
    return wanted !== undefined && wanted !== this.body && pair.has(this.body);
  }

  /** Called when the vertical direction has changed. Override it to turn the bodies of further actions. */
  protected turnBody(): void {
    if (this.showsOtherSide(this.idleBodies)) this.playIdle();
  }

  protected updateDir(): void {
    const sign = this.isFaceRight ? EEntityDir.right : EEntityDir.left;
    for (const pair of this.pairs) for (const body of pair.bodies) body.scaleX = sign * Math.abs(body.scaleX);
  }
}
