import { Container, clock, type DisplayObject, Tween } from '#engine';
import { sourcesOf } from '#engine/EventDispatcher';
import { contain } from '#engine/report';

export interface Destroyable {
  destroy(): void;
}

const isDestroyable = (node: object): node is Destroyable => 'destroy' in node && typeof node.destroy === 'function';

/**
 * Ends all tweens, timers and listeners of a node and of everything in it, and destroys the children that can be
 * destroyed.
 */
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

/** Destroys a node and removes it from its parent. */
export function discard(node: DisplayObject): void {
  if (isDestroyable(node)) node.destroy();
  teardown(node);
  node.removeFromParent();
}

/** Destroys and removes all children of a container, so that it can be filled again. */
export function discardChildren(parent: Container): void {
  for (const child of [...parent.children]) discard(child);
}
