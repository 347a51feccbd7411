import { FightCtrl } from '#fight/FightCtrl';
import { selectTab } from '#fight/mainFrame';
import { embattleHelpType, embattleSecType, embattleType } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import type { AssistChoice } from '#formation/records';
import { gLang, RoleCtrl, ViewMgr } from '#framework';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { offerTry } from '#kit/tries/offerTry';
import { buysLeft, hasFreeTry, triesLeft } from '#kit/tries/tryRules';
import type { RecvRecord } from '#net/protocol';
import { RankType } from '#ranks/RankConst';
import { RankCtrl } from '#ranks/RankCtrl';
import { ChatCtrl } from '#social/chat/ChatCtrl';
import { chatToken } from '#social/chat/tokens';
import {
  buyType,
  type DungeonListView,
  type DungeonStageEntry,
  dailyDungeonType,
  FLOOR_BUYS,
  type FloorRecordInfo,
  IScCyStr,
  REALMS,
  ROAD_DAYS,
} from '../dungeons/DailyDungeonConst';
import { DungeonPart } from '../dungeons/DungeonPart';
import { floorsTypeOf, roadLevel, roadRealmOf, triesOf } from '../dungeons/dungeonRules';
import { ETCtrl } from '../endless/ETCtrl';
import { EpncCtrl } from '../hub/EpncCtrl';
import { floorPicture, floorsCard, floorsScene, ROADS_SCENE, TRIALS_SHEET } from '../paintings';
import { type DungeonBaseRow, dungeonRows, dungeonTypes } from '../tables';
import { currentFloor, gScDes, gSealAttData } from './floorRules';

const TOWER_RULES = [
  '1.过关斩将首通可获得进阶丹奖励，整10关额外领取一份通关奖励',
  '2.每一层首次挑战不消耗次数，已通关层可进行扫荡，每天有2次免费扫荡次数',
  '3.免费扫荡次数每天00:00刷新',
  `4.可消耗元宝购买挑战次数，每日限购${FLOOR_BUYS}次`,
].join('\n');

const NO_PASSES_TEXT = 8804;
/** The language id of the roads' rules; add the realm to it. */
const ROAD_RULES_TEXT = 8814;
const TOP_ROWS = 3;

/** The tower and the four-kingdom roads, which share their screens. */
export class Floors extends DungeonPart {
  /** The realm whose road the floor screen shows; 0 for the tower. */
  RmType = 0;
  /** The realms whose road is open today. */
  gOpArr: number[] = [];
  /** Whether to open the floor screen as soon as the choice of a road has opened. */
  private isBack = false;
  /** The floor that the player has opened, and fights once the formation is saved. */
  private floorId = 0;

  override regNetLit(): void {
    this.onReply(11021, this.takeOverview);
    for (const id of [11015, 11022] as const) this.onReply(id, (info) => this.sendEvent('SCMD_11015', info));
  }

  override clearCtrlState(): void {
    this.RmType = this.floorId = 0;
    this.gOpArr = [];
    this.isBack = false;
  }

  /** The state of the tower or road that the floor screen shows. */
  get view(): DungeonListView | undefined {
    return this.dungeons.viewOf(floorsTypeOf(this.RmType));
  }

  /** Opens the choice between the tower and the roads, or just the tower while the roads are locked. */
  opSCpCyUi(): void {
    if (RoleCtrl.gInst().level < roadLevel()) this.openRunManUi();
    else this.showView('sCampCopyUi', [TRIALS_SHEET, ROADS_SCENE, ...[0, ...REALMS].map(floorsCard)]);
  }

  /**
   * Opens the floors of a realm's road, or of the tower for 0.
   * Once the roads are unlocked, the choice of a road comes first: if it is not open yet, this opens the choice instead
   * of the floors. With `isBack`, the floors then open on top of the choice.
   */
  openRunManUi(camp = 0, isBack = false): void {
    if (!this.dungeons.isOpen(dailyDungeonType.runningMan)) return;
    if (camp !== this.RmType) this.closeView('runningManUi');
    this.RmType = camp;
    const selectsFirst = RoleCtrl.gInst().level >= roadLevel() && !ViewMgr.gInst().viewIsVisible('sCampCopyUi');
    this.isBack = isBack && selectsFirst;
    if (selectsFirst) this.opSCpCyUi();
    else this.showView('runningManUi', [TRIALS_SHEET, floorsScene(camp), floorPicture(camp)]);
  }

  /** Handles a tap on a card in the choice of a road. */
  chooseRoad(realm: number): void {
    if (realm && !this.gOpArr.includes(realm)) this.showTips(`周${ROAD_DAYS[realm - 1]?.join('/')}开启`);
    else if (this.dungeons.rMFightSta) selectTab('fight');
    else this.openRunManUi(realm);
  }

  /**
   * Asks for the overview of the tower and the roads, and opens the floors if the player came for them. Runs after
   * `sCampCopyUi` is created.
   */
  exeSCpCy(): void {
    this.sd11021();
    if (this.isBack) this.openRunManUi(this.RmType);
  }

  /** Asks for the state of the floors, and for the top three. Runs after `runningManUi` is created. */
  exeRunMan(): void {
    this.dungeons.send11004(floorsTypeOf(this.RmType));
    RankCtrl.gInst().send15001(RankType.runningMan, 1, TOP_ROWS, true);
  }

