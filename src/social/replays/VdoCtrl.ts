import { clock, type Point } from '#engine';
import { FightCtrl, FightGate } from '#fight/FightCtrl';
import type { FightRecord, FightRole } from '#fight/record';
import { CtrlBase } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActType } from '#hub/city/NCityConst';
import { VERSUS_SHEET } from '#kit/replay/Versus';
import type { int64, RecvRecord } from '#net/protocol';
import { ChatCtrl } from '../chat/ChatCtrl';
import { ChatChannel } from '../chat/MsgEumn';
import { chatToken } from '../chat/tokens';
import { getLsByVType, videoLists } from './tables';
import {
  EMchType,
  EOpClct,
  EShare,
  isPersonal,
  VdoConst,
  type VdoEvents,
  type VdoList,
  type VdoRecord,
  type VdoRsltInfo,
} from './VdoConst';

const SHEETS = ['video.json', VERSUS_SHEET];
const SHARE_CHANNELS = {
  [EShare.world]: ChatChannel.World,
  [EShare.guild]: ChatChannel.Guild,
  [EShare.cross]: ChatChannel.MixWorld,
};
const PAUSES = { share: VdoConst.SGC2, like: VdoConst.SGC3, play: VdoConst.SGC4 };

type AboutRecord = Pick<RecvRecord<14043>, 'res' | 'msg' | 'id' | 'record_id'>;

const headOf = (role: FightRole | undefined) => ({ id: role?.id, looks: role?.looks ?? [] });

/** The replay hall: its lists, likes, collection and shares. It also shows who has won after a replay. */
export class VdoCtrl extends CtrlBase<VdoEvents> {
  /** How many likes the player has left today. */
  likeNums: number = VdoConst.SGC1;
  private page = 0;
  /** The id of the list of the replay hall that was requested last. */
  private vTypeId = 0;
  /** The id of the public list that was requested last. The player's own fights or collection may be open over it. */
  private preVId = 0;
  private readonly lists = new Map<number, VdoList>();
  private shareDt: VdoRecord | undefined;
  private result: VdoRsltInfo | undefined;
  /** The clock time from which each action is possible again. */
  private readonly freeAt = new Map<keyof typeof PAUSES, number>();

  override regNetLit(): void {
    this.onReply(14040, this.keepShelf);
    this.onReply(14041, (reply) => {
      if (this.change(reply, { like_num: reply.new_like_num, had_liked: 1 })) this.snMsg(14046);
    });
    this.onReply(14042, this.shelfChanged);
    this.onReply(14043, (reply) => {
      if (this.change(reply, { share_num: reply.share_num })) this.showTips('分享成功');
    });
    this.onReply(14044, (reply) => this.change(reply, { play_num: reply.share_num }));
    this.onAccepted(14046, this.keepLikes);
  }

  override reqDataBeforeEnter(): void {
    this.snMsg(14046);
  }

  override clearCtrlState(): void {
    this.likeNums = VdoConst.SGC1;
    this.page = this.vTypeId = this.preVId = 0;
    this.shareDt = this.result = undefined;
    this.lists.clear();
    this.freeAt.clear();
  }

  showVideoUi(page = 0): void {
    this.page = page;
    this.showView('vdoMainUi', SHEETS);
  }

  /** Selects the page with which the replay hall should open. Call this when `vdoMainUi` has been created. */
  exeVideoUi(): void {
    this.pageSelect(this.page);
  }

  override pageSelect(page: number): void {
    this.page = page;
    this.sendEvent('EVT1', page);
    this.askFirstList(page + 1);
    this.snMsg(14046);
  }

  /** Shows the lists that the player can choose from on a page. */
  showSortLs(page: number): void {
    this.sendEvent('EVT3', getLsByVType(page + 1));
  }

  /** Requests a list of the replay hall. */
  send14040(id: number): void {
    this.vTypeId = id;
    if (!isPersonal(videoLists.row(id)?.type ?? 0)) this.preVId = id;
    this.snMsg(14040, { id });
  }

  showRecordUi(): void {
    this.showView('vdoRcrdUi', SHEETS);
  }

  showCollectUi(): void {
    this.showView('vdoClctUi', SHEETS);
  }

  askFirstList(type: number): void {
    const [row] = getLsByVType(type);
    if (row) this.send14040(row.id);
  }

  /**
   * Makes the public list that was shown before the current one again. Call this when the window with the player's own
   * fights or collection has closed.
   */
  resetMainIdx(): void {
    this.vTypeId = this.preVId;
  }

  /** Likes a record. */
  send14041(record_id: int64): void {
    if (this.likeNums === 0) this.showTips('今日剩余点赞数量不足');
    else if (this.takePause('like')) this.snMsg(14041, { id: this.vTypeId, record_id });
  }

  /** Adds a record to the player's collection or removes it. `type` is an `EOpClct`. */
  send14042(record_id: int64, type: number): void {
    this.snMsg(14042, { id: this.vTypeId, type, record_id });
  }

