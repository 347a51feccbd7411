/*
 * Keeps the server list from the latest reply together with the chosen server, and feeds both to
 * the login views as events. A reply enters through `update`, which settles the choice, announces
 * it, sends the groups and rows, and then asks for the notices, whose host depends on the choice.
 * Taps in the list come back through `selectBigServer` and `connectServerFormList`. The rules for
 * grouping and preselection are in `serverRules`; this class supplies the list and the
 * configuration.
 */
import { GameConfig } from '#framework/config/GameConfig';
import { ViewMgr } from '#framework/view/ViewMgr';
import { PlatformMgr } from '../PlatformMgr';
import { UpdateCtrl } from '../update/UpdateCtrl';
import type { ServerEntry, ServerListData } from '../web/replies';
import { EServerType } from './LoginConst';
import type { LoginCtrl } from './LoginCtrl';
import { defaultServer, firstGroup, type Grouping, serverGroups, serverRows, serversOfType } from './serverRules';

/**
 * Reads the configuration at each call. Names set for the player's channel win over the general
 * ones. `||` also replaces a configured 0, by which `serverGroups` would otherwise divide.
 */
function grouping(): Grouping {
  const config = GameConfig.gInst();
  const channelId = PlatformMgr.gInst().getPlatformLoginData()?.channelId;
  const names = channelId ? config.getDynamicValue(channelId) : undefined;
  return {
    size: config.getDynamicValue('bigItemCount') || 10,
    groupsPerName: config.getDynamicValue('bigNameCount') || 1,
    names: Array.isArray(names) ? names : (config.getDynamicValue('serverNameGroup') ?? []),
  };
}

/** The server list, and the server that the player has chosen from it. */
export class ServerChoice {
  /** The chosen server. It stays when the list is cleared. */
  selected: ServerEntry | undefined;
  /** Whether the account may enter servers that are not open yet or under maintenance. */
  isWhiteAccount = false;
  /**
   * Undefined means that there is no list at the moment, which differs from an empty list:
   * `showServerListView` then shows a tip instead of the window.
   */
  private all: readonly ServerEntry[] | undefined;
  private defaultZone: ServerEntry | undefined;

  constructor(private readonly ctrl: LoginCtrl) {}

  get noticeHost(): string | undefined {
    return (this.selected ?? this.defaultZone)?.host;
  }

  /** Whether the account has no role on any server. */
  get isNewPlayer(): boolean {
    return serversOfType(this.all ?? [], EServerType.self).length === 0;
  }

  update({ is_white, default_zone, server_list }: ServerListData): void {
    this.isWhiteAccount = Boolean(is_white);
    this.defaultZone = default_zone;
    this.all = Array.isArray(server_list) ? server_list : undefined;
    if (!this.all) return;
    // Looks up the chosen server in the new list, so that its host and state are up to date. The
    // ids are compared as numbers, so 12 and "12" match.
    const kept = this.selected && this.all.find((server) => Number(server.zone_id) === Number(this.selected?.zone_id));
    // A choice that is missing from the new list is kept as it was. A default is picked just when
    // nothing was chosen before.
    this.selected = kept ?? this.selected ?? defaultServer(this.all, (recommended) => this.spread(recommended));
    this.showSelected();
    this.updateServerList();
    this.ctrl.notices.reqGg();
  }

  clear(): void {
    this.all = undefined;
  }

  /** Opens the server list. A new player doesn't have to choose, but goes straight to the preselected server. */
  showServerListView(): void {
    // `isNewPlayer` is also true without a list, so the list has to be checked as well before
    // connecting straight away.
    if (this.isNewPlayer && this.all && this.selected) {
      this.ctrl.connectServer();
      return;
    }
    // Asks for a fresh list at each opening. The window meanwhile shows the present one, and
    // `update` sends the events again when the reply comes.
    PlatformMgr.gInst().requestServerList();
    if (!this.all) {
      ViewMgr.gInst().showTips('正在获取服务器中');
      return;
    }
    this.ctrl.closeView('selectServerUi');
    this.ctrl.showView('serverListUi');
    this.updateServerList();
  }

  closeServerList(): void {
    this.ctrl.closeView('serverListUi');
    this.ctrl.showSelectView();
    this.showSelected();
    this.ctrl.notices.sdGgEvt();
  }

  selectBigServer(group: number): void {
    this.ctrl.sendEvent('SELECT_BIG_SERVER_EVT', group);
    this.ctrl.sendEvent('UPDATE_SMALL_SERVER_EVT', serverRows(this.all ?? [], group, grouping().size));
  }

  /**
   * The index counts within the servers of the given type, just as `serverRows` numbers its rows.
   * Index 0 of the player's own servers is thus rarely index 0 of the whole list. An index without
   * a server does nothing.
   */
  connectServerFormList(serverType: EServerType, index: number): void {
    const server = serversOfType(this.all ?? [], serverType)[index];
    if (!server) return;
    this.selected = server;
    this.ctrl.connectServer();
  }

  /**
   * Picks one of the recommended servers for a new player. The first entry of the list, which is
   * the newest server, decides through `isRdServer` whether the pick is random; otherwise the
   * first recommended one is taken.
   */
  private spread(recommended: readonly ServerEntry[]): ServerEntry | undefined {
    const newest = this.all?.[0];
    const atRandom = newest && UpdateCtrl.gInst().isRdServer(newest.platform, newest.zone_id);
    return recommended[atRandom ? Math.floor(Math.random() * recommended.length) : 0];
  }

  private showSelected(): void {
    if (this.selected) this.ctrl.sendEvent('SELECT_BEGIN_SERVER_EVT', this.selected);
  }

  /**
   * Sends the groups before the rows, and selects the opening group again, so a new list resets
   * the group that the player was looking at.
   */
  private updateServerList(): void {
    const all = this.all ?? [];
    this.ctrl.sendEvent('UPDATE_BIG_SERVER_EVT', serverGroups(all.length, grouping()));
    this.selectBigServer(firstGroup(all));
  }
}
