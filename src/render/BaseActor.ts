import { type Change, Container, clock, type DisplayObject } from '#engine';
import type { PosData } from '#framework/util/TwVector';
import { EActorType } from './EntityConst';

/** Anything that stands on the map or on the fight layer. Its owner adds it to a layer and takes it off again. */
export class BaseActor extends Container {
  protected actorType: EActorType = EActorType.base;
  private shadow: DisplayObject | undefined;
  private destroyed = false;

  /** The handler is the owner's id for the actor. */
  constructor(private handler = 0) {
    super();
  }

  getCurPos(): PosData {
    return { x: this.x, y: this.y };
  }

  setCurPos({ x, y }: PosData): void {
    this.x = x;
    this.y = y;
  }

  getHandler(): number {
    return this.handler;
  }

  setHandler(id: number): void {
    this.handler = id;
  }

  getActorType(): EActorType {
    return this.actorType;
  }

  /** The shadow lives in a layer beneath all actors, and follows this one from now on. */
  setShadowSprite(shadow: DisplayObject): void {
    this.shadow?.removeFromParent();
    this.shadow = shadow;
    this.checkShadowPos();
  }

  isShadowVisiable(visible: boolean): void {
    if (this.shadow) this.shadow.visible = visible;
  }

  /** Hook: an attribute of `NAttrName` changes. */
  updateAttr(_name: string, _value: number): void {}

  isDestroy(): boolean {
    return this.destroyed;
  }

  /** Also ends every tick function and timer that the actor owns. */
  destroy(): void {
    clock.offOwner(this);
    this.shadow?.removeFromParent();
    this.shadow = undefined;
    this.destroyed = true;
  }

  protected override changed(change: Change): void {
    super.changed(change);
    if (change === 'position') this.checkShadowPos();
  }

  private checkShadowPos(): void {
    if (!this.shadow) return;
    this.shadow.x = this.x;
    this.shadow.y = this.y;
  }
}
