import { type DisplayObject, type Point, stage, type Touch } from '#engine';
import { GameWorld, Widget } from '#framework';
import type { Skin } from '#ui';

/** How far a finger moves before a press turns into a drag. */
const DRAG_THRESHOLD = 12;
const HOLD_MS = 600;
/** How far it may hang over the screen's sides, so that it keeps clear of what the lists beneath say. */
export const OVERHANG = 16;

const within = (value: number, least: number, most: number) => Math.max(least, Math.min(value, most));

/** A button that floats over the screens, and that the player drags out of the way. */
export class FloatingButton<S extends Skin> extends Widget<S> {
  /** Where the finger came down, until it lifts. */
  private pressedAt: Point | undefined;
  /** A press that became a drag or a hold is no tap. */
  private isSpent = false;
  private stopHolding: (() => void) | undefined;

  /** `handle` lies at the widget's top left. */
  protected float(handle: DisplayObject, onTap: () => unknown, onHold?: () => unknown): void {
    this.tap(handle, () => {
      if (!this.isSpent) onTap();
    });
    handle.on('touchBegin', (touch) => this.press(touch, onHold), this);
    stage.on('touchMove', (touch) => this.drag(handle, touch), this);
    for (const end of ['touchEnd', 'touchCancel'] as const) stage.on(end, this.release, this);
    stage.on('resize', () => this.after(0, () => this.moveTo(handle, this)), this);
  }

  private press({ stageX: x, stageY: y }: Touch, onHold?: () => unknown): void {
    this.release();
    this.pressedAt = { x, y };
    this.isSpent = false;
    if (!onHold) return;
    this.stopHolding = this.after(HOLD_MS, () => {
      this.isSpent = true;
      onHold();
    });
  }

  private drag(handle: DisplayObject, { stageX, stageY }: Touch): void {
    const { pressedAt, parent } = this;
    if (!pressedAt || !parent) return;
    if (!this.isSpent && Math.hypot(stageX - pressedAt.x, stageY - pressedAt.y) < DRAG_THRESHOLD) return;
    this.isSpent = true;
    this.stopHolding?.();
    const { x, y } = parent.globalToLocal(stageX, stageY);
    this.moveTo(handle, { x: x - handle.width / 2, y: y - handle.height / 2 });
  }

  private release(): void {
    this.pressedAt = undefined;
    this.stopHolding?.();
  }

  private moveTo({ width, height }: DisplayObject, { x, y }: Point): void {
    this.x = within(x, -OVERHANG, GameWorld.winWidth - width + OVERHANG);
    this.y = within(y, 0, GameWorld.winHeight - height);
  }
}
