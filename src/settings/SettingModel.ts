import { ModelBase } from '#framework/core/ModelBase';
import { RedCtrl } from '#framework/red/RedCtrl';
import { channelGifts } from '#hub/city/tables';
import { type BorderRow, borders, bubbles, figures, heads, titles } from '#looks/tables';
import type { int64, RecvRecord } from '#net/protocol';
import type { ChatLine, ServiceTab } from './service/serviceRules';
import { type CityRow, channelServices, commonQuestions, homeCities, type QuestionRow } from './tables';

/** The player whom a report is about. */
export interface InformTarget {
  roleId: int64;
  roleName: string;
}

/** The recent chat messages of a player. */
export interface ChatRecord {
  chat_log_list: readonly ChatLine[];
}

export interface SettingEvents {
  /** Fills the list of common questions in the customer-service window. */
  EVT1: [questions: readonly QuestionRow[]];
  /** Says which parts of the customer-service window are visible. */
  EVT2: [switches: { isShowKf: boolean; isAllKf: boolean }];
  /** Shows a tab of the customer-service window. */
  EVT4: [tab: ServiceTab];
  /** The list of titles has changed. */
  SCMD_12211: [];
  /** The list of portrait borders has changed. */
  SCMD_12221: [];
  /** The list of portraits has changed. */
  SCMD_12231: [];
  /** The list of figures has changed. */
  SCMD_12241: [];
  /** The list of bubbles has changed. */
  SCMD_12251: [];
  /** The player has chosen another portrait. */
  SCMD_12232: [id: number];
  /** The player has chosen another figure. */
  SCMD_12242: [id: number];
  /** The player's home city has been saved. */
  SCMD_12076: [];
  /** Music has been turned on or off. */
  UPDATE_SETTING_MUSIC: [];
  /** Sounds have been turned on or off. */
  UPDATE_SETTING_SOUND: [];
  /** Fills the popup that describes a portrait border. */
  SET_HEAD_BORDER_TIPS_DATA_EVT: [borderId: number];
  /** A red dot for newly gained looks has appeared or disappeared. */
  SET_SYS_TITLE_RED: [];
  /** Tells the report form whom it is about. */
  SET_INFORM_EVT: [target: InformTarget];
  /** The recent messages of the player to report. */
  SHOW_MSG_RECORD: [record: ChatRecord];
}

/** The kinds of looks that light a red dot when one is gained. */
export type RedKind = 'title' | 'headBorder' | 'bubble';

const byCity = (a: CityRow, b: CityRow) => a.cid - b.cid;

/** The tables of all looks, and the player's own looks as the server last sent them. */
export class SettingModel extends ModelBase<SettingEvents> {
  /** The tab with which the appearance window opens. */
  m_select_index = 0;
  /** The player's titles. */
  scmd12211Data: RecvRecord<12211> | undefined;
  /** The player's portrait borders. */
  scmd12221Data: RecvRecord<12221> | undefined;
  /** The player's portraits. */
  scmd12231Data: RecvRecord<12231> | undefined;
  /** The player's figures. */
  scmd12241Data: RecvRecord<12241> | undefined;
  /** The player's chat bubbles. */
  scmd12251Data: RecvRecord<12251> | undefined;
  private readonly reds = new Set<RedKind>();

  getHeadConfigById = (id: number) => heads.row(id) ?? null;
  getFigureConfigById = (id: number) => figures.row(id) ?? null;
  getHeadBorderConfigById = (id: number) => borders.row(id) ?? null;
  getBubbleConfigById = (id: number) => bubbles.row(id) ?? null;
  getTitleList = () => titles.rows();
  getCityConfigByName = (name: string) => homeCities.rows().find(({ city }) => city === name);
  /** The contact lines of a distribution channel. */
  gSerCfg = (channelId: string) => channelServices.row(channelId) ?? null;
  /** The common questions of the customer-service window. */
  gQueCfg = () => commonQuestions.rows();
  getSFGiftConfig = () => channelGifts.value;

  /** The borders that are listed for a player who has recharged `money` yuan in total. */
  getHeadBorderList(money: number): BorderRow[] {
    return borders.rows().filter(({ show }) => show <= money);
  }

  /** One row for each province: its first city. */
  getProviceList(): CityRow[] {
    const rows = homeCities.rows();
    return rows.filter((row) => rows.find(({ pid }) => pid === row.pid) === row).sort(byCity);
  }

  /** The cities of a province. */
  getArenaListById(provinceId: number): CityRow[] {
    return homeCities
      .rows()
      .filter(({ pid }) => pid === provinceId)
      .sort(byCity);
  }

  getTitleDataById(id: number) {
    return this.scmd12211Data?.arr.find((title) => title.id === id) ?? null;
  }

  getHeadBorderDataById(id: number) {
    return this.scmd12221Data?.arr.find((border) => border.id === id) ?? null;
  }

  getSettingRedStatus(): boolean {
    return this.reds.size > 0;
  }

  getRedStatus(kind: RedKind): boolean {
    return this.reds.has(kind);
  }

  setRedStatus(kind: RedKind, isNew: boolean): void {
    if (isNew) this.reds.add(kind);
    else this.reds.delete(kind);
    RedCtrl.gInst().setRedDotState(`settings.${kind}`, 'settings', isNew);
    this.sendEvent('SET_SYS_TITLE_RED');
  }

  clear(): void {
    this.m_select_index = 0;
    this.scmd12211Data = undefined;
    this.scmd12221Data = undefined;
    this.scmd12231Data = undefined;
    this.scmd12241Data = undefined;
    this.scmd12251Data = undefined;
    this.reds.clear();
  }
}
