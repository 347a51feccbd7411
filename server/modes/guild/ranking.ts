/** The entries with a score, the best first, each with its rank. A further number breaks a tie. */
export function ranked<Entry extends object>(entries: readonly Entry[], ...scores: ((entry: Entry) => number)[]) {
  return entries
    .filter((entry) => scores.some((score) => score(entry) > 0))
    .sort((a, b) => scores.map((score) => score(b) - score(a)).find(Boolean) ?? 0)
    .map((entry, index) => ({ ...entry, rank: index + 1 }));
}

/** How many lines of a ranking are sent. */
export const LISTED = 50;

/** The entries of each key, in the order of first mention. */
export function grouped<Entry, Key>(entries: readonly Entry[], keyOf: (entry: Entry) => Key): [Key, Entry[]][] {
  return [...new Set(entries.map(keyOf))].map((key) => [key, entries.filter((entry) => keyOf(entry) === key)]);
}
