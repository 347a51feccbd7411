import { UiElement } from '../UiElement';

/**
 * Makes its parent take the taps that miss everything in it. It has no size itself, because it would cover the view's
 * mask, which lies behind the whole skin and may want those taps.
 */
export class Backdrop extends UiElement {
  protected override stageChanged(onStage: boolean): void {
    super.stageChanged(onStage);
    if (onStage && this.parent) this.parent.solid = true;
  }
}
