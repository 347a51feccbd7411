import { report } from '#engine/report';

export type RowsOf<Of> = Of extends Registry<infer Key, infer Row> ? Partial<Record<Key, Row>> : never;

/**
 * A table whose rows come from the features' modules, so that the code that reads it needs to import none of them. Each
 * key can have only one row.
 */
export class Registry<Key extends string | number, Row> {
  private readonly rows = new Map<string, Row | undefined>();

  constructor(private readonly name: string) {}

  add(rows: Partial<Record<Key, Row>> = {}): void {
    for (const [key, row] of Object.entries<Row | undefined>(rows)) {
      if (this.rows.has(key)) report(`Two features bring ${this.name} ${key}`);
      else this.rows.set(key, row);
    }
  }

  keys(): string[] {
    return [...this.rows.keys()];
  }

  get(key: Key): Row | undefined {
    return this.rows.get(String(key));
  }
}

/** Uses the same row for several keys. */
export const rowFor = <Row>(keys: readonly number[], row: Row): Record<number, Row> =>
  Object.fromEntries(keys.map((key) => [key, row]));
