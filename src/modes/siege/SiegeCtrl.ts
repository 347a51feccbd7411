import { AlertCtrl, CtrlBase, RoleCtrl, ruleTexts, ViewMgr } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { CFightCtrl } from '#modes/arenas/hub/CFightCtrl';
import { NetMgr } from '#net/NetMgr';
import { int64 } from '#net/protocol';
import { kfTabType } from '#shop/ShopConst';
import { ShopCtrl } from '#shop/ShopCtrl';
import { ChatCtrl } from '#social/chat/ChatCtrl';
import { ChatChannel } from '#social/chat/MsgEumn';
import { CityReports } from './CityReports';
import { SIEGE_SHEET, SMALL_MAP } from './paintings';
import { CityType, Phase, POWER_UNIT, SiegeBoard } from './SiegeConst';
import type { SiegeEvents, SiegeState } from './SiegeEvents';
import { SiegeRewards } from './SiegeRewards';
import { SiegeTeams } from './SiegeTeams';
import { openLevel } from './siegeRules';
import { cities } from './tables';

/** Why the client asks for the state (31901): the player enters the game, or opens the map. */
const Occasion = { entering: 0, map: 1 } as const;
/** The places to which the tasks of the siege's battle pass link. */
const Link = { map: 1, chat: 3 } as const;
const NOTICE_MS = 5000;
/**
 * The seconds of a countdown that never ends in practice. The siege's button in the city shows "战斗中" only while its
 * countdown runs.
 */
const ENDLESS = 1_000_000;
const FIRST_RULE_TEXT = 10600;
const RULE_SECTIONS = 4;
const CLOSED = '活动未开启';

/** The siege: its map, its rankings, and what a realm's leader can do. */
export class SiegeCtrl extends CtrlBase<SiegeEvents> {
  readonly reports = new CityReports(this);
  readonly teams = new SiegeTeams(this);
  readonly rewards = new SiegeRewards(this);
  /** The siege's status from message 12067; 0 if the server has no siege. */
  opStatus = 0;
  /** The state of the map; `undefined` while the player's level is too low for the siege. */
  infoDt: SiegeState | undefined;

  override regNetLit(): void {
    this.onReply(31901, (state) => {
      this.infoDt = state;
      this.changed();
    });
    this.onReply(31920, this.change);
    this.onReply(31927, this.change);
    this.onReply(31926, (phase) => {
      this.change(phase);
      this.reports.refreshHeader();
      this.sendEvent('phase');
    });
    this.onReply(31922, ({ city_list }) => {
      const held = this.infoDt?.city_list ?? [];
      this.change({ city_list: held.map((city) => city_list.find((each) => each.city_id === city.city_id) ?? city) });
    });
    this.onReply(31924, ({ notice_msg }) => {
      if (this.isMapOpen) ViewMgr.gInst().pushFtDt2(notice_msg, NOTICE_MS);
    });

    this.onReply(31908, (board) => this.sendEvent('realmBoard', board));
    this.onReply(31909, (board) => this.sendEvent('damageBoard', board));
    this.onReply(31910, (board) => this.sendEvent('killBoard', board));

    this.onReply(31917, ({ min_lev, min_fc }) => {
      if (this.isAwaited) this.showView('sQxUi')?.show(min_lev, Math.floor(min_fc.dataNum / POWER_UNIT));
    });
    this.onReply(31918, this.refused);
    this.onAccepted(31921, (reply) => this.change({ annoucement: reply.annoucement }));
    for (const part of [this.reports, this.teams, this.rewards]) part.regNetLit();
  }

  override reqDataBeforeEnter(): void {
    RoleCtrl.gInst().whenLevel(openLevel(), () => {
      this.snMsg(31901, { type: Occasion.entering });
      this.rewards.reqDataBeforeEnter();
    });
  }

  override clearCtrlState(): void {
    this.opStatus = 0;
    this.infoDt = undefined;
    for (const part of [this.reports, this.teams, this.rewards]) part.clearCtrlState();
  }

  /** Why the siege can't be opened, or undefined if it can. */
  get refusal(): string | undefined {
    return this.opStatus ? RoleCtrl.gInst().levelRefusal(openLevel(), `${openLevel()}级后开启`) : CLOSED;
  }

