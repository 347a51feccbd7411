import { type DisplayEvents, stage, type Touch } from '#engine';
import { Range } from './Range';
import type { Skin } from './skin/Skin';
import { UiElement } from './UiElement';

/**
 * Picks a value by dragging the skin's "thumb" or pressing the track. A part "progress" reaches up to the thumb.
 * "change" is raised only by the player, not when code sets the value.
 */
export class Slider extends Range {
  declare readonly eventTypes: DisplayEvents & { change: [value: number] };
  /** The player can choose the minimum, and every value that is a whole number of steps above it. */
  step = 1;
  override touchChildren = false;
  override solid = true;

  constructor(skin: Skin) {
    super(skin);
    this.on('touchBegin', this.grab, this);
  }

  protected override arrange(width: number, height: number): void {
    const thumb = this.optionalPart('thumb', UiElement);
    const progress = this.optionalPart('progress', UiElement);
    const thumbWidth = thumb?.width ?? 0;
    const reach = (width - thumbWidth) * this.ratio;
    if (thumb) thumb.x = reach + thumb.anchorX;
    if (progress) progress.width = this.ratio === 0 ? 0 : reach + thumbWidth / 2 - progress.x;
    super.arrange(width, height);
  }

  protected override stageChanged(onStage: boolean): void {
    super.stageChanged(onStage);
    if (!onStage) this.letGo();
  }

  private grab(touch: Touch): void {
    // Keep the press from a scroller around the slider, which would take over the drag.
    touch.stopPropagation();
    stage.on('touchMove', this.follow, this);
    stage.on('touchEnd', this.letGo, this);
    this.follow(touch);
  }

  private follow({ stageX, stageY }: Touch): void {
    const thumbWidth = this.optionalPart('thumb', UiElement)?.width ?? 0;
    const ratio = (this.globalToLocal(stageX, stageY).x - thumbWidth / 2) / (this.width - thumbWidth);
    const steps = Math.round((ratio * (this.maximum - this.minimum)) / this.step);
    const value = Math.max(this.minimum, Math.min(this.maximum, this.minimum + steps * this.step));
    if (value === this.value) return;
    this.value = value;
    this.emit('change', value);
  }

  private letGo(): void {
    stage.off('touchMove', this.follow, this);
    stage.off('touchEnd', this.letGo, this);
  }
}
