/** The row that the game calls so, among heroes, horses or silk bags. */
export function rowNamed<Row extends { name: string }>(rows: readonly Row[], name: string): Row {
  const row = rows.find((candidate) => candidate.name === name);
  if (!row) throw new Error(`Nothing here is named ${name}`);
  return row;
}
