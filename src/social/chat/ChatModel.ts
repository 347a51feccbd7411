import { storage } from '#engine';
import { assign } from '#engine/assign';
import { ModelBase, RoleCtrl } from '#framework';
import { MainCtrl } from '#hub/main/MainCtrl';
import type { int64, RecvRecord } from '#net/protocol';
import { FRIEND_MAX_NUM, type FriendEntry, friendRelationType } from '../friends/FriendConst';
import { FriendCtrl } from '../friends/FriendCtrl';
import {
  type ChatData,
  type ChatEvents,
  noticeLine,
  type PlayerMessage,
  type PrivatePerson,
  playerMessage,
} from './ChatData';
import { MessageParser } from './MessageParser';
import { ChatChannel, HISTORY_LENGTH, NoticeType, THREAD_LENGTH } from './MsgEumn';
import { type FaceRow, faces, noticeStyles, noticeTypes } from './tables';

const NEVER_FILED: readonly number[] = [ChatChannel.Private, ChatChannel.Danmaku, ChatChannel.TeamStatic];
const SCROLLED_NOTICES: readonly number[] = [NoticeType.RollNotice, NoticeType.ChuanwenII];
const IGNORED_NOTICES: readonly number[] = [NoticeType.FloatAndSystem, NoticeType.Danmaku];

const role = () => RoleCtrl.gInst().getRoleInfo();

export const isOwn = ({ rid }: ChatData): boolean => rid !== undefined && role()?.rid.isEqual(rid) === true;

const isBlocked = ({ rid }: ChatData) =>
  rid !== undefined && FriendCtrl.gInst().getFriendType(rid) === friendRelationType.black;

const partnerOf = (message: PlayerMessage) => (isOwn(message) && message.t_id) || message.rid;

/**
 * How many seconds the client's clock may be behind the server's. A message that has just arrived gets the client's
 * time, but the history has the server's.
 */
const CLOCK_SLACK = 2;

/** Whether two entries are the same message: it may have arrived live and again with the history. */
export const isSameLine = (a: ChatData, b: ChatData): boolean =>
  a.rid?.dataStr === b.rid?.dataStr &&
  a.msgData.sourceString === b.msgData.sourceString &&
  Math.abs(a.timeInfo - b.timeInfo) <= CLOCK_SLACK;

/**
 * The key under which the device stores the time until which the player has read a channel or private thread. The
 * server does not know this time.
 */
const readKey = (place: number | string) => `chatRead.${role()?.rid}.${place}`;
const readUntil = (place: number | string) => Number(storage.get(readKey(place))) || 0;
const threadOf = (partnerId: string) => `${ChatChannel.Private}.${partnerId}`;

function isNews(message: ChatData): boolean {
  const { channel, rid, timeInfo } = message;
  const thread = channel === ChatChannel.Private && rid ? readUntil(threadOf(rid.dataStr)) : 0;
  return !isOwn(message) && timeInfo > Math.max(readUntil(channel), thread);
}

const byTime = (a: { sendtime: number }, b: { sendtime: number }) => a.sendtime - b.sendtime;

/** Keeps the last messages of each channel and private thread, and counts the unread ones. */
export class ChatModel extends ModelBase<ChatEvents> {
  viewIsOpen = false;
  /** The index of the tab with which the chat window opens. */
  channelSelect = 0;
  /** The channel of the selected tab. */
  curChannel = 0;
  /** The number of unread messages in each channel. */
  readonly chat_num_dic = new Map<number, number>();
  /** How many items the player has put into messages so far. The next item's placeholder shows its number. */
  goods_index = 0;
  private readonly historyTab = new Map<number, ChatData[]>();
  /** The partners of the private threads, by role id. */
  private readonly partners = new Map<string, PrivatePerson>();
  /** The messages of the private threads, by the partner's role id. */
  private readonly threads = new Map<string, PlayerMessage[]>();
  /** The number of unread messages in each private thread, by the partner's role id. */
  private readonly unreadWhispers = new Map<string, number>();
  private selectedId: string | undefined;

  clear(): void {
    for (const held of [this.chat_num_dic, this.historyTab]) held.clear();
    for (const held of [this.partners, this.threads, this.unreadWhispers]) held.clear();
    this.selectedId = undefined;
    this.channelSelect = this.curChannel = this.goods_index = 0;
  }

  /** The partner whose private thread is selected. */
  get curPrivatePerson(): PrivatePerson | undefined {
    return this.partners.get(this.selectedId ?? '');
  }

