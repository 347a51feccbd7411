import { report } from './report';

interface Registration {
  listener: (...args: never) => unknown;
  owner: object | undefined;
  priority: number;
  once: boolean;
  removed: boolean;
}

/** What listeners get for an entry of an event map: a tuple lists the arguments, any other type is the one argument. */
export type EventArgs<Entry> = [Entry] extends [unknown[]] ? Entry : [Entry] extends [undefined] ? [] : [value: Entry];

const sourcesByOwner = new WeakMap<object, Set<EventDispatcher<unknown>>>();
let lastingListeners = 0;

/** The dispatchers on which `owner` has listeners. */
export const sourcesOf = (owner: object): EventDispatcher<unknown>[] => [...(sourcesByOwner.get(owner) ?? [])];

/** How many listeners all dispatchers other than display objects hold. */
export const countLastingListeners = (): number => lastingListeners;

/**
 * Raises events typed by a map from event type to arguments. Listeners run by falling priority, then in the order of
 * registration, with their owner as `this`. One that throws is reported and the others still run.
 *
 * A subclass adds events by redeclaring the map: `declare readonly eventTypes: DisplayEvents & { change: number }`.
 */
export class EventDispatcher<Events = Record<string, unknown>> {
  /** Carries the event map for the compiler; it has no value. */
  declare readonly eventTypes: Events;
  /** The lists are replaced and never changed, so an event under way keeps its own. */
  private registrations: Map<PropertyKey, readonly Registration[]> | undefined;

  /** Registering the same listener with the same owner again changes nothing. */
  on<Types, Type extends keyof Types>(
    this: EventDispatcher<Types>,
    type: Type,
    listener: (...args: EventArgs<Types[Type]>) => unknown,
    owner?: object | null,
    priority = 0,
  ): void {
    this.register(type, { listener, owner: owner ?? undefined, priority, once: false, removed: false });
  }

  once<Types, Type extends keyof Types>(
    this: EventDispatcher<Types>,
    type: Type,
    listener: (...args: EventArgs<Types[Type]>) => unknown,
    owner?: object | null,
    priority = 0,
  ): void {
    this.register(type, { listener, owner: owner ?? undefined, priority, once: true, removed: false });
  }

  /** Takes effect at once, also for an event under way. */
  off<Types, Type extends keyof Types>(
    this: EventDispatcher<Types>,
    type: Type,
    listener: (...args: EventArgs<Types[Type]>) => unknown,
    owner?: object | null,
  ): void {
    this.unregister(type, (entry) => entry.listener === listener && entry.owner === (owner ?? undefined));
  }

  /** Removes every listener of `owner`, whatever its type. */
  offOwner(owner: object): void {
    for (const type of this.registrations?.keys() ?? []) this.unregister(type, (entry) => entry.owner === owner);
  }

  emit<Types, Type extends keyof Types>(
    this: EventDispatcher<Types>,
    type: Type,
    ...args: EventArgs<Types[Type]>
  ): void {
    const entries = this.registrations?.get(type);
    if (!entries) return;
    for (const entry of entries) {
      if (entry.removed) continue;
      if (entry.once) this.unregister(type, (other) => other === entry);
      try {
        Reflect.apply(entry.listener, entry.owner, args);
      } catch (error) {
        report(`A listener of "${String(type)}" failed`, error);
      }
    }
  }

  hasListener<Types>(this: EventDispatcher<Types>, type: keyof Types): boolean {
    return this.registrations?.has(type) ?? false;
  }

  /** The event type of each listener, or of each one of `owner`. */
  listenedTypes(owner?: object): string[] {
    return [...(this.registrations ?? [])].flatMap(([type, entries]) =>
      entries.filter((entry) => !owner || entry.owner === owner).map(() => String(type)),
    );
  }

  /** False where the listeners go with their dispatcher and so cannot leak. */
  protected get isLasting(): boolean {
    return true;
  }

  private register(type: PropertyKey, entry: Registration): void {
    this.registrations ??= new Map();
    const entries = [...(this.registrations.get(type) ?? [])];
    if (entries.some((other) => other.listener === entry.listener && other.owner === entry.owner)) return;
    const firstLower = entries.findIndex((other) => other.priority < entry.priority);
    entries.splice(firstLower < 0 ? entries.length : firstLower, 0, entry);
    this.registrations.set(type, entries);
    if (this.isLasting) lastingListeners++;
    if (entry.owner && entry.owner !== this) {
      sourcesByOwner.set(entry.owner, (sourcesByOwner.get(entry.owner) ?? new Set()).add(this));
    }
  }

  private unregister(type: PropertyKey, matches: (entry: Registration) => boolean): void {
    const entries = this.registrations?.get(type);
    if (!entries) return;
    const kept = entries.filter((entry) => !matches(entry));
    if (kept.length > 0) this.registrations?.set(type, kept);
    else this.registrations?.delete(type);
    for (const entry of entries.filter(matches)) {
      entry.removed = true;
      if (this.isLasting) lastingListeners--;
      if (entry.owner && this.listenedTypes(entry.owner).length === 0) this.forgetOwner(entry.owner);
    }
  }

  /** A weak map frees its entries by itself, but keeps the room that they took. */
  private forgetOwner(owner: object): void {
    const sources = sourcesByOwner.get(owner);
    if (sources?.delete(this) && sources.size === 0) sourcesByOwner.delete(owner);
  }
}
