import { ERoundFightType } from '#fight/FightConst';
import { FightCtrl } from '#fight/FightCtrl';
import { ViewMgr } from '#framework';
import { VERSUS_SHEET } from '#kit/replay/Versus';
import type { int64, RecvRecord } from '#net/protocol';
import { CITY_SCENE, SIEGE_SHEET } from './paintings';
import { Phase } from './SiegeConst';
import { SiegePart } from './SiegePart';

const SHEETS = [SIEGE_SHEET, VERSUS_SHEET];
/** Why the client asks for a city's header (31902): to refresh it, or because the city has just been opened. */
const Occasion = { refresh: 0, opened: 1 } as const;

/** The reports about the city whose window is open: its header, its pages, and the fights that they lead to. */
export class CityReports extends SiegePart {
  /**
   * The city whose window was opened last. It is kept after the window closes, since the window reopens after a replay.
   */
  opCityId = 0;
  private header: RecvRecord<31902> | undefined;
  private battle: RecvRecord<31903> | undefined;
  /** The duel that `sTVsIFUi` shows once it has loaded. */
  private fight: RecvRecord<31906> | undefined;
  /** The teams that `sVdItUi` shows once it has loaded. */
  private participants: RecvRecord<31907>['role_list'] = [];

  override regNetLit(): void {
    const { ctrl } = this;
    this.onCityReply(31902, this.setHeader);
    this.onCityReply(31919, ({ flag }) => {
      if (this.header) this.setHeader({ ...this.header, is_flag: flag + 1 });
    });
    this.onCityReply(31916, (garrison) => {
      this.battle = undefined;
      ctrl.sendEvent('garrison', garrison);
    });
    this.onCityReply(31903, (battle) => {
      this.battle = battle;
      ctrl.sendEvent('battle', battle);
    });
    this.onCityReply(31904, (damage) => ctrl.sendEvent('realmDamage', damage));
    this.onCityReply(31905, (damage) => ctrl.sendEvent('playerDamage', damage));
    this.onReply(31906, (fight) => {
      this.fight = fight;
      if (this.isAwaited) this.showView('sTVsIFUi', SHEETS);
    });
    this.onReply(31907, ({ role_list }) => {
      this.participants = role_list;
      if (this.isAwaited) this.showView('sVdItUi', SHEETS);
    });
  }

  override clearCtrlState(): void {
    this.clearCtIfDt();
    this.opCityId = 0;
    this.fight = undefined;
    this.participants = [];
  }

  /**
   * Whether the battle for the city whose window is open may still change, so that it makes sense to ask for new
   * reports.
   */
  get isBattleOn(): boolean {
    const { battle } = this;
    return (
      !!battle?.total_combat_seq && (this.ctrl.infoDt?.status === Phase.battle || battle.combating_list.length > 0)
    );
  }

  opCtIFUi(cityId: number): void {
    if (cityId !== this.opCityId) this.closeView('siegeCtIFUi');
    this.opCityId = cityId;
    this.showView('siegeCtIFUi', [...SHEETS, CITY_SCENE]);
  }

  /** Asks for the header of the city whose window is open. Runs after `siegeCtIFUi` is created. */
  exeCtIFUi(): void {
    if (this.opCityId) this.snMsg(31902, { city_id: this.opCityId, cli_flag: Occasion.opened });
  }

  refreshHeader(): void {
    if (this.header) this.snMsg(31902, { city_id: this.opCityId, cli_flag: Occasion.refresh });
  }

  /** Forgets the reports about the city. Call it when the city's window has closed. */
  clearCtIfDt(): void {
    this.header = this.battle = undefined;
  }

  askBattle(combat_seq: number): void {
    this.snMsg(31903, { city_id: this.opCityId, combat_seq });
  }

  askDamage(of: 'realms' | 'players'): void {
    this.snMsg(of === 'realms' ? 31904 : 31905, { city_id: this.opCityId });
  }

  /** Asks for the details of a duel. The reply opens them. */
  askFight(id: int64): void {
    this.snMsg(31906, { city_id: this.opCityId, id });
  }

  /**
   * Asks for the single fights of a player, or of a fight against the guards. The reply opens them. `type` is a
   * `FightsOf`.
   */
  askParticipants(id: int64, type: number): void {
    this.snMsg(31907, { city_id: this.opCityId, id, type });
  }

  setMark(isMarked: boolean): void {
    this.snMsg(31919, { city_id: this.opCityId, flag: Number(isMarked) });
  }

  /** Passes the duel to `sTVsIFUi`. Runs after that view is created. */
  exeSTVsIFUi(): void {
    if (this.fight) this.ctrl.sendEvent('fight', this.fight);
  }

  /** Passes the teams to `sVdItUi`. Runs after that view is created. */
  exeSVdItUi(): void {
    this.ctrl.sendEvent('participants', this.participants);
  }

  /** Replays a fight. */
  clickVd(recordId: int64): void {
    FightCtrl.gInst().send14047(recordId, ERoundFightType.siege);
  }

  private setHeader(header: RecvRecord<31902>): void {
    this.header = header;
    this.ctrl.sendEvent('header', header);
  }

  /**
   * Handles replies about the city whose window is open. Replies about other cities have come too late, and are
   * ignored.
   */
  private onCityReply<Id extends 31902 | 31903 | 31904 | 31905 | 31916 | 31919>(
    id: Id,
    handler: (reply: RecvRecord<Id>) => void,
  ): void {
    this.onReply(id, (reply) => {
      const isOpen = ViewMgr.gInst().getViewByName('siegeCtIFUi') !== undefined;
      if (isOpen && reply.city_id === this.opCityId) handler.call(this, reply);
    });
  }
}
