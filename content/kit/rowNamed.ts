/** Finds a row by its Chinese name, among heroes, horses or silk bags, say. */
export function rowNamed<Row extends { name: string }>(rows: readonly Row[], name: string): Row {
  const row = rows.find((candidate) => candidate.name === name);
  if (!row) throw new Error(`Nothing here is named ${name}`);
  return row;
}
