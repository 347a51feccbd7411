/** How many lines of a ranking are sent to the client. */
export const LISTED = 50;

/** Groups entries by key. The keys are in the order in which they first appear. */
export function grouped<Entry, Key>(entries: readonly Entry[], keyOf: (entry: Entry) => Key): [Key, Entry[]][] {
  return [...new Set(entries.map(keyOf))].map((key) => [key, entries.filter((entry) => keyOf(entry) === key)]);
}
