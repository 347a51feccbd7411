/** A higher score is better. In a list, each further number only breaks ties. */
export type Score = number | readonly number[];

export const numbersOf = (score: Score): readonly number[] => (typeof score === 'number' ? [score] : score);

/** Compares two scores for sorting: the result is negative if `a` is better. */
export function compare(a: readonly number[], b: readonly number[]): number {
  for (let index = 0; index < Math.max(a.length, b.length); index++) {
    const lead = (b[index] ?? 0) - (a[index] ?? 0);
    if (lead !== 0) return lead;
  }
  return 0;
}

/**
 * The entries that have a score, the best first, each with its rank. Among equal scores, the one reached first leads.
 */
export function ranked<Entry extends object>(
  entries: readonly Entry[],
  scoreOf: (entry: Entry) => Score,
  since: (entry: Entry) => number = () => 0,
): (Entry & { rank: number })[] {
  return entries
    .map((entry) => ({ entry, score: numbersOf(scoreOf(entry)) }))
    .filter(({ score }) => score.some((value) => value > 0))
    .sort((a, b) => compare(a.score, b.score) || since(a.entry) - since(b.entry))
    .map(({ entry }, index) => ({ ...entry, rank: index + 1 }));
}
