/**
 * Sorts new rows into the order that the player sees already, if they are the same rows as before. Otherwise a row that
 * the player has just bought could move, and another would be under the finger.
 */
export function inShownPlaces<Row>(
  shown: readonly Row[],
  rows: readonly Row[],
  idOf: (row: Row) => number | undefined,
): readonly Row[] {
  const places = new Map(shown.map((row, place) => [idOf(row), place]));
  const placeOf = (row: Row) => places.get(idOf(row)) ?? -1;
  const isSame = rows.length === places.size && rows.every((row) => placeOf(row) >= 0);
  return isSame ? rows.toSorted((a, b) => placeOf(a) - placeOf(b)) : rows;
}
