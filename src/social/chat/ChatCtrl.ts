import { FightCtrl } from '#fight/FightCtrl';
import { AlertCtrl, CtrlBase, GlobalCtrl, openPlace, RoleCtrl, ViewMgr } from '#framework';
import { guildSkillsOf } from '#framework/role/roleCard';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { get20001Data } from '#heroes/roster/heroRecord';
import { getHName } from '#heroes/roster/rosterRules';
import { NetMgr } from '#net/NetMgr';
import type { int64, RecvRecord } from '#net/protocol';
import { getTipsNetDt } from '#office/details/tipsRecord';
import { GnrlCtrl } from '#office/GnrlCtrl';
import type { RoleAddress } from '../friends/FriendConst';
import { type ChatEvents, playerMessage } from './ChatData';
import { ChatModel } from './ChatModel';
import { ChatLevel, isSiegeChannel, readingBar, speakingBar } from './chatRules';
import { OPEN_LINKS, showSharedItem } from './links';
import { ChatChannel, COOLDOWN_CHANNELS, SEND_COOLDOWN, TAB_CHANNELS } from './MsgEumn';
import { chatToken } from './tokens';
import { ChatUi } from './views/ChatUi';

const now = () => NetMgr.gInst().getTime();

/** Sends and receives chat messages, posts what other features share, and creates the floating chat button. */
export class ChatCtrl extends CtrlBase<ChatEvents> {
  override readonly model = new ChatModel();
  /** Whether the server has the cross-server siege. If not, the siege's two channels are closed. */
  siegeIsOpen = false;
  /** When the player last sent a message, by channel. */
  private readonly sentAt = new Map<number, number>();
  private view: ChatUi | undefined;

  override regNetLit(): void {
    const { model } = this;
    this.onReply(10400, (record) => model.ShowMsg(playerMessage(record, record.channel, now())));
    this.onReply(10402, (record) => model.AppendPrivateMsg(playerMessage(record, ChatChannel.Private, now())));
    this.onReply(10410, (notice) => model.Dispatch(notice));
    this.onReply(10411, this.heroShared);
    this.onReply(10412, (reply) => model.scmd10412Handler(reply));
    this.onReply(10413, (reply) => model.scmd10413Handler(reply));
    this.onReply(10415, ({ eqm_list }) => this.sendEvent('SCMD_10415', eqm_list));
    this.onAccepted(10416, (reply) => this.sendEvent('SCMD_10416', reply));
    this.onAccepted(10417, (reply) => {
      if (this.isAwaited) showSharedItem(reply);
    });
    this.onReply(10418, (record) => this.sendEvent('chatRecord', record));
    this.onReply(10499, ({ code }) => GlobalCtrl.gInst().showErrorMsg(code));
    this.onReply(12091, this.showSharedHero);
  }

  override reqDataBeforeEnter(): void {
    RoleCtrl.gInst().whenLevel(ChatLevel.button, () => this.showChatUi());
  }

  override clearCtrlState(): void {
    this.view?.destroy();
    this.view = undefined;
    this.siegeIsOpen = false;
    this.sentAt.clear();
    this.model.clear();
  }

  /** Shows or hides the floating button. Without a button this does nothing. */
  displayChatView(visible: boolean): void {
    if (this.view) this.view.visible = visible;
  }

  openChatMainUi(channel: number = ChatChannel.World): void {
    if (TAB_CHANNELS.includes(channel)) this.model.channelSelect = TAB_CHANNELS.indexOf(channel);
    this.showView('chatMainUi', ['chat.json']);
  }

  closeChatMainUi(): void {
    this.closeView('chatMainUi');
  }

  /** Whether the player may read a channel or, if `speaks` is true, may write in it. If not, a tip says why. */
  mayUse(channel: number, speaks = false): boolean {
    return !this.turnsAway(this.barOf(channel, speaks));
  }

  /**
   * The reason why the player may not read a channel or, if `speaks` is true, may not write in it. Undefined if the
   * player may.
   */
  barOf(channel: number, speaks = false): string | undefined {
    if (isSiegeChannel(channel) && !this.siegeIsOpen) return '跨服攻城战未开启';
    const role = RoleCtrl.gInst().getRoleInfo();
    const listener = { lev: role?.lev ?? 0, hasGuild: role?.guild_id.isEqualNum(0) === false };
    return speaks ? speakingBar(channel, listener) : readingBar(channel, listener);
  }

