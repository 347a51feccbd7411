import { type DisplayObject, type Point, stage, type Touch } from '#engine';
import { GameWorld, Widget } from '#framework';
import type { Skin } from '#ui';

/** How far a finger must move to turn a press into a drag. */
const DRAG_THRESHOLD = 12;
const HOLD_MS = 600;
/** How far the button may stick out over the sides of the screen, so that it covers less of the lists beneath. */
export const OVERHANG = 16;

const within = (value: number, least: number, most: number) => Math.max(least, Math.min(value, most));

/** A floating button over all screens. The player can drag it out of the way. */
export class FloatingButton<S extends Skin> extends Widget<S> {
  /** Where the finger went down; undefined when no finger is on the button. */
  private pressedAt: Point | undefined;
  /** Whether the press has become a drag or a hold, so that lifting the finger is not a tap. */
  private isSpent = false;
  private stopHolding: (() => void) | undefined;

  /** Makes the button float. `handle` must be at the widget's top left corner. */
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
