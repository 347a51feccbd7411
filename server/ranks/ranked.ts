/** Higher is better, and a further number breaks a tie. */
export type Score = number | readonly number[];

export const numbersOf = (score: Score): readonly number[] => (typeof score === 'number' ? [score] : score);

/** Below 0 when `a` is the better. */
export function compare(a: readonly number[], b: readonly number[]): number {
  for (let index = 0; index < Math.max(a.length, b.length); index++) {
    const lead = (b[index] ?? 0) - (a[index] ?? 0);
    if (lead !== 0) return lead;
  }
  return 0;
}

/** The entries with a score, the best first, each with its rank. Of equals leads who has had the score since earlier. */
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
