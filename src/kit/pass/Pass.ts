import { daysBetween } from '#engine/time/calendar';
import { AlertCtrl, convertActivityTime, ModelBase, ViewMgr } from '#framework';
import { green } from '#framework/util/StringUtil';
import type { Amount } from '#items/tables';
import { NetMgr } from '#net/NetMgr';
import { payPort } from '../payPort';
import { isClaimable, type PassStanding, type PassStep } from './passRules';

/** If no more than this many whole days are left, the player is asked to confirm a purchase. */
export const ENDING_DAYS = 6;

const ENDED = '活动已结束';

/** Makes the `format` option for the countdown of a pass. */
export const timeText = (prefix: string) => (left: number) => (left > 0 ? prefix + convertActivityTime(left) : ENDED);

/** A text such as "活动将于 3 天后结束". */
export const endsIn = (days: number) => `活动将于${days > 0 ? `${green(` ${days} `)}天` : green(' 今天 ')}后结束`;

/** What the popup that sells the advanced pass shows. */
export interface PassOffer {
  productId: number;
  /** The source of a picture of 592 x 220. */
  banner: string;
  /** The description, as markup. */
  desc: string;
  /** The rules behind the help button, as markup. */
  rules?: string;
  /** What the player gets immediately, besides the gold that the payment brings. */
  instant: readonly Amount[];
  /** The rewards that the advanced pass unlocks. */
  later: readonly Amount[];
}

/**
 * The client's copy of a pass. The feature's controller passes the server's messages to it, and the views redraw on
 * `change`.
 */
export abstract class Pass {
  readonly model = new ModelBase<{ change: [] }>();

  abstract get steps(): readonly PassStep[];
  /** The player's progress in the current term; undefined until the server has sent it. */
  abstract get standing(): PassStanding | undefined;
  abstract get endTime(): number;
  abstract get offer(): PassOffer | undefined;

  abstract claim(need: number): void;

  get isOpen(): boolean {
    return this.standing?.isOpen ?? false;
  }

  get isAdvanced(): boolean {
    return this.standing?.isAdvanced ?? false;
  }

  get hasStepToClaim(): boolean {
    const { standing } = this;
    return standing !== undefined && this.steps.some((step) => isClaimable(step, standing));
  }

  /** How many whole days are left. */
  get daysLeft(): number {
    return daysBetween(NetMgr.gInst().getTime(), this.endTime);
  }

  openOffer(): void {
    const { offer } = this;
    if (!offer || !this.isOnSale()) return;
    const buy = this.inThisTerm(() => this.buy(offer));
    ViewMgr.gInst().showView('zhanLingAdvanceUi')?.show(offer, buy);
  }

  /** Whether the advanced pass and its levels are still on sale. If not, a tip says so. */
  protected isOnSale(): boolean {
    const isOn = this.isOpen && this.endTime > NetMgr.gInst().getTime();
    if (!isOn) ViewMgr.gInst().showTips(ENDED);
    return isOn;
  }

  /** The question before a purchase in the last days, as markup. */
  protected get endingQuestion(): string {
    return `${endsIn(this.daysLeft)}，是否确认充值？`;
  }

  /** The question before a purchase that may not be worth it, as markup. If it is undefined, the player isn't asked. */
  protected get doubt(): string | undefined {
    return this.daysLeft > ENDING_DAYS ? undefined : this.endingQuestion;
  }

  protected changed(): void {
    this.model.sendEvent('change');
  }

  /**
   * Wraps a purchase so that it only goes through in the current term. A new term may start while the player is still
   * being asked.
   */
  protected inThisTerm<Args extends unknown[]>(buy: (...args: Args) => void): (...args: Args) => void {
    const { endTime } = this;
    return (...args) => {
      if (endTime !== this.endTime) ViewMgr.gInst().showTips(ENDED);
      else if (this.isOnSale()) buy(...args);
    };
  }

  private buy({ productId }: PassOffer): void {
    const pay = this.inThisTerm(() => payPort.pay(productId));
    if (this.isAdvanced || !this.isOnSale()) return;
    const { doubt } = this;
    if (doubt) AlertCtrl.gInst().showAlert({ str: doubt, backFun: pay });
    else pay();
  }
}
