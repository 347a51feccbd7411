import { daysBetween } from '#engine/time/calendar';
import { AlertCtrl, convertActivityTime, ModelBase, ViewMgr } from '#framework';
import { green } from '#framework/util/StringUtil';
import type { Amount } from '#items/tables';
import { NetMgr } from '#net/NetMgr';
import { payPort } from '../payPort';
import { isClaimable, type PassStanding, type PassStep } from './passRules';

/** With no more whole days left, a purchase is asked about. */
export const ENDING_DAYS = 6;

const ENDED = '活动已结束';

/** The `format` of a pass's countdowns. */
export const timeText = (prefix: string) => (left: number) => (left > 0 ? prefix + convertActivityTime(left) : ENDED);

/** "活动将于 3 天后结束" */
export const endsIn = (days: number) => `活动将于${days > 0 ? `${green(` ${days} `)}天` : green(' 今天 ')}后结束`;

/** What the popup that sells the advanced pass shows. */
export interface PassOffer {
  productId: number;
  /** A picture of 592 x 220. */
  banner: string;
  /** Markup, as are the rules behind its "?". */
  desc: string;
  rules?: string;
  /** What comes with the purchase, and what it unlocks. */
  instant: readonly Amount[];
  later: readonly Amount[];
}

/** A pass as the client mirrors it. Its controller feeds it the messages; its views redraw on `change`. */
export abstract class Pass {
  readonly model = new ModelBase<{ change: [] }>();

  abstract get steps(): readonly PassStep[];
  /** Absent until the server has told it. */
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

  /** Whole days. */
  get daysLeft(): number {
    return daysBetween(NetMgr.gInst().getTime(), this.endTime);
  }

  openOffer(): void {
    const { offer } = this;
    if (!offer || !this.isOnSale()) return;
    const buy = this.inThisTerm(() => this.buy(offer));
    ViewMgr.gInst().showView('zhanLingAdvanceUi')?.show(offer, buy);
  }

  /** Whether anything of it can still be bought. If not, it says so. */
  protected isOnSale(): boolean {
    const isOn = this.isOpen && this.endTime > NetMgr.gInst().getTime();
    if (!isOn) ViewMgr.gInst().showTips(ENDED);
    return isOn;
  }

  /** Asked before a purchase near the end. Markup. */
  protected get endingQuestion(): string {
    return `${endsIn(this.daysLeft)}，是否确认充值？`;
  }

  /** What is asked before the purchase, if anything speaks against it. Markup. */
  protected get doubt(): string | undefined {
    return this.daysLeft > ENDING_DAYS ? undefined : this.endingQuestion;
  }

  protected changed(): void {
    this.model.sendEvent('change');
  }

  /** Makes a purchase one of the present term, which may turn while the question about it stands. */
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
