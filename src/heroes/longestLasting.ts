/**
 * Returns the bag entry that grants a look, such as a skin, for the longest time. `timeOf` gives an entry's time in
 * seconds, or 0 if the look is permanent.
 */
export function longestLasting<Entry extends { base_id: number }>(
  bag: readonly Entry[],
  timeOf: (baseId: number) => number | undefined,
): Entry | undefined {
  const lasts = ({ base_id }: Entry) => timeOf(base_id) || Number.MAX_SAFE_INTEGER;
  return bag.filter(({ base_id }) => timeOf(base_id) !== undefined).sort((a, b) => lasts(b) - lasts(a))[0];
}
