import type { ServerEntry } from '../web/replies';

/** The list from which a server's row comes: recommended servers, those where the account has a role, or all. */
export const EServerType = { recomed: 0, self: 1, all: 2 } as const;
export type EServerType = (typeof EServerType)[keyof typeof EServerType];

/** The kinds of notice: updates, new servers, advice, introductions, and the latest news in the city. */
export const EGgType = { t1: 1, t2: 2, t3: 3, t4: 4, t5: 5 } as const;

/** The notices' titles, by kind. */
export const GGT_SGC = ['', '更新公告', '新服通知', '温馨提示', '系统介绍', '最新公告'] as const;

export interface Notice {
  title: string;
  /** The notice's text, with markup. */
  content: string;
}

export interface ServerGroupRow {
  name: string;
  /**
   * 0 for the recommended servers, 1 for the servers where the account has a role, and from 2 on the numbered groups.
   */
  index: number;
  isSelect: boolean;
}

export interface ServerRow {
  serverType: EServerType;
  /** The position in the list that `serverType` names. */
  index: number;
  isMaintain: boolean;
  isNew: boolean;
  isRecomed: boolean;
  preServerName: string;
  /** The account's highest level on the server. Only rows in the list of the account's own servers have it. */
  roleLv?: number;
}

export type LoginEvents = {
  /** The version label's text. */
  BR: [text: string];
  /** The lines of advice on the login screen. */
  UPDATE_LOGIN_WARING_EVT: [lines: readonly string[]];
  /** The logo, and the position that the channel wants for it. */
  UPDATE_LOGO_EVT: [name: string, isAddress: boolean, position: { x: number; y: number } | undefined];
  /** The address of the channel's own login background, if it has one. */
  UPDATE_LOGIN_BG_EVT: [address: string | undefined];
  /** Whether the channel's app does the login. */
  UPDATE_LOGIN_EVT: [isChannelBuild: boolean];
  /** Whether the row about the policies shows. */
  POYVIS: [visible: boolean];
  /** Whether the box for agreeing to the policies is ticked. */
  POYSLT: [consent: boolean];
  /** Whether the login on the chosen server is under way. */
  loggingIn: [isUnderWay: boolean];
  /** The account has no role on this server yet, so one is being created. */
  creatingRole: [];
  /** The notices to show now. The login screen and the city have different ones. */
  e1: [notices: Notice[]];
  /** The server that the start button leads to. */
  SELECT_BEGIN_SERVER_EVT: [server: ServerEntry];
  /** The groups of servers. */
  UPDATE_BIG_SERVER_EVT: [groups: ServerGroupRow[]];
  /** A group has been selected. */
  SELECT_BIG_SERVER_EVT: [groupIndex: number];
  /** The selected group's servers. */
  UPDATE_SMALL_SERVER_EVT: [rows: ServerRow[]];
};
