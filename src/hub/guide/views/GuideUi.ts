import { type Container, type DisplayObject, type Point, type Rect, Tween } from '#engine';
import { assign } from '#engine/assign';
import { GameWorld, GlobalCtrl, ViewUiBase } from '#framework';
import { Scroller } from '#ui';
import type { Step } from '../GuideConst';
import { GuideCtrl } from '../GuideCtrl';
import { BUBBLE, SKIP_TOP, skin } from './GuideUi.skin';

const LIGHT_EFFECT = 1000098;
const ERROR_EFFECT = 1000099;
const SKIP_EFFECT = 1000163;
const SKIP_DELAY_MS = 2000;
const SKIP_MARGIN = 120;
const PULSE_MS = 350;
/** How far the hand reaches from the point that its finger shows. */
const HAND_REACH = 116;

/**
 * The step's target in the reward popup. A tap anywhere closes this popup, so taps outside the overlay's hole must also
 * reach it.
 */
const REWARD_POPUP = 'backpackGetAwardTipsUi uiGroup_guideClose';
/** Buttons that close a screen with something that the player has just won. These screens must not be dimmed. */
const UNDIMMED = ['recruitEffectUi btnGroup_confirmBtn', REWARD_POPUP, 'heroMainUi closeBtn'];
const SHADE = 0.7;

/**
 * The overlay that points at a step's target. It darkens the screen except for a hole at the target, and blocks all
 * taps outside the hole. Only the reward popup takes taps everywhere.
 */
export class GuideUi extends ViewUiBase.of(skin) {
  private readonly ctrl = GuideCtrl.gInst();
  private readonly light = this.addEffect(LIGHT_EFFECT, this.parts.effectGroup);
  private readonly error = this.addEffect(ERROR_EFFECT, this.parts.group);
  private aim: { target: DisplayObject; step: Step; position?: Point } | undefined;
  private hole: Rect | undefined;
  private cancelSkipButton: (() => void) | undefined;

  constructor() {
    super();
    const { rectGroup, nextStepBtn } = this.parts;
    this.light?.playAni(-1);
    const skipEffect = this.addEffect(SKIP_EFFECT, nextStepBtn);
    skipEffect?.setOffset(nextStepBtn.width / 2, nextStepBtn.height / 2);
    skipEffect?.playAni(-1);
    this.addVTapLit(rectGroup, () => this.error?.playAni());
    this.tap(nextStepBtn, () => {
      if (this.aim) this.ctrl.skipGuide(this.aim.step.guideId);
    });
    this.aDEvtLit(this.ctrl, 'EVT1', (target, step, position) => {
      this.aim = { target, step, position };
      const aim = `${step.uiName} ${step.targetPath}`;
      rectGroup.alpha = UNDIMMED.includes(aim) ? 0 : SHADE;
      rectGroup.touchable = rectGroup.touchChildren = aim !== REWARD_POPUP;
      this.offerSkip(step.skip === 1);
      // Otherwise a drag or the mouse wheel could move the target away.
      Scroller.keepInPlace(target);
      this.followTarget();
    });
    // Update every frame: the target may still be sliding in, and a late layout or a resize can move it.
    this.every(0, this.followTarget);
  }

  protected override onDestroy(): void {
    Scroller.keepInPlace(undefined);
  }

  private addEffect(id: number, parent: Container) {
    const effect = GlobalCtrl.gInst().res.getAnimation(id);
    return effect && parent.addChild(effect);
  }

  private followTarget(): void {
    if (!this.aim?.target.isShown) return;
    const { target, step, position } = this.aim;
    const bounds = target.getGlobalBounds();
    const corner = position ?? GameWorld.convertWorldToViewPos(bounds);
    const { uiScale } = GameWorld.fit;
    const hole = {
      x: Math.round(corner.x),
      y: Math.round(corner.y),
      width: Math.round(bounds.width / uiScale),
      height: Math.round(bounds.height / uiScale),
    };
    const centre = { x: hole.x + hole.width / 2, y: hole.y + hole.height / 2 };
    this.cutHole(hole);
    this.showBubble(step, hole);
    this.keepSkipButtonClearOf(hole);
    this.turnHand(centre);
    if (this.hole && centre.x === this.ctrl.lastFinger?.x && centre.y === this.ctrl.lastFinger.y) return;
    this.hole = hole;
    for (const effect of [this.light, this.error]) effect?.setOffset(centre.x, centre.y);
    this.moveFinger(centre);
  }

