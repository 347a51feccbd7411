/** How many lines of a ranking are sent. */
export const LISTED = 50;

/** The entries of each key, in the order of first mention. */
export function grouped<Entry, Key>(entries: readonly Entry[], keyOf: (entry: Entry) => Key): [Key, Entry[]][] {
  return [...new Set(entries.map(keyOf))].map((key) => [key, entries.filter((entry) => keyOf(entry) === key)]);
}
