import { fillPort } from '#framework/ports';
import { rolePort } from '#framework/role/rolePort';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import { passPort } from '#kit/pass/Pass';
import { GnrlCtrl } from '#office/GnrlCtrl';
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
import { ECjType, LIMITED_CHARGE_ACTIVITY, tabType } from '#recharge/RechargeConst';
import { RechargeCtrl } from '#recharge/RechargeCtrl';
import { VipCtrl } from '#recharge/vip/VipCtrl';
import { VipUi } from '#recharge/vip/views/VipUi';
import { RecruitCtrl } from '#shop/recruit/RecruitCtrl';
import { FundsCtrl } from '#tasks/funds/FundsCtrl';
import { FundsAwardUi } from '#tasks/funds/views/FundsAwardUi';
import { FundsMianUi } from '#tasks/funds/views/FundsMianUi';
import { Privilege } from '#tasks/welfare/WelfareConst';
import type { Feature } from '../Feature';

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
  fundsUi: FundsMianUi,
  fundsAwardUi: FundsAwardUi,
  vipUi: VipUi,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

const recharge = () => RechargeCtrl.gInst();
const offers = () => SongliGifCtrl.gInst();

export default {
  controllers: { RechargeCtrl, SongliGifCtrl, FundsCtrl, VipCtrl },
  views,
  hooks: {
    dailyRechargeUi: () => recharge().exeFirstChargeUi(),
    rechargeSuperUi: () => recharge().exeFirstChargeUi(),
    xsscUi: () => recharge().sd19420(LIMITED_CHARGE_ACTIVITY),
    dbGiftUi: () => recharge().exeDbgUi(),
    songliGitUi: () => offers().exeSongliGifUi(),
    oneGifUi: () => offers().exeOneGifUi(),
    rfmGifUi: () => offers().exeRfmGifUi(),
    fundsUi: () => FundsCtrl.gInst().exeFdsView(),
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
    vip: () => MainCtrl.gInst().selectMainFunc(funcGroup.vip),
    vipTab: () => VipCtrl.gInst().openVipUi(),
    funds: () => FundsCtrl.gInst().openFundsMainView(),
    giftOffer: () => offers().openSongliGifUi(),
    oneYuanGift: () => offers().opOneGifUi(),
    pushedGift: () => offers().opRfmGifUi(),
  },
  activities: { [LIMITED_CHARGE_ACTIVITY]: (id) => recharge().sd19420(id) },
  wire() {
    fillPort(passPort, { pay: (productId) => recharge().rechargeMoney(productId) });
    fillPort(rolePort, { sd12310: () => recharge().sd12310() });
    recharge().model.on('drawCap', (kind) => {
      if (kind === ECjType.jjf) GnrlCtrl.gInst().upDayNums();
      else if (kind <= ECjType.jg3) RecruitCtrl.gInst().upDayNums(kind);
    });
  },
} satisfies Feature;
