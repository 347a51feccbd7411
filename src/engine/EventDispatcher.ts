import { report } from './report';

interface Registration {
  listener: (...args: never) => unknown;
  owner: object | undefined;
  priority: number;
  once: boolean;
  removed: boolean;
}

/**
 * The arguments that a listener receives, from its entry in the event map: a tuple lists them, `undefined` means none,
 * and any other type is the only argument.
 */
export type EventArgs<Entry> = [Entry] extends [unknown[]] ? Entry : [Entry] extends [undefined] ? [] : [value: Entry];

const sourcesByOwner = new WeakMap<object, Set<EventDispatcher<unknown>>>();
let lastingListeners = 0;

/** The other dispatchers on which `owner` has listeners. */
export const sourcesOf = (owner: object): EventDispatcher<unknown>[] => [...(sourcesByOwner.get(owner) ?? [])];

/** The number of listeners on all dispatchers, not counting those on display objects. */
export const countLastingListeners = (): number => lastingListeners;

/**
 * Raises events. `Events` maps each event type to the arguments of its listeners. Listeners with a higher priority run
 * first, and equal ones in the order of registration. Each has its owner as `this`. If one throws, that is reported and
 * the others still run.
 *
 * A subclass adds events by redeclaring the map: `declare readonly eventTypes: DisplayEvents & { change: number }`.
 */
export class EventDispatcher<Events = Record<string, unknown>> {
  /** Only tells the compiler which events there are. The field has no value. */
  declare readonly eventTypes: Events;
  /**
   * Listeners by event type. A list is replaced, never changed, so an event that is being raised keeps the list that it
   * started with.
   */
  private registrations: Map<PropertyKey, readonly Registration[]> | undefined;

  /**
   * Calls `listener` for each event of this type. Adding the same listener with the same owner again changes nothing.
   */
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

  /** Removes a listener at once: even an event that is being raised right now no longer reaches it. */
  off<Types, Type extends keyof Types>(
    this: EventDispatcher<Types>,
    type: Type,
    listener: (...args: EventArgs<Types[Type]>) => unknown,
    owner?: object | null,
  ): void {
    this.unregister(type, (entry) => entry.listener === listener && entry.owner === (owner ?? undefined));
  }

  /** Removes all listeners of `owner`, for every event type. */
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

  /** Lists the event type of each listener. With `owner`, only that owner's listeners count. */
  listenedTypes(owner?: object): string[] {
    return [...(this.registrations ?? [])].flatMap(([type, entries]) =>
      entries.filter((entry) => !owner || entry.owner === owner).map(() => String(type)),
    );
  }

  /**
   * Whether a listener that was never removed counts as a leak. False for objects that are freed together with their
   * listeners.
   */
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

  /**
   * Forgets that the owner has listeners here. This deletes the owner's entry in the weak map explicitly: a weak map
   * drops dead entries by itself, but keeps the memory that they took.
   */
  private forgetOwner(owner: object): void {
    const sources = sourcesByOwner.get(owner);
    if (sources?.delete(this) && sources.size === 0) sourcesByOwner.delete(owner);
  }
}
