import { EResHttpItemType, EResHttpType } from '../res/NResMgrConst';
import { ResMgr } from '../res/ResMgr';
import { SoundNode } from './SoundNode';

/**
 * The sounds of one folder that are loaded or loading, by name. Each loaded sound counts as one use of its remote file.
 */
export class SoundBank {
  readonly nodes = new Map<string, SoundNode>();
  private readonly loading = new Set<string>();

  constructor(
    private readonly folder: string,
    private readonly onLoaded: (name: string, node: SoundNode) => void,
  ) {}

  /** Loads a sound, unless it is loaded or loading already. A sound that has failed is tried again. */
  load(name: string): void {
    if (this.nodes.has(name) || this.loading.has(name)) return;
    this.loading.add(name);
    ResMgr.gInst().loadGameRemoteRes(this.pathOf(name), EResHttpType.icon, EResHttpItemType.sound, this, (sound) => {
      this.loading.delete(name);
      if (!sound) return;
      const node = new SoundNode(sound);
      this.nodes.set(name, node);
      this.onLoaded(name, node);
    });
  }

  /** Stops a sound and gives its file back, or cancels its loading. */
  remove(name: string): void {
    this.nodes.get(name)?.destroy();
    if (this.nodes.delete(name) || this.loading.delete(name))
      ResMgr.gInst().removeGameRemoteRes(this.pathOf(name), this);
  }

  private pathOf(name: string): `${string}.m4a` {
    return `${this.folder}${name}.m4a`;
  }
}
