import { Label } from './Label';
import { Range } from './Range';
import type { Skin } from './skin/Skin';
import { UiElement, watch } from './UiElement';

/** Uncovers the skin's part "fill" from the left, and writes the value into its part "caption", if it has one. */
export class ProgressBar extends Range {
  /** Gives the caption's text. `value` is the one that was set, even if it exceeds the maximum. */
  declare labelFunction: (value: number, maximum: number) => string;

  static {
    const labelFunction = (value: number, maximum: number) => `${value}/${maximum}`;
    watch(ProgressBar.prototype, { labelFunction }, (bar) => bar.valueChanged());
  }

  constructor(skin: Skin) {
    super(skin);
    this.valueChanged();
  }

  setProgress(value: number, maximum: number): void {
    this.maximum = maximum;
    this.value = value;
  }

  protected override valueChanged(): void {
    super.valueChanged();
    const caption = this.optionalPart('caption', Label);
    if (caption) caption.text = this.labelFunction(this.value, this.maximum);
  }

  protected override arrange(width: number, height: number): void {
    super.arrange(width, height);
    const fill = this.optionalPart('fill', UiElement);
    if (fill) fill.clip = { x: 0, y: 0, width: fill.width * this.ratio, height: fill.height };
  }
}
