import { clock, type DisplayObject, stage } from '#engine';
import { ViewMgr } from '#framework';
import type { Step } from './GuideConst';

const RETRY_MS = 200;
/** After this time without the step's target, the overlay closes, so that it doesn't block the screen for good. */
const PATIENCE_MS = 4000;

/**
 * Asks a step's view to point at its target, and asks again as long as the target is not on the screen. The view may
 * still be loading, or may have been rebuilt.
 */
export class StepPointer {
  step: Step | undefined;
  /** The target at which the overlay points. */
  target: DisplayObject | undefined;
  private missingMs = 0;

  constructor(private readonly onMissing: () => void) {}

  start(step: Step): void {
    this.stop();
    this.step = step;
    clock.every(RETRY_MS, this.check, this);
    // The low priority lets the views fit themselves to the new size first.
    stage.on('resize', this.pointAgain, this, -1);
    ViewMgr.gInst().showViewGuideByName(step.uiName, step);
  }

  /**
   * Ends the current step. Its view may still be waiting for a tap on the target, so this also tells the view to stop
   * waiting.
   */
  stop(): void {
    if (this.step) ViewMgr.gInst().clearGuideByName(this.step.uiName);
    clock.offOwner(this);
    stage.off('resize', this.pointAgain, this);
    this.step = undefined;
    this.target = undefined;
    this.missingMs = 0;
  }

  private check(): void {
    this.missingMs = this.target?.isShown ? 0 : this.missingMs + RETRY_MS;
    if (this.missingMs === PATIENCE_MS) this.onMissing();
    if (this.missingMs > 0) this.pointAgain();
  }

  /** Asks the view for the target again. After a resize, a list may show another item in the target's row. */
  private pointAgain(): void {
    const { step } = this;
    // Forget the target, so that the overlay opens again when the target reappears.
    this.target = undefined;
    if (step) ViewMgr.gInst().showViewGuideByName(step.uiName, step);
  }
}
