import { assign } from '../assign';
import { Container } from '../display/Container';
import type { DisplayObject } from '../display/DisplayObject';
import type { Stage } from '../display/Stage';
import type { Point } from '../geometry';
import { clock } from '../time/Clock';
import { Touch, type TouchEvents } from './Touch';

/** How far a finger may slip and still mean a tap, in stage units. */
const TAP_SLOP = 20;
/** How long what has come under the finger takes no tap: until then the player means what was there before. */
const ARRIVAL_MS = 300;
/** A finger that comes down again sooner than this has not waited for what the last tap does. */
const HASTE_MS = 230;
/** How long such a finger is kept from what has come. */
const MAX_HASTE_MS = 1000;
/** How far from the last tap a finger still means the same place. */
const SAME_PLACE_SLOP = 64;
/** How often the place of the last tap is looked at, and for how long: an answer may take a while. */
const LOOK_INTERVAL_MS = 50;
const WATCH_MS = 5000;

interface Press {
  target: DisplayObject;
  subjects: unknown[];
  start: Point;
  last: Point;
  isCancelled: boolean;
}

interface Tapped extends Point {
  target: DisplayObject;
  /** What the tap was about. */
  subjects: unknown[];
  time: number;
  lookedAt: number;
  /** What is there by now: the same, also greyed out, something else, or the same after that, about something new. */
  place: 'same' | 'grey' | 'other' | 'again';
  /** When that was first noticed. */
  changedAt: number;
  /** Whether the tap itself has taken away what was there, as one that closes a dialog: then the player knows. */
  isExpected: boolean;
}

/** What a touch on the target is about: its button, the records of the rows that it lies in, and its layer. */
const subjectsOf = (target: DisplayObject) =>
  target.lineage().flatMap((node) => (node instanceof Container ? (node.subject ?? []) : []));

const areSame = (some: unknown[], others: unknown[]) =>
  some.length === others.length && some.every((subject, index) => subject === others[index]);

function placeOf({ target, subjects, place }: Tapped, found: DisplayObject): Tapped['place'] {
  const hasGone = place === 'other' || place === 'again';
  const now = subjectsOf(found);
  if (areSame(now, subjects)) return hasGone ? 'again' : 'same';
  // A disabled button hands its touches to its parent.
  const isGrey = found === target.parent && target.visible && areSame(now, subjects.slice(1));
  return isGrey && !hasGone ? 'grey' : 'other';
}

function commonAncestor(a: DisplayObject, b: DisplayObject): DisplayObject | undefined {
  const aboveB = b.lineage();
  return a.lineage().find((node) => aboveB.includes(node));
}

/** Turns the moves of one finger, in stage units, into touch events. */
export class TouchRouter {
  /** How often the finger has come down. */
  pressCount = 0;
  private press: Press | undefined;
  /** The last press, if it was a tap. */
  private lastTap: Tapped | undefined;
  /** When the finger last came down, also where that was passed over. */
  private lastPressAt = Number.NEGATIVE_INFINITY;
  /** Until when hasty taps are passed over. It is set once for all that follow each other without a pause. */
  private hasteEndsAt: number | undefined;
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
    this.lastTap = undefined;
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

  /** For the clock: notices when what was tapped last is no longer there. */
  watch(): void {
    const { watched } = this;
    if (watched && clock.now() - watched.lookedAt >= LOOK_INTERVAL_MS) this.look(watched);
  }

  wheel(x: number, y: number, deltaX: number, deltaY: number): void {
    this.lastTap = undefined;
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
    const now = clock.now();
    const lastTap: Tapped = {
      ...press.start,
      target: press.target,
      subjects: press.subjects,
      time: now,
      lookedAt: now,
      place: 'same',
      changedAt: now,
      isExpected: false,
    };
    this.lastTap = lastTap;
    this.look(lastTap);
    if (!tapped || !isSameSubject) return;
    this.raise('tap', tapped, press);
    this.look(lastTap);
    const isStillThere =
      press.target.lineage().includes(this.stage) && areSame(subjectsOf(press.target), press.subjects);
    lastTap.isExpected = lastTap.place !== 'same' && !isStillThere;
  }

  /** The last tap, for as long as it may be what changes its place. */
  private get watched(): Tapped | undefined {
    const { lastTap } = this;
    const endsAt = lastTap ? Math.max(lastTap.time + WATCH_MS, lastTap.changedAt + MAX_HASTE_MS) : 0;
    return clock.now() < endsAt ? lastTap : undefined;
  }

  /** Whether the target has only just come to where the last tap was, in place of another view, row or button. */
  private isStray(target: DisplayObject, x: number, y: number): boolean {
    const { watched } = this;
    const now = clock.now();
    const isHasty = now - this.lastPressAt < HASTE_MS;
    const isThere = watched && Math.hypot(x - watched.x, y - watched.y) <= SAME_PLACE_SLOP;
    this.lastPressAt = now;
    if (!isHasty || !isThere) this.hasteEndsAt = undefined;
    if (!isThere) return false;
    const found = this.look(watched);
    const { place, changedAt, subjects } = watched;
    if (place === 'same' || (place === 'other' && areSame(subjectsOf(target), subjects))) return false;
    // Beside a button that has only turned grey, all is as it was.
    if (place === 'grey' && target !== found) return false;
    if (now - changedAt < ARRIVAL_MS) return true;
    if (!isHasty || watched.isExpected) return false;
    this.hasteEndsAt ??= changedAt + MAX_HASTE_MS;
    return now < this.hasteEndsAt;
  }

  /** Notes when something else has come to where the tap was, and returns what is there. */
  private look(tapped: Tapped): DisplayObject {
    const found = this.stage.hitTest(tapped.x, tapped.y);
    const place = placeOf(tapped, found);
    const now = clock.now();
    // After a long frame it has only just been drawn.
    const changedAt = Math.max(tapped.lookedAt, now - LOOK_INTERVAL_MS);
    tapped.lookedAt = now;
    if (place !== tapped.place) assign(tapped, { place, changedAt, isExpected: false });
    return found;
  }

  private raise(type: keyof TouchEvents, target: DisplayObject, press: Press): void {
    new Touch(type, target, press.last.x, press.last.y, press.target).dispatch();
  }
}
