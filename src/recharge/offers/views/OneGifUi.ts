/*
 * Fills the shared offer dialog from EVT1 with a gift priced in gold, and adds a link that opens
 * the recharge place.
 */
import { openPlace } from '#framework';
import { contentsOf, OfferUi } from './OfferUi';

/** The popup of the gift that costs gold. */
export class OneGifUi extends OfferUi {
  constructor() {
    super('特惠礼包', 'oneOff');
    const { linkLab } = this.parts;
    linkLab.markup = '<u>前往充值</u>';
    linkLab.visible = true;
    this.tap(linkLab, () => openPlace('recharge'));
    this.aDEvtLit(this.ctrl, 'EVT1', ({ gift_id, expire, consume_num, item_list }) => {
      const buy = () => this.ctrl.sd20303(gift_id);
      this.showOffer({ contents: contentsOf(item_list), price: { gold: consume_num }, buy }, expire);
    });
  }
}
