import { assign } from '../assign';
import { Container } from '../display/Container';
import type { DisplayObject } from '../display/DisplayObject';
import type { Stage } from '../display/Stage';
import type { Point } from '../geometry';
import { clock } from '../time/Clock';
import { Touch, type TouchEvents } from './Touch';

/** How far a finger may slip and still mean a tap, in stage units. */
const TAP_SLOP = 20;
const DOUBLE_TAP_MS = 300;
/** How far apart the two taps of a double tap may lie. */
const DOUBLE_TAP_SLOP = 64;

interface Press {
  target: DisplayObject;
  start: Point;
  last: Point;
  isCancelled: boolean;
}

const layerOf = (target: DisplayObject) => target.lineage().find((node) => node instanceof Container && node.isLayer);

function commonAncestor(a: DisplayObject, b: DisplayObject): DisplayObject | undefined {
  const aboveB = b.lineage();
  return a.lineage().find((node) => aboveB.includes(node));
}

/** Turns the moves of one finger, in stage units, into touch events. */
export class TouchRouter {
  /** How often the finger has come down. */
  pressCount = 0;
  private press: Press | undefined;
  private lastTap: (Point & { time: number; layer: DisplayObject | undefined }) | undefined;
  private untilLifted: (() => void)[] = [];

  constructor(private readonly stage: Stage) {}

  /** What the finger came down on, while it is down. */
  get pressed(): DisplayObject | undefined {
    return this.press?.target;
  }

  begin(x: number, y: number): void {
    this.abort();
    const target = this.stage.hitTest(x, y);
    if (this.isStray(target, x, y)) return;
    this.pressCount++;
    this.press = { target, start: { x, y }, last: { x, y }, isCancelled: false };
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

  wheel(x: number, y: number, deltaX: number, deltaY: number): void {
    assign(new Touch('wheel', this.stage.hitTest(x, y), x, y), { deltaX, deltaY }).dispatch();
  }

  private runWaiting(): void {
    for (const work of this.untilLifted.splice(0)) work();
  }

  private release(press: Press, x: number, y: number): void {
    press.last = { x, y };
    const target = this.stage.hitTest(x, y);
    this.raise('touchEnd', target, press);
    this.press = undefined;
    if (press.isCancelled) return;
    if (target !== press.target) this.raise('releaseOutside', press.target, press);
    // A finger that slips from a button's icon to its label still taps the button.
    const slipped = Math.hypot(x - press.start.x, y - press.start.y) <= TAP_SLOP;
    const tapped = target === press.target ? target : slipped && commonAncestor(press.target, target);
    if (!tapped) return;
    this.lastTap = { x, y, time: clock.now(), layer: layerOf(tapped) };
    this.raise('tap', tapped, press);
  }

  /** Whether it is the second of a double tap whose layer is no longer there, or covered. */
  private isStray(target: DisplayObject, x: number, y: number): boolean {
    const { lastTap } = this;
    if (!lastTap || clock.now() - lastTap.time >= DOUBLE_TAP_MS) return false;
    return Math.hypot(x - lastTap.x, y - lastTap.y) <= DOUBLE_TAP_SLOP && layerOf(target) !== lastTap.layer;
  }

  private raise(type: keyof TouchEvents, target: DisplayObject, press: Press): void {
    new Touch(type, target, press.last.x, press.last.y, press.target).dispatch();
  }
}
