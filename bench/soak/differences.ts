/*
 * Walks two values together down to their leaves: `{ a: 1 }` against `{ a: 2 }` at path `x` gives
 * `x.a`, found 1, due 2.
 */
import { int64 } from '#net/protocol';

const isObject = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null;

/** The values that differ between `found` and `due`, each with its path. */
export function differences(
  path: string,
  found: unknown,
  due: unknown,
): { path: string; found: string; due: string }[] {
  const [own, other] = [found, due].map((value) => (value instanceof int64 ? value.dataNum : value));
  if (isObject(own) && isObject(other)) {
    // The merged keys include fields that only one side has.
    return Object.keys({ ...own, ...other }).flatMap((key) => differences(`${path}.${key}`, own[key], other[key]));
  }
  // `JSON.stringify(undefined)` returns undefined, which `String` makes sliceable.
  const show = (value: unknown) => String(JSON.stringify(value)).slice(0, 100);
  return own === other ? [] : [{ path, found: show(own), due: show(other) }];
}