  selectPrivatePerson(id: int64 | undefined): void {
    if (id?.dataStr === this.selectedId) return;
    this.selectedId = id?.dataStr;
    this.sendEvent('PRIVATE_EVT2');
  }

  setChatNum(count: number, channel: number): void {
    const counted = channel === ChatChannel.Guild && role()?.guild_id.isEqualNum(0) ? 0 : count;
    if (counted === (this.chat_num_dic.get(channel) ?? 0)) return;
    this.chat_num_dic.set(channel, counted);
    this.sendEvent('CHAT_EVT4');
  }

  /**
   * Marks a channel as read. It does nothing for the private channel, in which only the shown thread counts as read.
   */
  readChannel(channel: number): void {
    if (channel === ChatChannel.Private) return;
    this.setChatNum(0, channel);
    this.rememberRead(channel, this.GetHistoryMsg(channel));
  }

  GetHistoryMsg(channel: number): readonly ChatData[] {
    return this.historyTab.get(channel) ?? [];
  }

  /** Adds a message or a notice to its channel. */
  ShowMsg(message: ChatData): void {
    if (!this.fileInChannel(message)) return;
    if (message.rid ? !isOwn(message) : message.channel === ChatChannel.Guild) this.countUnread(message.channel);
    this.sendEvent('SHOW_MESSAGE', message);
  }

  AppendPrivateMsg(message: PlayerMessage): void {
    if (!this.fileInThread(message, !isOwn(message))) return;
    this.countWhispers();
    this.sendEvent('SHOW_MESSAGE', message);
  }

  /** Returns the private thread with a role, and marks it as read. */
  GetPrivateMsgList(id: int64): readonly PlayerMessage[] {
    const partner = this.partners.get(id.dataStr);
    const thread = this.threads.get(id.dataStr) ?? [];
    this.unreadWhispers.delete(id.dataStr);
    this.rememberRead(threadOf(id.dataStr), thread);
    if (partner?.isUnread) this.addPrivatePerson(partner);
    this.countWhispers();
    return thread;
  }

  addPrivatePerson(friend: FriendEntry, mark = false): void {
    const id = friend.id.dataStr;
    this.partners.set(id, { ...friend, isUnread: mark && !this.isInSight(id) });
    this.sendEvent('PRIVATE_EVT3');
  }

  deletePrivatePerson({ dataStr: id }: int64): void {
    if (!this.partners.has(id)) return;
    if (id === this.selectedId) this.selectedId = undefined;
    for (const held of [this.partners, this.threads, this.unreadWhispers]) held.delete(id);
    this.countWhispers();
    this.sendEvent('PRIVATE_EVT1');
  }

  /**
   * The partners of the private threads, with the oldest thread first. If no thread is selected, this selects the first
   * one with unread messages, or else the first one.
   */
  getPrivateChatList(): PrivatePerson[] {
    const partners = [...this.partners.values()];
    if (!this.curPrivatePerson) this.selectedId = (this.unreadPartner ?? partners[0])?.id.dataStr;
    return partners;
  }

  /** The first partner with unread messages. */
  get unreadPartner(): PrivatePerson | undefined {
    return [...this.partners.values()].find(({ isUnread }) => isUnread);
  }

  /**
   * Takes over the friends' new names, levels and looks. Threads with players who are no longer friends are deleted: a
   * friendship may have ended while the connection was lost.
   */
  upPriCList(friends: readonly FriendEntry[]): void {
    const ids = new Set(friends.map(({ id }) => id.dataStr));
    for (const friend of friends) assign(this.partners.get(friend.id.dataStr), friend);
    for (const { id } of [...this.partners.values()]) if (!ids.has(id.dataStr)) this.deletePrivatePerson(id);
    this.sendEvent('PRIVATE_EVT3');
  }

  /** Removes all messages of a role, after the server has deleted them. */
  scmd10412Handler({ rid }: RecvRecord<10412>): void {
    for (const [channel, messages] of this.historyTab) {
      const kept = messages.filter((message) => !message.rid?.isEqual(rid) && !isBlocked(message));
      this.historyTab.set(channel, kept);
    }
    this.deletePrivatePerson(rid);
    this.sendEvent('HISTORY_CHANGED');
  }

