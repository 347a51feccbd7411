import { FightCtrl } from '#fight/FightCtrl';
import { selectTab } from '#fight/mainFrame';
import { campRealm, fairylandRealm } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { CtrlBase, RedCtrl, RoleCtrl, type ViewId, ViewMgr } from '#framework';
import { fillAfresh } from '#framework/fillAfresh';
import { MainCtrl } from '#hub/main/MainCtrl';
import { EntityMgr } from '#idle/EntityMgr';
import type { RecvRecord } from '#net/protocol';
import { Floors } from '../floors/Floors';
import { EpncCtrl } from '../hub/EpncCtrl';
import { DUNGEONS_SCENE, resourceBanner, TRIALS_SHEET } from '../paintings';
import { SecretRealms } from '../realms/SecretRealms';
import { type DungeonBaseRow, dungeonRows } from '../tables';
import {
  buyType,
  DDSRED_EVT,
  type DungeonEvents,
  type DungeonListView,
  type DungeonTypeState,
  dailyDungeonPage,
  REALMS,
  RESOURCE_TYPES,
  dailyDungeonType as Type,
  typeRedKey,
} from './DailyDungeonConst';
import {
  floorsTypeOf,
  hasFloors,
  hasFreeEntry,
  hasWaitingAward,
  isResource,
  listViewOf,
  openingLevelOf,
  roadRealmOf,
} from './dungeonRules';

/** The views whose content depends on the day, such as those of the roads and the secret realms. */
const CLOSED_AT_MIDNIGHT: ViewId[] = [
  ...(['faMainUi', 'faSelectUi', 'relicsAdvUi', 'sCampCopyUi', 'runningManUi', 'runningManChallengeUi'] as const),
  'fundsUi',
];

/**
 * Holds the state of every dungeon type, and runs the resource dungeons. The tower with the roads, and the secret
 * realms, are its parts.
 */
export class DailyDungeonCtrl extends CtrlBase<DungeonEvents> {
  readonly floors = new Floors(this);
  readonly realms = new SecretRealms(this);
  /** The page that is open in the window of the resource dungeons. */
  dailyDungeonPage: number = dailyDungeonPage.coin;
  /** Whether a fight in a resource dungeon is under way. */
  dunFightSta = false;
  /** Whether a fight in the tower or on a road is under way. */
  rMFightSta = false;
  /** The id of the stage that was challenged last. */
  fightId = 0;
  private readonly held = new Map<number, { state: DungeonTypeState; view: DungeonListView }>();

  override regNetLit(): void {
    this.onAccepted(11001, () => this.startFight());
    this.onReply(11004, this.upScmd11004);
    this.onReply(11005, this.refused);
    this.onAccepted(11006, (reply) => this.markAwardTaken(reply.dungeon_id));
    this.onReply(11007, (reply) => {
      if (this.refused(reply)) this.send11004(reply.dungeon_type);
      else this.useBoughtEntry(reply);
    });
    this.onReply(11099, this.refused);
    this.aNetLit(12031, this.passMidnight);
    for (const part of [this.floors, this.realms]) part.regNetLit();
  }

  /** Asks for all dungeon types, for their red dots. */
  override reqDataBeforeEnter(): void {
    for (const type of [...RESOURCE_TYPES, Type.runningMan, Type.fairyland, Type.singCamp_wei])
      RoleCtrl.gInst().whenLevel(openingLevelOf(type), () => this.askForType(type));
  }

  /**
   * If no fight is playing after a reconnect, the record of the last one was lost. So no fight is under way any more.
   */
  override finishAutoConnect(): void {
    if (!EntityMgr.gInst().getIsFighting()) this.dunFightSta = this.rMFightSta = false;
  }

  override clearCtrlState(): void {
    this.held.clear();
    this.dunFightSta = this.rMFightSta = false;
    this.fightId = 0;
    this.dailyDungeonPage = dailyDungeonPage.coin;
    for (const part of [this.floors, this.realms]) part.clearCtrlState();
  }

  /** Asks for the state again, since a higher VIP level allows more purchases. */
  noticeVip(): void {
    for (const type of RESOURCE_TYPES) if (this.held.has(type)) this.send11004(type);
  }

  /** The latest state of a dungeon type. */
  viewOf(type: number): DungeonListView | undefined {
    return this.held.get(type)?.view;
  }

  /** Whether a dungeon type has a red dot. The tower also has one if a road has one. */
  gRedSta(type: number): boolean {
    const types = type === Type.runningMan ? [0, ...REALMS].map(floorsTypeOf) : [type];
    return types.some((each) => RedCtrl.gInst().getRedDotIsShow(typeRedKey(each)));
  }

  /** Sets the red dot of a dungeon type. The dot stays lit while an award for passing a floor can be claimed. */
  setRed(type: number, hasEntries: boolean): void {
    const view = this.viewOf(type);
    RedCtrl.gInst().setRedDotState(typeRedKey(type), DDSRED_EVT, hasEntries || (!!view && hasWaitingAward(view)));
  }

