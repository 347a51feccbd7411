import type { DisplayObject } from '#engine';
import type { Skin } from '#ui';
import { setComponentGray } from '../util/CommonUtils';
import { Widget } from '../view/Widget';

/**
 * The base of the number bar and the number slider. Both have an amount between two bounds, and buttons that change it.
 */
export abstract class AmountInput<S extends Skin> extends Widget<S> {
  private backFun: ((amount: number) => unknown) | undefined;

  constructor(
    skin: S,
    protected curNum: number,
    protected maxNum: number,
    protected minNum: number,
  ) {
    super(skin);
  }

  getCurNumber(): number {
    return this.curNum;
  }

  /** Sets the upper bound only. The current amount stays as it is, and nothing is redrawn. */
  setMaxNum(maxNum: number): void {
    this.maxNum = maxNum;
  }

  setMinNum(minNum: number): void {
    this.minNum = minNum;
  }

  /** Sets the function that is called with the amount after every change. */
  setBackFun(backFun: (amount: number) => unknown): void {
    this.backFun = backFun;
  }

  /** Shows the amount, and tells the owner. */
  protected abstract update(): void;

  /** Makes a button change the amount by `step`, up to the bound in that direction. */
  protected stepOnTap(button: DisplayObject, step: number): void {
    this.tap(button, () => {
      const stepped = this.curNum + step;
      this.curNum = step < 0 ? Math.max(stepped, this.minNum) : Math.min(stepped, this.maxNum);
      this.update();
    });
  }

  /**
   * Tells the owner the amount, and greys out a button that can't change it any further. Such a button still takes
   * taps. Call this at the end of `update`.
   */
  protected finishUpdate(minus: DisplayObject, plus: DisplayObject): void {
    this.backFun?.(this.curNum);
    setComponentGray(plus, this.curNum < this.maxNum);
    setComponentGray(minus, this.curNum > this.minNum);
  }
}