  /** Replaces all messages with the server's history. Messages that the player has not seen yet count as unread. */
  scmd10413Handler({ arr1, arr2 }: RecvRecord<10413>): void {
    const channels = new Set([...this.chat_num_dic.keys(), ...arr1.map(({ channel }) => channel)]);
    for (const held of [this.historyTab, this.threads, this.unreadWhispers]) held.clear();
    for (const entry of arr1.toSorted(byTime)) this.fileInChannel(playerMessage(entry, entry.channel, entry.sendtime));
    for (const channel of channels) this.recount(channel, this.GetHistoryMsg(channel));

    const whispers = arr2.toSorted(byTime);
    // On a device on which the player has never read private messages, the client can't tell which are new. So it
    // relies on the server, which marks those that came while the player was offline.
    if (storage.get(readKey(ChatChannel.Private)) === undefined) {
      const heard = whispers.findLast(({ is_offline }) => is_offline === 0);
      storage.set(readKey(ChatChannel.Private), String(heard?.sendtime ?? 0));
    }
    for (const entry of whispers) {
      const message = playerMessage(entry, ChatChannel.Private, entry.sendtime);
      this.fileInThread(message, isNews(message));
    }
    this.countWhispers();
    this.sendEvent('HISTORY_CHANGED');
  }

  /** Shows a notice from the server in the places that its type requires. */
  Dispatch({ type, msg }: RecvRecord<10410>): void {
    if (SCROLLED_NOTICES.includes(type)) {
      this.ShowMsg(noticeLine(msg, ChatChannel.System, ChatChannel.System));
      MainCtrl.gInst().model.showNotice(MessageParser.OneMethod(msg, 'server'));
      return;
    }
    const style = noticeStyles.row(noticeTypes.row(type)?.notcie_style_id ?? 0);
    if (!style || IGNORED_NOTICES.includes(type)) return;
    this.ShowMsg(noticeLine(msg, Number(style.notice.replace(/[[\]]/g, '')), style.prefix));
  }

  getFaceDataById(id: number | string): FaceRow | undefined {
    return faces.row(id);
  }

  getFaceList(): readonly FaceRow[] {
    return faces.rows();
  }

  private isShowing(channel: number): boolean {
    return this.viewIsOpen && this.curChannel === channel;
  }

  private isInSight(partnerId: string): boolean {
    return partnerId === this.selectedId && this.isShowing(ChatChannel.Private);
  }

  private rememberRead(place: number | string, lines: readonly ChatData[]): void {
    const last = Math.max(0, ...lines.map(({ timeInfo }) => timeInfo));
    storage.set(readKey(place), String(Math.max(last + CLOCK_SLACK, readUntil(place))));
  }

  private countWhispers(): void {
    const counts = [...this.unreadWhispers.values()];
    this.setChatNum(
      counts.reduce((sum, count) => sum + count, 0),
      ChatChannel.Private,
    );
  }

  private countUnread(channel: number): void {
    if (this.isShowing(channel)) this.rememberRead(channel, this.GetHistoryMsg(channel));
    else this.setChatNum((this.chat_num_dic.get(channel) ?? 0) + 1, channel);
  }

  private recount(channel: number, lines: readonly ChatData[]): void {
    if (this.isShowing(channel)) this.readChannel(channel);
    else this.setChatNum(lines.filter(isNews).length, channel);
  }

  private fileInChannel(message: ChatData): boolean {
    const { channel } = message;
    if (!role() || NEVER_FILED.includes(channel) || isBlocked(message)) return false;
    this.historyTab.set(channel, [...this.GetHistoryMsg(channel), message].slice(-HISTORY_LENGTH));
    return true;
  }

  private fileInThread(message: PlayerMessage, mark: boolean): boolean {
    if (isBlocked(message)) return false;
    const partnerId = partnerOf(message);
    const id = partnerId.dataStr;
    const thread = [...(this.threads.get(id) ?? []), message].slice(-THREAD_LENGTH);
    // Put the thread last, since the first threads are dropped when there are too many.
    this.threads.delete(id);
    this.threads.set(id, thread);
    for (const silent of [...this.threads.keys()].slice(0, -FRIEND_MAX_NUM)) this.threads.delete(silent);
    const friend = FriendCtrl.gInst().getFriendDataByRoleId(partnerId);
    if (friend?.type !== friendRelationType.friend) return true;
    if (mark && !this.isInSight(id)) this.unreadWhispers.set(id, (this.unreadWhispers.get(id) ?? 0) + 1);
    this.addPrivatePerson(friend, this.unreadWhispers.has(id));
    return true;
  }
}
