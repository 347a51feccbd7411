import { contain, report } from '#engine/report';
import type { EResHttpItemType, EResHttpType } from '../res/NResMgrConst';
import { FileSet } from './FileSet';

interface Request<Display> {
  name: string;
  owner: object;
  callback: (display: Display | undefined) => void;
}

/** Builds the display object with a given name, or returns undefined if the files don't contain one. */
type Factory<Display> = (name: string) => Display | undefined;

interface Entry<Display> {
  url: string;
  files: FileSet;
  waiting: Request<Display>[];
  /** Undefined while the files are loading. */
  factory?: Factory<Display>;
  uses: number;
}

export interface Source {
  /** The paths of a set of animation files. The first path identifies the set. */
  paths: [string, ...string[]];
  channel: EResHttpType;
  itemType: EResHttpItemType;
}

/** Loads each set of animation files only once, and keeps it while display objects made from it are in use. */
export class FactoryCache<Display extends object> {
  private readonly entries = new Map<string, Entry<Display>>();
  /**
   * The entry that each display object was made from. After `forceRemove`, `entries` may hold a newer one for the same
   * files.
   */
  private readonly origins = new WeakMap<object, Entry<Display>>();

  constructor(private readonly makeFactory: (resources: unknown[]) => Factory<Display>) {}

  has(url: string): boolean {
    return this.entries.get(url)?.factory !== undefined;
  }

  /** For each address, how many display objects are in use or requested. */
  usage(): Map<string, number> {
    return new Map([...this.entries].map(([url, { uses, waiting }]) => [url, uses + waiting.length]));
  }

  /** Whether the object is a display object still in use, or the owner of a pending request. */
  isUser(object: object): boolean {
    const waits = ({ waiting }: Entry<Display>) => waiting.some(({ owner }) => owner === object);
    return this.origins.has(object) || [...this.entries.values()].some(waits);
  }

  request({ paths, channel, itemType }: Source, request: Request<Display>): void {
    const [url] = paths;
    const known = this.entries.get(url);
    if (known?.factory) this.answer(known, request);
    else if (known) known.waiting.push(request);
    else {
      const entry = { url, files: new FileSet(paths), waiting: [request], uses: 0 };
      this.entries.set(url, entry);
      entry.files.load(channel, itemType, (resources) => this.arrive(entry, resources));
    }
  }

  cancel(url: string, owner: object): void {
    const entry = this.entries.get(url);
    if (!entry) return;
    entry.waiting = entry.waiting.filter((request) => request.owner !== owner);
    this.dropIfUnused(entry);
  }

  giveBack(display: Display, now = false): void {
    const entry = this.origins.get(display);
    if (!entry) return;
    this.origins.delete(display);
    entry.uses--;
    this.dropIfUnused(entry, now);
  }

  /** Removes a set of files even if it is in use. Pending requests are dropped without an answer. */
  forceRemove(url: string): void {
    const entry = this.entries.get(url);
    if (!entry) return;
    entry.waiting = [];
    this.drop(entry);
  }

  private arrive(entry: Entry<Display>, resources: unknown[] | undefined): void {
    entry.factory = resources && contain(`Reading ${entry.url}`, () => this.makeFactory(resources));
    // Remove the entry before answering the requests, so that a caller that asks again starts a new load.
    if (!entry.factory) this.drop(entry);
    for (let request = entry.waiting.shift(); request; request = entry.waiting.shift()) {
      const next = request;
      contain(`The receiver of ${entry.url}`, () => this.answer(entry, next));
    }
    this.dropIfUnused(entry);
  }

  private answer(entry: Entry<Display>, { name, callback }: Request<Display>): void {
    const display = contain(`Building ${name} of ${entry.url}`, () => entry.factory?.(name));
    if (display) {
      entry.uses++;
      this.origins.set(display, entry);
    } else if (entry.factory) report(`${entry.url} gives no "${name}"`);
    callback(display);
  }

  private dropIfUnused(entry: Entry<Display>, now = false): void {
    if (entry.uses === 0 && entry.waiting.length === 0) this.drop(entry, now);
  }

  private drop(entry: Entry<Display>, now = false): void {
    if (this.entries.get(entry.url) === entry) this.entries.delete(entry.url);
    entry.files.release(now);
  }
}
