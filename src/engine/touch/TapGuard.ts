import { assign } from '../assign';
import { Container } from '../display/Container';
import type { DisplayObject } from '../display/DisplayObject';
import type { Stage } from '../display/Stage';
import type { Point } from '../geometry';
import { clock } from '../time/Clock';

/** How long what has come under the finger takes no tap: until then the player means what was there before. */
const ARRIVAL_MS = 300;
/** The same for a tap that can't be taken back, unless the finger has paused for so long: it has to be read first. */
const READING_MS = 1000;
/** A finger that comes down again sooner than this has not waited for what the last tap does. */
const HASTE_MS = 230;
/** How long such a finger is kept from what has come. */
const MAX_HASTE_MS = 1000;
/** How far from the last tap a finger still means the same place. */
const SAME_PLACE_SLOP = 64;
/** How often the place of the last tap is looked at, and for how long: an answer may take a while. */
const LOOK_INTERVAL_MS = 50;
const WATCH_MS = 5000;

interface Tapped extends Point {
  target: DisplayObject;
  /** What the tap was about. */
  subjects: unknown[];
  time: number;
  lookedAt: number;
  /** What is there by now: the same, also greyed out, something else, or the same after that, about something new. */
  place: 'same' | 'grey' | 'other' | 'again';
  /** What a touch there would be about by now. */
  shown: unknown[];
  /** When either was first noticed. */
  changedAt: number;
  /** Whether the tap itself has taken away what was there, as one that closes a dialog: then the player knows. */
  isExpected: boolean;
}

/** What a touch on the target is about: its button, the records of the rows that it lies in, and its layer. */
export const subjectsOf = (target: DisplayObject) =>
  target.lineage().flatMap((node) => (node instanceof Container ? (node.subject ?? []) : []));

export const areSame = (some: unknown[], others: unknown[]) =>
  some.length === others.length && some.every((subject, index) => subject === others[index]);

const isFinal = (target: DisplayObject) => target.lineage().some((node) => node instanceof Container && node.isFinal);

/** Whether it can't be taken back, and has only just come up by itself: the finger was on its way to something else. */
export const isUnread = (target: DisplayObject) =>
  isFinal(target) &&
  target.lineage().some((node) => node instanceof Container && clock.now() - node.cameUnaskedAt < READING_MS);

function placeOf({ target, subjects, place }: Tapped, found: DisplayObject): Tapped['place'] {
  const hasGone = place === 'other' || place === 'again';
  const now = subjectsOf(found);
  if (areSame(now, subjects)) return hasGone ? 'again' : 'same';
  // A disabled button hands its touches to its parent.
  const isGrey = found === target.parent && target.visible && areSame(now, subjects.slice(1));
  return isGrey && !hasGone ? 'grey' : 'other';
}

/** Judges whether a finger means what is beneath it by now, or what was there at its last tap. */
export class TapGuard {
  /** The last press, if it was a tap. */
  private lastTap: Tapped | undefined;
  /** When the finger last came down, also where that was passed over. */
  private lastPressAt = Number.NEGATIVE_INFINITY;
  /** Until when hasty taps are passed over. It is set once for all that follow each other without a pause. */
  private hasteEndsAt: number | undefined;

  constructor(private readonly stage: Stage) {}

  /** Takes note of a tap, and gives what is to be called once it has been dealt with. */
  remember(target: DisplayObject, subjects: unknown[], { x, y }: Point): () => void {
    const now = clock.now();
    const tapped: Tapped = {
      x,
      y,
      target,
      subjects,
      time: now,
      lookedAt: now,
      place: 'same',
      shown: subjects,
      changedAt: now,
      isExpected: false,
    };
    this.lastTap = tapped;
    this.look(tapped);
    return () => {
      this.look(tapped);
      const isStillThere = target.lineage().includes(this.stage) && areSame(subjectsOf(target), subjects);
      tapped.isExpected = tapped.place !== 'same' && !isStillThere;
    };
  }

  forget(): void {
    this.lastTap = undefined;
  }

  /** For the clock: notices when what was tapped last is no longer there. */
  watch(): void {
    const { watched } = this;
    if (watched && clock.now() - watched.lookedAt >= LOOK_INTERVAL_MS) this.look(watched);
  }

  /** Whether the target has only just come to where the last tap was, in place of another view, row or button. */
  isStray(target: DisplayObject, x: number, y: number): boolean {
    const { watched } = this;
    const now = clock.now();
    const sinceLastPress = now - this.lastPressAt;
    const isHasty = sinceLastPress < HASTE_MS;
    const isThere = watched && Math.hypot(x - watched.x, y - watched.y) <= SAME_PLACE_SLOP;
    this.lastPressAt = now;
    if (isUnread(target)) return true;
    if (!isHasty || !isThere) this.hasteEndsAt = undefined;
    if (!isThere) return false;
    const found = this.look(watched);
    const { place, changedAt, subjects } = watched;
    if (place === 'same' || (place === 'other' && areSame(subjectsOf(target), subjects))) return false;
    // Beside a button that has only turned grey, all is as it was.
    if (place === 'grey' && target !== found) return false;
    const isToBeRead = sinceLastPress < READING_MS && isFinal(target);
    if (now - changedAt < (isToBeRead ? READING_MS : ARRIVAL_MS)) return true;
    if (!isHasty || watched.isExpected) return false;
    this.hasteEndsAt ??= changedAt + MAX_HASTE_MS;
    return now < this.hasteEndsAt;
  }

  /** The last tap, for as long as it may be what changes its place. */
  private get watched(): Tapped | undefined {
    const { lastTap } = this;
    const endsAt = lastTap ? Math.max(lastTap.time + WATCH_MS, lastTap.changedAt + MAX_HASTE_MS) : 0;
    return clock.now() < endsAt ? lastTap : undefined;
  }

  /** Notes when something else has come to where the tap was, and returns what is there. */
  private look(tapped: Tapped): DisplayObject {
    const found = this.stage.hitTest(tapped.x, tapped.y);
    const place = placeOf(tapped, found);
    const shown = subjectsOf(found);
    const now = clock.now();
    // After a long frame it has only just been drawn.
    const changedAt = Math.max(tapped.lookedAt, now - LOOK_INTERVAL_MS);
    tapped.lookedAt = now;
    const hasChanged = place !== tapped.place || !areSame(shown, tapped.shown);
    if (hasChanged) assign(tapped, { place, shown, changedAt, isExpected: false });
    return found;
  }
}
