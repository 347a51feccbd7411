import { assign } from '../assign';
import { Container } from '../display/Container';
import type { DisplayObject } from '../display/DisplayObject';
import type { Stage } from '../display/Stage';
import type { Point } from '../geometry';
import { clock } from '../time/Clock';

/**
 * Something new that appears where the player last tapped ignores taps for this long: until then the player still means
 * what was there before.
 */
const ARRIVAL_MS = 300;
/**
 * How long something `isFinal` ignores taps after it has appeared, so that the player can read it first. After a pause
 * of the same length between two taps, `ARRIVAL_MS` is enough.
 */
const READING_MS = 1000;
/** A tap that follows the last one sooner than this is hasty: the player hasn't waited to see what the last one did. */
const HASTE_MS = 230;
/** For how long hasty taps are ignored after something new has appeared beneath them. */
const MAX_HASTE_MS = 1000;
/** A tap that is at most this far from the last one counts as being in the same place. */
const SAME_PLACE_SLOP = 64;
/**
 * How often the place of the last tap is checked for something new. This goes on for `WATCH_MS`, since a reply may take
 * a while.
 */
const LOOK_INTERVAL_MS = 50;
const WATCH_MS = 5000;

interface Tapped extends Point {
  target: DisplayObject;
  /** What the player tapped: the button, the records of the list rows around it, and the layer. See `subjectsOf`. */
  subjects: unknown[];
  time: number;
  lookedAt: number;
  /**
   * What lies in the tapped place now: still the same thing ("same"), the tapped button greyed out, something else, or
   * the first thing once more after something else ("again").
   */
  place: 'same' | 'grey' | 'other' | 'again';
  /** What the player would tap in the same place now, in the form of `subjects`. */
  shown: unknown[];
  /** When `place` or `shown` last changed. */
  changedAt: number;
  /**
   * Whether the tap itself removed the thing that was tapped, for example by closing a dialog. The player then expects
   * something else there.
   */
  isExpected: boolean;
}

/** What a touch on the target is about: its button, the records of the list rows around it, and its layer. */
export const subjectsOf = (target: DisplayObject) =>
  target.lineage().flatMap((node) => (node instanceof Container ? (node.subject ?? []) : []));

export const areSame = (some: unknown[], others: unknown[]) =>
  some.length === others.length && some.every((subject, index) => subject === others[index]);

const isFinal = (target: DisplayObject) => target.lineage().some((node) => node instanceof Container && node.isFinal);

/**
 * Whether a tap on the target can't be undone, and the player has not had time to read it: its view has opened by itself,
 * less than a second ago.
 */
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

/** Decides whether the player means what lies beneath the finger now, or what was there at the last tap. */
export class TapGuard {
  /** The last press, if it was a tap. */
  private lastTap: Tapped | undefined;
  /** When the finger last came down, even if that press was ignored. */
  private lastPressAt = Number.NEGATIVE_INFINITY;
  /** Until when hasty taps are ignored. Set only once for a series of taps without a pause. */
  private hasteEndsAt: number | undefined;

  constructor(private readonly stage: Stage) {}

  /** Remembers a tap. Call the returned function when the tap's listeners have run. */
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

  /** Notices when something else has appeared where the last tap was. Called in every tick. */
  watch(): void {
    const { watched } = this;
    if (watched && clock.now() - watched.lookedAt >= LOOK_INTERVAL_MS) this.look(watched);
  }

  /**
   * Whether to ignore a press, because its target has only just appeared there in place of another view, row or button.
   */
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
    // The tapped button has only turned grey, and nothing around it has changed. So the player means a press beside it.
    if (place === 'grey' && target !== found) return false;
    const isToBeRead = sinceLastPress < READING_MS && isFinal(target);
    if (now - changedAt < (isToBeRead ? READING_MS : ARRIVAL_MS)) return true;
    if (!isHasty || watched.isExpected) return false;
    this.hasteEndsAt ??= changedAt + MAX_HASTE_MS;
    return now < this.hasteEndsAt;
  }

  /** The last tap, for as long as its effects may still change what lies there. */
  private get watched(): Tapped | undefined {
    const { lastTap } = this;
    const endsAt = lastTap ? Math.max(lastTap.time + WATCH_MS, lastTap.changedAt + MAX_HASTE_MS) : 0;
    return clock.now() < endsAt ? lastTap : undefined;
  }

  /** Returns what lies where the tap was, and notes when that has changed. */
  private look(tapped: Tapped): DisplayObject {
    const found = this.stage.hitTest(tapped.x, tapped.y);
    const place = placeOf(tapped, found);
    const shown = subjectsOf(found);
    const now = clock.now();
    // The change came after the last look. If a long frame lies in between, count from just before this tick, since the
    // player sees the change only now.
    const changedAt = Math.max(tapped.lookedAt, now - LOOK_INTERVAL_MS);
    tapped.lookedAt = now;
    const hasChanged = place !== tapped.place || !areSame(shown, tapped.shown);
    if (hasChanged) assign(tapped, { place, shown, changedAt, isExpected: false });
    return found;
  }
}
