import { stage, type Touch } from '#engine';
import { assign } from '#engine/assign';
import { isBlank, makeTabs, RoleCtrl, ViewMgr, ViewUiBase } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EPromptType } from '#hub/city/NCityConst';
import { ItemGroup } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import type { int64 } from '#net/protocol';
import type { Scroller } from '#ui';
import { FriendCtrl } from '../../friends/FriendCtrl';
import { ChatCtrl } from '../ChatCtrl';
import type { ChatData } from '../ChatData';
import { isOwn, isSameLine } from '../ChatModel';
import { countFaces } from '../chatRules';
import { Draft } from '../Draft';
import {
  ChatChannel,
  ChatShowType,
  interval_time,
  MAX_FACES,
  MAX_TYPED,
  TAB_CHANNELS,
  THREAD_LENGTH,
} from '../MsgEumn';
import { chatToken } from '../tokens';
import { ChatItemRenderer, type ChatLine, OwnChatItemRenderer } from './ChatItemRenderer';
import { skin } from './ChatMainUi.skin';
import { ChatSystemRenderer } from './ChatSystemRenderer';

const TAB_NAMES = ['圈子', '跨服', '世界', '军团', '私聊', '系统', '攻城战', '阵营'];
const TOO_LONG = '已超出规定内容长度';
const TOO_MANY_FACES = `发言中不能超过${MAX_FACES}个表情`;
/** When a new message arrives, the list scrolls to it only if the player is at most this far from the end. */
const FOLLOW_WITHIN = 120;
/**
 * The most messages in the list while the player reads further up. Up to this number the old ones stay, since removing
 * them would move the text that is being read.
 */
const MOST_LINES = 4 * THREAD_LENGTH;

/** The tag of the token for an item from the bag, by item group. */
const BAG_TAGS: Partial<Record<number, string>> = {
  [ItemGroup.equipment]: 'equip_show',
  [ItemGroup.jade]: 'jade_show',
};
/**
 * For items that the server has stored so that others can look at them: the tag that begins the item's chat token, by
 * item group.
 */
const KEPT_TAGS: Partial<Record<number, string>> = {
  ...BAG_TAGS,
  [ItemGroup.divineWeapon]: 'magical_show',
  [ItemGroup.treasure]: 'seal_show',
};

function lineAfter(before: readonly ChatData[], message: ChatData): ChatLine {
  const last = before.findLast(({ timeInfo }) => timeInfo > 0);
  return { message, showsTime: last !== undefined && message.timeInfo - last.timeInfo >= interval_time };
}

/**
 * Finds a line again in a list that has been drawn anew. If the same text was said several times, its copies are
 * counted from the end.
 */
function placeOf(line: ChatLine, before: readonly ChatLine[], now: readonly ChatLine[]): number | undefined {
  const copiesIn = (lines: readonly ChatLine[]) =>
    lines.flatMap(({ message }, index) => (isSameLine(message, line.message) ? index : []));
  const saidLater = copiesIn(before.slice(before.indexOf(line) + 1)).length;
  return copiesIn(now).at(-1 - saidLater);
}

export class ChatMainUi extends ViewUiBase.of(skin) {
  private readonly ctrl = ChatCtrl.gInst();
  private readonly model = this.ctrl.model;
  private readonly tabs = makeTabs(TAB_NAMES, (index) => this.tabTapped(index), 1);
  private readonly draft = new Draft();
  /** The last message sent, until it appears in the chat. If it gets lost, its text returns to the input. */
  private sent: { audience: string; typed: string; message: string; timesBefore: number } | undefined;

