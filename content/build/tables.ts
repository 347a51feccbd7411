import type { ConfigRows, ConfigSection } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

/** What a row may point at. A reference to something that does not exist fails the build and names the row. */
export interface References {
  /** A row of another section; 0, the empty text and undefined mean "none" and pass. */
  row(section: ConfigRows<unknown>, key: string | number | undefined): void;
  /** A built file, by its path below `resource/`. */
  file(path: string): void;
  /** A picture of any sheet, by name. */
  picture(name: string): void;
  /** A built JSON file, for checks of one's own; a missing one fails the build and gives undefined. */
  json<Value>(path: string): Value | undefined;
  /** Fails the build with `problem` unless `holds`. */
  that(holds: unknown, problem: string): void;
}

export interface Filling {
  section: ConfigSection<unknown>;
  value: unknown;
  /** Whether `check` runs for each key of the value, or once. */
  keyed: boolean;
  check?(key: string, references: References): void;
  amend?(): void;
}

type KeyOf<Shape> = Shape extends unknown ? keyof Shape : never;
type Column<Shape, Key> = Shape extends unknown ? (Key extends keyof Shape ? Shape[Key] : never) : never;

/** What a value would have to be in a column that does not exist. The compiler's message ends with this name. */
interface NoSuchColumn {
  readonly isMisspelt: unique symbol;
}

/** `Given`, refused in each column that `Shape` lacks. The compiler itself finds those only in plain literals. */
type Exact<Shape, Given> = Given extends readonly (infer Item)[]
  ? readonly Exact<Shape extends readonly (infer Wanted)[] ? Wanted : never, Item>[]
  : Given extends ConfigReward
    ? Given
    : Given extends object
      ? { [Key in keyof Given]: Key extends KeyOf<Shape> ? Exact<Column<Shape, Key>, Given[Key]> : NoSuchColumn }
      : Given;

/**
 * Gives a section its rows; a `*.tables.ts` module's default export is a list of these. Several modules may add rows to
 * one section, but never the same key. `check` runs for each row once everything is built.
 */
export function fill<Row, Given extends NoInfer<Row>>(
  section: ConfigRows<Row>,
  rows: Record<string | number, Given & Exact<Row, Given>>,
  check?: (row: Row, needs: References) => void,
): Filling {
  return { section, value: rows, keyed: true, check: check && ((key, needs) => check(rows[key] as Row, needs)) };
}

/** Gives a section that is not keyed rows (a list, a record of settings) its whole value. */
export function fillWhole<Value>(
  section: ConfigSection<Value>,
  value: NoInfer<Value>,
  check?: (value: Value, needs: References) => void,
): Filling {
  return { section, value, keyed: false, check: check && ((_key, needs) => check(value, needs)) };
}

/** Completes a section's rows from other tables: `change` runs once all can be read, before any is written. */
export function amend(section: ConfigRows<unknown>, change: () => void): Filling {
  return { section, value: {}, keyed: true, amend: change };
}

/** Rows by hand-written keys. Unlike `Object.fromEntries`, it refuses a key that is taken. */
export function keyed<Row>(entries: Iterable<readonly [key: string | number, row: Row]>): Record<string, Row> {
  const rows: Record<string, Row> = {};
  for (const [key, row] of entries) {
    if (key in rows) throw new Error(`Two rows have the key ${key}`);
    rows[key] = row;
  }
  return rows;
}

/** Rows keyed by one of their fields. */
export const keyedBy = <Row>(rows: readonly Row[], keyOf: (row: Row) => string | number): Record<string, Row> =>
  keyed(rows.map((row) => [keyOf(row), row] as const));

/** Rows by their number. A list of tuples that lacks one has something else in its place. */
export function byId<Row extends { id: number }>(rows: readonly Row[]): Record<string, Row> {
  const unnumbered = rows.find(({ id }) => !Number.isInteger(id));
  if (unnumbered) throw new Error(`A row has no number: ${JSON.stringify(unnumbered)}`);
  return keyedBy(rows, ({ id }) => id);
}
