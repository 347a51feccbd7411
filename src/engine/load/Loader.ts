import { Texture } from '../display/Texture';
import { EventDispatcher } from '../EventDispatcher';
import type { ResourceConfig, ResourceType } from '../formats';
import { download } from '../http';
import { track } from '../inFlight';
import { report } from '../report';
import { BitmapFont } from '../text/BitmapFont';
import { refreshText } from '../text/TextField';
import { clock } from '../time/Clock';
import type { Timer } from '../time/Timer';
import { type Loaded, type Resources, readResource } from './readResource';
import { SpriteSheet } from './SpriteSheet';

/** Maps each address to the one under which this build publishes the file. */
export interface VersionHook {
  /** Runs before the resource configuration is loaded, until it has succeeded once. */
  init(): Promise<void>;
  getVirtualUrl(address: string): string;
}

interface LoaderEvents {
  groupProgress: [group: string, loaded: number, total: number];
  groupComplete: [group: string];
  /** Raised in place of `groupComplete`. Loading the group again fetches only what is missing. */
  groupError: [group: string, failedKeys: string[]];
}

/** How long whoever needs a file that could not be had waits before asking for it again. */
export const RETRY_MS = 3000;

/** How long a picture that nobody keeps stays after it was last shown, and how often that is looked into. */
const IDLE_MS = 180_000;
const SWEEP_MS = 5_000;

/**
 * How many bytes the decoded pictures may take before those go early that have been out of use the longest. The graphics
 * card's copies come on top, and a phone ends a page that takes too much.
 */
const ROOM = 300_000_000;
/** But so long everything stays, for the way back to the last screens and because what has just come may yet be shown. */
const LEAST_STAY_MS = 15_000;

const BYTES_PER_PIXEL = 4;

/** What is kept only in case somebody comes back to it. */
export interface Spare {
  /** When it was last in use. */
  since: number;
  free(): void;
}

interface LoadedFile extends Loaded {
  keepers: number;
  /** When a picture was last seen to be shown or kept. */
  lastUse: number;
}

const sizeOf = ({ pixels }: Loaded): number => (pixels ? pixels.width * pixels.height * BYTES_PER_PIXEL : 0);

/**
 * Loads files by configured key or by address, each only once. What is shown, kept or part of a group stays. Any other
 * picture goes after a while, and other files when they are destroyed. Every failure is reported.
 */
class Loader extends EventDispatcher<LoaderEvents> {
  /** Each gives what one owner keeps but could do without, and is asked when there is no room. */
  readonly reserves: (() => Spare[])[] = [];
  private versions: VersionHook | undefined;
  private versionsReady = false;
  private readonly entries = new Map<string, { type: ResourceType; address: string }>();
  private readonly groups = new Map<string, string[]>();
  /** The keys of the sheets that hold each sub-key. */
  private readonly sheetsOf = new Map<string, string[]>();
  /** The addresses of the files in groups, on which all the game may rely. */
  private readonly lasting = new Set<string>();
  /** By address, whether asked for by that or by key. */
  private readonly loaded = new Map<string, LoadedFile>();
  private readonly loading = new Map<string, Promise<unknown>>();
  private sweeper: Timer | undefined;
  /** Of all decoded pictures. */
  private pictureBytes = 0;

  setVersionHook(hook: VersionHook): void {
    this.versions = hook;
    this.versionsReady = false;
  }

  /** The address that a file is really fetched from. */
  realAddress(address: string): string {
    return this.versions?.getVirtualUrl(address) ?? address;
  }

  /** Rejects when the version list or the configuration cannot be had; it may then be called again. */
  async loadConfig(address: string, root: string): Promise<void> {
    if (!this.versionsReady) await this.versions?.init();
    this.versionsReady = true;
    const config = await track(download(this.realAddress(address)).then((response) => response.json()));
    this.addConfig(config, root);
  }

  addConfig({ groups, resources }: ResourceConfig, root: string): void {
    for (const [name, keys] of Object.entries(groups)) this.groups.set(name, keys);
    for (const { name, type, url, subkeys = [] } of resources) {
      if (this.entries.has(name)) continue;
      this.entries.set(name, { type, address: root + url });
      for (const subkey of subkeys) this.sheetsOf.set(subkey, [...(this.sheetsOf.get(subkey) ?? []), name]);
    }
    for (const key of Object.values(groups).flat()) this.lasting.add(this.addressOf(key));
  }

  /** Defines a group as the keys of other groups. */
  createGroup(name: string, groups: string[]): void {
    this.groups.set(name, [...new Set(groups.flatMap((group) => this.groups.get(group) ?? []))]);
  }

  keysOf(group: string): readonly string[] {
    return this.groups.get(group) ?? [];
  }

  /** Answers whether every file arrived, after raising the group's events. */
  async loadGroup(name: string): Promise<boolean> {
    const keys = this.keysOf(name);
    const failed: string[] = [];
    let count = 0;
    await Promise.all(
      keys.map(async (key) => {
        if ((await this.load(key)) === undefined) failed.push(key);
        else this.emit('groupProgress', name, ++count, keys.length);
      }),
    );
    if (failed.length > 0) this.emit('groupError', name, failed);
    else this.emit('groupComplete', name);
    return failed.length === 0;
  }

