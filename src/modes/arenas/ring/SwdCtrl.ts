import { FightCtrl } from '#fight/FightCtrl';
import { Alarm, AlertCtrl, CtrlBase, EFunOpenLevel, GlobalCtrl, gLang, RoleCtrl } from '#framework';
import { EPromptType } from '#hub/city/NCityConst';
import { rankRewards } from '#kit/rank/bands';
import { offerTry } from '#kit/tries/offerTry';
import { priceOfBuy } from '#kit/tries/tryRules';
import { NetMgr } from '#net/NetMgr';
import type { int64, RecvRecord } from '#net/protocol';
import { RankRwCtrl } from '#ranks/RankRwCtrl';
import { kfTabType } from '#shop/ShopConst';
import { ShopCtrl } from '#shop/ShopCtrl';
import { CFightCtrl } from '../hub/CFightCtrl';
import { crossMode } from '../hub/hubRules';
import { IFightType, QUALIFYING_RANK, rankText, shownBands } from '../LadderConst';
import { awaitsWorship, clearPrompt, isOpen, ladderFiles, playersOf, withWorship } from '../ladder';
import { ArenaCtrl } from '../local/ArenaCtrl';
import { Scene } from '../paintings';
import { ringBands, ringPrices, ringSettings } from '../tables';

export type Challenger = RecvRecord<14214>['enemy_list'][number];
type TopPlace = RecvRecord<14216>['top_rank_list'][number];

interface SwdEvents {
  /** The player's state, the challengers, the top three or a red dot has changed. */
  change: [];
  /** The ranking has arrived. */
  EVT2: [board: RecvRecord<14215>];
  /** The fight log has arrived. */
  EVT4: [records: RecvRecord<14217>];
  /** A challenger's line-up has arrived. */
  EVT5: [detail: RecvRecord<14220>];
}

const BUY_QUESTION = "是否花费<font color='#177a06'>[0]元宝</font>购买<font color='#177a06'>1</font>次挑战次数？";

/** The cross-server ring, in which the winner takes the loser's rank. */
export class SwdCtrl extends CtrlBase<SwdEvents> {
  /** Whether the server offers the ring. */
  _opSwd = false;
  /** The player's state: rank, remaining challenges and the ring's hours. */
  bsDt: RecvRecord<14211> | undefined;
  /** The five challengers. */
  clgLs: readonly Challenger[] = [];
  topRkDt: readonly TopPlace[] = [];
  /** Whether the fight log has unread entries. */
  isRRed = false;
  private chosen: Challenger | undefined;
  /** Asks for the state again when the ring opens or closes. */
  private readonly turn = new Alarm(() => this.snMsg(14211));

  /** Whether the player may take part in the ring now. */
  get isF(): boolean {
    return this.bsDt?.can_challenge === 1 && this.hasBegun;
  }

  private get hasBegun(): boolean {
    return (this.bsDt?.next_time ?? 0) <= NetMgr.gInst().getTime();
  }

  override regNetLit(): void {
    for (const id of [14213, 14222] as const) this.onReply(id, this.refused);
    // After a refusal, ask for the present challengers: the opponent may have lost the rank to somebody else.
    this.onReply(14212, (reply) => {
      if (!this.refused(reply)) return;
      this.closeView('swdFight');
      this.snMsg(14211);
    });
    this.onAccepted(14211, (info) => {
      this.update({ bsDt: info });
      this.turn.set(this.hasBegun ? info.end_time : info.next_time);
    });
    this.onAccepted(14214, (reply) => this.update({ clgLs: reply.enemy_list }));
    this.onAccepted(14215, (board) => this.sendEvent('EVT2', board));
    this.onAccepted(14216, (reply) => this.update({ topRkDt: reply.top_rank_list }));
    this.onAccepted(14217, (records) => this.sendEvent('EVT4', records));
    this.onAccepted(14218, (reply) => this.update({ topRkDt: withWorship(this.topRkDt, reply.rank) }));
    this.onAccepted(14219, (duel) => this.keepResult(duel));
    this.onReply(14220, (detail) => {
      if (this.refused(detail)) this.closeView('swdFight');
      else this.sendEvent('EVT5', detail);
    });
    this.onAccepted(14221, () => this.snMsg(14211));
    this.onReply(14223, () => this.update({ isRRed: true }));
    this.onReply(14225, () => {
      if (isOpen('swdMain')) this.exeMain();
    });
  }

  override reqDataBeforeEnter(): void {
    RoleCtrl.gInst().whenLevel(EFunOpenLevel.swd, () => this.exeMain());
  }

  override clearCtrlState(): void {
    this._opSwd = this.isRRed = false;
    this.bsDt = this.chosen = undefined;
    this.clgLs = [];
    this.topRkDt = [];
    this.turn.cancel();
  }

  /** Why the ring can't be opened, or undefined if it can. */
  get refusal(): string | undefined {
    const { worldLev = 0 } = GlobalCtrl.gInst();
    const isOpen = this._opSwd && worldLev >= (crossMode(IFightType.swd)?.cond1 ?? Infinity);
    return isOpen ? undefined : '暂未开启';
  }

