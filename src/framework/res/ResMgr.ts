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

/**
 * The type of the resource at a path, according to the extension. If the compiler doesn't know the extension, it
 * assumes a picture.
 */
type ResourceAt<Path> = Path extends `${string}.${'json' | 'manifest'}`
  ? unknown
  : Path extends `${string}.jmap`
    ? ArrayBuffer
    : Path extends `${string}.m4a`
      ? Sound
      : Texture;

/** Gets the resource, or undefined if loading failed, and the path that was requested. */
type Receiver<Resource> = (resource: Resource | undefined, path: string) => void;

/** The resource manager. It looks up loaded files, loads the sheets of views, and counts the uses of remote files. */
export class ResMgr extends Singleton {
  private root = '';
  private readonly views = new ViewFiles((path) => this.getResAbsolutePath(path));
  private readonly remote = new RemoteFiles((path) => this.getResAbsolutePath(path));

  /**
   * Starts the loading of remote files. Call this once the build's settings have loaded, which name the resource root.
   * Until then, queued requests don't start.
   */
  initMgr(): void {
    this.root = GameConfig.gInst().getResRoot() ?? '';
    this.remote.start();
    loader.reserves.push(
      () => this.views.spares(),
      () => this.remote.spares(),
    );
  }

  /** The address of a path below the resource root. A complete web address stays as it is. */
  getResAbsolutePath(path: string): string {
    return /https?:\/\//.test(path) ? path : this.root + path;
  }

  /** A loaded picture by its key, or with `absolute` by its path. This never loads anything. */
  getDefaultRes(key: string, absolute = false): Texture | undefined {
    const resource = this.getData(key, absolute);
    return resource instanceof Texture ? resource : undefined;
  }

  /** Like `getDefaultRes`, for resources other than pictures. */
  getData(key: string, absolute = false): unknown {
    return loader.get(absolute ? this.getResAbsolutePath(key) : key);
  }

  /** A loaded image by its path below the UI folder. This never loads anything. */
  getUIDefaultRes(path: string, absolute = true): Texture | undefined {
    return this.getDefaultRes(UI_FOLDER + path, absolute);
  }

  /**
   * Loads a file without a queue. Its uses are not counted: call `destroyRes` to free it. A picture that is no longer
   * shown is also freed by itself after a while. The callback also gets the address.
   */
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
   * Loads a view's sheets ("hero1.json") and images ("shop/bg.jpg"). If all of them are loaded already, the callback
   * runs before this returns. While the view is still loading, further calls are ignored.
   */
  loadUiUrlRes(viewId: string, paths: readonly string[], callback: ViewFilesCallback): void {
    this.views.load(viewId, paths, callback);
  }

  /** Whether one of a view's files could not be loaded because the server doesn't have it. */
  isUiFileGone(paths: readonly string[]): boolean {
    return this.views.isOneGone(paths);
  }

  /**
   * Gives back a view's files after a delay. If the view opens again before that, it needn't load anything, unless
   * memory has run short.
   */
  destroyUiViewRes(viewId: string, delayMs = 0): void {
    this.views.release(viewId, delayMs);
  }

  /**
   * Requests a file on a channel. If the file is loaded already, the callback runs before this returns. Each answer
   * with a file counts as one use, so give the file back with `removeGameRemoteRes`. Without a callback, the file is
   * only prefetched.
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

  /**
   * Requests a picture that is shown on the screen. If loading fails, it is tried again until the picture arrives or is
   * given back.
   */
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

  /** Requests a picture below the icon folder. Give it back with `removeIcon`. */
  loadRemoteIcon(path: string, callback: Receiver<Texture>, requester: object): void {
    this.loadGameRemoteRes(ICON_FOLDER + path, EResHttpType.icon, EResHttpItemType.icon, requester, callback);
  }

  /**
   * Cancels the requester's pending request. If there is none, gives back one use of the file. With `now`, a file that
   * nobody uses any more is destroyed at once.
   */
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

  /** Destroys every remote file that nobody uses. This also happens by itself every four minutes. */
  clearUnuseRemoteRes(): void {
    this.remote.sweep();
  }

  /** Destroys a remote file even if it is in use. Pending requests are dropped without an answer. */
  forceClearRemoteRes(path: string, channel: EResHttpType): void {
    this.remote.forceClear(path, channel);
  }

  isRemoteResExist(path: string): boolean {
    return this.remote.isLoaded(path);
  }

  /**
   * What is in use right now: the uses of each remote file, the files of each view, and how many requests are waiting
   * for a channel.
   */
  usage(): { remote: Map<string, number>; views: Map<string, string[]>; waiting: number } {
    return { remote: this.remote.usage(), views: this.views.usage(), waiting: this.remote.waiting };
  }
}
