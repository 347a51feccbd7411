import type { Container } from '#engine';
import { discardChildren } from '#framework';
import { playEffect } from '#render/playEffect';

/** Starts or stops the looping effect in a slot. An effect that is already playing is not restarted. */
export function loopEffect(slot: Container, id: number, plays: boolean): void {
  if (!plays) discardChildren(slot);
  else if (slot.children.length === 0) playEffect(slot, id, { loop: true });
}
