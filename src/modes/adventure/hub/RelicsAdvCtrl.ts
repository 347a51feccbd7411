import { CtrlBase, openPlace, type Place, RoleCtrl } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EFuncType } from '#hub/city/NCityConst';
import { AdvCtrl } from '#modes/tomb/AdvCtrl';
import { DailyDungeonCtrl } from '#modes/trials/dungeons/DailyDungeonCtrl';
import { DiceCtrl } from '../dice/DiceCtrl';
import { YsEctCtrl } from '../mine/YsEctCtrl';
import { HUB_SCENE } from '../paintings';
import { type AdventureRow, adventureRows, IFightType } from './tables';

/** The dungeon type of the secret realms. */
const SECRET_REALMS = 7;

const MODES: Record<number, { place: Place; isRed(): boolean }> = {
  [IFightType.dahan]: { place: 'tomb', isRed: () => AdvCtrl.gInst().getRed() },
  [IFightType.penglai]: { place: 'secretRealm', isRed: () => DailyDungeonCtrl.gInst().realms.gFaRP() },
  [IFightType.ysEct]: { place: 'jadeMine', isRed: () => YsEctCtrl.gInst()._isRed },
  [IFightType.yytx]: { place: 'dice', isRed: () => DiceCtrl.gInst().getRed() },
};

interface RelAdvRow extends AdventureRow {
  isOpen: boolean;
  red: boolean;
}

/** The menu behind the city's adventure building. It lists the modes and combines their red dots into one. */
export class RelicsAdvCtrl extends CtrlBase<{ EVT1: [rows: RelAdvRow[]] }> {
  openRelAdvUi(): void {
    this.checkRed();
    this.showView('relicsAdvUi', [HUB_SCENE]);
  }

  /** Updates the red dots, and asks for the state of the secret realms. Runs after `relicsAdvUi` is created. */
  exeRelAdvUi(): void {
    DailyDungeonCtrl.gInst().send11004(SECRET_REALMS);
    this.checkRed();
  }

  clickItem({ type }: RelAdvRow): void {
    const place = MODES[type]?.place;
    if (place) openPlace(place);
  }

  /** Updates the red dots. Call it whenever the dot of one of the modes may have changed. */
  checkRed(): void {
    const rows = this.getDataList();
    const isRed = rows.some(({ red }) => red);
    CityCtrl.gInst().setFuncBtnRed(EFuncType.adventure, isRed);
    this.sendEvent('EVT1', rows);
  }

  private getDataList(): RelAdvRow[] {
    const role = RoleCtrl.gInst().getRoleInfo();
    if (!role) return [];
    return adventureRows
      .rows()
      .map((row) => ({ ...row, isOpen: role.lev >= row.lev, red: MODES[row.type]?.isRed() ?? false }));
  }
}
