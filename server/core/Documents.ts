import type { Store } from './Store';

interface Loaded {
  value: object;
  /** The text that needs no writing; absent for a document that the store does not have yet. */
  unchanged?: string;
}

/** Throws at what JSON would turn into something else without a word, which would spoil the save. */
function needPlainData(key: string, value: unknown): void {
  const spoilt =
    typeof value === 'number'
      ? !Number.isFinite(value)
      : value instanceof Object && !Array.isArray(value) && Object.getPrototypeOf(value) !== Object.prototype;
  if (spoilt) throw new Error(`"${key}" holds ${value}, which cannot be saved`);
  if (value instanceof Object) for (const field in value) needPlainData(field, value[field as keyof typeof value]);
}

/** Gives a saved record the fields that it is too old to have, as deep as its defaults go. Lists stay as they are. */
export function complete<Value extends object>(key: string, saved: Value, defaults: Value): Value {
  // JSON would drop whatever is added to the list, and with it what the player does from now on.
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

/** The documents that one transaction has touched. They are changed in place, and `save` finds out which were. */
export class Documents {
  /** By kind and id. */
  private readonly loaded = new Map<string, Map<number, Loaded>>();

  constructor(private readonly store: Store) {}

  /** The document, if there is one. What it lacks comes from `defaults`, so old saves grow with the code. */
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
