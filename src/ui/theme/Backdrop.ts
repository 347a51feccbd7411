import { UiElement } from '../UiElement';

/**
 * Makes its parent take the taps that hit none of the parent's children. It has no size itself. Otherwise it would
 * cover the view's mask, which lies behind the whole skin and may want those taps.
 */
export class Backdrop extends UiElement {
  protected override stageChanged(onStage: boolean): void {
    super.stageChanged(onStage);
    if (onStage && this.parent) this.parent.solid = true;
  }
}
