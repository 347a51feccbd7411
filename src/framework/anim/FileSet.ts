import type { EResHttpItemType, EResHttpType } from '../res/NResMgrConst';
import { ResMgr } from '../res/ResMgr';

/** Remote files that are useful only together. They are kept loaded until `release`. */
export class FileSet {
  private readonly claimed = new Set<string>();
  private readonly arrived = new Map<string, unknown>();
  private released = false;

  constructor(private readonly paths: string[]) {}

  get complete(): boolean {
    return this.arrived.size === this.paths.length;
  }

  /**
   * Calls `done` with the resources in the order of the paths, or with undefined as soon as one of them has failed.
   * `done` may run before `load` returns.
   */
  load(channel: EResHttpType, itemType: EResHttpItemType, done: (resources: unknown[] | undefined) => void): void {
    for (const path of this.paths) {
      if (this.released) return;
      this.claimed.add(path);
      ResMgr.gInst().loadGameRemoteRes(path, channel, itemType, this, (resource: unknown) => {
        if (resource === undefined) {
          this.claimed.delete(path);
          this.release();
          done(undefined);
          return;
        }
        this.arrived.set(path, resource);
        if (this.complete) done(this.paths.map((each) => this.arrived.get(each)));
      });
    }
  }

  /** With `now`, files that nobody else uses are destroyed at once instead of in the next sweep. */
  release(now = false): void {
    this.released = true;
    for (const path of this.claimed) ResMgr.gInst().removeGameRemoteRes(path, this, now);
    this.claimed.clear();
  }
}
