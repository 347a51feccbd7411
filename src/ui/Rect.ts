import { type Color, Shape } from '#engine';
import { UiElement, watch } from './UiElement';

/** A rectangle of one colour, for a shade, a line or a mask. */
export class Rect extends UiElement {
  declare color: Color;
  declare radius: number;
  override touchChildren = false;
  private readonly shape = this.addChild(new Shape());

  static {
    watch(Rect.prototype, { color: 0x000000, radius: 0 }, (rect) => rect.rearrange());
  }

  protected override arrange(width: number, height: number): void {
    const style = { fill: this.color };
    if (this.radius > 0) this.shape.clear().roundRect(0, 0, width, height, this.radius, style);
    else this.shape.clear().rect(0, 0, width, height, style);
  }
}
