/*
 * Fills the offer window from an `XsFsnInfo`. The constructor only sets up the popup and listens;
 * `upView` does the rest whenever `EVT0` brings data. Offer, sample fight and countdown are set
 * from that one object, so they belong to the same offer.
 */
import { ACTIVITY_ENDED } from '#calendar/DesenoActivityConst';
import { gLang, timeLeftText, ViewUiBase } from '#framework';
import { chargeProducts } from '#framework/global/tables';
import { PaidOffer } from '#kit/pack/PaidOffer';
import { contentsOf } from '#recharge/offers/views/OfferUi';
import { RechargeCtrl } from '#recharge/RechargeCtrl';
import { button, defineSkin, dialog, group, label, picture, widget } from '#ui';
import { DesenoActivityCtrl, type XsFsnInfo } from '../DesenoActivityCtrl';
import { artOf, LimitedText } from '../LimitedConst';

const skin = defineSkin(
  'desenoActivity/XsFsnSk',
  dialog(
    { title: '限时时装', gap: 12 },
    group(
      picture(artOf('offer'), { width: 552, height: 280 }),
      button('watchBtn', '战斗演示', { size: 'small', right: 48, bottom: 24 }),
    ),
    widget('offer', PaidOffer, { width: '100%' }),
    label('timeLab', { style: 'note' }),
  ),
);

/** The window of the one-off skin offer, with a button for a sample fight. */
export class XsFsn extends ViewUiBase.of(skin) {
  private readonly ctrl = DesenoActivityCtrl.gInst();

  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
    this.aDEvtLit(this.ctrl, 'EVT0', this.upView);
  }

  private upView(info: XsFsnInfo): void {
    const { watchBtn, offer, timeLab } = this.parts;
    const { isOp, is_charge, charge_id, item_list, end_time } = info;
    // Used only when `isOp` is falsy; until then `closed` is false. A bought offer then reads 已购买,
    // any other one that it has ended.
    const reason = is_charge ? '已购买' : ACTIVITY_ENDED;
    offer.show({
      note: gLang(LimitedText.offerNote),
      contents: contentsOf(item_list),
      price: `${chargeProducts.row(charge_id)?.price ?? 0}元${gLang(LimitedText.offerBuy)}`,
      closed: !isOp && reason,
      // The same `charge_id` gives the price above, so the player pays for the product that is
      // shown.
      buy: () => RechargeCtrl.gInst().rechargeMoney(charge_id),
    });
    this.tap(watchBtn, () => this.ctrl.playVdo(info));
    // The window closes itself when the offer runs out.
    this.countdown(timeLab, end_time, { format: timeLeftText, onEnd: this.onHide });
  }
}
