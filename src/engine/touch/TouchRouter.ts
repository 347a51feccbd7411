import { assign } from '../assign';
import type { DisplayObject } from '../display/DisplayObject';
import type { Stage } from '../display/Stage';
import type { Point } from '../geometry';
import { areSame, subjectsOf, TapGuard } from './TapGuard';
import { Touch, type TouchEvents } from './Touch';

/** How far a finger may slip and still mean a tap, in stage units. */
const TAP_SLOP = 20;

interface Press {
  target: DisplayObject;
  subjects: unknown[];
  start: Point;
  last: Point;
  isCancelled: boolean;
}

function commonAncestor(a: DisplayObject, b: DisplayObject): DisplayObject | undefined {
  const aboveB = b.lineage();
  return a.lineage().find((node) => aboveB.includes(node));
}

/** Turns the moves of one finger, in stage units, into touch events. */
export class TouchRouter {
  /** How many presses there have been, without those that were ignored. */
  pressCount = 0;
  /** Where the press before the current one began. Undefined if that press became a drag. */
  pressBefore: Readonly<Point> | undefined;
  /** True while the listeners of a tap run. A view that opens now was asked for by the player. */
  isTapping = false;
  private press: Press | undefined;
  private readonly guard: TapGuard;
  private untilLifted: (() => void)[] = [];

  constructor(private readonly stage: Stage) {
    this.guard = new TapGuard(stage);
  }

  /** The object that the finger came down on, while the finger is down. */
  get pressed(): DisplayObject | undefined {
    return this.press?.target;
  }

  begin(x: number, y: number): void {
    this.abort();
    const target = this.stage.hitTest(x, y);
    if (this.guard.isStray(target, x, y)) return;
    this.guard.forget();
    this.pressCount++;
    this.press = { target, subjects: subjectsOf(target), start: { x, y }, last: { x, y }, isCancelled: false };
    this.raise('touchBegin', target, this.press);
  }

  move(x: number, y: number): void {
    const { press } = this;
    if (!press || (press.last.x === x && press.last.y === y)) return;
    press.last = { x, y };
    this.raise('touchMove', this.stage.hitTest(x, y), press);
  }

  end(x: number, y: number): void {
    const { press } = this;
    if (!press) return;
    this.release(press, x, y);
    this.pressBefore = press.isCancelled ? undefined : press.start;
    this.runWaiting();
  }

  /** Presses and releases at one point. */
  tap(x: number, y: number): void {
    this.begin(x, y);
    this.end(x, y);
  }

  /**
   * Cancels the press, as a scroller does when a drag begins: no tap will follow, but the moves and the end are still
   * raised.
   */
  cancel(): void {
    const { press } = this;
    if (!press || press.isCancelled) return;
    press.isCancelled = true;
    this.raise('touchCancel', press.target, press);
  }

  /** Cancels and ends the press, because the system has taken over the finger. "touchEnd" is raised on the stage. */
  abort(): void {
    const { press } = this;
    if (!press) return;
    this.cancel();
    this.press = undefined;
    this.raise('touchEnd', this.stage, press);
    this.runWaiting();
  }

  /** Runs `work` now or, while a finger is down, after it has been lifted and its tap has been handled. */
  whenLifted(work: () => void): void {
    if (this.press) this.untilLifted.push(work);
    else work();
  }

  /**
   * Runs `work` as if no tap were being handled. Use it for what the tap did not ask for itself, such as the result
   * after a skipped replay.
   */
  withoutTap(work: () => void): void {
    const { isTapping } = this;
    this.isTapping = false;
    work();
    this.isTapping = isTapping;
  }

  /** Notices when something else has appeared where the last tap was. Called in every tick. */
  watch(): void {
    this.guard.watch();
  }

  wheel(x: number, y: number, deltaX: number, deltaY: number): void {
    this.guard.forget();
    assign(new Touch('wheel', this.stage.hitTest(x, y), x, y), { deltaX, deltaY }).dispatch();
  }

  private runWaiting(): void {
    for (const work of this.untilLifted.splice(0)) work();
  }

  private release(press: Press, x: number, y: number): void {
    press.last = { x, y };
    const target = this.stage.hitTest(x, y);
    const slipped = Math.hypot(x - press.start.x, y - press.start.y) <= TAP_SLOP;
    let tapped: DisplayObject | undefined;
    if (target === press.target) tapped = target;
    // A finger that slips from a row's icon to its label still taps the row.
    else if (slipped) tapped = commonAncestor(press.target, target);
    // While the finger was down, the row beneath it may have received another record, or the button may have
    // disappeared.
    const isSameSubject = tapped && areSame(subjectsOf(tapped), press.subjects);
    this.raise('touchEnd', target, press);
    this.press = undefined;
    if (press.isCancelled) return;
    if (target !== press.target) this.raise('releaseOutside', press.target, press);
    // A press that hasn't moved counts as a tap for `TapGuard`, even if the pressed object has disappeared meanwhile.
    if (!tapped && !slipped) return;
    const seeOutcome = this.guard.remember(press.target, press.subjects, press.start);
    if (!tapped || !isSameSubject) return;
    this.isTapping = true;
    this.raise('tap', tapped, press);
    this.isTapping = false;
    seeOutcome();
  }

  private raise(type: keyof TouchEvents, target: DisplayObject, press: Press): void {
    new Touch(type, target, press.last.x, press.last.y, press.target).dispatch();
  }
}
