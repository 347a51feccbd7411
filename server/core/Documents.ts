import type { Store } from './Store';

interface Loaded {
  value: object;
  /** The JSON as the store has it, so an unchanged document is not written again. Absent for a new document. */
  unchanged?: string;
}

function isPlain(value: unknown): boolean {
  if (typeof value === 'number') return Number.isFinite(value);
  if (!(value instanceof Object) || Array.isArray(value)) return true;
  return Object.getPrototypeOf(value) === Object.prototype;
}

/**
 * Throws if the value holds anything that JSON would silently change, such as a `Map` or `NaN`: that would spoil the
 * save.
 */
function needPlainData(key: string, value: unknown): void {
  if (!isPlain(value)) throw new Error(`"${key}" holds ${value}, which cannot be saved`);
  if (value instanceof Object) for (const field in value) needPlainData(field, value[field as keyof typeof value]);
}

/**
 * Adds the fields that a saved record lacks because it is older than they are, at every depth of `defaults`. Lists stay
 * as they are.
 */
export function complete<Value extends object>(key: string, saved: Value, defaults: Value): Value {
  // Refuse a list where a record belongs: JSON drops fields that are set on a list, so whatever the player does from
  // now on would be lost.
  if (Array.isArray(saved) && !Array.isArray(defaults)) throw new Error(`"${key}" holds a list in place of a record`);
  for (const name in defaults) {
    const value = saved[name];
    const fallback = defaults[name];
    if (!(name in saved)) saved[name] = fallback;
    else if (fallback instanceof Object && value instanceof Object && !Array.isArray(fallback))
      complete(name, value, fallback);
  }
  return saved;
}

/** The documents that one transaction has read or created. Change them in place: `save` writes those that differ. */
export class Documents {
  /** The documents by kind (such as "roles") and id. */
  private readonly loaded = new Map<string, Map<number, Loaded>>();

  constructor(private readonly store: Store) {}

  /** The document, if it exists. Fields that an old save lacks are filled in from `defaults`. */
  find<Value extends object>(kind: string, id: number, defaults: () => Value): Value | undefined {
    const loaded = this.loaded.get(kind)?.get(id);
    if (loaded) return loaded.value as Value;
    const json = this.store.read(kind, id);
    return json === undefined ? undefined : this.keep(kind, id, complete(kind, JSON.parse(json), defaults()), json);
  }

  open<Value extends object>(kind: string, id: number, defaults: () => Value): Value {
    return this.find(kind, id, defaults) ?? this.put(kind, id, defaults());
  }

  put<Value extends object>(kind: string, id: number, value: Value): Value {
    return this.keep(kind, id, value);
  }

  remove(kind: string, id: number): void {
    this.loaded.get(kind)?.delete(id);
    this.store.remove(kind, id);
  }

  ids(kind: string): number[] {
    return [...new Set([...this.store.ids(kind), ...(this.loaded.get(kind)?.keys() ?? [])])];
  }

  save(): void {
    for (const [kind, documents] of this.loaded) {
      for (const [id, { value, unchanged }] of documents) {
        const json = JSON.stringify(value);
        if (json === unchanged) continue;
        needPlainData(kind, value);
        this.store.write(kind, id, json);
      }
    }
  }

  private keep<Value extends object>(kind: string, id: number, value: Value, unchanged?: string): Value {
    const documents = this.loaded.get(kind);
    if (documents) documents.set(id, { value, unchanged });
    else this.loaded.set(kind, new Map([[id, { value, unchanged }]]));
    return value;
  }
}
