/*
 * Builds the chest from layered animations, each of which may be missing, and switches it between
 * closed and opening. `fill` and `open` share `timeType` and `isOpening`: a `fill` during the
 * opening only records the new value, and the end of the opening applies it.
 */
import { Tween } from '#engine';
import { assign } from '#engine/assign';
import { type AnimationNode, GlobalCtrl, Widget } from '#framework';
import { defineSkin } from '#ui';
import { CHEST_GLITTER, CHEST_HEAPS, EHangupTimeType, IdleEffect } from '../HangupConst';

const HOP = { delay: 200, height: 10, ms: 150 };

const skin = defineSkin('hangup/IdleChestSkin', { size: 0, touchable: false });

/**
 * The idle chest. The longer the player idles, the more spoils pile up around it. Its bottom centre is at the origin.
 */
export class IdleChest extends Widget.of(skin) {
  /**
   * The order of these fields is the drawing order, since each call adds its node on top: heaps at
   * the back, the coin burst in front.
   */
  private readonly heaps = CHEST_HEAPS.map(({ id, from, x }) => ({ from, node: this.effect(id, x) }));
  private readonly opening = this.effect(IdleEffect.chestOpening);
  private readonly closed = this.effect(IdleEffect.chest);
  private readonly glitter = this.effect(CHEST_GLITTER);
  private readonly burst = this.effect(IdleEffect.coinBurst);
  private timeType: number = EHangupTimeType.zero;
  private isOpening = false;

  constructor() {
    super();
    for (const node of [...this.heaps.map((heap) => heap.node), this.closed, this.glitter]) node?.playAni(-1);
    this.fill(this.timeType);
  }

  fill(timeType: number): void {
    this.timeType = timeType;
    if (this.isOpening) return;
    // A heap stays visible from its own threshold on: with `from` 2 it shows at 2 and 3, but not
    // at 1.
    for (const { from, node } of this.heaps) if (node) node.visible = timeType >= from;
    this.showClosed(true);
  }

  /**
   * Plays the chest's opening animation, then calls `then`. If the animation has not loaded, `then` is called at once.
   */
  open(then: () => void): void {
    // A call during the opening is dropped, and its `then` is never called.
    if (this.isOpening) return;
    if (!this.opening?.isLoadFinish()) {
      then();
      return;
    }
    this.isOpening = true;
    this.showClosed(false);
    for (const { node } of this.heaps) {
      if (node) Tween.of(node).wait(HOP.delay).to({ y: -HOP.height }, HOP.ms).to({ y: 0 }, HOP.ms);
    }
    if (this.timeType >= EHangupTimeType.two) this.burst?.playAni();
    // `isOpening` must be cleared first, because `fill` would otherwise return before it shows the
    // closed chest again. `then` runs last and so finds the chest closed and up to date.
    this.opening.setBackFun(() => {
      this.isOpening = false;
      this.fill(this.timeType);
      then();
    });
    this.opening.playAni();
  }

  private showClosed(isClosed: boolean): void {
    if (this.closed) this.closed.visible = isClosed;
    if (this.glitter) this.glitter.visible = isClosed && this.timeType >= EHangupTimeType.one;
  }

  /**
   * Returns undefined if there is no such animation, so users of these nodes must check for it.
   */
  private effect(id: number, x = 0): AnimationNode | undefined {
    const node = GlobalCtrl.gInst().res.getAnimation(id);
    return node && this.addChild(assign(node, { x }));
  }
}
