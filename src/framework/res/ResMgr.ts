import { loader, type Resources, type Sound, Texture } from '#engine';
import type { ResourceType } from '#engine/formats';
import { contain } from '#engine/report';
import { GameConfig } from '../config/GameConfig';
import { Singleton } from '../core/Singleton';
import type { RemoteRequest } from './Channel';
import { EResHttpItemType, EResHttpType } from './NResMgrConst';
import { ICON_FOLDER, UI_FOLDER } from './paths';
import { RemoteFiles } from './RemoteFiles';
import { ViewFiles, type ViewFilesCallback } from './ViewFiles';

/** What a path gives, by its extension. A path whose ending the compiler cannot see is taken for a picture. */
type ResourceAt<Path> = Path extends `${string}.${'json' | 'manifest'}`
  ? unknown
  : Path extends `${string}.jmap`
    ? ArrayBuffer
    : Path extends `${string}.m4a`
      ? Sound
      : Texture;

/** Gets the resource, or nothing when it failed to load, and the path as it was asked for. */
type Receiver<Resource> = (resource: Resource | undefined, path: string) => void;

/** The resource manager: look-ups and plain loads, each view's sheets, and use-counted remote files. */
export class ResMgr extends Singleton {
  private root = '';
  private readonly views = new ViewFiles((path) => this.getResAbsolutePath(path));
  private readonly remote = new RemoteFiles((path) => this.getResAbsolutePath(path));

  /** Needs the dynamic configuration. Until then addresses carry no root and queued requests do not advance. */
  initMgr(): void {
    this.root = GameConfig.gInst().getResRoot() ?? '';
    this.remote.start();
    loader.reserves.push(
      () => this.views.spares(),
      () => this.remote.spares(),
    );
  }

  /** The address of a path below the resource root; a web address stays as it is. */
  getResAbsolutePath(path: string): string {
    return /https?:\/\//.test(path) ? path : this.root + path;
  }

  /** The loaded picture of a key or sub-key, or with `absolute` of a path. Starts no load. */
  getDefaultRes(key: string, absolute = false): Texture | undefined {
    const resource = this.getData(key, absolute);
    return resource instanceof Texture ? resource : undefined;
  }

  /** `getDefaultRes` for what is not a picture. */
  getData(key: string, absolute = false): unknown {
    return loader.get(absolute ? this.getResAbsolutePath(key) : key);
  }

  /** A loaded image that a view listed, by its path below the UI folder. */
  getUIDefaultRes(path: string, absolute = true): Texture | undefined {
    return this.getDefaultRes(UI_FOLDER + path, absolute);
  }

  /** A load with no queue and no use count: the file stays until `destroyRes`. The callback gets the address. */
  loadUrlRes<Type extends ResourceType>(path: string, type: Type, callback: Receiver<Resources[Type]>): void {
    const address = this.getResAbsolutePath(path);
    void loader
      .loadUrl(address, type)
      .then((resource) => contain(`The receiver of ${path}`, () => callback(resource, address)));
  }

  destroyRes(keyOrPath: string, absolute = false): void {
    loader.destroy(absolute ? this.getResAbsolutePath(keyOrPath) : keyOrPath);
  }

  /**
   * Loads a view's sheets ("hero1.json") and images ("shop/bg.jpg"), and answers within the call when all are there.
   * A call for a view that is still loading is dropped.
   */
  loadUiUrlRes(viewId: string, paths: readonly string[], callback: ViewFilesCallback): void {
    this.views.load(viewId, paths, callback);
  }

  /** Hands back a view's files, at once or after a delay within which, given room, it can open again without loading. */
  destroyUiViewRes(viewId: string, delayMs = 0): void {
    this.views.release(viewId, delayMs);
  }

  /**
   * Asks for a file on a channel; a loaded one is answered within the call. Each delivery counts one use, which the
   * requester gives back with `removeGameRemoteRes`. Without a callback the file is only fetched ahead.
   */
  loadGameRemoteRes<Path extends string>(
    path: Path,
    channel: EResHttpType,
    itemType: EResHttpItemType,
    requester: object | undefined,
    callback?: Receiver<ResourceAt<Path>>,
  ): void {
    this.remote.request(channel, { path, itemType, requester, callback: callback as RemoteRequest['callback'] });
  }

  /** The same for a picture on the screen: one that fails is asked for again, until it comes or is given back. */
  showRemoteRes(
    path: string,
    channel: EResHttpType,
    itemType: EResHttpItemType,
    requester: object,
    show: (picture: Texture) => void,
  ): void {
    const callback = show as RemoteRequest['callback'];
    this.remote.request(channel, { path, itemType, requester, callback, isPatient: true });
  }

  /** A picture below the icon folder; give it back with `removeIcon`. */
  loadRemoteIcon(path: string, callback: Receiver<Texture>, requester: object): void {
    this.loadGameRemoteRes(ICON_FOLDER + path, EResHttpType.icon, EResHttpItemType.icon, requester, callback);
  }

  /** Cancels the requester's pending request, or else gives back one use. `now` destroys a file left unused. */
  removeGameRemoteRes(path: string, requester?: object, now = false): void {
    this.remote.release(path, requester, now);
  }

  removeIcon(path: string, requester: object): void {
    this.removeGameRemoteRes(ICON_FOLDER + path, requester);
  }

  /** Destroys a remote file if nobody uses it. */
  clearOneRemoteRes(path: string): void {
    this.remote.destroyIfUnused(path);
  }

  /** Destroys every remote file that nobody uses, as happens by itself every four minutes. */
  clearUnuseRemoteRes(): void {
    this.remote.sweep();
  }

  /** Destroys a remote file whatever its uses, and drops its pending requests without an answer. */
  forceClearRemoteRes(path: string, channel: EResHttpType): void {
    this.remote.forceClear(path, channel);
  }

  isRemoteResExist(path: string): boolean {
    return this.remote.isLoaded(path);
  }

  /** What is held right now: uses by remote path, files by view, and the requests that wait for a channel. */
  usage(): { remote: Map<string, number>; views: Map<string, string[]>; waiting: number } {
    return { remote: this.remote.usage(), views: this.views.usage(), waiting: this.remote.waiting };
  }
}
