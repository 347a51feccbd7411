import type { EResHttpItemType, EResHttpType } from '../res/NResMgrConst';
import { ResMgr } from '../res/ResMgr';

/** Remote files that are only of use together. It holds a request or a use of each until it is released. */
export class FileSet {
  private readonly claimed = new Set<string>();
  private readonly arrived = new Map<string, unknown>();
  private released = false;

  constructor(private readonly paths: string[]) {}

  get complete(): boolean {
    return this.arrived.size === this.paths.length;
  }

  /** Answers with the resources in the paths' order, or with nothing once one has failed; possibly within the call. */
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

  /** `now` destroys the files that nobody else uses, instead of leaving them to the sweep. */
  release(now = false): void {
    this.released = true;
    for (const path of this.claimed) ResMgr.gInst().removeGameRemoteRes(path, this, now);
    this.claimed.clear();
  }
}
