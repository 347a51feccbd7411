import { clock, type DisplayObject } from '#engine';
import { ViewMgr } from '#framework';
import type { Step } from './GuideConst';

const RETRY_MS = 200;
/** How long the overlay of the step before may block the screen while the next target does not show. */
const PATIENCE_MS = 4000;

/** Hands a tap step to its view, and again whenever its target is not on the screen: still loading, or rebuilt. */
export class StepPointer {
  step: Step | undefined;
  /** What the overlay points at. */
  target: DisplayObject | undefined;
  private missingMs = 0;

  constructor(private readonly onMissing: () => void) {}

  start(step: Step): void {
    this.stop();
    this.step = step;
    clock.every(RETRY_MS, this.check, this);
    ViewMgr.gInst().showViewGuideByName(step.uiName, step);
  }

  /** Leaves neither a parked step nor a tap listener behind. */
  stop(): void {
    if (this.step) ViewMgr.gInst().clearGuideByName(this.step.uiName);
    clock.offOwner(this);
    this.step = undefined;
    this.target = undefined;
    this.missingMs = 0;
  }

  private check(): void {
    const { step, target } = this;
    this.missingMs = target?.isShown ? 0 : this.missingMs + RETRY_MS;
    if (!step || this.missingMs === 0) return;
    // When it shows again it must be pointed at again, for the overlay may have closed meanwhile.
    this.target = undefined;
    if (this.missingMs === PATIENCE_MS) this.onMissing();
    ViewMgr.gInst().showViewGuideByName(step.uiName, step);
  }
}