  constructor() {
    super();
    const { window, closeBtn, messages, sendBtn, chatText, openFaceGroup, faceGroup, addFriendBtn } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    messages.rowClassFor = ({ message }) => {
      if (message.showType === ChatShowType.System) return ChatSystemRenderer;
      return isOwn(message) ? OwnChatItemRenderer : ChatItemRenderer;
    };
    this.tap(sendBtn, this.send);
    chatText.on('submit', this.send, this);
    this.tap(openFaceGroup, () => faceGroup.toggle());
    this.tap(addFriendBtn, () => {
      this.ctrl.closeChatMainUi();
      ViewMgr.gInst().followLink(() => FriendCtrl.gInst().openFriendFunc());
    });
    stage.on('tap', this.stageClick, this);
    this.every(100, this.drawCooldown);
    this.listen();
  }

  /**
   * Selects the tab with which the window should open. If that channel is closed to the player, this is the world
   * channel.
   */
  override onShow(): void {
    super.onShow();
    this.model.viewIsOpen = true;
    if (!this.tabClick(this.model.channelSelect)) this.tabClick(TAB_CHANNELS.indexOf(ChatChannel.World));
  }

  /** The input can also hold a face or an item, which the player has not typed. */
  override get hasUnsavedWork(): boolean {
    return this.parts.chatText.text !== '';
  }

  /** Nothing to do after a reconnect: the typed text must stay, and the history is requested without this view. */
  override onReconnect(): void {}

  protected override onDestroy(): void {
    this.sent = undefined;
    this.model.viewIsOpen = false;
    this.model.channelSelect = 0;
    this.model.selectPrivatePerson(undefined);
  }

  private get isPrivate(): boolean {
    return this.model.curChannel === ChatChannel.Private;
  }

  private listen(): void {
    const { ctrl } = this;
    this.aDEvtLit(ctrl, 'SHOW_MESSAGE', this.showMsg);
    this.aDEvtLit(ctrl, 'HISTORY_CHANGED', () => {
      this.redrawInPlace();
      const { sent } = this;
      if (!sent || this.ctrl.isUnderWay(10400, 10402)) return;
      if (this.timesSaid(sent.message) > sent.timesBefore) this.sent = undefined;
      this.takeBack();
    });
    this.aDEvtLit(ctrl, 'PRIVATE_EVT1', () => {
      if (!this.isPrivate) return;
      const hasGone = !this.model.curPrivatePerson;
      // Clear the typed text. It was meant for the removed partner, and another one is selected now.
      if (hasGone) this.parts.chatText.text = '';
      if (!this.model.viewIsOpen) return;
      if (hasGone) this.drawChannel();
      else this.redrawInPlace();
    });
    this.aDEvtLit(ctrl, 'PRIVATE_EVT2', () => {
      if (this.isPrivate && this.model.viewIsOpen) this.drawChannel();
    });
    this.aDEvtLit(ctrl, 'PRIVATE_EVT3', this.drawPartners);
    this.aDEvtLit(ctrl, 'CHAT_EVT4', this.drawTabs);
    this.aDEvtLit(ctrl, 'CHAT_EVT3', this.insertFace);
    this.aDEvtLit(ctrl, 'CHAT_EVT1', (group, { id = 0, base_id }) =>
      this.insertItem(BAG_TAGS[group] ?? 'item_show', id, base_id),
    );
    this.aDEvtLit(ctrl, 'SCMD_10416', ({ id, base_id, cache_id }) => {
      const tag = KEPT_TAGS[itemConfigs.row(base_id)?.group ?? 0];
      const role = RoleCtrl.gInst().getRoleInfo();
      if (tag && role) this.insertItem(tag, id, base_id, role.reg_pf, role.zone_id, cache_id);
    });
  }

  private tabTapped(index: number): void {
    if (this.tabClick(index) && this.isPrivate) this.revealPartner(this.model.unreadPartner);
  }

