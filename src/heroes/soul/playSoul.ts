import type { Container } from '#engine';
import type { AnimationNode } from '#framework';
import { playEffect } from '#render/playEffect';
import { effects } from '#skills/tables';

/** Loops a soul's animation beside a hero who stands at the origin of `parent` and faces right. */
export function playSoul(parent: Container, id: number): AnimationNode | undefined {
  const place = effects.row(id);
  return place && playEffect(parent, id, { x: place.offsetX, y: place.offsetY, scale: place.scaleX, loop: true });
}
