import type { Store } from './Store';

interface Loaded {
  kind: string;
  id: number;
  value: object;
  /** The text that needs no writing; absent for a document that the store does not have yet. */
  unchanged?: string;
}

/** JSON would turn these into something else without a word, and the save would be spoilt. */
function onlyPlainData(key: string, value: unknown): unknown {
  const spoilt =
    typeof value === 'number'
      ? !Number.isFinite(value)
      : value instanceof Object && !Array.isArray(value) && Object.getPrototypeOf(value) !== Object.prototype;
  if (spoilt) throw new Error(`"${key}" holds ${value}, which cannot be saved`);
  return value;
}

/** The documents that one transaction has touched. They are changed in place, and `save` finds out which were. */
export class Documents {
  private readonly loaded = new Map<string, Loaded>();

  constructor(private readonly store: Store) {}

  find<Value extends object>(kind: string, id: number): Value | undefined {
    const key = `${kind} ${id}`;
    if (!this.loaded.has(key)) {
      const json = this.store.read(kind, id);
      if (json === undefined) return undefined;
      this.loaded.set(key, { kind, id, value: JSON.parse(json), unchanged: json });
    }
    return this.loaded.get(key)?.value as Value;
  }

  /** The document with every field that it lacks taken from `defaults`, so old saves grow with the code. */
  open<Value extends object>(kind: string, id: number, defaults: () => Value): Value {
    const loaded = this.loaded.get(`${kind} ${id}`);
    if (loaded) return loaded.value as Value;
    const value = this.find<Value>(kind, id);
    if (!value) return this.put(kind, id, defaults());
    return Object.assign(value, { ...defaults(), ...value });
  }

  put<Value extends object>(kind: string, id: number, value: Value): Value {
    this.loaded.set(`${kind} ${id}`, { kind, id, value });
    return value;
  }

  remove(kind: string, id: number): void {
    this.loaded.delete(`${kind} ${id}`);
    this.store.remove(kind, id);
  }

  ids(kind: string): number[] {
    const touched = [...this.loaded.values()].filter((document) => document.kind === kind).map(({ id }) => id);
    return [...new Set([...this.store.ids(kind), ...touched])];
  }

  save(): void {
    for (const { kind, id, value, unchanged } of this.loaded.values()) {
      // Most are only read, and the check would take far longer than the comparison.
      if (JSON.stringify(value) !== unchanged) this.store.write(kind, id, JSON.stringify(value, onlyPlainData));
    }
  }
}
