import type { UiElement } from '../UiElement';
import type { States } from './States';

/**
 * The name and type of a part, for the compiler. The parts of a node are a union of these, which is cheap to pass
 * through any depth of nodes. `PartMap` turns the union into an object, once for each skin.
 */
export interface Part<Name extends string = string, Type = unknown> {
  name: Name;
  type: Type;
}

/**
 * An object type with a property for each part. It leaves out names that are known only as `string`, or every misspelt
 * name would compile.
 */
export type PartMap<Parts extends Part> = {
  readonly [P in Parts as string extends P['name'] ? never : Exclude<P['name'], ''>]: P['type'];
};

/** Collects the parts and states of a skin while its nodes are built. */
export interface Scope {
  path: string;
  parts: Record<string, unknown>;
  states: States;
}

/** A recipe for some elements. It holds no element itself, so one node serves any number of skins and instances. */
export interface SkinNode<Parts extends Part = Part> {
  build(scope: Scope): UiElement[];
  /** Never set. It only tells the compiler the types of the parts. */
  readonly partTypes?: Parts;
}

/** `false` and `undefined` leave a node out, so that you can write `closable && button(...)`. */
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
