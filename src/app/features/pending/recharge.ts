/*
 * Maps the payment offers to places: recharge views, funds, the vip view and the gift offers. Each
 * place only opens its target through `pending`; nothing is listened to and no state is kept here.
 */
import type { Feature } from '#app/Feature';
import { pending } from '#framework';

export default {
  places: {
    recharge: () => pending.open('RechargeCtrl.sRecharge'),
    // Opens showRechargeView at a chosen section, while `recharge` uses a separate entry,
    // sRecharge.
    privilegeShop: () => pending.open('RechargeCtrl.showRechargeView(the privilege shop)'),
    firstCharge: () => pending.open('RechargeCtrl.showRechargeSuperView'),
    dailyRecharge: () => pending.open('RechargeCtrl.showDailyRechargeView'),
    doubleGift: () => pending.open('RechargeCtrl.showDbgUi'),
    timedFirstCharge: () => pending.open('RechargeCtrl.showXsScUi'),
    // The bottom bar switches to `vipTab` once it is here: VipCtrl.openVipUi.
    vip: () => pending.open('VipCtrl.vipUi'),
    funds: () => pending.open('FundsCtrl.openFundsMainView'),
    giftOffer: () => pending.open('SongliGifCtrl.openSongliGifUi'),
    oneYuanGift: () => pending.open('SongliGifCtrl.opOneGifUi'),
    pushedGift: () => pending.open('SongliGifCtrl.opRfmGifUi'),
  },
} satisfies Feature;
