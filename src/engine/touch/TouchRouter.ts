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
  /** How often the finger has come down. */
  pressCount = 0;
  /** Where the press before the one under way was; nowhere if that was a drag. */
  pressBefore: Readonly<Point> | undefined;
  /** While a tap is being dealt with: what opens now is what the player has asked for. */
  isTapping = false;
  private press: Press | undefined;
  private readonly guard: TapGuard;
  private untilLifted: (() => void)[] = [];

  constructor(private readonly stage: Stage) {
    this.guard = new TapGuard(stage);
  }

  /** What the finger came down on, while it is down. */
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

  /** A press and release at one point. */
  tap(x: number, y: number): void {
    this.begin(x, y);
    this.end(x, y);
  }

  /** Takes the press from its target, as a scroller does when a drag begins. Moves and the end still come. */
  cancel(): void {
    const { press } = this;
    if (!press || press.isCancelled) return;
    press.isCancelled = true;
    this.raise('touchCancel', press.target, press);
  }

  /** The system has taken the finger away: the press is cancelled, and ends on the stage. */
  abort(): void {
    const { press } = this;
    if (!press) return;
    this.cancel();
    this.press = undefined;
    this.raise('touchEnd', this.stage, press);
    this.runWaiting();
  }

  /** Runs `work` when no finger is down: now, or once the tap that is under way has been dealt with. */
  whenLifted(work: () => void): void {
    if (this.press) this.untilLifted.push(work);
    else work();
  }

  /** Runs what a tap has only made way for. */
  withoutTap(work: () => void): void {
    const { isTapping } = this;
    this.isTapping = false;
    work();
    this.isTapping = isTapping;
  }

  /** For the clock: notices when what was tapped last is no longer there. */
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
    // A finger that slips from a row's icon to its label still taps the row.
    const slipped = Math.hypot(x - press.start.x, y - press.start.y) <= TAP_SLOP;
    const tapped = target === press.target ? target : slipped && commonAncestor(press.target, target);
    // Beneath the finger a row may have taken up another record, or a button made way for what lies behind it.
    const isSameSubject = tapped && areSame(subjectsOf(tapped), press.subjects);
    this.raise('touchEnd', target, press);
    this.press = undefined;
    if (press.isCancelled) return;
    if (target !== press.target) this.raise('releaseOutside', press.target, press);
    // What was pressed may have gone meanwhile, and then the next tap is guarded like any other.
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
