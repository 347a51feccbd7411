/*
 * Connects charging, gift offers and VIP to their views, places and ports. Everything that
 * concerns charging or offers goes through two small accessors, which fetch the controller at the
 * moment of use. Code in the hub, the kit and the role module reaches these controllers through
 * ports that `wire` fills, and so needs no import from here.
 */
import { fillPort } from '#framework/ports';
import { rolePort } from '#framework/role/rolePort';
import { hubPort } from '#hub/hubPort';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import { payPort } from '#kit/payPort';
import { RechargeFirstUi } from '#recharge/firstCharge/views/RechargeFirstUi';
import { RechargeSuperUi } from '#recharge/firstCharge/views/RechargeSuperUi';
import { XsScUi } from '#recharge/firstCharge/views/XsScUi';
import { DbGiftUi } from '#recharge/hall/views/DbGiftUi';
import { RechargeHallUi } from '#recharge/hall/views/RechargeHallUi';
import { SFResetUi } from '#recharge/hall/views/SFResetUi';
import { SongliGifCtrl } from '#recharge/offers/SongliGifCtrl';
import { OneGifUi } from '#recharge/offers/views/OneGifUi';
import { RfmGifUi } from '#recharge/offers/views/RfmGifUi';
import { SongliGifUi } from '#recharge/offers/views/SongliGifUi';
import { LIMITED_CHARGE_ACTIVITY, tabType } from '#recharge/RechargeConst';
import { RechargeCtrl } from '#recharge/RechargeCtrl';
import { VipCtrl } from '#recharge/vip/VipCtrl';
import { VipUi } from '#recharge/vip/views/VipUi';
import { Privilege } from '#tasks/welfare/WelfareConst';
import type { Feature } from '../Feature';

/**
 * The ids don't always follow the class names: `dailyRechargeUi` shows `RechargeFirstUi`, and
 * `songliGitUi` shows `SongliGifUi`. Hooks are matched by these exact spellings.
 */
const views = {
  rechargeHallUi: RechargeHallUi,
  dailyRechargeUi: RechargeFirstUi,
  rechargeSuperUi: RechargeSuperUi,
  xsscUi: XsScUi,
  dbGiftUi: DbGiftUi,
  sfResetUi: SFResetUi,
  songliGitUi: SongliGifUi,
  oneGifUi: OneGifUi,
  rfmGifUi: RfmGifUi,
  vipUi: VipUi,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

/**
 * A function rather than a constant, because this module is evaluated before `install` runs. A
 * constant would create or fetch the controller too early.
 */
const recharge = () => RechargeCtrl.gInst();
const offers = () => SongliGifCtrl.gInst();

export default {
  controllers: { RechargeCtrl, SongliGifCtrl, VipCtrl },
  views,
  hooks: {
    // The daily and the super view share one method, so a change to `exeFirstChargeUi` affects
    // both.
    dailyRechargeUi: () => recharge().exeFirstChargeUi(),
    rechargeSuperUi: () => recharge().exeFirstChargeUi(),
    // Sends the same request as the `activities` row below, which passes on the id it is given
    // instead of the constant.
    xsscUi: () => recharge().sd19420(LIMITED_CHARGE_ACTIVITY),
    dbGiftUi: () => recharge().exeDbgUi(),
    songliGitUi: () => offers().exeSongliGifUi(),
    oneGifUi: () => offers().exeOneGifUi(),
    rfmGifUi: () => offers().exeRfmGifUi(),
    vipUi: () => VipCtrl.gInst().exeAfterVipUi(),
  },
  places: {
    recharge: () => recharge().sRecharge(),
    privilegeShop: () => recharge().showRechargeView(tabType.privilegeShop),
    searchPrivilege: () => recharge().showPrivilege(Privilege.artifactSearch),
    realmPrivilege: () => recharge().showPrivilege(Privilege.secretRealm),
    minePrivilege: () => recharge().showPrivilege(Privilege.jadeMine),
    firstCharge: () => recharge().showRechargeSuperView(),
    dailyRecharge: () => recharge().showDailyRechargeView(),
    doubleGift: () => recharge().showDbgUi(),
    timedFirstCharge: () => recharge().showXsScUi(),
    // Goes through the main screen's function groups, while `vipTab` below calls the VIP
    // controller directly.
    vip: () => MainCtrl.gInst().selectMainFunc(funcGroup.vip),
    vipTab: () => VipCtrl.gInst().openVipUi(),
    giftOffer: () => offers().openSongliGifUi(),
    oneYuanGift: () => offers().opOneGifUi(),
    pushedGift: () => offers().opRfmGifUi(),
  },
  activities: { [LIMITED_CHARGE_ACTIVITY]: (id) => recharge().sd19420(id) },
  wire() {
    // This is `delayRfmView2`, not the `delayRfmView` that the trials call after a fight.
    fillPort(hubPort, { showOffers: () => offers().delayRfmView2() });
    fillPort(payPort, { pay: (productId) => recharge().rechargeMoney(productId) });
    // The settings and social features fill other functions of the same port, so a function added
    // here needs a name that they don't use.
    fillPort(rolePort, { sd12310: () => recharge().sd12310() });
  },
} satisfies Feature;
