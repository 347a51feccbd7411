import { Component } from './Component';
import { watch } from './UiElement';

/** A component that shows a value between two bounds. You may set `minimum`, `maximum` and `value` in any order. */
export class Range extends Component {
  declare minimum: number;
  declare maximum: number;
  declare value: number;

  static {
    watch(Range.prototype, { minimum: 0, maximum: 100, value: 0 }, (range) => range.valueChanged());
  }

  /** How far along the value is, from 0 to 1; 0 when the bounds leave no room. */
  get ratio(): number {
    const ratio = (this.value - this.minimum) / (this.maximum - this.minimum);
    return this.maximum > this.minimum && ratio > 0 ? Math.min(1, ratio) : 0;
  }

  protected valueChanged(): void {
    this.rearrange();
  }

  protected override skinChanged(): void {
    this.valueChanged();
  }
}