  /** What is loaded under a key, an address, a sheet's sub-key or "sheet_json.subKey". Starts no load. */
  get(name: string): unknown {
    const whole = this.fileOf(name);
    if (whole) return whole.value;
    const { sheets, subkey } = this.split(name);
    for (const key of sheets) {
      const sheet = this.fileOf(key)?.value;
      if (sheet instanceof SpriteSheet) return sheet.getTexture(subkey);
    }
    return undefined;
  }

  getTexture(name: string): Texture | undefined {
    const value = this.get(name);
    return value instanceof Texture ? value : undefined;
  }

  getFont(key: string): BitmapFont | undefined {
    const value = this.get(key);
    return value instanceof BitmapFont ? value : undefined;
  }

  /** Loads by key; a sub-key loads its sheet. Answers with nothing on failure. */
  async load(key: string): Promise<unknown> {
    const cached = this.get(key);
    if (cached !== undefined) return cached;
    const owner = this.entries.has(key) ? key : (this.split(key).sheets[0] ?? key);
    const entry = this.entries.get(owner);
    if (!entry) {
      report(`No resource has the key ${key}`);
      return undefined;
    }
    await this.fetch(entry.address, entry.type);
    return this.get(key);
  }

  /** Loads by address. Answers with nothing on failure. */
  loadUrl<Type extends ResourceType>(address: string, type: Type): Promise<Resources[Type] | undefined> {
    return this.fetch(address, type) as Promise<Resources[Type] | undefined>;
  }

  /** Makes a font file usable by its family name; a later face of a family fills in what the earlier ones lack. */
  async loadWebFont(family: string, address: string): Promise<boolean> {
    const install = async () => {
      const bytes = await (await download(this.realAddress(address))).arrayBuffer();
      document.fonts.add(await new FontFace(family, bytes).load());
      refreshText();
    };
    try {
      await track(install());
      return true;
    } catch (error) {
      report(`Could not load the font ${address}`, error);
      return false;
    }
  }

  /** Has a loaded file stay, shown or not, until `release` has been called as often. */
  keep(name: string): void {
    const file = this.fileOf(name);
    if (file) file.keepers++;
  }

  release(name: string): void {
    const file = this.fileOf(name);
    if (file) file.keepers--;
    this.destroy(name);
  }

  /** Frees a file at once, or when it is no longer in use. */
  destroy(name: string): void {
    const address = this.addressOf(name);
    const file = this.loaded.get(address);
    if (!file || this.isInUse(address, file)) return;
    this.loaded.delete(address);
    this.pictureBytes -= sizeOf(file);
    file.dispose?.();
  }

  private addressOf(name: string): string {
    return this.entries.get(name)?.address ?? name;
  }

  private fileOf(name: string): LoadedFile | undefined {
    return this.loaded.get(this.addressOf(name));
  }

  private isInUse(address: string, { keepers, pixels }: LoadedFile): boolean {
    return keepers > 0 || this.lasting.has(address) || (pixels !== undefined && pixels.shows > 0);
  }

  private sweep(): void {
    const now = clock.now();
    const idle: Spare[] = [];
    for (const [address, file] of this.loaded) {
      const { pixels } = file;
      if (!pixels || pixels.wasShown || this.isInUse(address, file)) file.lastUse = now;
      else if (now - file.lastUse >= IDLE_MS) this.destroy(address);
      else idle.push({ since: file.lastUse, free: () => this.destroy(address) });
      if (pixels) pixels.wasShown = false;
    }
    if (this.pictureBytes > ROOM) this.makeRoom([...idle, ...this.reserves.flatMap((spares) => spares())]);
  }

  private makeRoom(spares: Spare[]): void {
    for (const { since, free } of spares.sort((a, b) => a.since - b.since)) {
      if (this.pictureBytes <= ROOM || clock.now() - since < LEAST_STAY_MS) return;
      free();
    }
  }

  private split(name: string): { sheets: string[]; subkey: string } {
    const sheets = this.sheetsOf.get(name);
    const dot = name.indexOf('.');
    if (sheets || dot < 0) return { sheets: sheets ?? [], subkey: name };
    return { sheets: [name.slice(0, dot)], subkey: name.slice(dot + 1) };
  }

  /** Loads of one file that overlap share a single download. */
  private fetch(address: string, type: ResourceType): Promise<unknown> {
    const cached = this.loaded.get(address);
    if (cached) return Promise.resolve(cached.value);
    let work = this.loading.get(address);
    if (!work) {
      work = track(this.read(address, type)).finally(() => this.loading.delete(address));
      this.loading.set(address, work);
    }
    return work;
  }

  private async read(address: string, type: ResourceType): Promise<unknown> {
    try {
      const resource = await readResource(type, address, (each) => this.realAddress(each));
      this.loaded.set(address, { ...resource, keepers: 0, lastUse: clock.now() });
      this.pictureBytes += sizeOf(resource);
      if (resource.pixels) this.sweeper ??= clock.every(SWEEP_MS, this.sweep, this);
      return resource.value;
    } catch (error) {
      report(`Could not load ${address}`, error);
      return undefined;
    }
  }
}

export const loader = new Loader();