  opSiegeUi(): void {
    if (!this.turnsAway(this.refusal)) this.showView('siegeUi', [SIEGE_SHEET]);
  }

  /** Draws the map, and asks for its latest state. Runs after `siegeUi` is created. */
  exeSiegeUi(): void {
    this.snMsg(31901, { type: Occasion.map });
    this.rewards.sd19410();
    if (this.infoDt) this.sendEvent('state', this.infoDt);
  }

  selectCity(id: number): void {
    const city = cities.row(id);
    if (!this.isMapOpen) return;
    this.sendEvent('focus', id);
    if (!city || !this.infoDt) return;
    const holder = this.infoDt.city_list.find(({ city_id }) => city_id === id)?.realm;
    if (city.city_type === CityType.home && holder !== this.infoDt.my_realm) this.shLang(10642);
    else this.reports.opCtIFUi(id);
  }

  /** Opens the small map with the ranking of the realms. */
  opCcRUi(): void {
    this.showView('siegeCcRUi', [SIEGE_SHEET, SMALL_MAP]);
  }

  /** Draws the small map, and asks for the ranking of the realms. Runs after `siegeCcRUi` is created. */
  exeCcRui(): void {
    this.askBoard(SiegeBoard.realms);
    if (this.infoDt) this.sendEvent('state', this.infoDt);
  }

  opSiegeRankUi(): void {
    this.showView('siegeRUi', [SIEGE_SHEET]);
  }

  askBoard(board: number): void {
    if (board === SiegeBoard.realms) this.snMsg(31908);
    else this.snMsg(board === SiegeBoard.damage ? 31909 : 31910);
  }

  opSiegeZlSysUi(): void {
    if (!this.turnsAway(this.refusal)) this.showView('siegeZlSysUi');
  }

  /** Leads to the place where a task of the battle pass is done. */
  clickZlQw(link: number): void {
    if (link === Link.map) this.opSiegeUi();
    if (link === Link.chat) this.openChat();
    this.closeView('siegeZlSysUi');
  }

  openShop(): void {
    ShopCtrl.gInst().openShopKfUi(kfTabType.siege);
  }

  openChat(): void {
    ChatCtrl.gInst().openChatMainUi(ChatChannel.Kfgcz);
  }

  showRules(): void {
    AlertCtrl.gInst().opETdescUi(ruleTexts(FIRST_RULE_TEXT, RULE_SECTIONS));
  }

  /** Asks for the threshold below which members don't see the realm's plans. The reply opens its dialog. */
  sd31917(): void {
    this.snMsg(31917);
  }

  /** Sets the threshold below which members don't see the realm's plans. `power` is in `POWER_UNIT`s. */
  sd31918(min_lev: number, power: number): void {
    this.snMsg(31918, { min_lev, min_fc: int64.from(power * POWER_UNIT) });
  }

  opNotice(): void {
    const { infoDt } = this;
    if (infoDt) this.showView('sNoticeUi')?.show(infoDt.annoucement, infoDt.is_leader === 1);
  }

  /** Changes the realm's notice. */
  sd31921(annoucement: string): void {
    this.snMsg(31921, { annoucement });
  }

  udAllRed(): void {
    CFightCtrl.gInst().udSiegeRed(this.rewards.pass.isRed || this.rewards.isActivityRed);
    this.sendEvent('rewards');
  }

  private get isMapOpen(): boolean {
    return ViewMgr.gInst().viewIsVisible('siegeUi');
  }

  private change(fields: Partial<SiegeState>): void {
    this.infoDt &&= { ...this.infoDt, ...fields };
    this.changed();
  }

  private changed(): void {
    if (!this.infoDt) return;
    this.sendEvent('state', this.infoDt);
    const { status, battle_s_time, is_embattle } = this.infoDt;
    const city = CityCtrl.gInst();
    const isDeploying = status === Phase.deploy;
    city.setActivityBtn(EActivityId.siege, isDeploying || status === Phase.battle, {
      isRed: isDeploying && !is_embattle,
    });
    if (isDeploying) city.setAcivityBtnTime(EActivityId.siege, battle_s_time, 'siegebd');
    if (status === Phase.battle)
      city.setAcivityBtnTime(EActivityId.siege, NetMgr.gInst().getTime() + ENDLESS, 'siegezd');
  }
}
