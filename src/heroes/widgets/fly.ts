import { type Container, type DisplayObject, Tween } from '#engine';
import { assign } from '#engine/assign';
import { discard } from '#framework';
import type { UiElement } from '#ui';
import type { CardRecord } from './cardRecord';
import { HeroItemSlot } from './HeroItemSlot';

export const FLIGHT_MS = 300;

interface Flight {
  delay?: number;
  ms?: number;
  /** What the thing looks like on arrival, if it changes during the flight. */
  ending?: { alpha?: number; rotation?: number; scaleX?: number; scaleY?: number };
  onEnd?(): void;
}

/** Adds a thing to a layer, lets it fly from the centre of one part to the centre of another, and removes it. */
export function fly(
  thing: UiElement,
  layer: Container,
  from: DisplayObject,
  to: DisplayObject,
  { delay = 0, ms = FLIGHT_MS, ending, onEnd }: Flight = {},
): void {
  const middleOf = (part: DisplayObject) => {
    const box = part.getGlobalBounds();
    const { x, y } = layer.globalToLocal(box.x + box.width / 2, box.y + box.height / 2);
    return { x, y };
  };
  layer.addChild(assign(thing, { anchorCenter: true, touchable: false, ...middleOf(from) }));
  Tween.of(thing)
    .wait(delay)
    .to({ ...middleOf(to), ...ending }, ms)
    .call(() => {
      discard(thing);
      onEnd?.();
    });
}

/** Lets a copy of a hero's card fly from one part to another. */
export function flyCard(hero: CardRecord, layer: Container, from: DisplayObject, to: DisplayObject): void {
  const card = assign(new HeroItemSlot(true), { isShowLev: false });
  card.updateData(hero);
  fly(card, layer, from, to);
}
