import { type Change, Container, clock, type DisplayObject } from '#engine';
import type { PosData } from '#framework/util/TwVector';
import { EActorType } from './EntityConst';

/** Anything that stands on the map or in a fight. Its owner adds it to a layer and removes it again. */
export class BaseActor extends Container {
  protected actorType: EActorType = EActorType.base;
  private shadow: DisplayObject | undefined;
  private destroyed = false;

  /** `handler` is the number by which the owner identifies the actor. */
  constructor(private handler = 0) {
    super();
  }

  override get alpha(): number {
    return super.alpha;
  }
  /** The shadow fades with the actor. */
  override set alpha(value: number) {
    super.alpha = value;
    if (this.shadow) this.shadow.alpha = value;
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

  /** Gives the actor a shadow, which then follows it. Shadows are in a layer of their own, below all actors. */
  setShadowSprite(shadow: DisplayObject): void {
    this.shadow?.removeFromParent();
    this.shadow = shadow;
    this.checkShadowPos();
  }

  isShadowVisiable(visible: boolean): void {
    if (this.shadow) this.shadow.visible = visible;
  }

  /** Called when an attribute from `NAttrName` changes. Override it to react. */
  updateAttr(_name: string, _value: number): void {}

  isDestroy(): boolean {
    return this.destroyed;
  }

  /** Removes the shadow, and ends all tick functions and timers that the actor owns. */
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
