import { CtrlBase, RoleCtrl, ViewMgr } from '#framework';
import type { int64, RecvRecord } from '#net/protocol';
import {
  type ChatHBEvents,
  COUNTED_KINDS,
  type HBDetail,
  type HBListInfo,
  type HBPacket,
  PacketStatus,
} from './ChatHBConst';
import { packetSetting } from './tables';
import { ChatHBUi } from './views/ChatHBUi';

const LIST_TAB = 0;
const SHEETS = ['chatHB.json'];

/** Sorts open packets first, and newer ones before older ones. */
const sortFun = (a: HBPacket, b: HBPacket) => a.status - b.status || b.id.dataNum - a.id.dataNum;

/** The red packets that players send each other, and the floating button that opens them. */
export class ChatHBCtrl extends CtrlBase<ChatHBEvents> {
  private listData: HBListInfo | undefined;
  private hbData: HBDetail | undefined;
  private tabIndex = LIST_TAB;
  private view: ChatHBUi | undefined;

  override regNetLit(): void {
    this.onReply(31700, (detail) => {
      this.hbData = detail;
      if (this.isAwaited) this.showView('chatHBInfo', SHEETS);
    });
    this.onReply(31701, ({ remain_num_list, list }) => this.setList({ leftDts: remain_num_list, datas: list }));
    this.onReply(31702, this.packetGrabbed);
    this.onAccepted(31704, () => {
      this.showTips('已分享');
      this.snMsg(31701);
    });
    this.onReply(31705, ({ luck_list }) => this.sendEvent('EVT6', luck_list));
  }

  override reqDataBeforeEnter(): void {
    RoleCtrl.gInst().whenLevel(packetSetting('unlock_lev'), () => this.snMsg(31701));
  }

  override clearCtrlState(): void {
    this.listData = this.hbData = undefined;
    this.tabIndex = LIST_TAB;
    this.isShowEnter();
  }

  /** How many more packets of a kind the player can grab today; undefined for a kind without a limit. */
  grabsLeft(kind: number): number | undefined {
    return this.listData?.leftDts.find(({ item_type }) => item_type === kind)?.remain_num;
  }

  showMain(tab = LIST_TAB): void {
    this.tabIndex = tab;
    if (ViewMgr.gInst().viewIsVisible('chatHBMain')) this.exeMainUi();
    // The window may be open beneath the chat, so bring it to the front.
    this.showView('chatHBMain', SHEETS);
  }

  /**
   * Selects the tab with which the window should open, and requests its list. Call this when `chatHBMain` has been
   * created.
   */
  exeMainUi(): void {
    this.sendEvent('EVT7', this.tabIndex);
    if (this.tabIndex === LIST_TAB) this.snMsg(31701);
    else this.snMsg(31705);
  }

  /** Fills the window that lists who has grabbed how much. Call this when `chatHBInfo` has been created. */
  exeInfoUi(): void {
    if (this.hbData) this.sendEvent('EVT1', this.hbData);
  }

  /** Grabs a packet if it is open. Otherwise shows who has grabbed it. */
  tapPacket({ id, type, status, item_type }: HBPacket): void {
    const [, kindName] = COUNTED_KINDS.find(([kind]) => kind === item_type) ?? [];
    if (status !== PacketStatus.open) this.send31700(id);
    else if (kindName && this.grabsLeft(item_type) === 0) this.showTips(`今日${kindName}红包次数已领完，明天再来吧`);
    else this.snMsg(31702, { id, type });
  }

  /** Requests the details of a packet: who has grabbed how much. */
  send31700(id: int64): void {
    this.snMsg(31700, { id });
  }

  /** Sends a packet from the bag to the other players. `item_id` is its id in the bag, `mark` the greeting. */
  send31704(item_id: number, mark: string): void {
    this.snMsg(31704, { item_id, mark });
  }

  /**
   * Updates the floating button. It is on every screen while a packet can be grabbed, otherwise only in the city.
   * Without any packets there is no button.
   */
  isShowEnter(): void {
    const packets = this.listData?.datas ?? [];
    if (packets.length === 0) {
      this.view?.destroy();
      this.view = undefined;
      return;
    }
    const isShake = packets.some((packet) => packet.status === PacketStatus.open && this.grabsLeft(packet.item_type));
    // Create the button if there is none. The city destroys the button when it closes.
    if (!this.view || this.view.isDestroyed) this.view = new ChatHBUi(this);
    this.view.removeFromParent();
    if (isShake) ViewMgr.gInst().addChildToTop(this.view);
    else ViewMgr.gInst().getViewByName('cityMainUi')?.addChild(this.view);
    this.sendEvent('EVT3', isShake);
  }

  private setList(list: HBListInfo): void {
    list.datas.sort(sortFun);
    this.listData = list;
    this.isShowEnter();
    this.sendEvent('EVT2', list);
  }

  private packetGrabbed(reply: RecvRecord<31702>): void {
    const { listData } = this;
    if (!this.refused(reply) && listData) {
      for (const packet of listData.datas) if (packet.id.isEqual(reply.id)) packet.status = PacketStatus.grabbed;
      this.setList(listData);
    }
    // Only the list says how many grabs are left today. Request it even after a refusal, since the packet may be empty.
    this.snMsg(31701);
  }
}
