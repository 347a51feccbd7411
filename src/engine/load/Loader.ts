import { Texture } from '../display/Texture';
import { EventDispatcher } from '../EventDispatcher';
import type { ResourceConfig, ResourceType } from '../formats';
import { download, NotFoundError } from '../http';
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
  /** Runs before the resource configuration is loaded. After a failure it runs again at the next attempt. */
  init(): Promise<void>;
  getVirtualUrl(address: string): string;
}

interface LoaderEvents {
  groupProgress: [group: string, loaded: number, total: number];
  groupComplete: [group: string];
  /** Raised instead of `groupComplete` if files are missing. Loading the group again fetches only those. */
  groupError: [group: string, failedKeys: string[]];
}

/** How long to wait before asking again for a file that could not be loaded. */
export const RETRY_MS = 3000;

/** A picture that nobody keeps is freed this long after it was last shown. That is checked every `SWEEP_MS`. */
const IDLE_MS = 180_000;
const SWEEP_MS = 5_000;

/**
 * When the decoded pictures take more bytes than this, those that have been out of use the longest are freed early. The
 * graphics card needs memory for its own copies, too, and phones end pages that take too much.
 */
const ROOM = 300_000_000;
/**
 * Even when memory is short, a picture stays this long after its last use: the player may go back to the last screens,
 * and a picture that has just loaded may yet be shown.
 */
const LEAST_STAY_MS = 15_000;

const BYTES_PER_PIXEL = 4;

/** Something that is kept in memory only in case it is needed again. */
export interface Spare {
  /** Since when it has been unused. */
  since: number;
  free(): void;
}

interface LoadedFile extends Loaded {
  keepers: number;
  /** For a picture: when it was last found to be shown or kept. */
  lastUse: number;
}

const sizeOf = ({ pixels }: Loaded): number => (pixels ? pixels.width * pixels.height * BYTES_PER_PIXEL : 0);

/**
 * Loads files by configured key or by address, each only once. Files that are shown, kept or part of a group stay in
 * memory. Other pictures are freed after a while, and other files when `destroy` is called. Every failure is reported.
 */
class Loader extends EventDispatcher<LoaderEvents> {
  /** Called when memory is short. Each function returns what its owner keeps but could do without. */
  readonly reserves: (() => Spare[])[] = [];
  private versions: VersionHook | undefined;
  private versionsReady = false;
  private readonly entries = new Map<string, { type: ResourceType; address: string }>();
  private readonly groups = new Map<string, string[]>();
  /** For each sub-key (a picture in a sheet), the keys of the sheets that contain it. */
  private readonly sheetsOf = new Map<string, string[]>();
  /**
   * The addresses of all files that belong to a group. These files are never freed, so the whole game may rely on them.
   */
  private readonly lasting = new Set<string>();
  /** Files by address, including those that were requested by key. */
  private readonly loaded = new Map<string, LoadedFile>();
  private readonly loading = new Map<string, Promise<unknown>>();
  /** The addresses of the files that the server didn't have at the last attempt. */
  private readonly gone = new Set<string>();
  private sweeper: Timer | undefined;
  /** The memory that all decoded pictures take. */
  private pictureBytes = 0;

  setVersionHook(hook: VersionHook): void {
    this.versions = hook;
    this.versionsReady = false;
  }

  /** The address from which a file is really fetched. */
  realAddress(address: string): string {
    return this.versions?.getVirtualUrl(address) ?? address;
  }

  /**
   * Loads the resource configuration. Rejects if it or the version list can't be loaded; you may then call it again.
   */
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

  /** Defines a group that has all the keys of other groups. */
  createGroup(name: string, groups: string[]): void {
    this.groups.set(name, [...new Set(groups.flatMap((group) => this.groups.get(group) ?? []))]);
  }

  keysOf(group: string): readonly string[] {
    return this.groups.get(group) ?? [];
  }

  /** Loads a group and raises its events. Returns whether every file has arrived. */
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

  /**
   * Returns what has been loaded for a key, an address, a sheet's sub-key or "sheet_json.subKey". Never starts a
   * download.
   */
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

  /** Loads a file by its key. For a sub-key it loads the sheet. Returns undefined on failure. */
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

  /** Loads a file by its address. Returns undefined on failure. */
  loadUrl<Type extends ResourceType>(address: string, type: Type): Promise<Resources[Type] | undefined> {
    return this.fetch(address, type) as Promise<Resources[Type] | undefined>;
  }

  /**
   * Loads a font file and adds it to a font family. Later files of a family fill in characters that earlier ones lack.
   */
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

  /** Whether the last attempt to load a file has failed because the server doesn't have it. */
  isGone(name: string): boolean {
    return this.gone.has(this.addressOf(name));
  }

  /** Keeps a loaded file in memory, shown or not, until `release` has been called as often as `keep`. */
  keep(name: string): void {
    const file = this.fileOf(name);
    if (file) file.keepers++;
  }

  release(name: string): void {
    const file = this.fileOf(name);
    if (file) file.keepers--;
    this.destroy(name);
  }

  /** Frees a file, unless it is in use. A picture in use is freed later, some time after it was last shown. */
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

  /** Downloads a file. Requests for the same file that overlap share one download. */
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
    this.gone.delete(address);
    try {
      const resource = await readResource(type, address, (each) => this.realAddress(each));
      this.loaded.set(address, { ...resource, keepers: 0, lastUse: clock.now() });
      this.pictureBytes += sizeOf(resource);
      if (resource.pixels) this.sweeper ??= clock.every(SWEEP_MS, this.sweep, this);
      return resource.value;
    } catch (error) {
      if (error instanceof NotFoundError) this.gone.add(address);
      report(`Could not load ${address}`, error);
      return undefined;
    }
  }
}

export const loader = new Loader();
