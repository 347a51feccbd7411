import { CtrlBase, GlobalCtrl, openPlace, type Place, RoleCtrl } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EFuncType } from '#hub/city/NCityConst';
import type { RecvRecord } from '#net/protocol';
import { IFightType as Type } from '../LadderConst';
import { Scene } from '../paintings';
import { type CrossModeRow, crossModes } from '../tables';
import { meetsLevels } from './hubRules';

type WorldState = RecvRecord<12067>;

/** For each card: the place that it opens, and the field of message 12067 that says whether its mode runs. */
const MODES: Record<number, [Place, keyof WorldState]> = {
  [Type.zhulu]: ['crossWarlords', 'kfwarlords_status'],
  [Type.duanwei]: ['league', 'kfdan_status'],
  [Type.swd]: ['ring', 'kfarena_status'],
  [Type.dzr]: ['teamArena', 'kf_multiarena_status'],
  [Type.siege]: ['siege', 'kf_siege_status'],
};

export interface HubRow extends CrossModeRow {
  hasLevels: boolean;
  isRunning: boolean;
  isOpen: boolean;
  isRed: boolean;
}

/** The menu of the cross-server modes. It combines their red dots into one for the city. */
export class CFightCtrl extends CtrlBase<{ EVT1: [rows: HubRow[]] }> {
  private world: WorldState | undefined;
  private red_dic: Record<number, boolean> = {};

  override clearCtrlState(): void {
    this.world = undefined;
    this.red_dic = {};
  }

  setWorldState(state: WorldState): void {
    this.world = state;
    this.exeCFUi();
  }

  openCFight(): void {
    this.showView('crossFightUi', [Scene.hub]);
  }

  /**
   * Updates the cards and the city's red dot. Runs after `crossFightUi` is created, and whenever a card may have
   * changed.
   */
  exeCFUi(): void {
    const rows = this.getDataList();
    CityCtrl.gInst().setFuncBtnRed(
      EFuncType.crossFight,
      rows.some(({ isRed }) => isRed),
    );
    this.sendEvent('EVT1', rows);
  }

  /** Sets the red dot of the cross-server warlords tournament. */
  updateRp(isRed: boolean): void {
    this.setRed(Type.zhulu, isRed);
  }

  updateDwRp(isRed: boolean): void {
    this.setRed(Type.duanwei, isRed);
  }

  upSwdRed(isRed: boolean): void {
    this.setRed(Type.swd, isRed);
  }

  udDzrRed(isRed: boolean): void {
    this.setRed(Type.dzr, isRed);
  }

  udSiegeRed(isRed: boolean): void {
    this.setRed(Type.siege, isRed);
  }

  getDataList(): HubRow[] {
    const { worldLev = 0 } = GlobalCtrl.gInst();
    return crossModes.rows().map((row) => {
      const [, status] = MODES[row.type] ?? [];
      const hasLevels = meetsLevels(row, worldLev, RoleCtrl.gInst().level);
      const state = (status && this.world?.[status]) ?? 0;
      // For the siege any state except 0 means that it runs.
      const isRunning = row.type === Type.siege ? state !== 0 : state === 1;
      const isOpen = row.fin === 1 && hasLevels && isRunning;
      // A closed mode shows no dot, since the player could not clear it.
      return { ...row, hasLevels, isRunning, isOpen, isRed: isOpen && this.red_dic[row.type] === true };
    });
  }

  clickItem({ fin, type, isOpen }: HubRow): void {
    const [place] = MODES[type] ?? [];
    if (isOpen && place) openPlace(place);
    else this.showTips(fin ? '暂未开启！' : '敬请期待！');
  }

  private setRed(type: number, isRed: boolean): void {
    this.red_dic[type] = isRed;
    this.exeCFUi();
  }
}
