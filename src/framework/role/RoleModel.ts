import type { RecvRecord } from '#net/protocol';
import { ModelBase } from '../core/ModelBase';
import type { RoleAttribute } from './AttrNameConst';
import type { RoleValue } from './RoleInfo';
import type { RoleCardInfo } from './roleCard';
import type { LooksEntry } from './roleFields';
import { type Unit, type UnitHero, unitHeroes, units } from './tables';

export interface RoleEvents {
  /** The whole role record has arrived. */
  update_role_data: [];
  /** One attribute of the role has changed. */
  update_role_attribute: [field: RoleAttribute, value: RoleValue, old: RoleValue | undefined];
  /** One of the role's looks, such as the head or the title, has changed. */
  UPDATE_ROLE_LOOK: [key: number];
  /** The world level has arrived, with the cross-server modes that are open. */
  worldState: [state: RecvRecord<12067>];
  /** Another player's card has arrived. */
  EVT9: [card: RoleCardInfo];
}

export class RoleModel extends ModelBase<RoleEvents> {
  getUnitConfig(unitId: number): Unit | null {
    return units.row(unitId) ?? null;
  }

  /** The heroes of a computer-controlled opponent. */
  getUnitHeroConfig(unitId: number): UnitHero[] {
    return unitHeroes.rows().filter(({ id }) => id === unitId);
  }

  getLookInfoByType(looks: readonly LooksEntry[], key: number): LooksEntry | null {
    return looks.find((look) => look.key === key) ?? null;
  }
}
