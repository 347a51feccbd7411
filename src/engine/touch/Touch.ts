import type { DisplayObject } from '../display/DisplayObject';
import type { Point } from '../geometry';

/** All of these bubble from their target up to the stage. */
export interface TouchEvents {
  touchBegin: Touch;
  /** On what is under the finger, while it is down. Listen on the stage to follow a drag. */
  touchMove: Touch;
  /** On what is under the finger when it lifts. */
  touchEnd: Touch;
  /** After `touchEnd`, when the finger lifts from what it pressed. */
  tap: Touch;
  /** On what was pressed, when the finger lifts elsewhere. */
  releaseOutside: Touch;
  /** On what was pressed, when the system or a scroller takes the press away. No tap follows. */
  touchCancel: Touch;
  wheel: Touch;
}

/** What a listener of a touch event gets. */
export class Touch {
  /** The object whose listener is running. */
  currentTarget: DisplayObject;
  /** How far the wheel turned, in stage units. */
  deltaX = 0;
  deltaY = 0;
  private stopped = false;

  constructor(
    readonly type: keyof TouchEvents,
    /** The object that the event began on. */
    readonly target: DisplayObject,
    readonly stageX: number,
    readonly stageY: number,
    /** The object that the finger came down on. */
    readonly pressed: DisplayObject = target,
  ) {
    this.currentTarget = target;
  }

  /** The place in the space of `currentTarget`. */
  get local(): Point {
    return this.currentTarget.globalToLocal(this.stageX, this.stageY);
  }

  /** Keeps the event from the objects further up. */
  stopPropagation(): void {
    this.stopped = true;
  }

  /** Raises the event on its target and up. The way is fixed first, since a listener may take its view away. */
  dispatch(): void {
    for (const node of this.target.lineage()) {
      this.currentTarget = node;
      node.emit(this.type, this);
      if (this.stopped) return;
    }
  }
}
