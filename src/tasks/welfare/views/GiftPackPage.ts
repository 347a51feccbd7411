/*
 * Turns the rows of one kind of pack into the entries that the base page displays. onShow()
 * requests 30108, and its answer triggers draw(), which joins the table rows of the current cycle
 * with the player's purchase counts. The draw() in the constructor shows data that is already
 * held.
 */
import { PaidPackPage } from '#kit/pack/PaidPackPage';
import { SOLD_OUT } from '#kit/pack/paidPack';
import { payPort } from '#kit/payPort';
import { GiftType } from '../WelfareConst';
import { WelfareCtrl } from '../WelfareCtrl';

/**
 * The values are also prefixes of field names in the server's answer: 'week' leads to week_cycle
 * and week_rtime.
 */
const SHELVES = { [GiftType.week]: 'week', [GiftType.month]: 'month', [GiftType.advance]: 'advance' } as const;

/** A page with the weekly, monthly or advance packs. The banner's picture is 672 x 220. */
export class GiftPackPage extends PaidPackPage {
  private readonly ctrl = WelfareCtrl.gInst();

  constructor(
    private readonly giftType: keyof typeof SHELVES,
    banner: string,
  ) {
    super(banner);
    this.aDEvtLit(this.ctrl, 'SCMD_30108', this.draw);
    this.draw();
  }

  override onShow(): void {
    this.ctrl.send30108();
  }

  private draw(): void {
    const { model } = this.ctrl;
    const state = model.scmd30108Data;
    if (!state) return;
    const shelf = SHELVES[this.giftType];
    const packs = model.getGiftListByType(this.giftType, state[`${shelf}_cycle`]).map((row) => {
      // A pack without a record has been bought 0 times. With a limit of 3 and one purchase this
      // gives 2, and it never falls below 0.
      const left = Math.max(0, row.purchase_time - (model.getGiftDataById(row.gift_id)?.buy_times ?? 0));
      return {
        name: row.name,
        limit: `剩余：${left}`,
        contents: row.award,
        price: `${row.price}元`,
        closed: left === 0 && SOLD_OUT,
        buy: () => payPort.pay(row.gift_id),
      };
    });
    this.showPacks(packs, state[`${shelf}_rtime`]);
  }
}
