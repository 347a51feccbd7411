import type { UiElement } from '../UiElement';
import type { States } from './States';

/**
 * A named part, as the compiler sees it. A node's parts are a union of these, which is cheap to pass through any
 * depth of pieces; `PartMap` turns the union into an object once for each skin.
 */
export interface Part<Name extends string = string, Type = unknown> {
  name: Name;
  type: Type;
}

/** A name known only as `string` gives no part, or every misspelt name would compile. */
export type PartMap<Parts extends Part> = {
  readonly [P in Parts as string extends P['name'] ? never : Exclude<P['name'], ''>]: P['type'];
};

/** What the nodes of one skin write into while it is built. */
export interface Scope {
  path: string;
  parts: Record<string, unknown>;
  states: States;
}

/** A recipe for some elements. It holds no element itself, so one node serves any number of skins and instances. */
export interface SkinNode<Parts extends Part = Part> {
  build(scope: Scope): UiElement[];
  /** Never set: it carries the types. */
  readonly partTypes?: Parts;
}

/** `false` and `undefined` leave a node out, so a piece can write `closable && button(...)`. */
export type Child = SkinNode | readonly SkinNode[] | false | undefined;

/** The parts of a child, or of a union of children. */
export type PartsOf<C> = C extends SkinNode<infer P> ? P : C extends readonly SkinNode<infer P>[] ? P : never;

export function buildChildren(children: readonly Child[], scope: Scope): UiElement[] {
  const elements: UiElement[] = [];
  for (const child of children) {
    if (child) elements.push(...('build' in child ? child.build(scope) : buildChildren(child, scope)));
  }
  return elements;
}

export const isChild = (value: unknown): value is Child =>
  !value || Array.isArray(value) || (typeof value === 'object' && 'build' in value);
