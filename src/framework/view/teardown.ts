import { Container, clock, type DisplayObject, Tween } from '#engine';
import { sourcesOf } from '#engine/EventDispatcher';
import { contain } from '#engine/report';

export interface Destroyable {
  destroy(): void;
}

const isDestroyable = (node: object): node is Destroyable => 'destroy' in node && typeof node.destroy === 'function';

/** Ends the tweens, timers and listeners of a node and of all in it, and destroys whatever in it can be destroyed. */
export function teardown(node: DisplayObject): void {
  Tween.remove(node);
  clock.offOwner(node);
  for (const source of sourcesOf(node)) source.offOwner(node);
  if (node instanceof Container) destroyChildren(node);
}

function destroyChildren(parent: Container): void {
  for (const child of [...parent.children]) {
    if (isDestroyable(child)) contain(`Destroying ${child.constructor.name}`, () => child.destroy());
    teardown(child);
  }
}

/** Takes a node off the display for good. */
export function discard(node: DisplayObject): void {
  if (isDestroyable(node)) node.destroy();
  teardown(node);
  node.removeFromParent();
}

/** Empties a container for good, before it is filled anew. */
export function discardChildren(parent: Container): void {
  for (const child of [...parent.children]) discard(child);
}
