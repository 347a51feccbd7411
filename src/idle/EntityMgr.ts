import { ReplayScheduler } from '#fight/replay/ReplayScheduler';
import { Singleton } from '#framework';
import { IdleEntities } from './map/IdleEntities';

/** The figures on the two layers of the game world. */
export class EntityMgr extends Singleton {
  /** The fight layer and its replay. */
  readonly replay = ReplayScheduler.gInst();
  /** The figures of the idle map. */
  readonly idle = new IdleEntities();

  getIsFighting(): boolean {
    return this.replay.getIsFighting();
  }
}
