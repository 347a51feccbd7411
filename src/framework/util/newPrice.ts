import { Container, clock, type DisplayObject, stage, type Timer } from '#engine';

/** How long a new price is in sight before it takes a tap. */
const READING_MS = 1000;
const LOOK_MS = 100;

/** With how often the finger had come down when it became free. */
const freeButtons = new WeakMap<DisplayObject, number>();
/** Those that have come to cost something, until that has been read. */
const unread = new WeakMap<DisplayObject, Timer>();

const layerOf = (node: DisplayObject) => node.lineage().find((each) => each instanceof Container && each.isLayer);

function isInSight(button: DisplayObject): boolean {
  const { x, y, width, height } = button.getGlobalBounds();
  const layer = layerOf(button);
  // A list may cut off a part of it.
  return [0.1, 0.5, 0.9].some((share) => layerOf(stage.hitTest(x + width / 2, y + height * share)) === layer);
}

/**
 * Says whether the next tap on a button costs something. Who was not asked for anything taps on without looking, and often a
 * reward hides the price, so a new one has to be in sight for a second before `Widget.tap` hears of a tap.
 */
export function notePrice(button: DisplayObject, hasPrice: boolean): void {
  const { pressCount } = stage.touch;
  const pressesBefore = freeButtons.get(button);
  if (!hasPrice) {
    freeButtons.set(button, pressesBefore ?? pressCount);
    forget(button);
    return;
  }
  freeButtons.delete(button);
  // A try that has been paid for makes it free for a moment, too, and nobody has tapped it then.
  if (pressesBefore === undefined || pressesBefore === pressCount) return;
  let seenSince: number | undefined;
  const look = () => {
    // It may have come into sight at any time since the last look.
    seenSince = isInSight(button) ? (seenSince ?? clock.now() - LOOK_MS) : undefined;
    if (seenSince !== undefined && clock.now() - seenSince >= READING_MS) forget(button);
  };
  unread.set(button, clock.every(LOOK_MS, look, button));
}

export const isPriceUnread = (button: DisplayObject): boolean => unread.has(button);

function forget(button: DisplayObject): void {
  unread.get(button)?.cancel();
  unread.delete(button);
}
