import { CellType } from '#modes/tomb/AdvConst';
import { AdvCtrl } from '#modes/tomb/AdvCtrl';

export { openPlace } from '#framework';

/** The name of the first open cell that still holds a type. */
export const cellOf = (type: number) =>
  `grid${AdvCtrl.gInst().mainUiDt?.grid_list.find(({ etype, is_fin }) => etype === type && !is_fin)?.id}`;

/** The server refuses every hand there. */
export function openMorraOnGuardCell(): void {
  const cell = AdvCtrl.gInst().mainUiDt?.grid_list.find(({ etype }) => etype === 1);
  if (cell) AdvCtrl.gInst().events.open({ ...cell, etype: CellType.morra });
}

export function standing() {
  const { grid_list = [], hero_list = [] } = AdvCtrl.gInst().mainUiDt ?? {};
  return { cells: grid_list, lives: hero_list.map(({ hp, hp_max }) => hp / hp_max) };
}
