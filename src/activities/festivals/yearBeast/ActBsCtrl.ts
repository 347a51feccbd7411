import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { FightCtrl } from '#fight/FightCtrl';
import { embattleSecType, embattleType } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { AlertCtrl, activityStatus, CtrlBase, gLang, ruleTexts } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { rankRewards } from '#kit/rank/bands';
import { offerTry } from '#kit/tries/offerTry';
import { priceOfBuy } from '#kit/tries/tryRules';
import type { RecvRecord } from '#net/protocol';
import { RankRwCtrl } from '#ranks/RankRwCtrl';
import { ActBsText, RULE_SECTIONS, YEAR_BEAST } from './ActBsConst';
import { rankBands, type ScoreBox, scoreBoxes, setting, tryPrices } from './tables';
import { type BuffSlot, slotsOf } from './yearBeastRules';

interface YearBeastEvents {
  /** The state of the year beast has changed. */
  EVT0: [];
  /** The year beast's ranking has arrived. */
  EVT2: [ranks: RecvRecord<19206>];
}

/** Controls the year beast, a boss that the player can make stronger to score more. */
export class ActBsCtrl extends CtrlBase<YearBeastEvents> {
  /** The state of the year beast, with the player's score, tries and buffs. */
  bsDt: RecvRecord<19201> | undefined;
  /** The result of the last fight. */
  _rslDt: RecvRecord<19204> | undefined;

  override regNetLit(): void {
    this.onAccepted(19201, (reply) => this.keep(reply));
    for (const id of [19202, 19203, 19205] as const) this.onReply(id, this.refused);
    this.onAccepted(19204, (reply) => {
      this._rslDt = reply;
    });
    this.onAccepted(19206, (reply) => this.sendEvent('EVT2', reply));
    this.onAccepted(19207, (reply) => {
      if (this.isAwaited) this.opRankRw(reply.my_rank);
    });
    this.onReply(19208, this.tryBought);
  }

  override clearCtrlState(): void {
    this.bsDt = this._rslDt = undefined;
  }

  get slots(): BuffSlot[] {
    return this.bsDt ? slotsOf(this.bsDt.buff_list, this.bsDt.difficulty_lev) : [];
  }

  /** The first score box that the player has not claimed yet. */
  get nextBox(): ScoreBox | undefined {
    return this.bsDt && scoreBoxes.row(this.bsDt.box_type + 1);
  }

  get canClaimBox(): boolean {
    return (this.bsDt?.score ?? 0) >= (this.nextBox?.score_condition ?? Number.POSITIVE_INFINITY);
  }

  /** Why the year beast's screen can't be opened, or undefined if it can. */
  get refusal(): string | undefined {
    const status = this.bsDt?.activity_status;
    const isListed = status === activityStatus.open || status === activityStatus.end;
    return isListed ? undefined : '活动未开启';
  }

  opActBsUi(): void {
    if (!this.turnsAway(this.refusal)) this.showView('actBsUi');
  }

  /** Asks for the state of the year beast, with the player's score, tries and buffs. */
  send19201(): void {
    this.snMsg(19201);
  }

  /** Puts a buff into its slot, or takes it out. `opera_type` is an `ESel`. */
  send19202(opera_type: number, buff_id: number): void {
    this.snMsg(19202, { opera_type, buff_id });
  }

  /** Starts the fight against the year beast. This is called once the player's formation is saved. */
  send19203(): void {
    if (this.bsDt) this.snMsg(19203, { buff_list: this.slots.map(({ id }) => ({ id })) });
  }

  /** Asks for the year beast's ranking. */
  send19206(): void {
    this.snMsg(19206);
  }

  /** Asks for the player's own rank. The reply opens the window with the rank rewards. */
  send19207(): void {
    this.snMsg(19207);
  }

  chanllenge(): void {
    if (!this.bsDt || !CalendarCtrl.gInst().checkOpen(YEAR_BEAST)) return;
    if (this.bsDt.remain_enter_num < 1) this.addNums(ActBsText.noTries);
    else if (FightCtrl.gInst().gCanFight())
      EmbattleCtrl.gInst().openEmbattle(embattleType.actBs, embattleSecType.actBs);
  }

  /** Offers to sell the player another try against the year beast. */
  addNums(soldOutText: number = ActBsText.noBuys): void {
    if (!this.bsDt || !CalendarCtrl.gInst().checkOpen(YEAR_BEAST)) return;
    const { remain_buy_num: buysLeft, remain_enter_num } = this.bsDt;
    if (buysLeft > 0 && remain_enter_num >= setting('fight_max_times')) this.showTips(gLang(ActBsText.triesFull));
    else {
      const price = priceOfBuy(tryPrices.rows(), setting('daily_buy_times') - buysLeft + 1);
      const question = gLang(ActBsText.buyQuestion, price ?? 0);
      offerTry({ buysLeft, price, question, soldOut: gLang(soldOutText), buy: () => this.snMsg(19208) });
    }
  }

  /** Claims the next score box. If the player has too few points for it, opens the list of boxes instead. */
  opAwBox(): void {
    if (this.canClaimBox) this.snMsg(19205);
    else if (this.bsDt) this.showView('actBsAw');
  }

  opBf(slot: BuffSlot): void {
    if (slot.isUnlocked) this.showView('actBsBf')?.show(slot.config.group);
    else this.showTips(gLang(ActBsText.unlocksAt, slot.config.unlock_lev));
  }

  opHelp(): void {
    AlertCtrl.gInst().opETdescUi(ruleTexts(ActBsText.firstRule, RULE_SECTIONS));
  }

  private opRankRw(rank: number): void {
    RankRwCtrl.gInst().opRankRw(rankRewards({ descTxt: gLang(ActBsText.rankRewards), rank, rwLs: rankBands() }));
  }

  private tryBought(reply: RecvRecord<19208>): void {
    const state = this.bsDt;
    if (this.refused(reply) || !state) return;
    this.keep({ ...state, remain_buy_num: state.remain_buy_num - 1, remain_enter_num: state.remain_enter_num + 1 });
  }

  private keep(state: RecvRecord<19201>): void {
    const city = CityCtrl.gInst();
    const isOpen = state.activity_status === activityStatus.open;
    const isListed = isOpen || state.activity_status === activityStatus.end;
    this.bsDt = state;
    city.setActivityBtn(EActivityId.actBs, isListed, { isRed: this.canClaimBox || state.remain_enter_num > 0 });
    if (isOpen) city.setAcivityBtnTime(EActivityId.actBs, state.end_time, 'actBs');
    else city.setAcivityBtnTime(EActivityId.actBs, state.close_time, 'actBsEnd');
    if (isListed) this.sendEvent('EVT0');
    else this.closeView('actBsUi');
  }
}
