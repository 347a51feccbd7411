/*
 * Brings together the general's office, hero fusion and the attic: their controllers, views, view
 * hooks and the places other code can open. Opening goes through the place functions to a
 * controller, and the office and attic places also expose that controller's refusal. `wire`
 * connects the three to the outside: it fills the hero port, listens to recruit draws and watches
 * the bag for two attic items.
 */
import { fillPort } from '#framework/ports';
import { HAtticConst } from '#heroes/attic/HAtticConst';
import { HAtticCtrl } from '#heroes/attic/HAtticCtrl';
import { HAtticDsUi } from '#heroes/attic/views/HAtticDsUi';
import { HAtticTips } from '#heroes/attic/views/HAtticTips';
import { HeroFuseCtrl } from '#heroes/fusion/HeroFuseCtrl';
import { HFuChUi } from '#heroes/fusion/views/HFuChUi';
import { HFuUi } from '#heroes/fusion/views/HFuUi';
import { HTranTip } from '#heroes/fusion/views/HTranTip';
import { heroPort } from '#heroes/roster/heroPort';
import { watchBag } from '#items/bag/watchBag';
import { getIHeroTipsDt } from '#office/details/tipsRecord';
import { HeroTips } from '#office/details/views/HeroTips';
import { GnrlCtrl } from '#office/GnrlCtrl';
import { GnrlMain } from '#office/views/GnrlMain';
import { GnrlShop } from '#office/views/GnrlShop';
import { ECjType } from '#shop/recruit/drawCaps';
import { RecruitCtrl } from '#shop/recruit/RecruitCtrl';
import type { Feature } from '../Feature';

const views = {
  heroTips: HeroTips,
  generalOfficeSystemUi: GnrlMain,
  gnrlShop: GnrlShop,
  heroFuseUi: HFuUi,
  heroFuseChoiceUi: HFuChUi,
  heroTranSuccessUi: HTranTip,
  hADsUi: HAtticDsUi,
  hAtticTip: HAtticTips,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

/**
 * Builds a place for one page of the office's main view. `office` is page 0 and `heroSwap` page 1;
 * both read the same refusal from GnrlCtrl, and they read it when asked, not when the place is
 * built.
 */
const officeAt = (page: number) => ({
  open: () => GnrlCtrl.gInst().openMainUi(page),
  refusal: () => GnrlCtrl.gInst().refusal,
});

export default {
  controllers: { GnrlCtrl, HeroFuseCtrl, HAtticCtrl },
  views,
  hooks: {
    heroTips: () => GnrlCtrl.gInst().exeHeroTips(),
    generalOfficeSystemUi: () => GnrlCtrl.gInst().exeMainUi(),
    heroTranSuccessUi: () => HeroFuseCtrl.gInst().exeHTranTip(),
  },
  places: {
    office: officeAt(0),
    heroSwap: officeAt(1),
    fusion: () => HeroFuseCtrl.gInst().openHFuUi(),
    attic: { open: () => HAtticCtrl.gInst().opHaMain(), refusal: () => HAtticCtrl.gInst().refusal },
  },
  wire() {
    // The caller has only a hero kind, while openHeroTips takes a tips record, so the kind is
    // converted first.
    fillPort(heroPort, { openTips: (kind) => GnrlCtrl.gInst().openHeroTips(getIHeroTipsDt(kind)) });
    // Draws of other kinds also raise this event; the comparison keeps them from refreshing the
    // day numbers.
    RecruitCtrl.gInst().model.on('drawCap', (kind) => {
      if (kind === ECjType.jjf) GnrlCtrl.gInst().upDayNums();
    });
    // Narrowed to two item ids and to the 'entriesRemoved' event.
    watchBag(
      { ids: [HAtticConst.HAITEM_SGC, HAtticConst.HAITEM2_SGC] },
      () => HAtticCtrl.gInst().sd12801(),
      'entriesRemoved',
    );
  },
} satisfies Feature;
