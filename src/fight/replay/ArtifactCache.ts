import { clock, type Timer } from '#engine';
import type { BonesActor } from '../actor/BonesActor';

const KEEP_MS = 10_000;

/** Keeps artifact actors for a while after a fight, so that a series of fights builds each of them only once. */
export class ArtifactCache {
  private readonly waiting = new Map<BonesActor, Timer>();

  recycleArtifactActor(actor: BonesActor): void {
    actor.reset();
    const expire = () => {
      this.waiting.delete(actor);
      actor.destroy();
    };
    this.waiting.set(actor, clock.after(KEEP_MS, expire, this));
  }

  /** Takes the actor with this side, artifact and skin out of the cache, if there is one. */
  getExistArtifactActor(isLeft: boolean, baseId: number, skinId: number): BonesActor | undefined {
    for (const [actor, timer] of this.waiting) {
      const isSame = actor.getFightAttri('baseId') === baseId && actor.getFightAttri('skinId') === skinId;
      if (!isSame || actor.isLeft !== isLeft) continue;
      timer.cancel();
      this.waiting.delete(actor);
      return actor;
    }
    return undefined;
  }
}