  /**
   * Asks for the state again if the player may have gained or lost the right to take part. Call it when the world level
   * or the player's rank in the arena changes.
   */
  checkEntry(): void {
    const { bsDt } = this;
    const { state: arena } = ArenaCtrl.gInst();
    if (!bsDt || !arena || this.refusal) return;
    const isQualified = bsDt.my_rank_lev > 0 || (arena.pos > 0 && arena.pos <= QUALIFYING_RANK);
    if (isQualified !== (bsDt.can_challenge === 1)) this.snMsg(14211);
  }

  opMain(): void {
    if (this.turnsAway(this.refusal)) return;
    this.showView('swdMain', ladderFiles(Scene.ring));
    clearPrompt(EPromptType.ring);
  }

  /** Asks for everything that the ring shows. Runs at login, and after `swdMain` is created. */
  exeMain(): void {
    this.sendEvent('change');
    this.snMsg(14211);
    this.snMsg(14216);
  }

  clsMain(): void {
    CFightCtrl.gInst().openCFight();
    this.closeView('swdMain');
  }

  /** Asks for the top three. Runs after `swdInfo` is created. */
  exeInfo(): void {
    this.sendEvent('change');
    this.snMsg(14216);
  }

  /** Asks for the line-up of the chosen challenger. Runs after `swdFight` is created. */
  exeFight(): void {
    this.sendEvent('change');
    if (this.chosen) this.snMsg(14220, { id: this.chosen.id });
  }

  opShop(): void {
    ShopCtrl.gInst().openShopKfUi(kfTabType.swd);
  }

  opRankRw(): void {
    const rank = this.bsDt?.my_rank_lev ?? 0;
    RankRwCtrl.gInst().opRankRw(rankRewards({ descTxt: gLang(7516), rank, rwLs: shownBands(ringBands.rows()) }));
  }

  opVideo(): void {
    this.showView('swdVdo', ladderFiles());
    this.snMsg(14224);
    this.update({ isRRed: false });
  }

  replayVdo(recordId: int64): void {
    FightCtrl.gInst().lookRecord(recordId);
  }

  /** Opens the details of a challenger, where the fight can be started. */
  chanllenge(challenger: Challenger): void {
    if (!this.isF) this.shLang(7501);
    else if (this.hasTry(7506) && FightCtrl.gInst().gCanFight()) {
      this.chosen = challenger;
      // Close the dialog of the previous challenger, which is still open if the player has come back to the ring by a
      // link. Otherwise it would show that challenger until the reply arrives.
      this.closeView('swdFight');
      this.showView('swdFight');
    }
  }

  /** Offers to use up all remaining challenges at once. */
  aKeySweep(): void {
    if (!this.hasBegun) this.shLang(7515);
    else if (this.hasTry(7206)) AlertCtrl.gInst().showAlert({ str: gLang(7504), backFun: () => this.snMsg(14222) });
  }

  /** Offers to buy one more challenge. `soldOut` is the id of the tip for when no more can be bought. */
  addNums(soldOut = 7514): void {
    const { remain_count: left = 0, remain_buy_count: buysLeft = 0 } = this.bsDt ?? {};
    const bought = (ringSettings.row('kf_arena_buy_count')?.val ?? 0) - buysLeft;
    offerTry({
      hasFree: left > bought,
      buysLeft,
      price: priceOfBuy(ringPrices.value ?? [], bought + 1),
      soldOut: gLang(soldOut),
      question: BUY_QUESTION,
      buy: () => this.snMsg(14221),
    });
  }

  /** Challenges the chosen opponent. */
  send14212(): void {
    const { chosen } = this;
    if (chosen && FightCtrl.gInst().gCanFight()) this.snMsg(14212, { index: chosen.index, id: chosen.id });
  }

  /** Asks for new challengers. */
  send14213(): void {
    this.snMsg(14213);
  }

  /** Asks for the ranking. */
  send14215(): void {
    this.snMsg(14215);
  }

  /** Asks for a fight log. `type` is an `EVType`. */
  send14217(type: number): void {
    this.snMsg(14217, { type });
  }

  /** Likes one of the top three. */
  send14218({ index, rank, id }: TopPlace): void {
    this.snMsg(14218, { index, rank, id });
  }

  /** Whether a challenge is left. If not, it offers to buy one. */
  private hasTry(soldOut: number): boolean {
    const hasNone = this.bsDt?.remain_count === 0;
    if (hasNone) this.addNums(soldOut);
    return !hasNone;
  }

  private update(change: Partial<Pick<SwdCtrl, 'bsDt' | 'clgLs' | 'topRkDt' | 'isRRed'>>): void {
    Object.assign(this, change);
    const canFight = this.isF && this.bsDt?.remain_count !== 0;
    CFightCtrl.gInst().upSwdRed(canFight || this.isRRed || awaitsWorship(this.topRkDt));
    this.sendEvent('change');
  }

  private keepResult(duel: RecvRecord<14219>): void {
    const [own, other] = playersOf(duel);
    ArenaCtrl.gInst()._chanllInfo = {
      award: duel.award,
      sides: [
        { player: own, standing: `排名:${rankText(duel.s_rank)}`, change: duel.s_rank_change },
        { player: other, standing: `排名:${rankText(duel.t_rank)}`, change: duel.t_rank_change },
      ],
    };
  }
}
