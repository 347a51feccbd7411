import { RoleCtrl } from '#framework';
import { CellType } from '#modes/tomb/AdvConst';
import { AdvCtrl } from '#modes/tomb/AdvCtrl';
import { isFight } from '#modes/tomb/tombRules';

export { openPlace } from '#framework';

/** The name of the first opened cell that still holds something of this type. */
export const cellOf = (type: number) =>
  `grid${AdvCtrl.gInst().mainUiDt?.grid_list.find(({ etype, is_fin }) => etype === type && !is_fin)?.id}`;

/** The number of finds that the player has picked up. */
export const findsTaken = () =>
  AdvCtrl.gInst().mainUiDt?.grid_list.filter(
    ({ etype, is_fin }) => is_fin && etype !== CellType.rubble && !isFight(etype),
  ).length;

/** Opens the finger-guessing game on a cell where the server refuses every move. */
export function openMorraOnGuardCell(): void {
  const cell = AdvCtrl.gInst().mainUiDt?.grid_list.find(({ etype }) => etype === 1);
  if (cell) AdvCtrl.gInst().events.open({ ...cell, etype: CellType.morra });
}

export const coin = () => Number(RoleCtrl.gInst().getRoleInfo()?.coin);

export function standing() {
  const { grid_list = [], hero_list = [] } = AdvCtrl.gInst().mainUiDt ?? {};
  return { cells: grid_list, lives: hero_list.map(({ hp, hp_max }) => hp / hp_max) };
}
