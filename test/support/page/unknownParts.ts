import { Container, type DisplayObject } from '#engine';

// Tests check that a part is hidden by asking for it and finding nothing. If somebody renames the part, such a check
// would always pass. So this file finds the names that no part has ever had.

/** By scope, the names of all parts that have existed, hidden ones included. */
const names = new Map<string, Set<string>>();
/** By scope, the paths at which no part was found. */
const missed = new Map<string, Set<string>>();
/** By scope, the paths at which the running test has found no part. */
const missedNow = new Map<string, Set<string>>();
/** The paths that the running test has found in any scope. */
const foundNow = new Set<string>();

/**
 * Ignores numbers, which only tell rows and the like apart. Also ignores `_redDot`, because a button has that part only
 * while it needs it.
 */
const plain = (name: string) => name.replace(/\d+/g, '#').replace(/_redDot$/, '');

function of(sets: Map<string, Set<string>>, scope: string): Set<string> {
  const set = sets.get(scope) ?? new Set();
  sets.set(scope, set);
  return set;
}

const isMadeOf = (path: string, known: ReadonlySet<string>): boolean =>
  known.has(path) ||
  [...known].some((name) => path.startsWith(`${name}_`) && isMadeOf(path.slice(name.length + 1), known));

export function noteQuestion(scope: string, path: string, root: DisplayObject | undefined, isFound: boolean): void {
  if (!path) return;
  const asked = plain(path);
  const known = of(names, scope);
  if (isFound) {
    foundNow.add(asked);
    known.add(asked);
  } else if (!isMadeOf(asked, known)) {
    of(missedNow, scope).add(asked);
    if (root instanceof Container) for (const { name } of root.descendants()) if (name) known.add(plain(name));
  }
}

/**
 * Ends a test's questions about parts. Call this after each test. A path that the test has found in any window counts
 * as found, because a test may ask several windows for the same parts.
 */
export function endQuestions(): void {
  for (const [scope, paths] of missedNow)
    for (const path of paths) if (!foundNow.has(path)) of(missed, scope).add(path);
  missedNow.clear();
  foundNow.clear();
}

/** Returns the paths that were asked for although no such part has ever existed, and forgets them. */
export function takeUnknownParts(): { scope: string; path: string }[] {
  endQuestions();
  const unknown = [...missed].flatMap(([scope, paths]) =>
    [...paths].flatMap((path) => (isMadeOf(path, of(names, scope)) ? [] : { scope, path })),
  );
  missed.clear();
  names.clear();
  return unknown;
}
