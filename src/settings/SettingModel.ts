import { ModelBase } from '#framework/core/ModelBase';
import { RedCtrl } from '#framework/red/RedCtrl';
import { channelGifts } from '#hub/city/tables';
import { type BorderRow, borders, bubbles, figures, heads, titles } from '#looks/tables';
import type { int64, RecvRecord } from '#net/protocol';
import type { ChatLine, ServiceTab } from './service/serviceRules';
import { type CityRow, channelServices, commonQuestions, homeCities, type QuestionRow } from './tables';

/** Whom a report is about. */
export interface InformTarget {
  roleId: int64;
  roleName: string;
}

/** What a player has lately said. */
export interface ChatRecord {
  chat_log_list: readonly ChatLine[];
}

export interface SettingEvents {
  /** The customer-service window's questions. */
  EVT1: [questions: readonly QuestionRow[]];
  /** Its two switches. */
  EVT2: [switches: { isShowKf: boolean; isAllKf: boolean }];
  /** Its tab to show. */
  EVT4: [tab: ServiceTab];
  /** The list of titles has changed. */
  SCMD_12211: [];
  /** The list of head borders has changed. */
  SCMD_12221: [];
  /** The list of heads has changed. */
  SCMD_12231: [];
  /** The list of figures has changed. */
  SCMD_12241: [];
  /** The list of bubbles has changed. */
  SCMD_12251: [];
  /** A head has been put on. */
  SCMD_12232: [id: number];
  /** A figure has been put on. */
  SCMD_12242: [id: number];
  /** The home city is saved. */
  SCMD_12076: [];
  /** Music has been turned on or off. */
  UPDATE_SETTING_MUSIC: [];
  /** Sounds have been turned on or off. */
  UPDATE_SETTING_SOUND: [];
  /** The border that its tips describe. */
  SET_HEAD_BORDER_TIPS_DATA_EVT: [borderId: number];
  /** The flag of a newly gained look was set or cleared. */
  SET_SYS_TITLE_RED: [];
  /** Whom a report is about. */
  SET_INFORM_EVT: [target: InformTarget];
  /** What that player has said. */
  SHOW_MSG_RECORD: [record: ChatRecord];
}

/** The kinds of look whose gain lights a red dot. */
export type RedKind = 'title' | 'headBorder' | 'bubble';

const byCity = (a: CityRow, b: CityRow) => a.cid - b.cid;

/** The catalogues of looks, and the player's lists of them as the server last sent them. */
export class SettingModel extends ModelBase<SettingEvents> {
  /** The tab on which the appearance window opens. */
  m_select_index = 0;
  /** Titles, borders, heads, figures and bubbles. */
  scmd12211Data: RecvRecord<12211> | undefined;
  scmd12221Data: RecvRecord<12221> | undefined;
  scmd12231Data: RecvRecord<12231> | undefined;
  scmd12241Data: RecvRecord<12241> | undefined;
  scmd12251Data: RecvRecord<12251> | undefined;
  private readonly reds = new Set<RedKind>();

  getHeadConfigById = (id: number) => heads.row(id) ?? null;
  getFigureConfigById = (id: number) => figures.row(id) ?? null;
  getHeadBorderConfigById = (id: number) => borders.row(id) ?? null;
  getBubbleConfigById = (id: number) => bubbles.row(id) ?? null;
  getTitleList = () => titles.rows();
  getCityConfigByName = (name: string) => homeCities.rows().find(({ city }) => city === name);
  /** A channel's contact lines, and the common questions. */
  gSerCfg = (channelId: string) => channelServices.row(channelId) ?? null;
  gQueCfg = () => commonQuestions.rows();
  getSFGiftConfig = () => channelGifts.value;

  /** The borders that are listed for a total recharge of so many yuan. */
  getHeadBorderList(money: number): BorderRow[] {
    return borders.rows().filter(({ show }) => show <= money);
  }

  /** The first city of each province. */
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