  /** Asks for the overview of the tower and the roads. */
  sd11021(): void {
    this.snMsg(11021, {});
  }

  /** Opens the destiny attributes. `total` is the number of road floors that the player has passed. */
  opSCpCyTip(total: number): void {
    this.showView('sCampCyTipUi');
    this.sendEvent('EVT6', gSealAttData(total));
  }

  showHelp(): void {
    TipsCtrl.gInst().showStringTips({ str: this.RmType ? gLang(ROAD_RULES_TEXT + this.RmType) : TOWER_RULES });
  }

  opEThelpSysUi(): void {
    ETCtrl.gInst().assists.opEThelpSysUi(embattleHelpType.singCamp);
  }

  /** Handles a tap on a floor. */
  clickFight({ dungeon_cfg: { id }, is_pass }: DungeonStageEntry): void {
    const { view } = this;
    if (!view) return;
    if (!is_pass && id !== currentFloor(view)?.dungeon_cfg.id) this.showTips('通关上一关卡解锁');
    else if (!is_pass && this.RmType && view.pass_limit === 0) this.shLang(NO_PASSES_TEXT);
    else {
      this.floorId = id;
      // Close the popup of another floor, which is still open if the player has come back to the list by a link.
      this.closeView('runningManChallengeUi');
      this.showView('runningManChallengeUi');
    }
  }

  /**
   * Fills the popup of the chosen floor, and asks for the floor's records. Runs after `runningManChallengeUi` is
   * created.
   */
  exeChallenge(): void {
    this.sendEvent('INRMCI_EVT', this.floorId);
    this.snMsg(this.RmType ? 11022 : 11015, { dungeon_id: this.floorId });
  }

  /** Opens the formation. Saving it starts the fight. */
  challenge(): void {
    if (!FightCtrl.gInst().gCanFight()) return;
    const road = this.RmType - 1;
    this.closeView('runningManChallengeUi');
    if (road < 0) EmbattleCtrl.gInst().openEmbattle(embattleType.runningMan, embattleSecType.runningMan);
    else EmbattleCtrl.gInst().openEmbattle(embattleType.singCamp_wei + road, embattleSecType.singCamp_wei + road);
  }

  /** Starts the fight in the tower, after its formation is saved. */
  inRManFight(): void {
    this.dungeons.send11001(this.floorId);
  }

  /** Starts the fight on a road. Call this once its formation has been saved. */
  intoScFight(assist: AssistChoice | undefined): void {
    this.send11020(this.floorId, assist);
  }

  /** Challenges a floor of a road. */
  send11020(id: number, assist?: AssistChoice): void {
    const request = { id, assist_role_id: assist?.role_id ?? 0, assist_pos: assist?.pos ?? 0 };
    if (FightCtrl.gInst().gCanFight() && this.snMsg(11020, request)) this.dungeons.fightId = id;
  }

  sweep(floor: DungeonBaseRow): void {
    if (this.view && triesLeft(triesOf(this.view)) > 0) this.dungeons.send11005(floor.id);
    else this.offerEntry(floor, buyType.saodang, '本日扫荡次数已达上限');
  }

  buyEntry(): void {
    const first = this.view?.dungeon_data_list[0];
    if (first) this.offerEntry(first.dungeon_cfg, buyType.nothing, '当前购买次数已达本日上限');
  }

  /** Claims the award for passing a floor. */
  send11006(dungeon_id: number): void {
    this.snMsg(11006, { dungeon_id });
  }

  showRecords(info: FloorRecordInfo): void {
    if (info.minfc_value === 0) this.showTips('暂时没有玩家通过此关，努力成为第一名吧');
    else this.showView('runningManChallengeVideoUi')?.show(info);
  }

  /** Posts the replay of the player's own victory on a floor in a chat channel. */
  shareVideo({ dungeon_id, self_record_id }: FloorRecordInfo, channel: number): void {
    const floor = dungeonRows.row(dungeon_id);
    const role = RoleCtrl.gInst().getRoleInfo();
    if (!floor || !role) return;
    const realm = roadRealmOf(floor.type);
    const tag = realm ? `share_singcamp_${IScCyStr[realm - 1]}` : 'share_running';
    const token = chatToken(tag, role.name, floor.pass, self_record_id.dataNum);
    if (ChatCtrl.gInst().Send10400(channel, token)) this.showTips('分享成功');
  }

  private offerEntry(floor: DungeonBaseRow, then: number, soldOut: string): void {
    const { view } = this;
    if (!view) return;
    const tries = triesOf(view);
    const buy = () => this.dungeons.send11007(floor, then);
    offerTry({ hasFree: hasFreeTry(tries), buysLeft: buysLeft(tries), price: view.price, soldOut, buy });
  }

  private takeOverview({ dungeon_list }: RecvRecord<11021>): void {
    const roads = dungeon_list.filter(({ type }) => roadRealmOf(type));
    this.gOpArr = roads.flatMap(({ type, is_open }) => (is_open ? roadRealmOf(type) : []));
    for (const { type, is_open, buy_count, enter_count } of dungeon_list)
      this.dungeons.setRed(type, is_open !== 0 && (dungeonTypes.row(type)?.count ?? 0) + buy_count > enter_count);
    EpncCtrl.gInst().chkEpncRed();
    if (dungeon_list.length === 0) return;
    this.sendEvent('EVT5', dungeon_list, gScDes(roads.reduce((sum, { pass }) => sum + pass, 0)));
  }
}
