import type { ConfigRows, ConfigSection } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

/** The checks for what a row refers to. If a target does not exist, the build fails and names the row. */
export interface References {
  /** Requires a row of another section. The keys 0, '' and undefined mean "none" and always pass. */
  row(section: ConfigRows<unknown>, key: string | number | undefined): void;
  /** Requires a built file. The path is relative to `resource/`. */
  file(path: string): void;
  /** Requires a picture by its name in the resource configuration. It may be in any sheet, or a file of its own. */
  picture(name: string): void;
  /**
   * Returns a built JSON file for further checks. If the file is missing, the build fails and this returns undefined.
   */
  json<Value>(path: string): Value | undefined;
  /** Fails the build with the text `problem` unless `holds` is true. */
  that(holds: unknown, problem: string): void;
}

export interface Filling {
  section: ConfigSection<unknown>;
  value: unknown;
  /** Whether `check` runs for each key of the value instead of once for the whole value. */
  keyed: boolean;
  check?(key: string, references: References): void;
  amend?(): void;
}

type KeyOf<Shape> = Shape extends unknown ? keyof Shape : never;
type Column<Shape, Key> = Shape extends unknown ? (Key extends keyof Shape ? Shape[Key] : never) : never;

/**
 * The type of a column that the table does not have. No value fits it, and the compiler's error message ends with this
 * name.
 */
interface NoSuchColumn {
  readonly isMisspelt: unique symbol;
}

/**
 * Makes the compiler reject columns of `Given` that `Shape` lacks. Without this type, it would only notice them in rows
 * that are written out as literals.
 */
type Exact<Shape, Given> = Given extends readonly (infer Item)[]
  ? readonly Exact<Shape extends readonly (infer Wanted)[] ? Wanted : never, Item>[]
  : Given extends ConfigReward
    ? Given
    : Given extends object
      ? { [Key in keyof Given]: Key extends KeyOf<Shape> ? Exact<Column<Shape, Key>, Given[Key]> : NoSuchColumn }
      : Given;

/**
 * Adds rows to a section. The default export of a `*.tables.ts` module is a list of these. Several modules may add rows
 * to one section, but not under the same key. `check` runs for each row after everything is built.
 */
export function fill<Row, Given extends NoInfer<Row>>(
  section: ConfigRows<Row>,
  rows: Record<string | number, Given & Exact<Row, Given>>,
  check?: (row: Row, needs: References) => void,
): Filling {
  return { section, value: rows, keyed: true, check: check && ((key, needs) => check(rows[key] as Row, needs)) };
}

/** Sets the whole value of a section that does not consist of keyed rows, such as a list or a record of settings. */
export function fillWhole<Value>(
  section: ConfigSection<Value>,
  value: NoInfer<Value>,
  check?: (value: Value, needs: References) => void,
): Filling {
  return { section, value, keyed: false, check: check && ((_key, needs) => check(value, needs)) };
}

/**
 * Completes a section's rows with data from other tables. `change` runs when all tables can be read, but before any is
 * written.
 */
export function amend(section: ConfigRows<unknown>, change: () => void): Filling {
  return { section, value: {}, keyed: true, amend: change };
}

/** Rows with keys written by hand. Unlike `Object.fromEntries`, this fails if a key appears twice. */
export function keyed<Row>(entries: Iterable<readonly [key: string | number, row: Row]>): Record<string, Row> {
  const rows: Record<string, Row> = {};
  for (const [key, row] of entries) {
    if (key in rows) throw new Error(`Two rows have the key ${key}`);
    rows[key] = row;
  }
  return rows;
}

/** Keys rows by the result of `keyOf`. */
export const keyedBy = <Row>(rows: readonly Row[], keyOf: (row: Row) => string | number): Record<string, Row> =>
  keyed(rows.map((row) => [keyOf(row), row] as const));

/**
 * Keys rows by their `id`. This fails if an id is not a whole number, which happens when a row of a hand-written table
 * lacks it.
 */
export function byId<Row extends { id: number }>(rows: readonly Row[]): Record<string, Row> {
  const unnumbered = rows.find(({ id }) => !Number.isInteger(id));
  if (unnumbered) throw new Error(`A row has no number: ${JSON.stringify(unnumbered)}`);
  return keyedBy(rows, ({ id }) => id);
}
