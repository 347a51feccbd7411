import { AlertCtrl, CtrlBase, openPlace, RoleCtrl, ruleTexts, ViewMgr } from '#framework';
import { Notice } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { PropsCtrl } from '#items/PropsCtrl';
import type { Amount } from '#items/tables';
import type { RecvRecord } from '#net/protocol';
import { ShopCtrl } from '#shop/ShopCtrl';
import { RelicsAdvCtrl } from '../hub/RelicsAdvCtrl';
import { DICE_CLOUD, DICE_SHEET, diceMap } from '../paintings';
import { DICE_GOODS, pathOf, rollCost } from './diceRules';
import { type CellRow, diceMaps, diceSetting } from './tables';

export type DiceInfo = RecvRecord<20501>;

/** One cell that the figure walks over, and the rewards that the server gives for it. */
export interface Step {
  cell: CellRow;
  rewards: Amount[];
}

interface DiceEvents {
  /** The state of the round has arrived. The screen builds the board from it. */
  E1: [info: DiceInfo, isNewRound: boolean];
  /** The labels and the buttons need a redraw. */
  E4: [];
  /** The server has rolled: show the die, then let the figure walk the path. */
  E5: [point: number, path: Step[]];
}

/** The controller of the dice travel, a board game. */
export class DiceCtrl extends CtrlBase<DiceEvents> {
  /** The state of the current round. */
  infoDt: DiceInfo | undefined;
  /** True from a roll's reply until the figure has arrived. */
  isMoving = false;
  /** All rewards of the current round. */
  private ljReward: readonly Amount[] = [];

  override regNetLit(): void {
    this.onReply(20501, (info) => {
      const isNewRound = this.infoDt !== undefined && info.round > this.infoDt.round;
      this.infoDt = info;
      // The purchase dialog is no longer needed: a new day has brought a free roll.
      if (!rollCost(info)) this.closeView('dBuyUi');
      this.sendEvent('E1', info, isNewRound);
      this.stopWalk();
      this.changed();
    });
    this.onReply(20502, this.setRolled);
    this.onReply(20503, this.refused);
  }

  override reqDataBeforeEnter(): void {
    RoleCtrl.gInst().whenLevel(diceSetting('open_lev'), () => this.exeDiceUi());
  }

  override clearCtrlState(): void {
    this.infoDt = undefined;
    this.isMoving = false;
    this.ljReward = [];
  }

  get hasCharged(): boolean {
    return (RoleCtrl.gInst().getRoleInfo()?.every_day_charge ?? 0) > 0;
  }

  /** Whether this round's map is complete and the day allows another round. */
  get hasNextRound(): boolean {
    const info = this.infoDt;
    return info?.percent === 100 && info.round < info.max_round;
  }

  getRed(): boolean {
    const info = this.infoDt;
    return info !== undefined && (info.left_free_times > 0 || (this.hasNextRound && this.hasCharged));
  }

  /** Why the dice travel is still locked, or undefined once it is open. */
  get refusal(): string | undefined {
    return RoleCtrl.gInst().levelRefusal(diceSetting('open_lev'));
  }

  opDiceUi(): void {
    if (this.turnsAway(this.refusal)) return;
    this.showView('diceUi', [DICE_SHEET, DICE_CLOUD, ...diceMaps.rows().map(({ bg }) => diceMap(bg))]);
  }

  /** Asks for the state of the round. Runs after `diceUi` is created. */
  exeDiceUi(): void {
    this.snMsg(20501, {});
  }

  clickDice(): void {
    const info = this.infoDt;
    if (!info || this.isMoving) return;
    const cost = rollCost(info);
    const owned = cost ? PropsCtrl.gInst().findGoodsNum(cost.base_id) : 0;
    if (info.percent === 100) this.shLang(8208);
    else if (cost && owned < cost.num) this.showView('dBuyUi')?.show(owned, cost.num);
    else this.snMsg(20502, {});
  }

  buyDice(count: number): void {
    ShopCtrl.gInst().quickBuy(DICE_GOODS, count);
  }

  /** Makes the roll for which dice were missing, now that the player has bought them. */
  buyBack(): void {
    this.closeView('dBuyUi');
    if (ViewMgr.gInst().viewIsVisible('diceUi')) this.clickDice();
  }

  /**
   * Shows the rewards of the walk. If the walk has ended the round, also shows the rewards of the round. Call this when
   * the figure has arrived.
   */
  endWalk(): void {
    const info = this.infoDt;
    if (info?.percent === 100 && info.is_show === 1) this.showView('dGOverUi')?.show(info.max_round, this.ljReward);
    this.stopWalk();
    this.changed();
  }

  /** Ends a walk and shows its rewards, even if the figure has not arrived yet. */
  stopWalk(): void {
    if (this.isMoving) BackpackCtrl.gInst().rewards.showHeld(Notice.dice);
    this.isMoving = false;
  }

  onResetBtn(): void {
    this.closeView('dGOverUi');
    if (!this.hasNextRound) return;
    if (this.hasCharged) this.snMsg(20503, {});
    else openPlace('recharge');
  }

  onClickWh(): void {
    AlertCtrl.gInst().opETdescUi(ruleTexts(8201));
  }

  rechargeChange(): void {
    if (this.infoDt) this.changed();
  }

  private changed(): void {
    this.sendEvent('E4');
    RelicsAdvCtrl.gInst().checkRed();
  }

  private setRolled(reply: RecvRecord<20502>): void {
    const info = this.infoDt;
    if (this.refused(reply) || !info) return;
    const { index, percent, left_free_times, buy_times, is_show, point, reward_list, acc_list } = reply;
    const path = pathOf(info.maze_id, info.index, index).map((cell) => {
      const { item_list = [] } = reward_list.find((entry) => entry.index === cell.ground) ?? {};
      return { cell, rewards: item_list.map(({ item_id, num }) => ({ base_id: item_id, num })) };
    });
    this.infoDt = { ...info, index, percent, left_free_times, buy_times, is_show };
    this.ljReward = acc_list;
    this.isMoving = true;
    this.changed();
    if (ViewMgr.gInst().viewIsVisible('diceUi')) this.sendEvent('E5', point, path);
    else this.stopWalk();
  }
}
