import { clock, type DisplayObject, Ease, stage, TextEditor, Tween } from '#engine';
import { assign } from '#engine/assign';
import { Image, type Skin, UiElement } from '#ui';
import { DOUBLE_TAP_MS } from '../util/doubleTap';
import { GameWorld } from '../world/GameWorld';
import type { ViewId } from './ViewConst';
import { ViewMgr } from './ViewMgr';
import { Widget } from './Widget';

const TWEEN_MS = 500;
const MASK_FADE_OUT_MS = 400;
const DARK_MASK = 'sys_mask_hei';

/** A component that fills the window. It can have a mask behind it, and tweens for opening and closing. */
export class ViewBase<S extends Skin = Skin> extends Widget<S> {
  /** The id under which the view was opened. Undefined for a tab page. */
  viewId: ViewId | undefined;
  /** True while the open tween runs. */
  isShowTweening = false;
  /** True while the close tween runs. */
  isClosing = false;
  private tweenObject: DisplayObject | undefined;
  private maskImage: Image | undefined;
  private maskedAt = 0;
  private onMaskTap: (() => unknown) | undefined;
  private skipsTween = false;

  constructor(skin?: S) {
    super(skin);
    this.fillWindow(GameWorld.winWidth, GameWorld.winHeight);
  }

  /** Fits the view to a new window size. Override this only for what the pins in the skin can't do. */
  resize(width: number, height: number): void {
    this.fillWindow(width, height);
  }

  /**
   * Plays the opening tween. Called when the view has opened, or is shown again after being hidden. An override must
   * call `super.onShow()`.
   */
  onShow(): void {
    if (this.tweenObject && !this.skipsTween) this.showTween();
  }

  /** Closes the view, after its closing tween if it has one. */
  onHide(): void {
    const { tweenObject, maskImage } = this;
    if (this.isClosing) return;
    if (!tweenObject) {
      // Closing may make another view open. Treat that view as one that the player's tap didn't ask for, as it would be
      // after a closing tween.
      stage.touch.withoutTap(() => this.closeBackFunc());
      return;
    }
    this.setClosing(true);
    Tween.remove(tweenObject);
    Tween.of(tweenObject)
      .to({ scaleX: 0.5, scaleY: 0.5, alpha: 0 }, TWEEN_MS, Ease.backInOut)
      .call(this.closeBackFunc, this);
    if (maskImage) this.fadeMask(maskImage, 0, MASK_FADE_OUT_MS);
  }

  /**
   * Puts a mask behind the view, and ends typing in the views behind it. Taps go through the mask until
   * `setMaskClickFunc` is called.
   */
  protected showMask(black = false, clear = false): void {
    TextEditor.closeCurrent();
    this.maskImage ??= this.addChildAt(
      assign(new Image(), { name: 'mask', left: 0, right: 0, top: 0, bottom: 0, alpha: 0, touchable: false }),
      0,
    );
    this.maskImage.source = black ? DARK_MASK : 'maskbg';
    this.maskImage.visible = true;
    this.maskedAt = clock.now();
    if (!clear) this.fadeMask(this.maskImage, 1, TWEEN_MS);
  }

  /** Whether the view has the darker mask, which rewards and fight results use. */
  get hasDarkMask(): boolean {
    return this.maskImage?.source === DARK_MASK && this.maskImage.visible;
  }

  protected setMaskVisible(visible: boolean): void {
    if (this.maskImage) this.maskImage.visible = visible;
  }

  /** Sets what a tap on the mask does. By default it closes the view. */
  protected setMaskClickFunc(handler: () => unknown = this.onHide): void {
    this.onMaskTap = handler;
    if (!this.maskImage) return;
    this.maskImage.touchable = true;
    this.addVTapLit(this.maskImage, () => {
      // The second tap of a double tap must not close the popup that the first one has opened.
      if (clock.now() - this.maskedAt >= DOUBLE_TAP_MS) this.tapMask();
    });
  }

  /** Does the same as a tap on the mask. */
  tapMask(): void {
    this.onMaskTap?.();
  }

  /** Calls `onShow` without the opening tween, for a view that is visible already. */
  protected showInPlace(): void {
    this.skipsTween = true;
    this.onShow();
    this.skipsTween = false;
  }

  /** Sets the part that the opening and closing tweens scale about its centre. */
  protected setTweenObject(part: DisplayObject): void {
    this.tweenObject = part;
    if (!(part instanceof UiElement) || part.anchorCenter) return;
    if (!part.isPinned) {
      part.x += part.width / 2;
      part.y += part.height / 2;
    }
    part.anchorCenter = true;
  }

  protected showTween(startScale = 0): void {
    const { tweenObject, maskImage } = this;
    if (!tweenObject) return;
    if (this.isClosing && maskImage) this.fadeMask(maskImage, 1, TWEEN_MS);
    this.setClosing(false);
    this.isShowTweening = true;
    Tween.remove(tweenObject);
    assign(tweenObject, { scaleX: startScale, scaleY: startScale, alpha: 0 });
    const scale = tweenObject instanceof UiElement ? tweenObject.layoutScale : 1;
    Tween.of(tweenObject)
      .to({ scaleX: scale, scaleY: scale, alpha: 1 }, TWEEN_MS, Ease.backInOut)
      .call(() => {
        this.isShowTweening = false;
        this.tweenShowCallBack();
      });
  }

  /** Hook: the opening tween has ended. */
  protected tweenShowCallBack(): void {}

  /** Removes the view at the end of closing. */
  protected closeBackFunc(): void {
    ViewMgr.gInst().closeOwn(this);
  }

  private fillWindow(width: number, height: number): void {
    const x = width / 2;
    const y = height / 2;
    this.width = width;
    this.height = height;
    this.anchorCenter = true;
    this.anchorX = x;
    this.anchorY = y;
    this.x = x;
    this.y = y;
  }

  /** The buttons of a closing view do nothing, so that a double tap can't buy twice. */
  private setClosing(closing: boolean): void {
    if (closing === this.isClosing) return;
    this.isClosing = closing;
    this.isShowTweening = false;
    this.touchChildren = !closing;
  }

  private fadeMask(mask: Image, alpha: number, ms: number): void {
    Tween.remove(mask);
    Tween.of(mask).to({ alpha }, ms, Ease.backInOut);
  }
}