  /** How many seconds the player must wait before writing in a channel again. */
  cooldownOf(channel: number): number {
    const sentAt = this.sentAt.get(channel);
    const left = sentAt === undefined ? 0 : SEND_COOLDOWN - (now() - sentAt);
    return left > 0 && left <= SEND_COOLDOWN ? left : 0;
  }

  /**
   * Sends a message to a channel: typed text, or the token of something that the player shares. Returns whether it was
   * sent. If the player's level, the guild or the cooldown forbids it, a tip says so.
   */
  Send10400(channel: number, msg: string): boolean {
    if (!msg || !this.maySpeakNow(channel) || !this.snMsg(10400, { channel, msg })) return false;
    if (COOLDOWN_CHANNELS.includes(channel)) this.sentAt.set(channel, now());
    return true;
  }

  /** Sends a private message to another player. */
  Send10402({ id, platform, zone_id }: RoleAddress, msg: string): boolean {
    return msg !== '' && this.snMsg(10402, { id, platform, zone_id, msg });
  }

  /**
   * Calls `callback` once the server has answered the message that was just sent, or never if the connection ends
   * first.
   */
  whenAnswered(callback: () => void): void {
    NetMgr.gInst().whenAnswered(callback);
  }

  /** Shares one of the player's heroes in a channel. */
  send10411(hero_id: number, channel: number): void {
    if (this.maySpeakNow(channel)) this.snMsg(10411, { hero_id, sign: channel });
  }

  /** Requests the chat history as soon as the role has loaded. */
  send10413(): void {
    RoleCtrl.gInst().whenLevel(0, () => this.snMsg(10413));
  }

  /** Deletes the private thread with another player, both here and on the server. */
  deleteThread(rid: int64): void {
    this.model.deletePrivatePerson(rid);
    this.snMsg(10414, { rid, channel: ChatChannel.Private });
  }

  /** Requests the heroes' equipment that the player can show in the chat. */
  send10415(): void {
    this.snMsg(10415);
  }

  /** Has the server store a piece of equipment, so that others can look at it. */
  send10416(hero_id: number, group: number, id: number): void {
    this.snMsg(10416, { hero_id, group, id });
  }

  /** Requests a piece of equipment that another player has shown. */
  send10417(platform: string, zone_id: number, query_id: number): void {
    this.snMsg(10417, { platform, zone_id, query_id });
  }

  /** Requests another player's recent messages, for reporting that player. */
  send10418(id: int64): void {
    this.snMsg(10418, { id });
  }

  /** Requests a hero that another player has shared. */
  send12091(platform: string, zone_id: number, query_id: number): void {
    this.snMsg(12091, { platform, zone_id, query_id });
  }

  lookRecord(recordId: int64): void {
    const backFun = () => FightCtrl.gInst().lookRecord(recordId);
    AlertCtrl.gInst().showAlert({ str: '是否前往查看该录像?', backFun });
  }

  /** Opens the place to which a notice links. */
  openHandler(openId: number): void {
    openPlace(OPEN_LINKS[openId], () => this.closeChatMainUi());
  }

  private showChatUi(): void {
    if (this.view) return;
    this.view = new ChatUi(this);
    ViewMgr.gInst().addChildToTop(this.view);
  }

  private maySpeakNow(channel: number): boolean {
    if (!this.mayUse(channel, true)) return false;
    const isHasty = this.cooldownOf(channel) > 0;
    if (isHasty) this.showTips('您说话太快,请稍等一会再试');
    return !isHasty;
  }

  private heroShared(reply: RecvRecord<10411>): void {
    const hero = HeroCtrl.gInst().getHeroDataByHeroId(reply.hero_id);
    const role = RoleCtrl.gInst().getRoleInfo();
    if (this.refused(reply) || !hero || !role) return;
    const token = chatToken('hero_share', reply.id, getHName(hero.wakeLev, hero.name), role.reg_pf, role.zone_id);
    if (this.Send10400(reply.sign, token)) this.showTips('分享成功');
  }

  private showSharedHero(reply: RecvRecord<12091>): void {
    const [entry] = reply.hero_list;
    if (this.refused(reply) || !entry || !this.isAwaited) return;
    const hero = get20001Data(entry, false, guildSkillsOf(entry, reply.guild_skill_list));
    GnrlCtrl.gInst().openHeroTips(getTipsNetDt(hero));
  }
}
