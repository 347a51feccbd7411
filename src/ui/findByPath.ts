import { Container, type DisplayObject } from '#engine';

/** Finds the nearest child with a name. Unnamed groups and scrollers in between don't count as a level. */
export function findChild(parent: DisplayObject, name: string): DisplayObject | undefined {
  let level = [parent];
  while (level.length > 0) {
    const children = level.flatMap((node) => (node instanceof Container ? node.children : []));
    const found = children.find((child) => child.name === name);
    if (found) return found;
    level = children.filter((child) => child.name === '');
  }
  return undefined;
}

/** Follows child names down from `root`, as the tutorial's target paths do. */
export function findByPath(root: DisplayObject, names: readonly string[]): DisplayObject | undefined {
  return names.reduce<DisplayObject | undefined>((node, name) => node && findChild(node, name), root);
}
