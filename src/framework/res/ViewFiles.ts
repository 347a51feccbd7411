import { clock, loader, type Spare } from '#engine';
import { contain, report } from '#engine/report';
import { tryAgain } from '../util/tryAgain';
import { extensionOf, resourceTypeOf, UI_FOLDER } from './paths';

export type ViewFilesCallback = (success: boolean, viewId: string) => void;

/**
 * The sheets and images that views need before they can open. Views share them, and a closed view keeps them for a
 * while.
 */
export class ViewFiles {
  private readonly held = new Map<string, Set<string>>();
  private readonly loading = new Set<string>();
  /** The files of closed views. They are kept for a while, so that a view can open again without loading. */
  private readonly releasing = new Map<string, { paths: Set<string>; since: number; due: number }>();

  constructor(private readonly addressOf: (path: string) => string) {}

  /** The files of each open view. A view whose files are still loading is left out. */
  usage(): Map<string, string[]> {
    const ready = [...this.held].filter(([viewId]) => !this.loading.has(viewId));
    return new Map(ready.map(([viewId, paths]) => [viewId, [...paths]]));
  }

  load(viewId: string, paths: readonly string[], callback: ViewFilesCallback): void {
    if (this.loading.has(viewId)) return;
    const kept = this.releasing.get(viewId);
    if (kept) {
      this.held.set(viewId, kept.paths);
      this.stopWaiting(viewId);
    }
    const missing = paths.filter((path) => !this.holdLoaded(viewId, path));
    if (missing.length === 0) {
      callback(true, viewId);
      return;
    }
    this.loading.add(viewId);
    void Promise.all(missing.map((path) => this.fetch(viewId, path))).then((results) => {
      const success = results.every(Boolean);
      if (!success) this.release(viewId, 0);
      this.loading.delete(viewId);
      contain(`Opening ${viewId}`, () => callback(success, viewId));
    });
  }

  release(viewId: string, delay: number): void {
    const paths = this.held.get(viewId);
    if (!paths) return;
    this.held.delete(viewId);
    // If a view closes while it is loading, this is called twice: for the files that had arrived by then, and later for
    // the rest.
    const earlier = this.releasing.get(viewId);
    if (earlier) {
      this.stopWaiting(viewId);
      for (const path of earlier.paths) paths.add(path);
    }
    if (delay === 0) {
      this.drop(paths);
      return;
    }
    if (this.releasing.size === 0) clock.addTick(this.countDown, this);
    this.releasing.set(viewId, { paths, since: clock.now(), due: clock.now() + delay });
  }

  /** The files of each closed view, so that they can be destroyed when memory runs short. */
  spares(): Spare[] {
    return [...this.releasing].map(([viewId, { paths, since }]) => ({
      since,
      free: () => {
        this.stopWaiting(viewId);
        this.drop(paths);
      },
    }));
  }

  /** Whether one of the files could not be loaded because the server doesn't have it. */
  isOneGone(paths: readonly string[]): boolean {
    const names = paths.map((path) => this.nameOf(path));
    return names.some((name) => name !== undefined && loader.isGone(name));
  }

  private async fetch(viewId: string, path: string): Promise<boolean> {
    const name = this.nameOf(path);
    if (name === undefined) {
      report(`${viewId} lists ${path}, which is neither a sheet nor an image`);
      return false;
    }
    return tryAgain(async () => {
      await (isSheet(path) ? loader.load(name) : loader.loadUrl(name, 'image'));
      return this.holdLoaded(viewId, path);
    });
  }

  /** The name under which the loader knows a file: a key for a sheet, an address for an image. */
  private nameOf(path: string): string | undefined {
    if (isSheet(path)) return path.replace('.json', '_json');
    return resourceTypeOf(path) === 'image' ? this.addressOf(UI_FOLDER + path) : undefined;
  }

  /** Returns whether the file is loaded. If so, it is kept for the view. */
  private holdLoaded(viewId: string, path: string): boolean {
    const name = this.nameOf(path);
    if (name === undefined || loader.get(name) === undefined) return false;
    const paths = this.held.get(viewId) ?? new Set();
    if (!paths.has(path)) loader.keep(name);
    this.held.set(viewId, paths.add(path));
    return true;
  }

  private countDown(): void {
    for (const [viewId, { paths, due }] of this.releasing) {
      if (clock.now() < due) continue;
      this.stopWaiting(viewId);
      this.drop(paths);
    }
  }

  private stopWaiting(viewId: string): void {
    this.releasing.delete(viewId);
    if (this.releasing.size === 0) clock.removeTick(this.countDown, this);
  }

  private drop(paths: Set<string>): void {
    for (const path of paths) {
      const name = this.nameOf(path);
      if (name !== undefined) loader.release(name);
    }
  }
}

const isSheet = (path: string): boolean => extensionOf(path) === 'json';
