import type { Container } from '#engine';
import { discardChildren } from '#framework';
import { playEffect } from '#render/playEffect';

/** Keeps a slot's effect playing or gone. One that plays already is not begun anew. */
export function loopEffect(slot: Container, id: number, plays: boolean): void {
  if (!plays) discardChildren(slot);
  else if (slot.children.length === 0) playEffect(slot, id, { loop: true });
}
