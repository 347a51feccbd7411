/**
 * Rows that are shown keep their places for as long as they are the same ones. Otherwise one that is bought or sped up
 * would make room for another under the finger.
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
