import { ERoundFightType } from '#fight/FightConst';
import { FightCtrl } from '#fight/FightCtrl';
import { selectTab } from '#fight/mainFrame';
import { CtrlBase, openPlace, RedCtrl, RoleCtrl } from '#framework';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import { NetMgr } from '#net/NetMgr';
import { dailyDungeonType, RESOURCE_TYPES } from '../dungeons/DailyDungeonConst';
import { DailyDungeonCtrl } from '../dungeons/DailyDungeonCtrl';
import { EndlessRed } from '../endless/ETConst';
import { ETCtrl } from '../endless/ETCtrl';
import { hubRows } from '../tables';
import { EPNCR_EVT, type EpncEvents, entryRedKey, type HubEntry, IType } from './EpncConst';

const GUILD_BOSS_DAY = 2;

/** The training hub, which opens from the main bar. It lists its modes and combines their red dots into one. */
export class EpncCtrl extends CtrlBase<EpncEvents> {
  /** The maze and the guild boss, if they have a red dot. */
  private readonly redModes = new Set<number>();

  override clearCtrlState(): void {
    this.redModes.clear();
  }

  /**
   * Opens the hub without waiting for its background. If the hub opened late, it could cover the mode that a fight
   * leads back to.
   */
  showMain(): void {
    this.showView('experienceUi');
  }

  /** Draws the hub's entries with their red dots. Runs after `experienceUi` is created. */
  exeEpncUi(): void {
    this.chkEpncRed();
  }

  /** Sets the red dot of the maze or the guild boss. */
  setModeRed(type: typeof IType.hscb | typeof IType.jtboss, isRed: boolean): void {
    if (isRed) this.redModes.add(type);
    else this.redModes.delete(type);
    this.chkEpncRed();
  }

  /** Updates all red dots of the hub. */
  chkEpncRed(): void {
    const red = RedCtrl.gInst();
    for (const type of Object.keys(hubRows.value ?? {}).map(Number))
      red.setRedDotState(entryRedKey(type), EPNCR_EVT, this.getRedByType(type));
    this.sendEvent('SLST_EVT', this.getLLDtls());
    MainCtrl.gInst().setFuncRedPointVisible(funcGroup.lilian, red.getRedDotIsShow(EPNCR_EVT));
  }

  /** Opens a mode. Closed entries can be tapped, too: each mode then says why it is closed. */
  clickItem({ type }: HubEntry): void {
    const fights = FightCtrl.gInst();
    if (type === IType.daily) DailyDungeonCtrl.gInst().openDDgn();
    else if (type === IType.ggzj) DailyDungeonCtrl.gInst().floors.opSCpCyUi();
    else if (type === IType.swjz) ETCtrl.gInst().opLessUi();
    else if (type === IType.jtboss) this.openGuildBoss();
    else if (type !== IType.hscb) return;
    else if (fights.getFightType() === ERoundFightType.maze) selectTab('fight');
    else openPlace('maze');
  }

  private openGuildBoss(): void {
    if (!this.turnsAway(this.guildBossBar())) openPlace('guildBoss');
  }

  /** Why the guild boss can't be opened, or undefined if it can. */
  private guildBossBar(): string | undefined {
    if (!RoleCtrl.gInst().getRoleInfo()?.guild_id.dataNum) return '尚未加入军团';
    return NetMgr.gInst().getTheServerDay() < GUILD_BOSS_DAY ? '开服第二天开启' : undefined;
  }

  private getLLDtls(): HubEntry[] {
    const role = RoleCtrl.gInst().getRoleInfo();
    if (!role) return [];
    return Object.entries(hubRows.value ?? {}).map(([key, row]) => {
      const type = Number(key);
      const isOpen = role.lev >= row.lev;
      const lendsNobody = type === IType.ggzj && RedCtrl.gInst().getRedDotIsShow(EndlessRed.road);
      const bar = type === IType.jtboss ? this.guildBossBar() : undefined;
      const lock = isOpen ? bar : `角色${row.lev}级开启`;
      return { ...row, type, isOpen, lock, isRed: isOpen && (lendsNobody || this.getRedByType(type)) };
    });
  }

  private getRedByType(type: number): boolean {
    const dungeons = DailyDungeonCtrl.gInst();
    if (type === IType.daily) return RESOURCE_TYPES.some((each) => dungeons.gRedSta(each));
    if (type === IType.ggzj) return dungeons.gRedSta(dailyDungeonType.runningMan);
    return type === IType.swjz ? RedCtrl.gInst().getRedDotIsShow(EndlessRed.main) : this.redModes.has(type);
  }
}