  /** Selects a tab. Returns false if its channel is closed to the player. */
  private tabClick(index: number): boolean {
    const channel = TAB_CHANNELS[index] ?? ChatChannel.World;
    if (!this.ctrl.mayUse(channel)) return false;
    const city = CityCtrl.gInst();
    const answersPrompt = channel === ChatChannel.Private || channel === ChatChannel.Province;
    if (answersPrompt && city.gHasTsDt(EPromptType.privateChat)) city.sd11204(EPromptType.privateChat);
    this.model.curChannel = channel;
    this.model.readChannel(channel);
    this.drawTabs();
    this.drawChannel();
    return true;
  }

  private drawTabs(): void {
    const { curChannel, chat_num_dic } = this.model;
    for (const [index, tab] of this.tabs.entries()) {
      const channel = TAB_CHANNELS[index] ?? 0;
      const num = chat_num_dic.get(channel) ?? 0;
      const width = tab.tabName.length > 2 ? 104 : 76;
      assign(tab, { isSelect: channel === curChannel, num, isShowNum: num > 0, isRedVisible: num > 0, width });
    }
    this.parts.tabList.items = this.tabs;
  }

  private drawPartners(): void {
    const { partnerList, noPersonGroup, noPerson, inputGroup, noMessages, messages } = this.parts;
    const partners = this.isPrivate ? this.model.getPrivateChatList() : [];
    partnerList.items = partners;
    if (partnerList.scroller) partnerList.scroller.visible = partners.length > 0;
    noPersonGroup.visible = this.isPrivate && partners.length === 0;
    if (noPersonGroup.visible) noPerson.showFor(partners);
    inputGroup.visible = this.model.curChannel !== ChatChannel.System && !noPersonGroup.visible;
    noMessages.visible = messages.items.length === 0 && !noPersonGroup.visible;
  }

  private drawChannel(): void {
    const { model } = this;
    const { messages } = this.parts;
    this.drawPartners();
    const partner = this.isPrivate && model.curPrivatePerson;
    const history = partner ? model.GetPrivateMsgList(partner.id) : model.GetHistoryMsg(model.curChannel);
    messages.items = history.map((message, index) => lineAfter(history.slice(0, index), message));
    this.drawPartners();
    if (partner) this.revealPartner(partner);
    this.parts.chatText.prompt = this.ctrl.barOf(model.curChannel, true) ?? '点击输入';
    this.drawCooldown();
    messages.scroller?.scrollToEnd();
  }

  /**
   * Draws the channel again. If the player has scrolled up, the line at the top of the view keeps its place. If that
   * line is gone, the list goes to the oldest one.
   */
  private redrawInPlace(): void {
    const { messages } = this.parts;
    const { scroller, items: before } = messages;
    const top = before.findIndex((_, index) => messages.rowAt(index));
    const topLine = before[top];
    if (!scroller || !topLine || this.isFollowing(scroller)) {
      this.drawChannel();
      return;
    }
    const { scrollY } = scroller;
    messages.scrollToIndex(top);
    const passed = scrollY - scroller.scrollY;
    this.drawChannel();
    const place = placeOf(topLine, before, messages.items);
    messages.scrollToIndex(place ?? 0);
    if (place !== undefined) scroller.scrollY += passed;
  }

  private isFollowing({ maxScrollY, scrollY }: Scroller): boolean {
    return maxScrollY - scrollY < FOLLOW_WITHIN;
  }

  /** Scrolls the list of private threads to a partner whose card is not entirely in sight. */
  private revealPartner(partner: { id?: int64 } | undefined): void {
    const { partnerList } = this.parts;
    const { scroller } = partnerList;
    const index = partnerList.items.findIndex(({ id }) => partner?.id?.isEqual(id));
    if (index < 0 || !scroller) return;
    const row = partnerList.rowAt(index);
    const isInSight = row && row.x >= scroller.scrollX && row.x + row.width <= scroller.scrollX + scroller.width;
    if (!isInSight) partnerList.scrollToIndex(index);
  }

