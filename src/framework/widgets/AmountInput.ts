import type { DisplayObject } from '#engine';
import type { Skin } from '#ui';
import { setComponentGray } from '../util/CommonUtils';
import { Widget } from '../view/Widget';

/** What the number bar and the number slider share: an amount between two bounds, and buttons that step it. */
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

  /** Stores the bound only: the amount is neither clamped nor redrawn. */
  setMaxNum(maxNum: number): void {
    this.maxNum = maxNum;
  }

  setMinNum(minNum: number): void {
    this.minNum = minNum;
  }

  /** `backFun` is called with the amount after every update. */
  setBackFun(backFun: (amount: number) => unknown): void {
    this.backFun = backFun;
  }

  /** Shows the amount and tells the owner. */
  protected abstract update(): void;

  /** Makes a button move the amount by `step`, as far as the bound that it moves towards. */
  protected stepOnTap(button: DisplayObject, step: number): void {
    this.tap(button, () => {
      const stepped = this.curNum + step;
      this.curNum = step < 0 ? Math.max(stepped, this.minNum) : Math.min(stepped, this.maxNum);
      this.update();
    });
  }

  /** The end of an update. A greyed button still takes taps. */
  protected finishUpdate(minus: DisplayObject, plus: DisplayObject): void {
    this.backFun?.(this.curNum);
    setComponentGray(plus, this.curNum < this.maxNum);
    setComponentGray(minus, this.curNum > this.minNum);
  }
}
