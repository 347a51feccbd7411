import type { DisplayObject } from '../display/DisplayObject';
import type { Point } from '../geometry';

/** The touch events. Each bubbles from its target up to the stage. */
export interface TouchEvents {
  touchBegin: Touch;
  /** The finger has moved while it is down. Raised on what is under it. Listen on the stage to follow a drag. */
  touchMove: Touch;
  /** The finger has been lifted. Raised on what is under it. */
  touchEnd: Touch;
  /** The finger has been lifted from what it pressed. Raised after `touchEnd`. */
  tap: Touch;
  /** The finger has been lifted elsewhere. Raised on what was pressed. */
  releaseOutside: Touch;
  /** The system or a scroller has taken over the press. Raised on what was pressed. No tap follows. */
  touchCancel: Touch;
  wheel: Touch;
}

/** The argument that listeners of touch events receive. */
export class Touch {
  /** The object whose listener is running. */
  currentTarget: DisplayObject;
  /** How far the wheel turned, in stage units. */
  deltaX = 0;
  deltaY = 0;
  private stopped = false;

  constructor(
    readonly type: keyof TouchEvents,
    /** The object on which the event was first raised, before it bubbled up. */
    readonly target: DisplayObject,
    readonly stageX: number,
    readonly stageY: number,
    /** The object that the finger came down on. */
    readonly pressed: DisplayObject = target,
  ) {
    this.currentTarget = target;
  }

  /** The touch's position in the space of `currentTarget`. */
  get local(): Point {
    return this.currentTarget.globalToLocal(this.stageX, this.stageY);
  }

  /** Stops the event from bubbling any further up. */
  stopPropagation(): void {
    this.stopped = true;
  }

  /**
   * Raises the event on its target and then on each parent. The parents are listed first, since a listener may remove
   * its view.
   */
  dispatch(): void {
    for (const node of this.target.lineage()) {
      this.currentTarget = node;
      node.emit(this.type, this);
      if (this.stopped) return;
    }
  }
}
