import { escapeMarkup } from '#engine';
import { FightCtrl } from '#fight/FightCtrl';
import { AlertCtrl, CtrlBase, EFunOpenLevel, GlobalCtrl, RoleCtrl } from '#framework';
import type { HeroData } from '#heroes/roster/HeroData';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActType } from '#hub/city/NCityConst';
import { NetMgr } from '#net/NetMgr';
import type { int64, RecvRecord } from '#net/protocol';
import { getTipsNetDt } from '#office/details/tipsRecord';
import { GnrlCtrl } from '#office/GnrlCtrl';
import { ChatCtrl } from '../chat/ChatCtrl';
import { ChatChannel } from '../chat/MsgEumn';
import { chatToken } from '../chat/tokens';
import {
  type FriendApply,
  type FriendCandidate,
  type FriendEntry,
  type FriendEvents,
  type FriendList,
  friendRelationType,
  friendType,
  GET_VIGOR_MAX_NUM,
  GiftStatus,
  type RoleAddress,
} from './FriendConst';
import { leaveText } from './leaveTime';

/** The `type` of a request for recommendations. The client uses no other. */
const RECOMMENDATION_KIND = 2;

type Named = RoleAddress & { name: string };

const addressOf = ({ id, platform, zone_id }: RoleAddress) => ({ id, platform, zone_id });

const showError = (code: number | string) => GlobalCtrl.gInst().showErrorMsg(code);

/**
 * Friends, the black list, applications, daily gifts and sparring. Only the server's messages change the friends and
 * the black list.
 */
export class FriendCtrl extends CtrlBase<FriendEvents> {
  /** The players listed on the page for adding friends. */
  m_tuijian_list: FriendCandidate[] = [];
  /** Whether the rows of the friends page show their delete buttons. */
  scStatus = false;
  /** The id of the last spar's fight record. */
  qieCuoRecordId: int64 | undefined;
  /** Friends and the black list in one list, with the number of gifts given and taken today. */
  private data: FriendList | undefined;
  private applications: FriendApply[] = [];
  private opponentId: int64 | undefined;
  /** Whether the chat history still has to be requested. It needs the friend list, which must arrive first. */
  private isHistoryDue = false;

  override regNetLit(): void {
    this.onReply(11800, (reply) => this.sendEvent('EVT1', reply));
    this.onReply(11801, this.keepFriends);
    this.onReply(11802, this.changeList);
    this.onReply(11803, (reply) => this.sendEvent('EVT3', reply));
    this.onReply(11804, this.applied);
    this.aNetLit(11805, () => this.send11811Msg());
    this.aNetLit(11806, () => {});
    this.onReply(11807, ({ flag, msg }) => this.refused({ res: flag, msg }));
    this.onReply(11808, (found) => this.sendEvent('EVT4', found));
    this.onReply(11809, (application) => this.setApplications([application, ...this.applicationsBut(application.id)]));
    this.onReply(11810, ({ attrs }) => this.showCandidates(attrs));
    this.onReply(11811, ({ friend_request }) => this.setApplications(friend_request));
    this.onAccepted(11812, this.giftsGiven);
    this.onAccepted(11813, this.giftsTaken);
    this.onReply(11814, (gift) => this.changeFriends([gift], { energy_accept_status: GiftStatus.waiting }));
    this.onReply(11899, ({ code }) => {
      showError(code);
      // Request the applications again. The client has already removed the one that the player answered, but the server
      // may have refused the answer.
      this.send11811Msg();
    });
    this.onReply(14030, this.sparBegins);
  }

  override reqDataBeforeEnter(): void {
    this.isHistoryDue = true;
    this.send11801Msg();
    // Request the applications when the friends button appears.
    RoleCtrl.gInst().whenLevel(EFunOpenLevel.friend, () => this.send11811Msg());
  }

  override clearCtrlState(): void {
    this.data = this.opponentId = this.qieCuoRecordId = undefined;
    this.applications = [];
    this.m_tuijian_list = [];
    this.scStatus = this.isHistoryDue = false;
  }

  /** The player's relation to a role, as a `friendRelationType`. */
  getFriendType(id: int64): number {
    return this.getFriendDataByRoleId(id)?.type ?? friendRelationType.none;
  }

  getFriendDataByRoleId(id: int64): FriendEntry | undefined {
    return this.data?.list.find((entry) => entry.id.isEqual(id));
  }

