/*
 * Fills the shared offer dialog for the timed offer. Only the id and the end time are taken from
 * the event; name, price, contents and product come from the table row.
 */
import { getTimeFormat2 } from '#framework';
import { RechargeCtrl } from '../../RechargeCtrl';
import type { TimedOffer } from '../SongliGifCtrl';
import { timedOffers } from '../tables';
import { OfferUi } from './OfferUi';

/** The popup of the timed offer. */
export class SongliGifUi extends OfferUi {
  constructor() {
    super('超值礼包', 'caravan');
    this.aDEvtLit(this.ctrl, 'timed', this.show);
  }

  private show({ gift_id, expire }: TimedOffer): void {
    const row = timedOffers.row(gift_id);
    // An id without a table row leaves the dialog unchanged.
    if (!row) return;
    this.parts.titleLabel.text = row.name;
    this.parts.figureLab.text = `${row.discount}折`;
    const buy = () => RechargeCtrl.gInst().rechargeMoney(row.charge_id);
    const pack = {
      note: row.slog,
      flag: `礼包价值:${row.origin}元宝`,
      contents: row.award,
      price: `${row.price}元`,
      buy,
    };
    this.showOffer(pack, expire, getTimeFormat2);
  }
}
