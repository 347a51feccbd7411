import { IFightType } from '../LadderConst';
import { type CrossModeRow, crossModes } from '../tables';

export const crossMode = (type: number) => crossModes.rows().findLast((row) => row.type === type);

/** Whether the world level and the player's level are high enough for a mode. */
export const meetsLevels = ({ type, cond1, role_cond }: CrossModeRow, worldLevel: number, roleLevel: number) =>
  (type === IFightType.siege || worldLevel >= cond1) && roleLevel >= (role_cond || 0);