  /** Why a dungeon type is still locked, or undefined once it is open. */
  refusalOf(type: number): string | undefined {
    return RoleCtrl.gInst().levelRefusal(openingLevelOf(type));
  }

  /** Whether a dungeon type is open. If not, a tip names the level that it needs. */
  isOpen(type: number): boolean {
    return !this.turnsAway(this.refusalOf(type));
  }

  openDDgn(page: number = dailyDungeonPage.coin): void {
    if (!this.isOpen(Type.coin + page)) return;
    if (this.dunFightSta) {
      selectTab('fight');
      return;
    }
    this.dailyDungeonPage = page;
    if (ViewMgr.gInst().viewIsVisible('dailyDungeonSysUi')) this.exeAfterDailyDungeon();
    this.showView('dailyDungeonSysUi', [TRIALS_SHEET, DUNGEONS_SCENE, resourceBanner(page)]);
  }

  /**
   * Shows the current page, and asks for its state. Runs after `dailyDungeonSysUi` is created, and whenever its tab
   * changes.
   */
  exeAfterDailyDungeon(): void {
    this.sendEvent('DDGNTA_EVT', this.dailyDungeonPage);
    this.send11004(Type.coin + this.dailyDungeonPage);
  }

  /** Challenges a stage. */
  send11001(dungeon_id: number): void {
    if (FightCtrl.gInst().gCanFight() && this.snMsg(11001, { dungeon_id })) this.fightId = dungeon_id;
  }

  /** Asks for the state of a dungeon type. */
  send11004(type: number): void {
    this.snMsg(11004, { type });
  }

  /** Sweeps a stage: collects its rewards without a fight. */
  send11005(dungeon_id: number): void {
    this.snMsg(11005, { dungeon_id });
  }

  /** Buys an entry. `then` is a `buyType`. */
  send11007({ id, type }: DungeonBaseRow, then: number): void {
    // Don't buy again before the reply: the next entry may cost more than the row shows.
    if (this.isUnderWay(11007) || (then === buyType.tiaozhan && !FightCtrl.gInst().gCanFight())) return;
    this.snMsg(11007, { dungeon_type: type, dungeon_id: id, type: then });
  }

  private upScmd11004(state: DungeonTypeState): void {
    const view = listViewOf(state, RoleCtrl.gInst().getRoleInfo());
    this.held.set(state.type, { state, view });
    this.setRed(state.type, hasFreeEntry(view, RoleCtrl.gInst().level));
    this.sendEvent('EVT1', view);
    EpncCtrl.gInst().chkEpncRed();
    if (state.type === Type.fairyland) this.realms.gFaRP();
  }

  private markAwardTaken(dungeonId: number): void {
    const state = this.held.get(Type.runningMan)?.state;
    for (const entry of state?.his_list ?? []) if (entry.dungeon_id === dungeonId) entry.is_pass_award = 1;
    if (state) this.upScmd11004(state);
  }

  private startFight(): void {
    const type = dungeonRows.row(this.fightId)?.type ?? 0;
    this.dunFightSta = isResource(type);
    this.rMFightSta = hasFloors(type);
    if (this.rMFightSta) EmbattleCtrl.gInst().setScHelper(undefined);
  }

  private useBoughtEntry({ type, dungeon_type, dungeon_id }: RecvRecord<11007>): void {
    if (type === buyType.saodang) this.send11005(dungeon_id);
    else if (!this.isAwaited) this.send11004(dungeon_type);
    else if (type === buyType.nothing) {
      this.showTips('购买成功');
      this.send11004(dungeon_type);
      if (dungeon_type === Type.fairyland) this.realms.challenge(dungeon_id);
    } else if (roadRealmOf(dungeon_type)) this.floors.send11020(dungeon_id);
    else this.send11001(dungeon_id);
  }

  private askForType(type: number): void {
    if (roadRealmOf(type)) this.floors.sd11021();
    else this.send11004(type);
    if (type === Type.fairyland) this.realms.send11008();
  }

  /**
   * Begins a new day. The server only tells that it has come, so the client closes what has ended and asks for
   * everything again.
   */
  private passMidnight(): void {
    const views = ViewMgr.gInst();
    const isSentAway = [...CLOSED_AT_MIDNIGHT, 'elrMain' as const].some((id) => views.viewIsVisible(id));
    for (const id of CLOSED_AT_MIDNIGHT) this.closeView(id);
    const { embType } = EmbattleCtrl.gInst();
    if (campRealm(embType) || fairylandRealm(embType)) this.closeView('embattleUi');
    MainCtrl.gInst().forgetScreens(CLOSED_AT_MIDNIGHT);
    if (views.viewIsVisible('elrMain')) selectTab('city');
    const isBack = isSentAway && views.shownScreens.every(({ viewId }) => viewId === 'cityMainUi');
    this.showTips(`当前时间已过0点${isBack ? '，已自动返回主城界面' : ''}`);
    // Refill the open views, but no dialog that the player is in the middle of.
    fillAfresh(views.systemViews.filter(({ isFilledOnce }) => !isFilledOnce));
  }
}