  private showMsg(message: ChatData): void {
    if (isOwn(message) && message.msgData.sourceString === this.sent?.message) this.sent = undefined;
    const { messages, noMessages } = this.parts;
    const { collection, scroller } = messages;
    if (message.channel !== this.model.curChannel || !scroller) return;
    const partner = this.model.curPrivatePerson;
    if (this.isPrivate && !(partner && this.model.GetPrivateMsgList(partner.id).at(-1) === message)) {
      this.revealPartner({ id: message.rid });
      return;
    }
    const follows = isOwn(message) || this.isFollowing(scroller);
    collection.add(
      lineAfter(
        collection.source.map((line) => line.message),
        message,
      ),
    );
    while (collection.length > (follows ? THREAD_LENGTH : MOST_LINES)) collection.removeAt(0);
    noMessages.visible = false;
    if (follows) scroller.scrollToEnd();
  }

  private drawCooldown(): void {
    const left = this.ctrl.cooldownOf(this.model.curChannel);
    this.parts.sendBtn.label = `发送${left || ''}`;
    this.parts.sendBtn.enabled = left === 0;
  }

  private send(): void {
    const { ctrl, model, draft } = this;
    const { chatText } = this.parts;
    const message = draft.messageOf(chatText.text.trim());
    if (isBlank(message)) return;
    if (countFaces(message) > MAX_FACES) {
      ViewMgr.gInst().showTips(TOO_MANY_FACES);
      return;
    }
    const partner = this.isPrivate && model.curPrivatePerson;
    const sent = { audience: this.audience, typed: chatText.text, message, timesBefore: this.timesSaid(message) };
    if (!(partner ? ctrl.Send10402(partner, message) : ctrl.Send10400(model.curChannel, message))) return;
    this.sent = sent;
    chatText.text = '';
    ctrl.whenAnswered(() => {
      if (this.sent === sent) this.takeBack();
    });
    this.drawCooldown();
  }

  /** Identifies who would hear a message now: the channel, and the partner of a private thread. */
  private get audience(): string {
    const { curChannel, curPrivatePerson } = this.model;
    return `${curChannel} ${this.isPrivate ? curPrivatePerson?.id.dataStr : ''}`;
  }

  /** How often the open list contains this text as a message of the player. */
  private timesSaid(text: string): number {
    const { items } = this.parts.messages;
    return items.filter(({ message }) => isOwn(message) && message.msgData.sourceString === text).length;
  }

  /**
   * Puts a message that was refused or lost back into the input, unless the player has switched to another audience.
   */
  private takeBack(): void {
    const { chatText } = this.parts;
    if (this.sent?.audience === this.audience && !chatText.text) chatText.text = this.sent.typed;
    this.sent = undefined;
  }

  /**
   * Replaces the typed text, for instance to insert a face or an item. A text that is too long is refused as a whole,
   * since a face or item that was cut off would be useless.
   */
  private write(text: string): boolean {
    const fits = [...text].length <= MAX_TYPED;
    if (fits) this.parts.chatText.text = text;
    else ViewMgr.gInst().showTips(TOO_LONG);
    return fits;
  }

  private insertFace(id: number): void {
    const { text } = this.parts.chatText;
    if (countFaces(text) >= MAX_FACES) ViewMgr.gInst().showTips(TOO_MANY_FACES);
    else this.write(`${text}[#${id}]`);
  }

  private insertItem(tag: string, id: number, baseId: number, ...keptAs: (string | number)[]): void {
    const placeholder = `[${this.model.goods_index + 1}.${itemConfigs.row(baseId)?.name ?? ''}]`;
    if (!this.write(this.draft.withItem(this.parts.chatText.text, placeholder))) return;
    this.model.goods_index++;
    this.draft.show(placeholder, chatToken(tag, id, baseId, ...keptAs));
  }

  /** A tap outside the picker closes it. */
  private stageClick({ target }: Touch): void {
    const { faceGroup, openFaceGroup } = this.parts;
    if (!faceGroup.contains(target) && !openFaceGroup.contains(target)) faceGroup.visible = false;
  }
}
