import { Container, type DisplayObject } from '#engine';

// Who asks for a part that isn't there learns that it is hidden. So whoever renames a part would switch off the checks
// that it is hidden, if nobody noticed that no part has had that name.

/** By scope, the names of all parts that have been there, also hidden. */
const names = new Map<string, Set<string>>();
/** By scope, the paths at which nothing has been found. */
const missed = new Map<string, Set<string>>();
/** The same, of the running test. */
const missedNow = new Map<string, Set<string>>();
/** What this test has found, wherever it was. */
const foundNow = new Set<string>();

/** Rows and the like differ by a number only, and a button has no dot until it needs one. */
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

/** A test may ask several windows for the same parts, of which each has some. */
export function endQuestions(): void {
  for (const [scope, paths] of missedNow)
    for (const path of paths) if (!foundNow.has(path)) of(missed, scope).add(path);
  missedNow.clear();
  foundNow.clear();
}

/** Hands over what was asked for and has never been there. */
export function takeUnknownParts(): { scope: string; path: string }[] {
  endQuestions();
  const unknown = [...missed].flatMap(([scope, paths]) =>
    [...paths].flatMap((path) => (isMadeOf(path, of(names, scope)) ? [] : { scope, path })),
  );
  missed.clear();
  names.clear();
  return unknown;
}
