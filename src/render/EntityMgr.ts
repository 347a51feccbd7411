import { Singleton } from '#framework';
import { IdleEntities } from '#idle/map/IdleEntities';

/** Who stands on the two world layers. */
export class EntityMgr extends Singleton {
  /** The figures of the idle map. */
  readonly idle = new IdleEntities();
}