  getFriendListByType(relation: number): FriendEntry[] {
    return this.data?.list.filter(({ type }) => type === relation) ?? [];
  }

  get friends(): FriendEntry[] {
    return this.getFriendListByType(friendRelationType.friend);
  }

  getFriendLeaveTime(lastOnline: number): string {
    return leaveText(NetMgr.gInst().getTime() - lastOnline);
  }

  openFriendFunc(): void {
    this.showView('friendSystemUi', ['friend.json']);
  }

  openPrivateChat(friend: FriendEntry): void {
    const chat = ChatCtrl.gInst();
    chat.model.addPrivatePerson(friend);
    chat.model.selectPrivatePerson(friend.id);
    chat.openChatMainUi(ChatChannel.Private);
  }

  /** Opens the details of another player's hero. */
  clickHeroItem(hero: HeroData | undefined): void {
    GnrlCtrl.gInst().openHeroTips(getTipsNetDt(hero));
  }

  /** Requests the friends and the black list. */
  send11801Msg(): void {
    this.snMsg(11801);
  }

  /** Asks another player to become a friend. */
  send11804Msg(role: RoleAddress): void {
    this.snMsg(11804, addressOf(role));
  }

  /** Accepts or refuses an application. */
  send11805Msg(accepts: boolean, applicant: Named): void {
    if (!this.snMsg(11805, { ...addressOf(applicant), name: applicant.name, flag: Number(accepts) })) return;
    this.setApplications(this.applicationsBut(applicant.id));
  }

  answerAll(accepts: boolean): void {
    for (const applicant of this.applications.toReversed()) this.send11805Msg(accepts, applicant);
  }

  /** Puts a role on the black list after the player has confirmed it. */
  askToBlock(role: Named): void {
    AlertCtrl.gInst().showAlert({
      title: '添加黑名单',
      str: `添加黑名单后将无法私聊并清空聊天记录，确认将${escapeMarkup(role.name)}添加到黑名单？`,
      backFun: () => this.snMsg(11806, addressOf(role)),
    });
  }

  askToDelete(friend: Named): void {
    AlertCtrl.gInst().showAlert({
      title: '删除好友',
      str: `断交后将无法私聊并清空聊天记录，确认与${escapeMarkup(friend.name)}断交？`,
      backFun: () => this.send11807Msg(friend),
    });
  }

  /** Ends a friendship, or removes a role from the black list. */
  send11807Msg(role: RoleAddress): void {
    this.snMsg(11807, addressOf(role));
  }

  /** Searches for a player by name. */
  send11808Msg(name: string): void {
    if (name) this.snMsg(11808, { name });
    else this.showTips('请输入玩家名字');
  }

  /** Requests recommended players. */
  send11810Msg(): void {
    this.snMsg(11810, { type: RECOMMENDATION_KIND });
  }

  /** Requests the applications. */
  send11811Msg(): void {
    this.snMsg(11811);
  }

  /** Gives the daily gift to these friends. */
  send11812Msg(friends: readonly { id: int64 }[]): void {
    if (friends.length > 0) this.snMsg(11812, { ids: friends.map(({ id }) => ({ id })) });
  }

  /** Takes the gifts of these friends. */
  send11813Msg(friends: readonly { id: int64 }[]): void {
    if (friends.length > 0) this.snMsg(11813, { ids: friends.map(({ id }) => ({ id })) });
  }

  /**
   * Gives the daily gift to all friends, and then takes all gifts from friends. The order matters, since some friends
   * return a gift at once. If other gift requests are still pending, this waits for their replies first.
   */
  getAndSendLove(): void {
    this.afterGifts(() => {
      this.send11812Msg(this.friends.filter(({ energy_give_status }) => energy_give_status === 0));
      this.afterGifts(() => this.send11813Msg(this.takeableGifts));
    });
  }

  /** Requests a spar with another player. */
  send14030Msg(id: int64): void {
    if (FightCtrl.gInst().gCanFight() && this.snMsg(14030, { id })) this.opponentId = id;
  }

  /** Opens the opponent's card again. Call this when the player has closed the result of a spar. */
  qieCuoEndHandler(): void {
    if (this.opponentId) RoleCtrl.gInst().Send12064(this.opponentId);
    this.forgetOpponent();
  }

  /**
   * Makes sure that the opponent's card doesn't open after the spar. Call this when the player has gone to another
   * screen.
   */
  forgetOpponent(): void {
    this.opponentId = undefined;
  }