  private cutHole({ x, y, width, height }: Rect): void {
    const right = x + width;
    const bottom = y + height;
    const areas = [
      [0, 0, this.width, y],
      [0, y, x, height],
      [right, y, this.width - right, height],
      [0, bottom, this.width, this.height - bottom],
    ] as const;
    for (const [index, [left, top, across, down]] of areas.entries()) {
      const shade = this.parts.shade[index];
      if (shade) assign(shade, { x: left, y: top, width: Math.max(0, across), height: Math.max(0, down) });
    }
    assign(this.parts.maskImg, { x, y, width, height });
  }

  /** Turns the hand away from the edges of the screen, which would cut it off. */
  private turnHand({ x, y }: Point): void {
    const isAtSide = x + HAND_REACH > this.width;
    const isAtFoot = y + HAND_REACH > this.height;
    let rotation = isAtSide ? 90 : 0;
    if (isAtFoot) rotation = isAtSide ? 180 : 270;
    this.parts.mouseImg.rotation = rotation;
  }

  private moveFinger(centre: Point): void {
    const { mouseImg } = this.parts;
    const from = this.ctrl.lastFinger;
    this.ctrl.lastFinger = centre;
    Tween.remove(mouseImg);
    assign(mouseImg, from ?? centre);
    Tween.of(mouseImg)
      .to(centre, from ? Math.hypot(centre.x, centre.y) / 2 : 0)
      .call(() =>
        Tween.of(mouseImg, { loop: true })
          .to({ scaleX: 0.8, scaleY: 0.8 }, PULSE_MS)
          .to({ scaleX: 1, scaleY: 1 }, PULSE_MS),
      );
  }

  private showBubble({ txt, arrow_type }: Step, hole: Rect): void {
    const { txtGroup, txtLabelGroup, descLabel, arrowImg } = this.parts;
    txtGroup.visible = txt !== '';
    descLabel.text = txt;
    if (!arrow_type) return;
    const middle = hole.x + hole.width / 2;
    const toRight = arrow_type % 2 === 0;
    const upsideDown = arrow_type > 2 || hole.y < BUBBLE.height;
    txtLabelGroup.y = upsideDown ? 60 : 38;
    assign(arrowImg, { scaleX: toRight ? -1 : 1, scaleY: upsideDown ? -1 : 1, y: upsideDown ? 51 : 143 });
    const within = (value: number, low: number, high: number) => Math.max(low, Math.min(high, value));
    txtGroup.x = within(toRight ? middle + 10 : middle - BUBBLE.width + 10, 8, this.width - BUBBLE.width - 8);
    // Place the speech bubble so that only its arrow overlaps the target.
    txtGroup.y = upsideDown ? hole.y + hole.height - 24 : hole.y - BUBBLE.height + 8;
    arrowImg.x = within(middle - txtGroup.x, 40, BUBBLE.width - 40);
  }

  /**
   * Moves the skip button away from the hole. Otherwise it could appear over the target, and take the tap that the
   * guide asks for.
   */
  private keepSkipButtonClearOf({ y, height }: Rect): void {
    const { nextStepBtn } = this.parts;
    const isInTheWay = y < SKIP_TOP + nextStepBtn.height + BUBBLE.height && y + height > SKIP_TOP - SKIP_MARGIN;
    nextStepBtn.top = isInTheWay ? y + height + SKIP_MARGIN : SKIP_TOP;
  }

  private offerSkip(maySkip: boolean): void {
    const { nextStepBtn } = this.parts;
    this.cancelSkipButton?.();
    Tween.remove(nextStepBtn);
    nextStepBtn.visible = false;
    if (!maySkip) return;
    this.cancelSkipButton = this.after(SKIP_DELAY_MS, () => {
      Tween.of(assign(nextStepBtn, { visible: true, alpha: 0 })).to({ alpha: 1 }, SKIP_DELAY_MS);
    });
  }
}