  /** Opens a popup with the channels in which a record can be shared, at a point on the stage. */
  shareFunc(record: VdoRecord, point: Point): void {
    this.shareDt = record;
    this.showView('vdoChat');
    this.sendEvent('EVT2', point);
  }

  shareGame(kind: EShare): void {
    const chat = ChatCtrl.gInst();
    const channel = SHARE_CHANNELS[kind];
    if (!this.shareDt || !chat.mayUse(channel, true)) return;
    if (!this.isFree('share')) {
      this.showTips('您分享速度过快，请稍后再试');
      return;
    }
    const { record_id, fighter_list } = this.shareDt;
    const category = VdoConst.SGC0[(videoLists.row(this.vTypeId)?.type ?? 0) - 1] ?? '';
    const token = chatToken('video', category, record_id.dataStr, ...fighter_list.map(({ name_1 }) => name_1));
    if (!chat.Send10400(channel, token)) return;
    this.takePause('share');
    this.snMsg(14043, { id: this.vTypeId, record_id });
  }

  replayGame(record_id: int64): void {
    if (!FightCtrl.gInst().gCanFight(FightGate.record)) return;
    if (!this.takePause('play')) this.showTips('您的播放速度过快，请稍后再试');
    else this.snMsg(14044, { id: this.vTypeId, record_id });
  }

  /** Plays a record to which a chat message links. */
  send14045(record_id: int64): void {
    if (FightCtrl.gInst().gCanFight(FightGate.record)) this.snMsg(14045, { record_id });
  }

  /** Shows the result of a replay. Without an argument, it is the one that has just been played. */
  opRslt(record: FightRecord | undefined = FightCtrl.gInst().record): void {
    if (!record) return;
    const [attacker, defender] = record.role_list;
    const names = { atkNm: attacker?.name ?? '', defNm: defender?.name ?? '' };
    const heads = { atkHd: headOf(attacker), defHd: headOf(defender) };
    this.result = { fight: record, isSuc: record.result === 1, ...names, ...heads };
    this.showView('vdoRslt', [VERSUS_SHEET]);
  }

  /** Fills the view with a replay's result. Call this when `vdoRslt` has been created. */
  exeRslt(): void {
    if (this.result) this.sendEvent('EVT0', this.result);
  }

  replay(): void {
    FightCtrl.gInst().replayCurRoundFight(this.result?.fight);
  }

  opCount(): void {
    FightCtrl.gInst().showFightCountUi(this.result?.fight);
  }

  private isFree(action: keyof typeof PAUSES): boolean {
    return clock.now() >= (this.freeAt.get(action) ?? 0);
  }

  /** Whether an action is possible again. If so, this also starts the pause before the next time. */
  private takePause(action: keyof typeof PAUSES): boolean {
    const isOver = this.isFree(action);
    if (isOver) this.freeAt.set(action, clock.now() + PAUSES[action]);
    return isOver;
  }

  private sendComEvt(list: VdoList, isTop: boolean): void {
    const type = videoLists.row(list.id)?.type ?? 0;
    list.isTop = isTop;
    if (type === EMchType.own) this.sendEvent('EVT6', list, type);
    else this.sendEvent(type === EMchType.collection ? 'EVT7' : 'EVT4', list, type);
  }

  /**
   * Changes a record in every list that contains it, since the player's own fights or collection may be open over a
   * public list. Returns false if the reply was a refusal.
   */
  private change(reply: AboutRecord, change: Partial<VdoRecord>): boolean {
    if (this.refused(reply) || !this.lists.has(reply.id)) return false;
    for (const list of this.lists.values()) {
      const record = list.rcrdLs.find(({ record_id }) => record_id.isEqual(reply.record_id));
      if (record) Object.assign(record, change);
    }
    for (const list of this.lists.values()) {
      if (list.id === reply.id || list.id === this.preVId) this.sendComEvt(list, false);
    }
    return true;
  }

  private keepShelf(reply: RecvRecord<14040>): void {
    const row = videoLists.row(reply.id);
    if (this.refused(reply) || !row) return;
    const list = { id: row.id, lbSort: row.ft_txt, rcrdLs: reply.record_list, isTop: true };
    this.lists.set(row.id, list);
    this.sendComEvt(list, true);
  }

  private shelfChanged(reply: RecvRecord<14042>): void {
    const list = this.lists.get(reply.id);
    if (reply.res !== 0 && list && videoLists.row(list.id)?.type === EMchType.collection) {
      list.rcrdLs = list.rcrdLs.filter(({ record_id }) => !record_id.isEqual(reply.record_id));
    }
    this.change(reply, { had_stored: Number(reply.type === EOpClct.add) });
  }

  private keepLikes(reply: RecvRecord<14046>): void {
    this.likeNums = reply.like_num;
    this.sendEvent('EVT5', this.likeNums);
    CityCtrl.gInst().setActBtnRed(EActType.video, this.likeNums > 0);
  }
}
