import { report } from '#engine/report';

export type RowsOf<Of> = Of extends Registry<infer Key, infer Row> ? Partial<Record<Key, Row>> : never;

/** A table whose rows the features' modules bring, so that its reader imports none of them. A key has one owner. */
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

/** The same row for several keys. */
export const rowFor = <Row>(keys: readonly number[], row: Row): Record<number, Row> =>
  Object.fromEntries(keys.map((key) => [key, row]));