  updateRed(): void {
    const gift = this.takeableGifts.length > 0;
    const application = this.applications.length > 0;
    this.sendEvent('EVT8', gift, application);
    CityCtrl.gInst().setActBtnRed(EActType.friend, gift || application);
  }

  /** Calls `act` once no gift request is pending any more. */
  private afterGifts(act: () => void): void {
    if (this.isUnderWay(11812, 11813)) NetMgr.gInst().whenAnswered(() => this.afterGifts(act));
    else act();
  }

  private get takeableGifts(): FriendEntry[] {
    const room = Math.max(0, GET_VIGOR_MAX_NUM - (this.data?.energy_accept_count ?? 0));
    return this.friends
      .filter(({ energy_accept_status }) => energy_accept_status === GiftStatus.waiting)
      .slice(0, room);
  }

  private applicationsBut(id: int64): FriendApply[] {
    return this.applications.filter((application) => !application.id.isEqual(id));
  }

  private setApplications(applications: FriendApply[]): void {
    this.applications = applications;
    this.sendEvent('EVT6', applications);
    this.updateRed();
  }

  private showCandidates(list: FriendCandidate[]): void {
    this.sendEvent('EVT5', { list, hasnum: this.friends.length });
  }

  private listChanged(): void {
    ChatCtrl.gInst().model.upPriCList(this.friends);
    this.sendEvent('EVT2', this.data);
    this.updateRed();
  }

  private changeFriends(ids: readonly { id: int64 }[], change: Partial<FriendEntry>): void {
    for (const friend of this.friends) if (ids.some(({ id }) => id.isEqual(friend.id))) Object.assign(friend, change);
    this.listChanged();
  }

  private keepFriends(reply: FriendList): void {
    const online = reply.list.filter((entry) => entry.online === 1);
    const away = reply.list.filter((entry) => entry.online !== 1).sort((a, b) => b.online_time - a.online_time);
    this.data = { ...reply, list: [...online, ...away] };
    this.listChanged();
    if (this.isHistoryDue) ChatCtrl.gInst().send10413();
    this.isHistoryDue = false;
  }

  private changeList({ type, attrs }: RecvRecord<11802>): void {
    const { data } = this;
    if (!data) return;
    if (type === friendType.add) this.showTips('添加成功');
    for (const entry of attrs.toReversed()) {
      const isIt = ({ id }: FriendEntry) => id.isEqual(entry.id);
      if (type === friendType.update) {
        data.list = data.list.map((held) => (isIt(held) ? entry : held));
        continue;
      }
      data.list = data.list.filter((held) => !isIt(held));
      if (type === friendType.add) data.list.push(entry);
      ChatCtrl.gInst().deleteThread(entry.id);
      // Remove the role's application, if there is one. A new friend or a blocked player needs no answer.
      this.setApplications(this.applicationsBut(entry.id));
    }
    this.listChanged();
  }

  private applied({ res, code, id }: RecvRecord<11804>): void {
    if (res !== 1) {
      showError(code);
      return;
    }
    this.showTips('请求已发送，请耐心等待');
    this.showCandidates(this.m_tuijian_list.map((each) => (each.id.isEqual(id) ? { ...each, ysq: true } : each)));
  }

  /**
   * Posts a link to the last spar in a channel. `names` are the names of the two fighters. Returns whether the link was
   * sent.
   */
  shareSpar(channel: number, names: readonly string[]): boolean {
    const { qieCuoRecordId: recordId } = this;
    return (
      recordId !== undefined &&
      ChatCtrl.gInst().Send10400(channel, chatToken('qiecuo_share', recordId.dataStr, ...names))
    );
  }

  private giftsGiven({ ids, energy_give_count }: RecvRecord<11812>): void {
    this.showTips('赠送成功');
    if (this.data) this.data.energy_give_count = energy_give_count;
    this.changeFriends(ids, { energy_give_status: 1 });
  }

  private giftsTaken({ ids, energy_accept_count }: RecvRecord<11813>): void {
    if (this.data) this.data.energy_accept_count = energy_accept_count;
    this.changeFriends(ids, { energy_accept_status: GiftStatus.taken });
  }

  private sparBegins(reply: RecvRecord<14030>): void {
    if (this.refused(reply)) {
      this.forgetOpponent();
      return;
    }
    this.qieCuoRecordId = reply.record_id;
  }
}
