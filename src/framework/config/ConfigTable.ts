/** Returns a table by its resource key ("hero_data_json"), or undefined if it is not loaded. */
export type TableSource = (table: string) => unknown;

/** The section name for a table that is not divided into sections. */
export const WHOLE_TABLE = '';

let source: TableSource = () => undefined;

/**
 * Sets where tables come from. The client reads them from its loader; the server, the content build and tests set their
 * own source.
 */
export function setTableSource(next: TableSource): void {
  source = next;
}

/**
 * One section of a configuration table, declared once with its type. The content build fills the section; the client
 * and the server read it through the same declaration.
 */
export class ConfigSection<Value> {
  constructor(
    readonly table: string,
    readonly section: string,
  ) {}

  /** The whole section. Undefined if its table is not loaded. */
  get value(): Value | undefined {
    const table = source(this.table) as Record<string, Value> | undefined;
    return this.section === WHOLE_TABLE ? (table as Value | undefined) : table?.[this.section];
  }
}

/** A section whose rows are looked up by key. */
export class ConfigRows<Row> extends ConfigSection<Record<string | number, Row>> {
  private list: readonly Row[] = [];
  private listed?: object;

  row(key: string | number): Row | undefined {
    const rows = this.value;
    if (rows && Object.hasOwn(rows, key)) return rows[key];
    return undefined;
  }

  /** All rows. Rows with whole numbers as keys come in ascending order. */
  rows(): readonly Row[] {
    const rows = this.value;
    if (rows !== this.listed) {
      this.listed = rows;
      this.list = Object.values(rows ?? {});
    }
    return this.list;
  }
}

export const defineSection = <Value>(table: string, section: string) => new ConfigSection<Value>(table, section);

export const defineRows = <Row>(table: string, section: string) => new ConfigRows<Row>(table, section);

/** Declares a table that is not divided into sections. */
export const defineWholeRows = <Row>(table: string) => new ConfigRows<Row>(table, WHOLE_TABLE);
