/*
 * Gets the server list and the notices and hands both to `LoginCtrl`. The platform id decides the
 * source: the publisher alone, or the build's own list with the account's roles merged in from the
 * publisher's. Every server list that arrives ends in `recvServerList`, which also lets the next
 * request start. Notices take a separate path that has no such lock.
 */
import { clock, http, loader } from '#engine';
import { ResMgr } from '#framework/res/ResMgr';
import { tryAgain } from '#framework/util/tryAgain';
import { ViewMgr } from '#framework/view/ViewMgr';
import { LoginCtrl } from '../login/LoginCtrl';
import { INSIDE_PF, NONE_PF, OUTSIDE_PF, SDK_OUT_PF } from '../PlatformConst';
import type { PlatformMgr } from '../PlatformMgr';
import { get, publisherSettings, resolveAddress } from './publisher';
import {
  LOCAL_NOTICES,
  LOCAL_SERVER_LIST,
  NOTICE_PATH,
  type NoticeReply,
  SERVER_LIST_PATH,
  type ServerListReply,
} from './replies';
import { parseObject, query } from './wire';

const WITH_LOCAL_LIST = [INSIDE_PF, OUTSIDE_PF, SDK_OUT_PF];

/** Fetches the server list and the notices, from the publisher or from the build's own files. */
export class Directory {
  /**
   * Set while a server list is on its way, so that repeated calls don't start a second request.
   * Each way a request can end has to clear it, or no list could be requested again.
   */
  private isListPending = false;

  constructor(private readonly platform: PlatformMgr) {}

  requestServerList(loginParams: string): void {
    const { id } = this.platform;
    if (this.isListPending || id === NONE_PF) return;
    this.isListPending = true;
    const listHost = resolveAddress(publisherSettings().loginUrlGroup?.[id]);
    const ask = (onReply: (text?: string) => void, onFailure: () => void) =>
      get(`${listHost}${SERVER_LIST_PATH}?${loginParams}`, onReply, onFailure);
    // For these platforms the publisher's list is used as it is. If the request fails, only the
    // lock is released and no tip is shown.
    if (!WITH_LOCAL_LIST.includes(id)) {
      ask(
        (text) => this.recvServerList(parseObject(text)),
        () => {
          this.isListPending = false;
        },
      );
    } else if (listHost) {
      // Both outcomes load the local list, so a publisher that doesn't answer costs the player
      // only the role information.
      ask(
        (text) => this.loadLocalList(parseObject(text)),
        () => this.loadLocalList(),
      );
    } else void this.loadLocalList();
  }

  /**
   * Loads the build's own server list. It doesn't know any accounts, so the account's roles come from the publisher's
   * list.
   */
  private async loadLocalList(published?: ServerListReply): Promise<void> {
    const known = published?.message?.server_list ?? [];
    const address = ResMgr.gInst().getResAbsolutePath(LOCAL_SERVER_LIST);
    let text: string | undefined;
    // The result tells `tryAgain` whether a text arrived. If none ever does, `parseObject` gets
    // undefined and `recvServerList` shows the failure tip.
    await tryAgain(async () => {
      // Don't use the loader here: its downloads have a low priority, and the player is waiting for the list.
      text = await http.request(loader.realAddress(address)).catch(() => undefined);
      return text !== undefined;
    });
    const reply = parseObject<ServerListReply>(text);
    for (const server of reply?.message?.server_list ?? []) {
      // Ids can be numbers or text, so 3 and "3" must match. A server without a match keeps
      // whatever roles the file gives it.
      const same = known.find(({ zone_id }) => Number(zone_id) === Number(server.zone_id));
      if (same) server.roles = same.roles;
    }
    this.recvServerList(reply);
  }

  /**
   * Inside builds read the notices from a local file. Outside, the publisher is asked, except on
   * `SDK_OUT_PF`, where nothing is requested.
   */
  reqNoticeContent(serverHost: string | undefined): void {
    const receive = (text?: string) => this.recvNoticeContent(text);
    if (!this.platform.isOutside()) ResMgr.gInst().loadUrlRes(LOCAL_NOTICES, 'text', receive);
    else if (this.platform.id !== SDK_OUT_PF) get(this.noticeAddress(serverHost), receive);
  }

  private noticeAddress(serverHost: string | undefined): string {
    if (!serverHost) return resolveAddress(publisherSettings().defaultNoticeUrl);
    const channel = this.platform.channelId;
    // With an empty channel id, `&&` yields the empty text, so the address ends after the path
    // without a query.
    return `https://${serverHost}${NOTICE_PATH}${channel && `?${query({ channel, time: Math.floor(clock.date()) })}`}`;
  }

  private recvServerList(reply: ServerListReply | undefined): void {
    this.isListPending = false;
    if (!reply) ViewMgr.gInst().showTips('获取服务器列表失败');
    else if (!reply.success) ViewMgr.gInst().showTips('服务器列解析失败');
    else LoginCtrl.gInst().updateServerListData(reply.message);
  }

  private recvNoticeContent(text: string | undefined): void {
    const reply = parseObject<NoticeReply>(text);
    // A reply that is unreadable, unsuccessful or empty leaves the notices already held untouched.
    if (reply?.error !== 'success' || !Array.isArray(reply.data) || reply.data.length === 0) return;
    const { notices } = LoginCtrl.gInst();
    for (const { type, content } of reply.data) notices.setGg(Number(type), content);
    notices.sdGgEvt();
  }
}
