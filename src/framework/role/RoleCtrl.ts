import { assign } from '#engine/assign';
import { contain } from '#engine/report';
import { NNetConst } from '#net/NNetConst';
import { int64, type RecvRecord } from '#net/protocol';
import { CtrlBase } from '../core/CtrlBase';
import { EFunOpenLevel } from '../GlobalConst';
import { GlobalCtrl } from '../global/GlobalCtrl';
import { platformPort } from '../ports';
import { AttrNameConst, type RoleAttribute } from './AttrNameConst';
import { type RoleInfo, type RoleValue, toRoleInfo } from './RoleInfo';
import { type RoleEvents, RoleModel } from './RoleModel';
import { buildRoleCard } from './roleCard';
import type { LooksEntry } from './roleFields';
import { rolePort } from './rolePort';

const BASE_FORMATION = 1;
const fieldById: Partial<Record<number, RoleAttribute>> = AttrNameConst.roleConst;

function differs(value: RoleValue, old: RoleValue | undefined): boolean {
  if (value instanceof int64 && old instanceof int64) return !value.isEqual(old);
  return value !== old;
}

/** Keeps the player's own role record up to date. */
export class RoleCtrl extends CtrlBase<RoleEvents> {
  override readonly model = new RoleModel();
  private roleData: RoleInfo | undefined;
  private levelWaits: { level: number; action(): void }[] = [];

  /**
   * The player's role record. Undefined outside the game. While the player is in the game it is always the same object,
   * which changes.
   */
  getRoleInfo(): RoleInfo | undefined {
    return this.roleData;
  }

  /** The player's level; 0 outside the game. */
  get level(): number {
    return this.roleData?.lev ?? 0;
  }

  /**
   * The text that refuses entry to a feature while the player's level is too low. Undefined once the level has been
   * reached.
   */
  levelRefusal(level: number, text = `角色${level}级开启`): string | undefined {
    return this.level < level ? text : undefined;
  }

  override regNetLit(): void {
    for (const push of [12001, 12002, 12003] as const) {
      this.onReply(push, ({ attrs }) => {
        for (const { key, val } of attrs) this.updateAttr(key, val);
      });
    }
    this.onReply(12011, this.keepRole);
    this.onReply(12064, this.showCard);
    this.onReply(12067, this.keepWorldState);
    this.onReply(12072, this.renamed);
    this.onReply(12096, ({ msg }) => GlobalCtrl.gInst().showErrorMsg(msg));
  }

  override reqDataBeforeEnter(): void {
    this.send12066();
    this.whenLevel(EFunOpenLevel.crossFight, () => rolePort.sd19158());
    this.whenLevel(0, () => rolePort.sd12310());
  }

  override clearCtrlState(): void {
    this.roleData = undefined;
    this.levelWaits = [];
  }

  /**
   * Calls `action` once, as soon as the role record has arrived and the role has reached the level. Use it in
   * `reqDataBeforeEnter` for a request that needs a level. Leaving the game cancels it.
   */
  whenLevel(level: number, action: () => void): void {
    this.levelWaits.push({ level, action });
    this.runLevelWaits();
  }

  /**
   * Drops everything that `whenLevel` is still waiting to call. Without this, a reconnect would send those requests
   * twice.
   */
  forgetWaits(): void {
    this.levelWaits = [];
  }

  getLookInfoByType(key: number): LooksEntry | undefined {
    return this.roleData?.looks.find((look) => look.key === key);
  }

  /** Updates the role's looks. Kinds of looks that the role doesn't have yet are ignored. */
  updateLookInfo({ list }: { list: readonly LooksEntry[] }): void {
    for (const entry of list) {
      const look = this.getLookInfoByType(entry.key);
      if (!look) continue;
      assign(look, entry);
      this.sendEvent('UPDATE_ROLE_LOOK', entry.key);
    }
  }

  /** Requests another player's card, with the line-up for a formation type. */
  Send12064(roleId: int64, type = BASE_FORMATION): void {
    if (this.roleData && !roleId.isEqual(this.roleData.rid)) this.snMsg(12064, { role_id: roleId, type });
  }

  /** Requests the world level, and which cross-server modes are open. */
  send12066(): void {
    this.snMsg(12066);
  }

  /** Requests a new name for the role. */
  send12072(name: string): void {
    // Only the first renames are free. A second one, sent before the answer, would cost gold without a warning.
    if (this.isUnderWay(12072)) return;
    this.snMsg(12072, { name });
  }

  private keepRole(record: RecvRecord<12011>): void {
    const before = this.roleData && { ...this.roleData };
    const role = Object.assign(this.roleData ?? {}, toRoleInfo(record));
    this.roleData = role;
    // After a reconnect, raise the events for all changes whose messages were lost.
    for (const field of Object.values(fieldById)) {
      const value = field && role[field];
      if (before && field && value !== undefined && differs(value, before[field])) {
        this.sendEvent('update_role_attribute', field, value, before[field]);
        this.followAttr(role, field);
      }
    }
    this.sendEvent('update_role_data');
    rolePort.initShowBtnList();
    rolePort.showArenaRed();
    GlobalCtrl.gInst().initSpeedStatus(role.vip_lev);
    this.runLevelWaits();
  }

  private updateAttr(id: number, value: RoleValue): void {
    const role = this.roleData;
    const field = fieldById[id];
    if (!role || !field) return;
    const old = role[field];
    if (differs(value, old)) {
      const change = { [field]: value };
      Object.assign(role, change);
      this.sendEvent('update_role_attribute', field, value, old);
    }
    this.followAttr(role, field);
  }

  /** Updates everything that depends on this field. Also called when the server has sent the same value again. */
  private followAttr(role: RoleInfo, field: RoleAttribute): void {
    if (field === 'lev') this.onLevel(role);
    else if (field === 'vip_lev') GlobalCtrl.gInst().initSpeedStatus(role.vip_lev);
    else if (field === 'every_day_charge') rolePort.rechargeChange(role.every_day_charge);
    else if (field === 'exp' || field === 'coin' || field === 'hero_exp') rolePort.chkDgnRed();
  }

  private onLevel(role: RoleInfo): void {
    platformPort.reportLevelUp({ roleName: role.name, roleVip: String(role.vip_lev), roleLv: String(role.lev) });
    rolePort.comfirmUpdateChanllageView();
    rolePort.updateQuickRedPoint();
    rolePort.showArenaRed();
    this.runLevelWaits();
  }

  private runLevelWaits(): void {
    const reached = this.roleData?.lev ?? -1;
    const due = this.levelWaits.filter(({ level }) => level <= reached);
    this.levelWaits = this.levelWaits.filter(({ level }) => level > reached);
    for (const { action } of due) contain('A first request', action);
  }

  private showCard(reply: RecvRecord<12064>): void {
    if (!this.isAwaited) return;
    rolePort.openRoleCard();
    this.sendEvent('EVT9', buildRoleCard(reply));
  }

  private keepWorldState(state: RecvRecord<12067>): void {
    const global = GlobalCtrl.gInst();
    global.worldLev = state.world_lv;
    global.crossWarlords = state.kfwarlords_status;
    global.crossRanks = state.kfrank_status;
    this.sendEvent('worldState', state);
  }

  private renamed({ res, msg }: RecvRecord<12072>): void {
    GlobalCtrl.gInst().showErrorMsg(msg);
    if (res === NNetConst.errorCode.success) rolePort.closeChangeNameView();
  }
}
